import type { Scope } from '../../e2e/steps';
import type { Callback, Data } from '../../src/models';
import { type PageTimes, timeEachPage } from './pages.page';

const CLAIMS = 2000;

/** Searches the claims list `runs` times. Every page is the given answer's rows, under new numbers. */
export async function timePages(sample: Data<'ClaimsList'>, runs: number): Promise<PageTimes> {
  const app = window as Scope;
  let answer: Callback<Data<'ClaimsList'>> = () => {};
  // The first request waits for the selects.
  await new Promise<void>((asked) => {
    Object.getPrototypeOf(app.ClaimsList).getClaimsList = (_query: object, cb: typeof answer) => {
      answer = cb;
      asked();
    };
    app.App.init('ClaimsList');
  });

  return timeEachPage({
    runs,
    pages: CLAIMS / 10,
    rows: '#claimslist .table-list-item-block',
    open() {
      app.ClaimsList.handleDoClaimsListUi();
      answer(null, sample);
    },
    prepare(page) {
      const claims_list_results = sample.claims_list_results?.map((row, i) => ({ ...row, Uniqueid: page * 10 + i }));
      return () => answer(null, { ...sample, claims_list_results });
    },
  });
}
