/*
 * Drives the Payment screen through the test page and its server, and checks where the user lands:
 * on opening, after Go Back, and once a payment is stored, saved for later or discarded. The
 * helpers carry a payment from an allocation that covers its total to its end. Requests stay open
 * until a test answers them, and the clock is faked where a delayed change of screen has to be
 * waited for, so the order of clicks, answers and clock steps matters.
 */
import { expect, test, vi } from 'vitest';
import type { PayDraft } from '../../models/payments/records';
import { controllersToCheckView } from '../../models/shell/privileges';
import { click, enter, grant, storeSession, texts } from '../../test/page';
import { answer, lastRequest, requestsFor } from '../../test/server';
import { controller } from '../../utils';

test.each([
  ['comes back', undefined, 'payment-paymentsearch'],
  ['gives way to a tab that was chosen first', 'handleSetViewJournalSearch', 'payment-journalsearch'],
] as const)('the step from which a payment was opened %s', (_, chosen, shown) => {
  vi.useFakeTimers();
  storeSession();
  controller('App').init('Payment', { state: 'PaymentSearch' });
  if (chosen) controller('Payment')[chosen]();
  // The step opens from a 100 ms timeout, provided that PaymentAdd is still the current one by
  // then. A tab chosen above has already changed that.
  vi.advanceTimersByTime(1000);
  expect(document.querySelector('#payment > :not(.display-none)')?.id).toBe(shown);
});

test('Go Back from an allocation leads to its form, also after a claim was to be paid first', () => {
  storeSession();
  grant('Payment', 'ADD');
  const bill = { bill_bill: { bill_id: 7, bill_uuid: 'of-7' } };
  controller('App').init('Claim', { bill });
  controller('App').init('Payment');
  enter({ pay_total_total: '60' });
  click('Auto Allocate');
  controller('Payment').handleGoBack();
  expect(texts('#allocatenew-wrapper, #paymentadd-pay h2')).toEqual(['Payment Capture']);
  expect(document.querySelector<HTMLInputElement>('#pay_total_total')?.value).toBe('60.00');
  // The first Go Back was used up by the return to the form. The next one leaves the screen, which
  // shows as one more BillList request.
  const before = requestsFor('BillList').length;
  controller('Payment').handleGoBack();
  expect(requestsFor('BillList')).toHaveLength(before + 1);
});

function processPayment(): void {
  click('Process Payment');
  answer('PayNew', { pay_new_id: 9 });
  click('Proceed');
}

function openPayment(more: PayDraft = {}): void {
  grant('Payment', 'ADD');
  controller('Payment').handleSetViewPaymentAdd({
    pay_new_account: { account_uuid: '2@A5' },
    pay_new_pay_meta: { pay_meta_pay_uuid: 'R1', pay_meta_dos: '2024-02-01', pay_meta_method: 'Cash' },
    pay_new_pay: { pay_total: 60 },
    pay_new_auto_allocate: true,
    ...more,
  });
  // The patient owes 60, the whole total, so nothing is left unallocated to hold up Process
  // Payment.
  answer('BillItemList', { bill_item_list_results: [{ bill_item_id: 1, bill_item_patient_liable: 60 }] });
}

test.each<[string, () => void, string, PayDraft?]>([
  ['today, on which a payment was stored', processPayment, '2024-06-01'],
  [
    'its last filter, after a payment that was saved there was stored',
    processPayment,
    '2024-03-07',
    { pay_new_cache_uuid: 'd1', pay_new_allocate: [{ pay_item_id: 1, pay_item_total: 60 }] },
  ],
  [
    'its last filter, after one was saved for later',
    () => {
      // The first click opens a choice that has a button of the same name; the second one stores
      // the draft.
      click('Save For Later');
      click('Save For Later');
      answer('CacheNew', { cache_new_id: 1 });
    },
    '2024-03-07',
  ],
  [
    'its last filter, after a discard',
    () => {
      click('Save For Later');
      click('Discard And Exit');
    },
    '2024-03-07',
  ],
])('the payment log opens with %s', (_, end, day, draft) => {
  // Months count from 0, so this is 1 June 2024. It differs from the filter's 7 March and the
  // payment's 1 February, so the expected day shows where the log took it from.
  vi.useFakeTimers({ now: new Date(2024, 5, 1, 9) });
  storeSession();
  controller('App').init('Payment');
  controller('Payment').handleSetViewPaymentFilter();
  enter({ payment_filter_start_date: '2024-03-07', payment_filter_end_date: '2024-03-07' });
  click('Search');
  openPayment(draft);
  const before = requestsFor('PayList').length;
  end();
  vi.advanceTimersByTime(1000);
  expect(requestsFor('PayList')).toHaveLength(before + 1);
  expect(lastRequest('PayList').fields).toMatchObject({
    pay_list_start_date: day,
    pay_list_end_date: day,
  });
});

test('without the right to see the log, a stored payment leads to the form for the next one', () => {
  vi.useFakeTimers();
  storeSession(
    {},
    controllersToCheckView.filter((name) => name !== 'PaymentLog'),
  );
  controller('App').init('Payment');
  openPayment();
  processPayment();
  vi.advanceTimersByTime(1000);
  expect(texts('dialog, #allocatenew-wrapper, #paymentadd-pay h2')).toEqual(['Payment Capture']);
});
