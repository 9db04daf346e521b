/*
 * Times the EDI log page by page, with its filter and list requests answered from a sample instead
 * of the server. The list's latest request is kept in `asked`, and the function from `prepare`
 * answers it when called.
 */
import type { Scope } from '../../e2e/steps';
import type { Callback, Data } from '../../src/models';
import { type PageTimes, timeEachPage } from './pages.page';

const BILLS = 2000;

/** Opens the EDI log on all its bills at once `runs` times. Every page is the given answer's rows, under new numbers. */
export function timePages(sample: Data<'BillList'>, runs: number): Promise<PageTimes> {
  const app = window as Scope;
  let asked = { query: sample, cb: (() => {}) as Callback<Data<'BillList'>> };
  Object.getPrototypeOf(app.BillList).getBillList = (query: typeof asked.query, cb: typeof asked.cb) => {
    asked = { query, cb };
  };
  // Answers at once with the full count, so only the list's pages are left to wait for.
  Object.getPrototypeOf(app.EdiFilter).getEdiFilter = (filter: object, cb: Callback<Data<'EdiFilter'>>) =>
    cb(null, { ...filter, edi_filter_all: true, edi_filter_results_count: BILLS });

  return timeEachPage({
    runs,
    pages: BILLS / 10,
    rows: '#edifilter-result .bill-row',
    open() {
      app.App.init('EdiLog', {});
      app.EdiFilter.handleDoEdiSearchUi();
    },
    prepare(page) {
      // Page 3 numbers its rows from 30. Numbers stay unique as long as the sample has at most ten
      // rows.
      const bill_list_results = sample.bill_list_results?.map((row, i) => ({ ...row, bill_id: page * 10 + i }));
      return () => asked.cb(null, { ...asked.query, bill_list_token: sample.bill_list_token, bill_list_results });
    },
  });
}
