/*
 * Checks what the day, week and month views show and how they are moved through, by mouse,
 * keyboard and touch. Most tests fix the page's clock before logging in, because the opening date
 * and hour follow from it, and then compare the period's label with the names listed. turn waits
 * for the view to load after its last press, so tests that must catch the view in between press
 * the buttons themselves. Bookings and names that the demo data lacks are written to the database
 * before the page is opened.
 */
import type { Page } from '@playwright/test';
import { bookDemo } from '../../server/calendar/demoCalendar';
import { day } from '../../server/frame/clock';
import { tabTo } from '../clinical/steps';
import { expect, test } from '../fixtures';
import { dialog, expectFitsEveryWidth, logIn, press } from '../steps';
import { cellAt, expectLoaded, names, openCalendar, periodLabel, pickPatient, turn } from './steps';

const [NEXT, PREVIOUS] = ['Click For Next', 'Click For Previous'];

/**
 * True when the document is no wider than the window, so nothing makes the page scroll sideways.
 */
const fitsSideways = (page: Page) => page.evaluate(() => document.documentElement.scrollWidth <= innerWidth);

test("today's day opens at the current hour, and picker, arrows and location move it", async ({ page }) => {
  await page.clock.setFixedTime(`${day()}T09:30:00`);
  await logIn(page, 'reception');
  await openCalendar(page);
  await expect(periodLabel(page)).toHaveText(day());
  await expect(page.locator('.status-legend li')).toHaveText([
    'Confirmed',
    'Arrived',
    'With the doctor',
    'Did not arrive',
  ]);
  await expect(cellAt(page, '09:00')).toBeInViewport();
  await expect(cellAt(page, '08:40')).not.toBeInViewport();
  // The document fits the window's height, so scrolling through the hours happens inside the grid
  // and not on the page.
  expect(await page.evaluate(() => document.documentElement.scrollHeight <= innerHeight)).toBe(true);
  await expect(names(page)).toHaveCount(6);

  for (const [name, start, end] of [
    ['Jacobus Petrus Kruger', '09:00', '09:09'],
    ['Zodwa Sithole', '09:10', '09:39'],
  ] as const) {
    // The cells of the first and last minute must open the same appointment. Kruger's 09:00 and
    // 09:09 are one cell, but Zodwa's 09:39 falls in the cell of 09:30, two below her first.
    for (const time of [start, end]) {
      await cellAt(page, time).click();
      await expect(dialog(page)).toContainText(new RegExp(`${name}.*${start} - ${end}`, 's'));
      await page.keyboard.press('Escape');
    }
  }

  await turn(page, NEXT);
  await expect(names(page)).toHaveCount(25);
  await turn(page, PREVIOUS);
  await page.locator('#userbar-meta-location select').selectOption({ label: 'Mamelodi Clinic' });
  await expect(names(page)).toHaveText(['Dorah Mabena']);
  await turn(page, 'Week');
  const week = await periodLabel(page).textContent();
  // Changing the location in the week view swaps the appointments but must not move the period.
  await page.locator('#userbar-meta-location select').selectOption({ label: 'Brooklyn Rooms' });
  await expect(names(page).filter({ hasText: 'Ayanda' })).toBeVisible();
  await expect(names(page).filter({ hasText: 'Mabena' })).toHaveCount(0);
  expect(await periodLabel(page).textContent()).toBe(week);

  await turn(page, 'Day');
  await page.locator('.air-datepicker-cell:not(.-other-month-)').getByText('17', { exact: true }).click();
  // The first eight characters are year and month with their hyphens, so 2024-01-31 would give
  // 2024-01-17.
  await expect(periodLabel(page)).toHaveText(`${day().slice(0, 8)}17`);
});

test('the date picker is reached and worked by keyboard, and keeps the focus', async ({ page }) => {
  await page.clock.setFixedTime('2024-01-31T09:00:00');
  await logIn(page, 'reception');
  await openCalendar(page);
  await tabTo(page, page.getByLabel('Wednesday 31 January 2024'));
  // PageDown goes a month on from 31 January, which ends on 29 February. A week down and a day
  // right then make 8 March. The second row presses its keys without tabbing back, so it works
  // only if the picker kept the focus.
  for (const [keys, date] of [
    [['PageDown', 'Enter'], '2024-02-29'],
    [['ArrowDown', 'ArrowRight', 'Space'], '2024-03-08'],
  ] as const) {
    for (const key of keys) await page.keyboard.press(key);
    await expect(periodLabel(page)).toHaveText(date);
  }
});

test('five quick steps leave only the last day, however late the others are answered', async ({ page }) => {
  await logIn(page, 'reception');
  await openCalendar(page);
  await turn(page, PREVIOUS, PREVIOUS, PREVIOUS, PREVIOUS, PREVIOUS);
  const held: (() => Promise<void>)[] = [];
  // Requests for today go through at once; those for other days are kept as functions that let
  // them go later. The route is set after the steps back, so that their loading is not held.
  await page.route('**/api/PracticeCalendar?*', (route) =>
    route.request().url().includes(day()) ? route.continue() : void held.push(() => route.continue()),
  );
  // Five clicks in one go leave no time for a day to load in between, which turn would have waited
  // for.
  await page.getByRole('button', { name: NEXT }).click({ clickCount: 5 });
  await expect(periodLabel(page)).toHaveText(day());
  await expectLoaded(page);
  // From five days back, the steps pass through four earlier days and then reach today, so four
  // requests are waiting.
  expect(held).toHaveLength(4);
  // The wait is set up before the release, so a quick answer cannot be missed. Once they are all
  // in, the view must still be today's.
  for (const release of held) await Promise.all([page.waitForEvent('requestfinished'), release()]);
  await expect(names(page)).toHaveCount(6);
  await expect(periodLabel(page)).toHaveText(day());
});

test('in a week of two months each view keeps to its own period', async ({ page, server }) => {
  const bookings = [
    ['2024-01-22', 'Mandla', '09'],
    ['2024-01-29', 'Themba', '09'],
    ['2024-01-31', 'Ayanda', '09'],
    ['2024-02-01', 'Zodwa', '09'],
    ['2024-02-01', 'Lerato', '10'],
    ['2024-02-04', 'Vusi', '09'],
  ] as const;
  for (const [date, patient, hour] of bookings) {
    // bookDemo counts days from today, so a fixed date becomes an offset, negative for the past.
    // Date strings without a time are read as UTC midnight, so the division comes out whole: on
    // 2024-02-05, 2024-01-31 gives -5.
    const inDays = (Date.parse(date) - Date.parse(day())) / 86_400_000;
    bookDemo(server.db, { patient, inDays, start: `${hour}:00`, end: `${hour}:29` });
  }
  await page.clock.setFixedTime('2024-01-31T09:00:00');
  await logIn(page, 'reception');
  await openCalendar(page);
  await expect(names(page)).toHaveText(['Ayanda Ndlovu']);

  await turn(page, 'Week');
  expect(await periodLabel(page).textContent()).toBe('2024-01-29  /  2024-02-04');
  // A plain string must match the whole text, so 'Tue 30th' also proves that the day is empty. The
  // patterns need match only a part, and the s flag lets them run across line breaks.
  await expect(page.locator('.week-day')).toHaveText([
    /Mon 29th.*Themba/s,
    'Tue 30th',
    /Wed 31st.*Ayanda/s,
    /Thu 1st.*Zodwa.*Lerato/s,
    'Fri 2nd',
    'Sat 3rd',
    /Sun 4th.*Vusi/s,
  ]);

  const booked = page.locator('.month-day:has(button)');
  await turn(page, 'Month');
  await expect(periodLabel(page)).toHaveText('January');
  // The week that ends January also holds three bookings of February, and none of them may be
  // counted here.
  await expect(booked).toHaveText(['22 1 Scheduled', '29 1 Scheduled', '31 1 Scheduled']);
  await turn(page, NEXT);
  await expect(periodLabel(page)).toHaveText('March');
  await expect(page.locator('.month-blank')).toHaveCount(5);
  await turn(page, PREVIOUS, 'Day', NEXT, 'Month');
  await expect(booked).toHaveText(['1 2 Scheduled', '4 1 Scheduled']);
  await press(page, '2 Scheduled');
  await expect(periodLabel(page)).toHaveText('2024-02-01');
  await expect(names(page)).toHaveText(['Zodwa Sithole', 'Lerato Mabena']);
});

test('by keyboard every view opens its appointments, and markup in names shows as typed', async ({ page, server }) => {
  // The expected text includes the tags themselves. It is found only if they were escaped, since
  // tags taken as markup leave nothing in an element's text.
  const [name, status] = ['<b>"Megan"</b>', '<i>%lightbox_id%</i>'];
  server.db.prepare(`UPDATE persons SET person_first_name = ? WHERE person_first_name = 'Megan'`).run(name);
  server.db.prepare('UPDATE schedule_statuses SET schedule_status_name = ? WHERE schedule_status_id = 3').run(status);
  // Leaves today's appointments alone, so the key presses below reach known ones in the week and
  // month views too.
  server.db.prepare('DELETE FROM schedules WHERE schedule_date <> ?').run(day());
  await page.setViewportSize({ width: 360, height: 740 });
  await logIn(page, 'reception');
  await openCalendar(page);
  const keys = async (...pressed: string[]) => {
    for (const key of pressed) await page.keyboard.press(key);
  };
  const expectOpens = async (...texts: string[]) => {
    await keys('Enter');
    for (const text of texts) await expect(dialog(page)).toContainText(text);
    await keys('Escape');
  };

  await expect(page.locator('.status-legend')).toContainText(status);
  await page.getByRole('button', { name: 'Confirm', exact: true }).focus();
  await keys('Tab');
  await expect(page.locator(':focus')).toContainText(name);
  await expectOpens(name, status);
  // Two steps down from the first appointment reach Zodwa, which needs the focus to have returned
  // to that appointment when its dialog closed.
  await keys('ArrowDown', 'ArrowDown');
  await expectOpens('Zodwa Sithole');

  await page.getByRole('button', { name: 'Week', exact: true }).press('Enter');
  await expectLoaded(page);
  await keys('Tab', 'Tab');
  await expect(page.locator(':focus')).toContainText(name);
  await keys('End');
  await expectOpens('Dorah Mabena');

  await page.getByRole('button', { name: 'Month', exact: true }).press('Enter');
  await expectLoaded(page);
  // Opening a day from the month removes the element that had the focus, so the focus must be on
  // the new period's label.
  await keys('Tab', 'Enter');
  await expect(periodLabel(page)).toHaveText(day());
  await expect(periodLabel(page)).toBeFocused();

  for (const view of ['Day', 'Week', 'Month']) {
    await turn(page, view);
    // What is scrolled out of the grid would count as lying under the header.
    await page.locator('.calendar-grid').evaluate((grid) => grid.scrollTo(0, 0));
    await expectFitsEveryWidth(page);
  }
});

test('in the low window of a laptop, a time is selected and confirmed without scrolling', async ({ page }) => {
  await page.setViewportSize({ width: 1093, height: 500 });
  await page.clock.setFixedTime(`${day()}T13:00:00`);
  await logIn(page, 'reception');
  await openCalendar(page);
  await cellAt(page, '13:50').click();
  // It is scrolled to if the bottom bar lies over it.
  await page.getByRole('button', { name: 'Confirm', exact: true }).click({ trial: true });
  // The trial does what a click does, scrolling included, except for the press. A position of zero
  // therefore shows that the button was within reach all along.
  expect(await page.evaluate('scrollY')).toBe(0);
});

test.describe('on a phone', () => {
  test.use({ viewport: { width: 360, height: 740 }, hasTouch: true, isMobile: true });

  test('a swipe scrolls, and a tap selects or opens', async ({ page, context }) => {
    await page.clock.setFixedTime(`${day()}T13:00:00`);
    await logIn(page, 'reception');
    await openCalendar(page);
    const scrolled = () => page.locator('#calendar-dateday').evaluate((grid) => grid.scrollTop);
    const before = await scrolled();
    // Playwright's own touch support only taps, so the swipe is sent to the browser as raw touch
    // events.
    const touch = await context.newCDPSession(page);
    // The finger moves 80 pixels up, which scrolls the grid down, so its scroll position must
    // grow.
    for (const [type, y] of [
      ['touchStart', 620],
      ['touchMove', 580],
      ['touchMove', 540],
    ] as const) {
      await touch.send('Input.dispatchTouchEvent', { type, touchPoints: [{ x: 200, y }] });
    }
    await expect.poll(scrolled).toBeGreaterThan(before);
    // The touch is cancelled rather than ended, and the empty start time shows that the swipe
    // selected nothing.
    await touch.send('Input.dispatchTouchEvent', { type: 'touchCancel', touchPoints: [] });
    await expect(page.getByLabel('Start Time')).toHaveValue('');

    // Two taps mark the first and last cell, and the last counts to its final minute: 13:50 and
    // 14:00 give 13:50 to 14:09.
    await cellAt(page, '13:50').tap();
    await cellAt(page, '14:00').tap();
    await expect(page.getByLabel('Start Time')).toHaveValue('13:50');
    await expect(page.getByLabel('End Time')).toHaveValue('14:09');
    await page.getByRole('button', { name: 'Confirm', exact: true }).tap();
    await pickPatient(page, '000104', 'Imraan');
    await page.getByRole('button', { name: 'Save Appointment' }).tap();
    await expect(cellAt(page, '13:50')).toContainText('Imraan Essop');
    expect(await fitsSideways(page)).toBe(true);

    for (const view of ['Day', 'Week']) {
      await turn(page, view);
      await names(page).filter({ hasText: 'Imraan' }).tap();
      await expect(dialog(page)).toContainText('13:50 - 14:09');
      await dialog(page).getByRole('button', { name: 'Close' }).tap();
    }
    await turn(page, 'Month');
    await page.locator('.month-day[aria-current="date"]').tap();
    // The six appointments of today's demo data and the one booked above.
    await expect(names(page)).toHaveCount(7);
  });
});
