/*
 * Times the opening of an account 31 times, from search rows that are fetched once beforehand and
 * so stay out of the figures.
 */
import { type Benchmark, callInPage, loggedIn } from './frame';

export const benchmarks: Benchmark[] = [
  {
    name: 'From a picked row to the drawn account',
    unit: 'ms',
    aim: 50,
    async samples(stage) {
      const page = await loggedIn(stage);
      const search = 'api/PatientSearch?patient_search_person_last_name=Sithole';
      // `fetch` still works here, whereas `loggedIn` has made `XMLHttpRequest` send nothing.
      const found = await page.evaluate((address) => fetch(address).then((answer) => answer.json()), search);
      return callInPage(page, 'account.page.ts', 'timeOpening', found.patient_search_results, 31);
    },
  },
];
