import type { Scope } from '../../e2e/steps';
import type { Callback, Data } from '../../src/models';

const PAGES = 100;

const login = (position: number) => ({
  login_log_practice_number: String(1_000_000 + ((position * position) % 499)),
  login_log_practice_name: `Parkview Family Practice ${(position * position) % 499}`,
  login_log_practice_region: 'Western Cape',
  login_log_timestamp: `2024-03-07T09:${59 - (position % 10)}:00`,
});

const painted = () => new Promise((done) => requestAnimationFrame(() => setTimeout(done)));

/** Opens the login log `runs` times, and gives the times of its tenth and last page, from the answer to the layout. */
export async function timePages(runs: number): Promise<{ tenth: number[]; last: number[] }> {
  const app = window as Scope;
  let answer: Callback<Data<'LoginLogList'>> = () => {};
  Object.getPrototypeOf(app.LoginLogList).getLoginLogList = (_query: object, cb: typeof answer) => {
    answer = cb;
  };

  function drawPage(page: number): number {
    const login_log_list_results = Array.from({ length: 10 }, (_, row) => login(page * 10 + row));
    const start = performance.now();
    answer(null, { login_log_list_results });
    document.body.getBoundingClientRect();
    return performance.now() - start;
  }

  const times = { tenth: [] as number[], last: [] as number[] };
  for (let run = 0; run < runs; run++) {
    app.App.init('LoginLog');
    for (let page = 1; page <= PAGES; page++) {
      const measured = (page === 10 && times.tenth) || (page === PAGES && times.last);
      if (measured) await painted().then(painted);
      const time = drawPage(page);
      if (measured) measured.push(time);
    }
    if (document.querySelectorAll('#loginloglist .row').length !== PAGES * 10 + 1) throw new Error('rows are missing');
  }
  return times;
}
