/*
 * Draws the doctors that a search has found as a table and answers with the doctor of the chosen
 * row, with null as the error. A row displays the doctor's fields along with its position in the
 * results.
 */
import type { Callback } from '../../models';
import { Controller, Store } from '../../utils';
import { views } from '../../views';
import { answerRow, drawTable } from '../core/choices';
import type { Doctor } from './doctors';

/** The results of the doctor search. */
export class PracticeList extends Controller {
  readonly handleDoSelectPracticeList = answerRow;

  setViewTable(
    { el, practiceListResults: rows }: { el: HTMLElement; practiceListResults: Doctor[] },
    cb: Callback<Doctor>,
  ): void {
    const { listItemTable: item, listHeadingsTable: headings } = views.PracticeList;
    const displayOf = (doctor: Doctor, i: number) => ({ tmp_practice_array_index: i, ...Store.Practice(doctor) });
    drawTable(el, { rows, item, headings, displayOf }, (doctor) => cb(null, doctor));
  }
}
