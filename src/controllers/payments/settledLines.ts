/** The lines of a stored payment or journal, each with what that one put on it. */

import { config } from '../../config';
import type { Callback } from '../../models';
import { withoutLocation } from '../../models/accounts/reference';
import type { StoredLine } from '../../models/bills/lines';
import { money, sortOutRounding } from '../../utils/money';
import { shortNameOf } from '../accounts/people';
import { describeLine } from '../bills/lineDisplay';
import { drawTable } from '../core/choices';

/**
 * Used by `drawTable` for each row. The fields of `describeLine` come first, so the account and
 * the name set here replace any that it gives under the same names.
 */
function describeSettledLine(line: StoredLine, index: number) {
  return {
    ...describeLine(line, index),
    tmp_account_uuid: withoutLocation(line.bill_item_account_uuid),
    tmp_person_name: shortNameOf(line.bill_item_person),
  };
}

/** What a report's row binds beneath its payment: the amount is what was paid, not what was charged. */
export function describePaidLine(line: StoredLine) {
  // Only an absent amount falls back to the line's total. A paid amount of 0 stays 0, which `||`
  // would turn into the full charge: a line of 500 with 0.1 paid shows 0.10.
  const paid = line.bill_item_pay_total ?? line.bill_item_total;
  return {
    pay_item_code: line.bill_item_code,
    pay_item_name: line.bill_item_name,
    pay_item_total: sortOutRounding(paid),
    pay_item_person_first_name: line.bill_item_person?.person_first_name,
    pay_item_person_last_name: line.bill_item_person?.person_last_name,
    tmp_pay_item_bill_id: line.bill_item_bill_id,
    tmp_pay_item_account_uuid: withoutLocation(line.bill_item_account_uuid),
    tmp_pay_item_description: line.bill_item_description,
    tmp_pay_item_type_description: line.bill_item_type_description,
    tmp_pay_item_total: money(paid),
    tmp_currency_symbol: config.APP_CURRENCY,
  };
}

/**
 * The two templates are named as the views name them, so a caller can hand over a view as it is.
 */
export function drawSettledLines(
  el: HTMLElement,
  rows: readonly StoredLine[],
  { listHeadingsTable: headings, listItemTable: item }: Record<'listHeadingsTable' | 'listItemTable', string>,
  cb: Callback<StoredLine>,
): void {
  // Callers get the stored line itself, not its described form, and the error is null because
  // nothing is loaded here.
  drawTable(el, { rows, headings, item, displayOf: describeSettledLine }, (line) => cb(null, line));
}
