/*
 * Switches the calendar from the week to a day or month view and times it until the expected
 * number of appointments shows. `timeDay` counts drawn appointments, `timeMonth` adds up the
 * totals; `timeView` does the switching and waiting for both.
 */
import { findAll } from '../../src/toolkit/dom';
import type { Controllers } from '../../src/utils';

/** The page's own controllers: importing them would bundle a second set. */
const page = window as Window & typeof globalThis & Controllers;

/**
 * Checks only when nodes come or go, not at the start or on a mere attribute change, so such a
 * change must still follow the call.
 */
function until(isMet: () => boolean): Promise<void> {
  return new Promise((resolve) => {
    const observer = new MutationObserver(() => {
      if (!isMet()) return;
      observer.disconnect();
      resolve();
    });
    observer.observe(document.body, { childList: true, subtree: true });
  });
}

const isLoaded = () => !!document.querySelector('#practicecalendarinfo[aria-busy="false"]');

/** From the press on a view's button until what `shown` counts is complete and laid out. */
async function timeView(period: 'day' | 'month', shown: () => number, count: number, runs: number): Promise<number[]> {
  const times = [];
  page.App.init('PracticeCalendar');
  await until(isLoaded);
  for (let run = 0; run < runs; run++) {
    // Back to the week, fully loaded, so that each run is a real change of view.
    page.CalendarType.handleDoCalendarTypeChangeUi('week');
    await until(isLoaded);
    const start = performance.now();
    page.CalendarType.handleDoCalendarTypeChangeUi(period);
    // Also ends once loading is over, so that too few appointments reach the error below instead
    // of waiting for ever.
    await until(() => shown() >= count || isLoaded());
    // Reading a box forces the pending layout, which brings it into the time.
    document.body.getBoundingClientRect();
    times.push(performance.now() - start);
    if (shown() !== count) throw new Error(`${shown()} appointments were shown`);
  }
  return times;
}

export function timeDay(count: number, runs: number): Promise<number[]> {
  return timeView('day', () => findAll(document, '.time-cell .schedule-person').length, count, runs);
}

export function timeMonth(count: number, runs: number): Promise<number[]> {
  const total = () => findAll(document, '.schedule-total b').reduce((sum, el) => sum + Number(el.textContent), 0);
  return timeView('month', total, count, runs);
}
