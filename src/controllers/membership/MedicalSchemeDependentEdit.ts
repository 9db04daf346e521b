/*
 * Shows the people of one account, either as a select that answers with the row picked or as a
 * series of editable blocks. Both ways empty the host element, ask `MedicalSchemeDependentList`
 * for the account's rows and draw only from its answer. The select works on the rows as they come.
 * The editor turns them into persons first and hands them to `MedicalSchemeDependentNew`, which
 * draws the blocks and reports what is chosen in their option menus.
 */
import type { Data } from '../../models';
import type { DependantRow } from '../../models/membership/records';
import { setSelect } from '../../toolkit';
import { Controller, controller, isSameId, newController, orReport, whileLoading } from '../../utils';
import { labelledSelect } from '../../views/core/panes';
import { convertMedicalDependentToPerson, convertMedicalSchemeDependentToPerson, toldApart } from '../accounts/people';
import { answerSelect, drawSelect } from '../core/choices';
import type { ActionCallback } from './MedicalSchemeDependentNew';

interface PeopleArguments {
  el: HTMLElement;
  /** Names the account and, for the select, the person to choose first. */
  medicalSchemeDependentEdit: Data<'MedicalSchemeDependentEdit'>;
}

interface SelectArguments extends PeopleArguments {
  elId?: string;
  activeOnly?: boolean;
  /** Shows "Patient" above the select. */
  showLabel?: boolean;
  /** The people could not be read, which is on the error console by then. */
  onFailure?(error: string): void;
}

/** No row for "Please Select". Only the answer for the person chosen first comes with everybody. */
type PatientCallback = (error: null, row: DependantRow | undefined, people?: DependantRow[]) => void;

/**
 * Parts that are missing are dropped before the join, so they leave no stray spaces: code "01",
 * "Ann", "Bo" and no scheme give "01 - Ann Bo".
 */
function labelOf(row: DependantRow): string {
  const { medical_scheme_dependent_code: code, medical_scheme_dependent_medical_scheme: scheme } = row;
  const words = [
    code && `${code} -`,
    row.medical_scheme_dependent_person_first_name,
    row.medical_scheme_dependent_person_last_name,
    scheme?.medical_scheme_admin,
    scheme?.medical_scheme_plan,
  ];
  return words.filter(Boolean).join(' ');
}

/** The select of an account's people, and the editor with a block for each of them. */
export class MedicalSchemeDependentEdit extends Controller {
  handleSetViewSelect(args: SelectArguments, cb: PatientCallback): void {
    const { el, elId = 'medical_scheme_dependent', activeOnly = false, showLabel, onFailure } = args;
    const {
      medical_scheme_dependent_edit_account_uuid: accountUuid,
      medical_scheme_dependent_edit_person_id: personId,
    } = args.medicalSchemeDependentEdit;

    function setView(people: DependantRow[] | null): void {
      const rows = people ?? [];
      const labels = toldApart(rows.map(labelOf), rows.map(convertMedicalSchemeDependentToPerson));
      // Labels are matched to rows by position, so `labels` must stay in the order of `rows`.
      const textOf = (row: DependantRow) => labels[rows.indexOf(row)];
      const template = labelledSelect('%stringz_patient_patient%');
      const handler = 'MedicalSchemeDependentEdit.handleDoSelectMedicalSchemeDependent';
      const select = drawSelect(el, { template, id: elId, handler, showLabel, rows, textOf }, (_, row) =>
        cb(null, row),
      );
      const first = rows.findIndex((row) => isSameId(row.medical_scheme_dependent_person_id, personId));
      // Without a match nobody is chosen first, and the caller hears nothing until the user picks.
      if (first < 0) return;
      // The select is set by position in `rows`, not by person id.
      setSelect(select, first);
      cb(null, rows[first], rows);
    }

    el.replaceChildren();
    const deliver = whileLoading(el, orReport(setView, onFailure));
    controller('MedicalSchemeDependentList').getPeople(accountUuid, deliver, activeOnly);
  }

  readonly handleDoSelectMedicalSchemeDependent = answerSelect;

  handleSetViewInput(args: PeopleArguments & { remove?: boolean }, cb: ActionCallback): void {
    const { el, medicalSchemeDependentEdit, remove } = args;
    const setView = (rows: DependantRow[] | null) => {
      // The first person is split off because `handleSetViewInput` draws the frame and resets the
      // cache that `addPerson` appends to. An account without people stops here, since a call
      // without a person would draw an empty block.
      const [first, ...others] = (rows ?? []).map(convertMedicalDependentToPerson);
      if (!first) return;
      const blocks = newController('MedicalSchemeDependentNew');
      blocks.handleSetViewInput({ el, medicalSchemeDependent: first, addMore: true, remove }, cb);
      for (const person of others) blocks.addPerson(person, remove);
    };

    el.replaceChildren();
    const accountUuid = medicalSchemeDependentEdit.medical_scheme_dependent_edit_account_uuid;
    controller('MedicalSchemeDependentList').getPeople(accountUuid, whileLoading(el, orReport(setView)));
  }
}
