/*
 * Checks the calendar that belongs to a date input inside a dialog, by mouse, keyboard and touch.
 * Before each test a dialog is built in the running app and gets a log of its change events, so a
 * test can tell how often a date was reported, and not just which value the input ended with. The
 * tests therefore start from 2024-03-07 and compare the whole log.
 */
import type { Page } from '@playwright/test';
import { dateField } from '../../src/views/core/parts';
import { expect, test } from '../fixtures';
import { addUtils, type UtilsScope } from '../steps';

const calendar = (page: Page) => page.locator('.date-picker-popup');
/**
 * The days of the neighbouring months are left out, because their numbers can appear a second time
 * in the same grid.
 */
const day = (page: Page, date: number) => calendar(page).locator(`.-day-[data-date="${date}"]:not(.-other-month-)`);
const changes = (page: Page) => page.locator('#changes > *');

/** Opens a dialog with a date input that holds 7 March 2024, and a list of the changes that it has reported. */
test.beforeEach(async ({ page }) => {
  await page.goto('/');
  await addUtils(page);
  await page.evaluate(
    (field) => {
      const { Lightbox, utils } = window as UtilsScope;
      const dialog = Lightbox.setViewFullscreen(`${field}<input aria-label="Note"><div id="changes"></div>`);
      const input = dialog.querySelector('input');
      utils.datetime.initDatetime('2024-03-07', null, input);
      // Listening on the dialog catches change events as they bubble up from the input. Each adds
      // a paragraph with the value of that moment, so two reports of one date give two entries.
      dialog.addEventListener('change', () => {
        dialog.querySelector('#changes')?.insertAdjacentHTML('beforeend', `<p>${input?.value}</p>`);
      });
    },
    dateField('visit', 'Visit'),
  );
});

test('a day is picked with the mouse, over the dialog', async ({ page }) => {
  await expect(calendar(page)).toHaveCount(0);
  await page.getByLabel('Visit').click();
  await expect(day(page, 7)).toHaveClass(/-selected-/);
  await calendar(page).locator('[data-action="next"]').click();
  // The calendar has turned from March to April, so day 19 has to give 2024-04-19.
  await day(page, 19).click();

  await expect(page.getByLabel('Visit')).toHaveValue('2024-04-19');
  await expect(page.getByLabel('Visit')).toBeFocused();
  await expect(calendar(page)).toHaveCount(0);
  await expect(changes(page)).toHaveText(['2024-04-19']);
});

test('a date typed by hand is followed by the calendar, kept as typed and reported once', async ({ page }) => {
  await page.getByLabel('Visit').clear();
  await page.keyboard.type('1987-11-23');
  await expect(calendar(page)).toContainText('November 1987');
  await expect(day(page, 23)).toHaveClass(/-selected-/);
  // Leaving the input is when a browser reports typed text, so the log is complete only after
  // this.
  await page.keyboard.press('Tab');

  await expect(page.getByLabel('Note')).toBeFocused();
  await expect(calendar(page)).toHaveCount(0);
  await expect(changes(page)).toHaveText(['1987-11-23']);
});

test('typing a month and then picking its day reports one change', async ({ page }) => {
  await page.getByLabel('Visit').clear();
  await page.keyboard.type('1987-11');
  // An unfinished date must already have turned the calendar to November 1987, or this click would
  // give the fifth of another month.
  await day(page, 5).click();
  await page.keyboard.press('Tab');
  await expect(changes(page)).toHaveText(['1987-11-05']);
});

test('Escape closes the calendar first, and only then the dialog', async ({ page }) => {
  await page.getByLabel('Visit').click();
  await expect(calendar(page)).toBeVisible();
  await page.keyboard.press('Escape');
  await expect(calendar(page)).toHaveCount(0);
  await expect(page.getByLabel('Visit')).toHaveValue('2024-03-07');
  await page.keyboard.press('Escape');
  await expect(page.getByRole('dialog')).toHaveCount(0);
});

test('the calendar goes with its dialog', async ({ page }) => {
  await page.getByLabel('Visit').click();
  await expect(calendar(page)).toBeVisible();
  // Closed by code, without a key or a click that could have closed the calendar by itself.
  await page.evaluate(() => (window as UtilsScope).Lightbox.removeViewFullscreen());
  await expect(calendar(page)).toHaveCount(0);
});

test.describe('on a small phone', () => {
  test.use({ viewport: { width: 360, height: 640 }, hasTouch: true, isMobile: true });

  test('the calendar neither leaves the window nor covers its input, and its last day can be tapped', async ({
    page,
  }) => {
    await page.getByLabel('Visit').tap();
    await expect(calendar(page)).toBeInViewport({ ratio: 1 });
    // A trial tap does all the checks of a real one without tapping, and fails if the calendar
    // lies over the spot.
    await page.getByLabel('Visit').tap({ trial: true });
    await day(page, 31).tap();
    await expect(changes(page)).toHaveText(['2024-03-31']);
  });
});
