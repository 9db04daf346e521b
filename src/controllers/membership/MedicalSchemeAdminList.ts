/*
 * Offers the scheme administrators as a plain select, a labelled input or a multiple select. The
 * two single ones share the settings of `selectOf` and leave loading to `loadSchemeSelect`; the
 * multiple one reads the list here and draws it itself. All of them get their rows through
 * `getMedicalSchemeAdminList`. Choices come back through the handler fields, which the selects
 * know by name only.
 */
import type { Callback, Data, Rec } from '../../models';
import type { NestedMembership } from '../../models/membership/records';
import { Controller, orReport, Store, whileLoading } from '../../utils';
import { answerSelect, drawMultiSelect } from '../core/choices';
import { loadSchemeSelect, type SchemeSelect } from './schemeSelect';

type Admin = Data<'MedicalSchemeAdmin'>;
type Preselect = NestedMembership | null | undefined;

const LABEL = '%stringz_report_admin%';
const PROMPT = '%stringz_medicalscheme_medicalscheme%';

const textOf = (admin: Admin) => admin.medical_scheme_admin_name;

/** The selects of scheme administrators. */
export class MedicalSchemeAdminList extends Controller {
  handleSetViewSelect(host: HTMLElement, id: string, preselect: Preselect, cb: Callback<Admin>): void {
    loadSchemeSelect(host, this.selectOf(id, preselect), cb);
  }

  handleSetViewSelectInput(
    host: HTMLElement,
    id: string,
    preselect: Preselect,
    prompt: string | null,
    required: boolean,
    cb: Callback<Admin>,
  ): void {
    // The keys after the spread win, so the caller's prompt replaces the one from `selectOf`, and
    // null falls back to `PROMPT`.
    loadSchemeSelect(
      host,
      { ...this.selectOf(id, preselect), prompt: prompt ?? PROMPT, showLabel: true, required },
      cb,
    );
  }

  /** `cb` gets all the administrators picked so far. */
  handleSetViewSelectMulti(
    { el, elId, elIdOutput }: { el: HTMLElement; elId: string; elIdOutput: string },
    cb: Callback<Admin[]>,
  ): void {
    // Must match the class and the field below, because a string is not checked against them.
    const handler = 'MedicalSchemeAdminList.handleDoSelectMedicalSchemeMulti';
    const setView = (rows: Admin[] | null) =>
      drawMultiSelect(
        el,
        { id: elId, outputId: elIdOutput, label: LABEL, handler, rows: rows ?? [], textOf },
        (picks) => cb(null, picks),
      );
    // The error stays null here too. The caller tells a failed read by its null picks; an empty
    // choice is not the same thing.
    const onFailure = () => cb(null, null);
    this.getMedicalSchemeAdminList(Store.MedicalSchemeAdmin(), whileLoading(el, orReport(setView, onFailure)));
  }

  readonly handleDoSelectMedicalScheme = answerSelect;

  readonly handleDoSelectMedicalSchemeMulti = answerSelect;

  /**
   * The record is both the query and the object that carries it out.
   */
  getMedicalSchemeAdminList(record: Rec<'MedicalSchemeAdmin'>, cb: Callback<Admin[]>): void {
    record.get(record, cb);
  }

  /**
   * What both single selects have in common. Without a preselection `stored` is undefined.
   */
  private selectOf(id: string, preselect: Preselect): SchemeSelect<Admin> {
    return {
      id,
      handler: 'MedicalSchemeAdminList.handleDoSelectMedicalScheme',
      label: LABEL,
      prompt: PROMPT,
      // Each load makes its own query record.
      fetch: (cb) => this.getMedicalSchemeAdminList(Store.MedicalSchemeAdmin(), cb),
      textOf,
      // The key is the administrator's id, not the name that `textOf` shows.
      keyOf: (admin) => admin.medical_scheme_admin_id,
      stored: preselect?.medical_scheme_admin,
    };
  }
}
