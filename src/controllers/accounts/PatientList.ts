import type { Composite } from '../../models/accounts/account';
import { type Action, Controller, drawList, fill } from '../../utils';
import { views } from '../../views';
import { answerRow, drawTable } from '../core/choices';
import { otherLocationOf, type PickCallback, patientRow } from './patientRows';

const displayOf = (account: Composite, tmp_patient_array_index: number) => ({
  ...patientRow(account, views.Image.personIcon),
  tmp_patient_array_index,
  tmp_other_location: otherLocationOf(account),
});

/** Patients that were found: the table of the search dialog, and the rows of the live search. */
export class PatientList extends Controller {
  readonly handleDoSelectPatientList = answerRow;

  setViewTable(
    { el, patientListResults }: { el: HTMLElement; patientListResults: Composite[] },
    cb: PickCallback,
  ): void {
    const item = fill(views.PatientList.listItemTable, { function: 'PatientList.handleDoSelectPatientList' });
    const table = { rows: patientListResults, item, headings: views.PatientList.listHeadingsTable, displayOf };
    drawTable(el, table, (account) => cb(null, account));
  }

  /** A row calls the operation `cb` with its position. */
  setViewResult({ el, data, cb }: { el: HTMLElement; data: Composite[]; cb: Action }): void {
    drawList(el, { rows: data.map(displayOf), item: fill(views.PatientList.listItemTableResult, { function: cb }) });
  }
}
