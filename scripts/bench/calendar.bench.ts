/*
 * Measures the calendar's day and month views against a practice whose month is first filled
 * through the server's own requests. Both benchmarks go through `timeView`, which logs in, waits
 * for the one shared booking and then runs the named timer seven times in the page. The counts
 * given to the timers are exact, so the bookings must add up to them.
 */
import { day } from '../../server/frame/clock';
import { TestClient } from '../../server/test/client';
import { timeOfMinute } from '../../src/models/calendar/times';
import { type Benchmark, callInPage, loggedIn, type Stage } from './frame';

const [IN_MONTH, TODAY] = [900, 40];

/** Fills the dental practice's month, which has one appointment of its own, early today. */
async function bookMonth(url: string): Promise<void> {
  const client = new TestClient(url);
  await client.login('otherPractice');
  const found = await client.get('PatientSearch', { patient_search_person_last_name: 'Daniels' });
  // Each turn is a ten-minute slot from minute 600 on: turn 0 runs from 600 to 609, turn 1 from
  // 610 to 619, so neighbours do not overlap.
  const book = (schedule_new_date: string, turn: number) =>
    client.post('ScheduleNew', {
      schedule_new_account: found.patient_search_results?.[0],
      schedule_new_date,
      schedule_new_start_time: timeOfMinute(600 + turn * 10),
      schedule_new_end_time: timeOfMinute(609 + turn * 10),
    });
  // Every month has 28 days. Later in the month today is not in the list, and the filter below
  // then removes nothing.
  const month = Array.from({ length: 28 }, (_, i) => day().slice(0, 8) + String(i + 1).padStart(2, '0'));
  const others = month.filter((date) => date !== day());
  // 39 are booked, as the practice's own appointment makes the fortieth.
  for (let i = 0; i < TODAY - 1; i++) await book(day(), i);
  // The other 860 go round the days, one slot later each round: with 27 days, number 27 is the
  // first day's second.
  for (let i = 0; i < IN_MONTH - TODAY; i++) await book(others[i % others.length] ?? '', Math.floor(i / others.length));
}

let booked: Promise<void> | undefined;

/** With the network: a view's time is mostly that of its pages. */
async function timeView(stage: Stage, name: string, count: number): Promise<number[]> {
  const page = await loggedIn(stage, { online: true, role: 'otherPractice' });
  // Keeps the promise, not its outcome, so the second benchmark reuses the bookings instead of
  // doubling them.
  booked ??= bookMonth(page.url());
  await booked;
  return callInPage(page, 'calendar.page.ts', name, count, 7);
}

export const benchmarks: Benchmark[] = [
  {
    name: `A day of ${TODAY} in a month of ${IN_MONTH} appointments`,
    unit: 'ms',
    aim: 150,
    samples: (stage) => timeView(stage, 'timeDay', TODAY),
  },
  {
    name: `The totals of a month of ${IN_MONTH} appointments`,
    unit: 'ms',
    aim: 1500,
    samples: (stage) => timeView(stage, 'timeMonth', IN_MONTH),
  },
];
