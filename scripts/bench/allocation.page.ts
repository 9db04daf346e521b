/*
 * Times the payment allocation inside the page, on made-up bill items. `openAllocation` replaces
 * the controller's request to get hold of its callback, and returns the function that delivers the
 * items; one timer runs that under the stopwatch, the other before it. Both compare the figures on
 * screen with the expected ones, so a screen that did not follow fails instead of counting as
 * fast.
 */
import { find, findAll } from '../../src/toolkit/dom';
import type { Controllers, Store } from '../../src/utils';
import { timeWithLayout } from './stopwatch.page';

/** The page's own controllers: importing them would bundle a second set. */
const page = window as Window & typeof globalThis & Controllers & { Store: typeof Store };

/**
 * A quarter is exact in binary, so sums of it carry no rounding error: 200 lines come to exactly
 * 24050.
 */
const SHARE = 120.25;

const item = (index: number) => ({
  bill_item_id: index + 1,
  bill_item_code: String(3000 + index),
  bill_item_name: `Procedure ${index + 1}`,
  bill_item_timestamp: '2024-05-01',
  bill_item_bill_id: 400 + index,
  bill_item_account_uuid: '2@A1005',
  bill_item_person: { person_first_name: 'Thandeka', person_last_name: 'Dlamini' },
  bill_item_scheme_liable: 0,
  bill_item_patient_liable: SHARE,
});

/** Opens the allocation of a payment for all the lines, and gives the work of taking the answer that brings them. */
function openAllocation(lines: number): () => void {
  const answer = page.Store.BillItemList({ bill_item_list_results: Array.from({ length: lines }, (_, i) => item(i)) });
  let deliver = () => {};
  // Has to be in place before the screen opens below, so that the request lands here.
  page.BillItemList.getBillItemList = (_query, cb) => {
    deliver = () => cb(null, answer);
  };
  page.App.init('Payment');
  page.Payment.handleSetViewPaymentAdd({
    pay_new_pay: { pay_total: lines * SHARE },
    pay_new_account: { account_uuid: '2@A1005' },
    pay_new_auto_allocate: true,
  });
  // Read at this moment: unless the request came during the calls above, the caller gets the
  // function that does nothing.
  return deliver;
}

const unallocated = () => find(document, '#pay_unallocated').textContent;

export async function timeDrawing(lines: number, runs: number): Promise<number[]> {
  const times = [];
  for (let run = 0; run < runs; run++) {
    // The argument is evaluated first, so opening the screen is not timed, only the delivery and
    // its layout.
    times.push(await timeWithLayout(openAllocation(lines)));
    if (findAll(document, '.pay-item').length !== lines || unallocated() !== 'R0.00') throw new Error('not allocated');
  }
  return times;
}

export async function timeAmountKey(lines: number, runs: number): Promise<number[]> {
  openAllocation(lines)();
  const amount = find<HTMLInputElement>(document, '#pay_item_total');
  const shown = () => [unallocated(), find(document, '#pay_item_patient_liable').textContent];
  amount.focus();

  const times = [];
  for (let run = 0; run < runs; run++) {
    amount.value = String(run + 1);
    times.push(await timeWithLayout(() => amount.dispatchEvent(new Event('input', { bubbles: true }))));
    // The first run enters 1 against a share of 120.25, so both figures must read R119.25; the
    // 61st leaves R59.25.
    if (shown().some((text) => text !== `R${(SHARE - run - 1).toFixed(2)}`))
      throw new Error('the figures did not follow');
  }
  return times;
}
