import { expect, test, vi } from 'vitest';
import { storeSession } from '../../test/page';
import { controller } from '../../utils';

test.each([
  ['comes back', undefined, 'payment-paymentsearch'],
  ['gives way to a tab that was chosen first', 'handleSetViewJournalSearch', 'payment-journalsearch'],
] as const)('the step from which a payment was opened %s', (_, chosen, shown) => {
  vi.useFakeTimers();
  storeSession();
  controller('App').init('Payment', { state: 'PaymentSearch' });
  if (chosen) controller('Payment')[chosen]();
  vi.advanceTimersByTime(1000);
  expect(document.querySelector('#payment > :not(.display-none)')?.id).toBe(shown);
});
