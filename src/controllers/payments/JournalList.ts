/*
 * Draws journals that the caller already has as a table, with each row's text made by
 * `describeJournal`. The callback gets the picked row itself, not its description, with null as
 * the error.
 */
import type { Callback } from '../../models';
import type { JournalRow } from '../../models/payments/stored';
import { Controller } from '../../utils';
import { views } from '../../views';
import { answerRow, drawTable } from '../core/choices';
import { describeJournal } from './journalRows';

export class JournalList extends Controller {
  setViewTable(
    { el, journalListResults: rows }: { el: HTMLElement; journalListResults: JournalRow[] },
    cb: Callback<JournalRow>,
  ): void {
    const { listHeadingsTable: headings, listItemTable: item } = views.JournalList;
    drawTable(el, { rows, headings, item, displayOf: describeJournal }, (row) => cb(null, row));
  }

  readonly handleDoSelectJournalList = answerRow;
}
