/*
 * Times the login log over 100 pages of ten rows, with no server involved. The list's request
 * method is replaced by one that only keeps the callback, and `timeEachPage` later calls that
 * callback with invented rows.
 */
import type { Scope } from '../../e2e/steps';
import type { Callback, Data } from '../../src/models';
import { type PageTimes, timeEachPage } from './pages.page';

/**
 * Practices recur along the list: positions 10 and 509 both give number 1000100, as both squares
 * leave 100 modulo 499.
 */
const login = (position: number) => ({
  login_log_practice_number: String(1_000_000 + ((position * position) % 499)),
  login_log_practice_name: `Parkview Family Practice ${(position * position) % 499}`,
  login_log_practice_region: 'Western Cape',
  login_log_timestamp: `2024-03-07T09:${59 - (position % 10)}:00`,
});

/** Opens the login log `runs` times. */
export function timePages(runs: number): Promise<PageTimes> {
  const app = window as Scope;
  let answer: Callback<Data<'LoginLogList'>> = () => {};
  Object.getPrototypeOf(app.LoginLogList).getLoginLogList = (_query: object, cb: typeof answer) => {
    answer = cb;
  };

  return timeEachPage({
    runs,
    pages: 100,
    rows: '#loginloglist .row:not(.row-heading)',
    open: () => app.App.init('LoginLog'),
    // The rows are made before the clock starts. `answer` is read only on delivery, so the latest
    // request gets them.
    prepare(page) {
      const login_log_list_results = Array.from({ length: 10 }, (_, row) => login(page * 10 + row));
      return () => answer(null, { login_log_list_results });
    },
  });
}
