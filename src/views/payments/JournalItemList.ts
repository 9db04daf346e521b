/*
 * A stored journal's lines, with the journal amount as the settled column.
 */
import { moneyColumn } from '../core/parts';
import { settledTable } from './settledLines';

/**
 * The word share selects %tmp_bill_item_scheme_share% and its patient twin, which still show a
 * zero.
 */
export const JournalItemList = settledTable(
  'JournalItemList.handleDoSelectJournalItemList',
  moneyColumn('%stringz_app_journal%', '%tmp_bill_item_journal_total%'),
  'share',
);
