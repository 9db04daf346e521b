import type { Data } from '../../models';
import type { DependantRow } from '../../models/membership/records';
import { find, setSelect } from '../../toolkit';
import { Controller, controller, draw, fill, orReport, whileLoading } from '../../utils';
import { views } from '../../views';
import { labelledSelect } from '../../views/core/panes';
import { answerSelect, drawSelect } from '../core/choices';
import { convertAccountDependentToPerson, shortNameOf, toldApart } from './people';

type Dependant = Data<'AccountDependent'>;

interface SelectArguments {
  accountUuid: string | undefined;
  el: HTMLElement;
  /** The id of the element that holds the select. */
  id?: string;
  /** The keys of the label, and of the first option's text. */
  label: string;
  switchFirstLabel?: string;
  /** Starts on the first person, or on the person at the position. */
  initFirst?: boolean;
  updateVal?: number;
}

/** The select of one person of an account, or all of them. */
export class AccountDependentSelect extends Controller {
  /** Answers once it is drawn and at every change: with the person, or for the first option with everybody. */
  handleSetViewSelect(args: SelectArguments, cb: (error: null, chosen: Dependant | Dependant[]) => void): void {
    const {
      accountUuid,
      el,
      id = 'accountdependentselect-select',
      label,
      switchFirstLabel,
      initFirst,
      updateVal,
    } = args;

    function setView(everybody: DependantRow[] | null): void {
      const rows = controller('AccountDependent').convertMedicalToAccountDependents(everybody ?? []);
      const people = rows.map(convertAccountDependentToPerson);
      const labels = toldApart(people.map(shortNameOf), people);
      const textOf = (row: Dependant) => labels[rows.indexOf(row)];
      draw(el, fill(views.AccountDependentSelect.wrapperSelect, { id }));
      const template = labelledSelect(label, switchFirstLabel);
      const handler = 'AccountDependentSelect.handleDoSelectAccountDependentUi';
      const drawing = { template, id: 'accountDependentselect', showLabel: true, rows, textOf };
      const select = drawSelect(find(el, 'div'), { ...drawing, handler }, (_, person) => cb(null, person ?? rows));
      setSelect(select, updateVal ?? (initFirst ? 0 : 'Default'), { notify: true });
    }

    el.replaceChildren();
    controller('MedicalSchemeDependentList').getPeople(accountUuid, whileLoading(el, orReport(setView)));
  }

  readonly handleDoSelectAccountDependentUi = answerSelect;
}
