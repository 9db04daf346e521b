/*
 * Times the payment log over 200 pages of ten rows. Its request method is replaced by one that
 * keeps the callback, which `timeEachPage` then feeds with invented payments.
 */
import type { Scope } from '../../e2e/steps';
import type { Callback, Data } from '../../src/models';
import { type PageTimes, timeEachPage } from './pages.page';

/** Opens the payment log `runs` times, with all its rows selected. */
export function timePages(runs: number): Promise<PageTimes> {
  const app = window as Scope;
  let answer: Callback<Data<'PayList'>> = () => {};
  Object.getPrototypeOf(app.PayList).getPayList = (_query: object, cb: typeof answer) => {
    answer = cb;
  };

  return timeEachPage({
    runs,
    pages: 200,
    rows: '#paymentfilter-result .pay-row',
    open() {
      app.App.init('Payment', {});
      app.Payment.handleSetViewPaymentFilter();
    },
    // Ids stay unique over the pages: page 1 has 10 to 19, page 200 has 2000 to 2009.
    prepare(page) {
      const pay_list_results = Array.from({ length: 10 }, (_, row) => ({
        pay_id: page * 10 + row,
        pay_account_uuid: [`1@${page}${row}`],
        pay_meta: { pay_meta_pay_uuid: `REC${page}${row}`, pay_meta_dos: '2024-03-07', pay_meta_method: 'Cash' },
        pay_pay: { pay_total: 535.6 },
      }));
      return () => {
        answer(null, { pay_list_results });
        // Needs the first rows to be there. The click's own work is not counted, as timing starts
        // at page 6.
        if (page === 1) document.getElementById('paymentfilter_select_all')?.click();
      };
    },
  });
}
