import type { Callback } from '../../models';
import { withoutLocation } from '../../models/accounts/reference';
import type { JournalRow } from '../../models/payments/stored';
import { Controller, utils } from '../../utils';
import { views } from '../../views';
import { answerRow, drawTable } from '../core/choices';

export function describeJournal(row: JournalRow, index = 0) {
  const { journal_uuid, journal_timestamp, journal_total } = row.journal_journal ?? {};
  return {
    tmp_journal_array_index: index,
    tmp_journal_uuid: journal_uuid,
    tmp_journal_timestamp: utils.datetime.setFriendly(journal_timestamp),
    tmp_journal_total: utils.calculate.sortOutCurrencyRounding(journal_total),
    tmp_journal_meta_type: row.journal_meta?.journal_meta_type,
    tmp_account_uuid: withoutLocation(row.journal_account?.account_uuid),
    tmp_tmp_bill_id: row.journal_bill?.bill_id,
  };
}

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
