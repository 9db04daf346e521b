import type { Composite } from '../../src/models/accounts/account';
import { find } from '../../src/toolkit/dom';
import type { Controllers } from '../../src/utils';
import { timeWithLayout } from './stopwatch.page';

/** The page's own controllers: importing them would bundle a second set. */
const page = window as Window & typeof globalThis & Controllers;

/** From the click on a row of the search results to the laid-out details of its account. */
export async function timeOpening(rows: Composite[], runs: number): Promise<number[]> {
  const times = [];
  for (let run = 0; run < runs; run++) {
    page.App.init('Patient');
    page.Patient.handleSetViewResult(rows);
    const row = find(document, '#patient-result .row[data-click]');
    times.push(await timeWithLayout(() => row.click()));
    if (!find(document, '#accountinfo .person').offsetHeight) throw new Error('The account was not drawn');
  }
  return times;
}
