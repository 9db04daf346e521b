/** What a journal is posted as, and what lists show of a stored one. Data in, data out. */

import type { Data } from '../../models';
import { withoutLocation } from '../../models/accounts/reference';
import type { JournalRow } from '../../models/payments/stored';
import { Store, utils } from '../../utils';
import { fromCents, money } from '../../utils/money';
import { changeTypeBasic } from '../../utils/Obj';
import { allocatedCents, type Lines } from './allocation';

type Request = Data<'JournalAdd'>;

/**
 * A blank or missing part takes its separator with it: 'A' with ' b ' gives 'A - b', and 'A' with
 * only spaces gives 'A'. Without a type the text is empty.
 */
export function metaOf({ journal_type_description, journal_type_other_description }: Data<'JournalType'> = {}) {
  return Store.JournalMeta({
    journal_meta_type: [journal_type_description, journal_type_other_description?.trim()].filter(Boolean).join(' - '),
    journal_meta_dos: utils.datetime.today(),
  });
}

/** Each line's `PayItem` fields that have a value, under the journal's prefix. */
export function withLines(request: Request, lines: Lines): Request {
  const rows = lines.map((line) => {
    // Only null, undefined and empty text are dropped. An amount of 0 is a value and stays in the
    // row.
    const filled = Object.entries(Store.PayItem(line)).filter(([, value]) => (value ?? '') !== '');
    return changeTypeBasic(Object.fromEntries(filled), {}, 'pay', 'journal');
  });
  // The total counts `pay_item_total` alone and is summed in cents, so 0.1 and 0.2 make exactly
  // 0.3.
  const journal = Store.Journal({ journal_total: fromCents(allocatedCents(lines)) });
  // A journal or rows already on the request are replaced, and the request passed in stays as it
  // was.
  return { ...request, journal_add_journal: journal, journal_add_allocate: rows };
}

export function describeJournal(row: JournalRow, index = 0) {
  // A row without a journal still yields an entry, its journal fields being undefined before they
  // are formatted.
  const { journal_uuid, journal_timestamp, journal_total } = row.journal_journal ?? {};
  return {
    tmp_journal_array_index: index,
    tmp_journal_uuid: journal_uuid,
    tmp_journal_timestamp: utils.datetime.setFriendly(journal_timestamp),
    tmp_journal_total: money(journal_total),
    tmp_journal_meta_type: row.journal_meta?.journal_meta_type,
    tmp_account_uuid: withoutLocation(row.journal_account?.account_uuid),
    tmp_tmp_bill_id: row.journal_bill?.bill_id,
  };
}
