/*
 * Works the day and week calendar as reception does: booking, deleting, changing a status, and
 * opening an account, bill or claim from an appointment. The shared steps find an appointment by
 * the patient's name, while cellAt finds a time, so bookings are checked by the cells they fill
 * and their colours. Some tests change the database directly, to take away rights or a status, and
 * then check that the page shows the refusal and keeps the old state. Steps that reload the view
 * wait for it before going on.
 */
import type { Page } from '@playwright/test';
import { day, daysAgo } from '../../server/frame/clock';
import { TestClient } from '../../server/test/client';
import { addCode, chosenIn, expectDoctorFound } from '../bills/steps';
import { expect, test } from '../fixtures';
import { choose, dialog, expectFitsEveryWidth, logIn, posted, press, watchRequests } from '../steps';
import {
  act,
  book,
  cellAt,
  confirmTimes,
  expectLoaded,
  names,
  openCalendar,
  periodLabel,
  pickPatient,
  turn,
} from './steps';

/**
 * The same text is expected from two places: beside the time fields when the page itself sees the
 * overlap, and in the error area when another desk took the time first.
 */
const OVERLAP = 'Invalid input, Times overlap existing schedule item.';
/**
 * Written as rgb because toHaveCSS compares the computed style. The keys are the labels of the
 * statuses, except none, which stands for the option Default.
 */
const COLOURS = { Confirmed: 'rgb(186, 230, 253)', Arrived: 'rgb(134, 217, 155)', none: 'rgb(100, 119, 125)' };

/**
 * Selects the status but leaves the dialog open, so the caller decides between Confirm and Escape.
 * An empty patient filters nothing out, and act then takes the first appointment of the view.
 */
async function chooseStatus(page: Page, patient: string, status: string): Promise<void> {
  await act(page, patient, 'Change Status');
  await dialog(page)
    .locator('select')
    .selectOption(status === 'none' ? 'Default' : { label: status });
}

test('free time is booked, deleted and booked again; impossible and taken times are refused', async ({ page }) => {
  await logIn(page, 'reception');
  await openCalendar(page);
  await turn(page, 'Click For Previous');
  await cellAt(page, '14:20').scrollIntoViewIfNeeded();
  // A cell covers ten minutes and the selection includes the cell it ends on, so a drag from 14:00
  // to 14:20 ends at 14:29, not 14:20.
  await cellAt(page, '14:00').dragTo(cellAt(page, '14:20'));
  await expect(page.getByLabel('Start Time')).toHaveValue('14:00');
  await expect(page.getByLabel('End Time')).toHaveValue('14:29');
  await press(page, 'Confirm');
  // Enter without a patient must not book anything: the dialog stays, and its save button is
  // hidden until a patient is picked.
  await page.keyboard.press('Enter');
  await expect(dialog(page).getByLabel('Date')).toHaveValue(day(daysAgo(1)));
  await expect(page.locator('#schedulenew-btn-save')).toBeHidden();
  await pickPatient(page, '000101', 'Ayanda');
  await expect(page.locator('#patient_search')).toHaveValue('000101 - Ayanda Ndlovu');
  await expect(page.locator(':focus')).toHaveAccessibleDescription('000101 - Ayanda Ndlovu');
  await dialog(page).locator('select').selectOption({ label: 'Confirmed' });
  await press(page, 'Save Appointment');
  await expect(cellAt(page, '14:00')).toContainText('Ayanda Ndlovu');
  // A booking over several cells shows the name in its first cell and the times in its last; the
  // colour is checked on the one between.
  await expect(cellAt(page, '14:20')).toHaveText('14:00 - 14:29');
  await expect(cellAt(page, '14:10')).toHaveCSS('background-color', COLOURS.Confirmed);
  await expect(cellAt(page, '14:10')).toBeInViewport();

  // End times are inclusive. The booking above holds 14:29 itself, so a start at 14:29 overlaps,
  // while 14:30 further down is free.
  await confirmTimes(page, '14:29', '14:45');
  await expect(page.locator('#calender-timespan-validation')).toHaveText(OVERLAP);
  await confirmTimes(page, '15:00', '14:40');
  await expect(page.locator('#calender-timespan-validation')).toHaveText('End time cannot be before start time.');

  await confirmTimes(page, '14:30', '15:15');
  await dialog(page).locator('select').selectOption({ label: 'Arrived' });
  // The patient search opens over the booking. Whether it is closed without a choice or with one,
  // the end time and status already entered must still be there afterwards.
  for (const isPicked of [false, true]) {
    await page.locator('#patient_search_icon').click();
    await dialog(page).getByLabel('Last Name').fill('Essop');
    await page.keyboard.press('Enter');
    await expect(dialog(page).getByText('Imraan')).toBeVisible();
    await (isPicked ? dialog(page).getByText('Imraan') : dialog(page).getByRole('button', { name: 'Close' })).click();
    await expect(dialog(page).getByLabel('End Time')).toHaveValue('15:15');
    await expect(chosenIn(page, 'scheduleStatus-select')).toHaveText('Arrived');
  }
  await expectFitsEveryWidth(page);
  await press(page, 'Save Appointment');
  // 15:15 lies in the cell that begins at 15:10, so that is the booking's last cell and shows its
  // times.
  await expect(cellAt(page, '15:10')).toHaveText('14:30 - 15:15');
  await expect(cellAt(page, '15:00')).toHaveCSS('background-color', COLOURS.Arrived);

  await turn(page, 'Click For Next');
  // The second round books the very time the first one deleted, which would be refused if a
  // deleted appointment still held its place.
  for (const round of [1, 2]) {
    await book(page, ['16:00', '16:19'], '000104', 'Imraan');
    await act(page, 'Imraan', 'Delete');
    await expect(dialog(page), `round ${round}`).toContainText('Are You Sure');
    await press(page, 'Proceed');
    await expect(names(page)).toHaveCount(6);
    // The next round must not start while the view is still loading after the deletion.
    await expectLoaded(page);
  }
  await expect(page.locator('#debug')).toBeHidden();
  await choose(page, 'Go Back');
  await expect(page.locator('#practicerequiresattention-notification')).toBeVisible();
});

test('a status is changed back and forth, and a refused change leaves the old one', async ({ page, server }) => {
  await logIn(page, 'reception');
  await openCalendar(page);
  // Arrived comes twice, so that a status is also returned to, and none takes the status away
  // again. The const assertion lets the names index COLOURS.
  for (const status of ['Arrived', 'Confirmed', 'Arrived', 'none'] as const) {
    await chooseStatus(page, 'Ayanda', status);
    await press(page, 'Confirm');
    await expect(cellAt(page, '10:10')).toHaveCSS('background-color', COLOURS[status]);
  }

  // A choice left with Escape is not stored: opened again, the dialog shows Confirmed. Confirming
  // it unchanged then sends that status's id, 1.
  await chooseStatus(page, 'Zodwa', 'Arrived');
  await page.keyboard.press('Escape');
  await act(page, 'Zodwa', 'Change Status');
  await expect(chosenIn(page, 'scheduleStatus-select')).toHaveText('Confirmed');
  expect(await posted(page, 'ScheduleEdit', () => press(page, 'Confirm'))).toMatchObject({ schedule_edit_status: '1' });
  await expect(page.locator('dialog')).toHaveCount(0);

  // The change is made in another week than the current one, to show that the reload after it
  // stays on that week.
  await turn(page, 'Week', 'Click For Next');
  const week = await periodLabel(page).textContent();
  const block = page.locator('.week-day .schedule-block').first();
  await chooseStatus(page, '', 'Arrived');
  await press(page, 'Confirm');
  await expect(block).toHaveCSS('background-color', COLOURS.Arrived);
  expect(await periodLabel(page).textContent()).toBe(week);

  await chooseStatus(page, '', 'Confirmed');
  // The status is switched off after it was chosen in the open dialog, so the page still offers
  // what the server no longer accepts. The block must keep the colour of Arrived.
  server.db.exec('UPDATE schedule_statuses SET schedule_status_active = 0 WHERE schedule_status_id = 1');
  await press(page, 'Confirm');
  await expect(page.locator('#debug')).toContainText('no such appointment status');
  await expectLoaded(page);
  await expect(block).toHaveCSS('background-color', COLOURS.Arrived);
});

test("a child's appointment opens the account on the child", async ({ page }) => {
  await logIn(page, 'reception');
  await openCalendar(page);
  await act(page, 'Ayanda', 'Open Account');
  await expect(page.locator('#app-patient-name')).toContainText('Ayanda');
  await expect(page.locator('dialog')).toHaveCount(0);
});

test('a claim is begun for a covered patient, and refused for another', async ({ page }) => {
  await logIn(page, 'reception');
  await openCalendar(page);
  // Dorah has no scheme to claim from, so the error appears and no claim is begun; Zodwa gets the
  // claim screen from the same two presses.
  await act(page, 'Dorah', 'Bill');
  await press(page, 'Claim From Medical Scheme');
  await expect(page.locator('#debug')).toContainText('No scheme covers this patient');
  await act(page, 'Zodwa', 'Bill');
  await press(page, 'Claim From Medical Scheme');
  await expect(page.locator('#billnewmedical-wrapper')).toContainText('Zodwa Sithole');
});

test("an appointment's bill is discarded, saved for later, resumed and submitted", async ({ page, server }) => {
  // With pluck, get returns the bare count. The statement runs again on each call, so the
  // comparison at the end reads the drafts as they are then.
  const drafts = server.db.prepare('SELECT count(*) FROM drafts WHERE cache_active').pluck();
  const draftsBefore = drafts.get();
  // Where these steps lead depends on what is stored: a choice of bill at first, the saved draft
  // later, and the claim once the bill is submitted.
  const openBill = async () => {
    await openCalendar(page);
    await act(page, 'Ayanda', 'Bill');
  };
  await logIn(page, 'reception');
  // Discarding comes first, so the second round also proves that nothing was kept: it is offered
  // the choice again, with today's date.
  for (const ending of ['Discard And Exit', 'Save For Later']) {
    await openBill();
    await press(page, 'Private Patient Bill');
    await expect(page.locator('h1')).toHaveText(/Bill To Private Patient/i);
    await expect(page.locator('#app-patient-name')).toContainText('Ayanda');
    await expect(page.getByLabel('DOS')).toHaveValue(day());
    // Yesterday's date and a code make the saved draft differ from a new bill, which would open
    // with today's date and no items.
    if (ending === 'Save For Later') {
      await page.getByLabel('DOS').fill(day(daysAgo(1)));
      await page.getByLabel('DOS').blur();
      await addCode(page, 'Procedure', '0190');
    }
    await press(page, 'Go Back');
    await press(page, ending);
    await expect(page.locator('#billnewaccount-wrapper')).toHaveCount(0);
  }

  // The draft is resumed once in the same page and once after a reload, when nothing held in the
  // page's memory can supply it.
  for (const isReloaded of [false, true]) {
    if (isReloaded) await page.reload();
    await openBill();
    await expect(page.getByLabel('DOS')).toHaveValue(day(daysAgo(1)));
    await expect(page.locator('.bill-item')).toContainText('0190');
  }
  await addCode(page, 'Diagnosis', 'J06.9');
  await press(page, 'Add Location');
  await dialog(page).locator('select').selectOption('Brooklyn Rooms');
  await dialog(page).locator('.button-primary').click();
  await expectDoctorFound(page);
  await press(page, 'Complete Bill');
  await expect(dialog(page)).toContainText('Bill Successful');
  // Submitting uses up the draft, so the count is back to what it was before the test.
  expect(drafts.get()).toBe(draftsBefore);

  await page.reload();
  await openBill();
  await expect(page.locator('#claim')).toContainText(/Ayanda.*0190/s);
});

test('of two desks that book the same time, the first sees it and the second is refused', async ({ page, context }) => {
  const second = await context.newPage();
  await page.setViewportSize({ width: 360, height: 740 });
  for (const desk of [page, second]) {
    // At eight o'clock in a window this small, 16:00 lies far down the day, so finding it in view
    // after the booking shows that the grid moved there.
    await desk.clock.setFixedTime(`${day()}T08:00:00`);
    await logIn(desk, 'reception');
    await openCalendar(desk);
  }
  // The two share one cookie here, which is the later login's and the same user's.
  await book(page, ['16:00', '16:19'], '000104', 'Imraan');
  await expect(cellAt(page, '16:00')).toContainText('Imraan');
  await expect(cellAt(page, '16:00')).toBeInViewport();
  // This desk's view was loaded before the other booking, so its own check finds the time free and
  // the refusal comes from the server. Pressing Day loads the view again and shows who has the
  // time.
  await book(second, ['16:00', '16:19'], '000106', 'Solomon');
  await expect(second.locator('#debug')).toContainText(OVERLAP);
  await turn(second, 'Day');
  await expect(cellAt(second, '16:00').getByRole('button')).toHaveText('Imraan Essop');
});

test('without the rights nothing is booked, changed or deleted', async ({ page, server }) => {
  server.db.exec(`DELETE FROM user_privileges WHERE privilege_id IN
    (SELECT privilege_id FROM privileges WHERE privilege_name = 'Appointment')`);
  await logIn(page, 'reception');
  await openCalendar(page);
  const requests = watchRequests(page);
  // Escape closes the refusal, which would otherwise lie over the calendar when the next attempt
  // begins.
  const expectRefusal = async () => {
    await expect(dialog(page).locator('#insufficientprivileges')).toBeVisible();
    await page.keyboard.press('Escape');
  };

  // The three refusals come at different moments: for a new booking as soon as the times are
  // confirmed, for a status on Confirm, and for a deletion after Proceed.
  await confirmTimes(page, '16:00', '16:19');
  await expectRefusal();
  await chooseStatus(page, 'Ayanda', 'Arrived');
  await press(page, 'Confirm');
  await expectRefusal();
  await act(page, 'Ayanda', 'Delete');
  await press(page, 'Proceed');
  await expectRefusal();
  expect(requests.filter((request) => request.startsWith('POST'))).toEqual([]);

  // The client posts without the page, so the 403 is the server's own answer. It comes even for an
  // empty booking.
  const client = new TestClient(server.url);
  await client.login('reception');
  await expect(client.post('ScheduleNew', {})).rejects.toThrow('403');
  await expect(client.post('ScheduleEdit', { schedule_edit_id: 1, schedule_edit_active: false })).rejects.toThrow(
    '403',
  );
});
