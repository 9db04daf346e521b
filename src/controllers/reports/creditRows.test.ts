/*
 * Checks that the lines of a payment, a journal and a remittance all read alike, also when the
 * bill's number or the code is missing.
 */
import { expect, test } from 'vitest';
import {
  cleanBillEraItemFromRawForReport,
  cleanBillJournalItemFromRawForReport,
  cleanBillPayItemFromRawForReport,
} from './creditRows';

test.each([
  [7, '0190', '7 : 0190'],
  [7, undefined, '7'],
  [undefined, '0190', '0190'],
])("on bill %s, the code %s reads '%s', whatever credits it", (id, code, shown) => {
  const line = { bill_item_bill_id: id, bill_item_code: code };
  // The remittance's fields are renamed to `bill_` before its code is built.
  const credited = [
    cleanBillPayItemFromRawForReport([line]),
    cleanBillJournalItemFromRawForReport([line]),
    cleanBillEraItemFromRawForReport([{ era_item_bill_id: id, era_item_code: code }]),
  ];
  expect(credited.flat().map((each) => each.bill_item_code)).toEqual([shown, shown, shown]);
});
