/*
 * Walks through the screens of a working day by clicking as a user would, and times five of them
 * from the click to the layout. `prepare` has to run first: it turns on the remembering of answers
 * and goes one untimed round. Each round starts and ends at the top dashboard, so that `rounds`
 * can repeat it on the same page.
 */
import { find, findAll } from '../../src/toolkit/dom';
import { allAnswered, rememberAnswers } from './answers.page';
import { atRest } from './stopwatch.page';

export type Screen = 'account' | 'capture' | 'claim' | 'payment' | 'calendar';

/**
 * Thirty days. The search in `round` starts that long ago.
 */
const TRACKED_MS = 30 * 24 * 3_600_000;

function entry(title: string): HTMLElement {
  // Hidden entries have no height and are passed over. The whole text must match, apart from case
  // and outer spaces; the click then bubbles up from the element found.
  const found = findAll(document, ':is(.menu-item, .dashboard-tile-widget) *').find(
    (el) => el.offsetHeight && el.textContent?.trim().toLowerCase() === title.toLowerCase(),
  );
  if (!found) throw new Error(`There is no "${title}" on ${document.querySelector('h1')?.textContent}`);
  return found;
}

/**
 * Waits after each title, because the next one is looked up on the screen that this one opens.
 */
async function choose(...titles: string[]): Promise<void> {
  for (const title of titles) {
    entry(title).click();
    await allAnswered();
  }
}

async function search(input: string, text: string): Promise<void> {
  const el = find<HTMLInputElement>(document, input);
  el.value = text;
  // Unlike `submit`, this fires the form's submit event, which setting the value does not.
  el.form?.requestSubmit();
  await allAnswered();
}

/** From the click until every answer has been drawn and laid out. `drawn` is a part that comes with an answer. */
async function timeChoice(control: HTMLElement, drawn: string): Promise<number> {
  await atRest();
  const start = performance.now();
  control.click();
  await allAnswered();
  // Reading the height forces the layout, so this check also brings the layout into the measured
  // time.
  if (!find(document, drawn).offsetHeight) throw new Error(`${drawn} was not drawn`);
  return performance.now() - start;
}

/** From the top dashboard through the screens of a working day and a chart, and back. */
async function round(): Promise<Record<Screen, number>> {
  await choose('Vorla Zephra Online', 'Patients');
  await search('#patient-wrapper form input[id$="full_name"]', 'Ayanda Ndlovu');
  const account = await timeChoice(find(document, '#patient-result .row[data-click]'), '#account-doctor select');
  const capture = await timeChoice(entry('Bills'), '#bill_meta_pos_input select');
  await choose('Home');
  find(document, '[data-click="BillInfo.handleSaveForLaterBack"]').click();
  await allAnswered();
  await choose('History');
  const processed = findAll(document, '#accounthistory-content .bill-row').find((row) =>
    /Processed/.test(row.textContent),
  );
  if (!processed) throw new Error('The account has no processed claim');
  const claim = await timeChoice(processed, '#claim .row-totals');
  await choose('Home');
  const payment = await timeChoice(entry('Payments'), '#medical_scheme_admin_id');
  await choose('Home');
  // The selector matches only once the calendar is no longer marked busy.
  const calendar = await timeChoice(entry('Calendar'), '#practicecalendarinfo[aria-busy="false"]');
  await choose('Home', 'Home', 'Claims Tracker');
  // The month so far may have no claims yet.
  await search('#claims_tracker_start_date', new Date(Date.now() - TRACKED_MS).toLocaleDateString('sv'));
  // The chart may come later than the answers, so this looks for its canvas frame by frame. It
  // gives up after 301 waits, about five seconds at 60 frames a second.
  for (let frames = 0; !document.querySelector('canvas'); frames++) {
    if (frames > 300) throw new Error('No chart was drawn');
    await atRest();
  }
  await choose('Home');
  return { account, capture, claim, payment, calendar };
}

export async function rounds(count: number): Promise<Record<Screen, number>[]> {
  const times = [];
  for (let i = 0; i < count; i++) times.push(await round());
  return times;
}

/** The first round fetches the answers, and is not timed. */
export async function prepare(): Promise<void> {
  // Has to come before the round, whose answers would otherwise not be kept.
  rememberAnswers();
  await round();
}
