/*
 * Heading and row templates for a table of journals, both made from one column list so that cells
 * stay under their headings.
 */
import { type Column, headingRow, moneyColumn, row } from '../core/parts';

const columns: Column[] = [
  { label: '%stringz_journal_journalref%', value: '%tmp_journal_uuid%' },
  { label: '%stringz_report_received%', value: '%tmp_journal_timestamp%', kind: 'date' },
  moneyColumn('%stringz_bill_total%', '%tmp_journal_total%'),
  { label: '%stringz_journal_journaltype%', value: '%tmp_journal_meta_type%', kind: 'main' },
  { label: '%stringz_bill_accountref%', value: '%tmp_account_uuid%' },
  { label: '%stringz_bill_claimnumber%', value: '%tmp_tmp_bill_id%' },
];

/**
 * The row's only argument is its array index, so the handler must look it up in the same list, in
 * the same order, as was rendered.
 */
export const JournalList = {
  listHeadingsTable: headingRow(columns),
  listItemTable: row(columns, {
    tip: '%stringz_btn_moreinfo%',
    click: 'JournalList.handleDoSelectJournalList',
    args: ['%tmp_journal_array_index%'],
  }),
};
