/** On a laptop, a tablet and a full-HD monitor: what a user who types codes must see without a hand on the mouse. */
import type { Page } from '@playwright/test';
import { openAccount } from '../accounts/steps';
import { tabTo } from '../clinical/steps';
import { expect, test } from '../fixtures';
import { choose, dialog, logIn, press, type Scope } from '../steps';
import { countInSight, expectInSight, openCapture, resumeDraft } from './steps';

const LAPTOP = { width: 1366, height: 625 };
const FULL_HD = { width: 1920, height: 950 };
/**
 * The order matters: the last three codes of a list are the lines that must be in sight after
 * typing, and the first one is used alone in the full-HD test.
 */
const PROCEDURES = ['0190', '0191', '0192', '0202', '0206', '0255', '0300', '0307', '1136', '1186'];
const MEDICINES = ['9422574', '9423541', '9424754', '9427633', '9429374', '9432681', '9433648', '9434861'];

/**
 * A name can occur more than once in the page, and the last button with it is the one meant.
 */
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).last();

/**
 * The common ground of the bill screens below: each spreads it and then overrides what differs.
 * The type is the stem of the ids of the search box and its results, so it must match the markup.
 */
const bill = {
  size: LAPTOP,
  open: (page: Page) => openCapture(page, 'Imraan Essop'),
  type: 'billitem',
  codes: PROCEDURES,
  search: 'consult',
  // What has to stay visible along with the lines, as the way to finish the bill.
  foot: (page: Page) => [page.locator('.row-totals'), button(page, 'Save Claim'), page.locator('.bill-day')],
};
const screens = [
  { ...bill, name: 'a bill' },
  { ...bill, name: 'a bill on a tablet', size: { width: 1024, height: 768 } },
  { ...bill, name: 'a bill on a full-HD monitor', size: FULL_HD },
  {
    ...bill,
    name: 'a bill of medicines',
    // Medicines are searched on a tab of their own, so it has to be opened before any of these
    // codes is typed.
    open: async (page: Page) => {
      await openCapture(page, 'Imraan Essop');
      await page.locator('.menu-tab-item').getByText('Medicine', { exact: true }).click();
    },
    codes: MEDICINES,
    search: 'amox',
  },
  {
    name: 'a prescription',
    size: LAPTOP,
    open: (page: Page) => openAccount(page, 'Imraan Essop', 'Scripts'),
    type: 'scriptitem',
    codes: MEDICINES,
    search: 'amox',
    foot: (page: Page) => [button(page, 'Complete Script')],
  },
  {
    ...bill,
    name: 'a template',
    // A template belongs to no patient, so its screen is started directly instead of through
    // capture.
    open: async (page: Page) => {
      await page.evaluate('App.init("Template")');
      await press(page, 'Add New Template');
    },
    foot: (page: Page) => [button(page, 'Save Template')],
  },
];

for (const { name, size, open, type, codes, search, foot } of screens) {
  test(`typing codes for ${name}, one sees them, five hits and the way on`, async ({ page }) => {
    await page.setViewportSize(size);
    await logIn(page);
    await open(page);
    const box = page.locator(`#${type}_search`);
    const lines = page.locator('[data-line]');
    const hits = page.locator(`#${type}new-result .row`);
    await box.focus();
    const last = codes.length - 1;
    // Ten codes give the indexes 9, 8 and 7, so the three newest lines. Locators are looked up
    // only when used, which is why they can be built before there are any lines.
    const seen = [box, ...[0, 1, 2].map((back) => lines.nth(last - back)), ...foot(page)];

    // Each line break is an Enter, so all codes are entered in one go without waiting for answers
    // in between.
    await page.keyboard.type(`${codes.join('\n')}\n`);
    await expect(lines).toHaveCount(codes.length);
    await expectInSight(...seen, page.locator('.typed-lines .row-heading'));
    await page.keyboard.type(search.slice(0, 1));
    // Measured after the first letter, when the search has begun: the rest of the word and the
    // arriving hits must not move the box under the user's eyes.
    const before = await box.boundingBox();
    await page.keyboard.type(search.slice(1));
    await expect.poll(() => countInSight(hits)).toBeGreaterThanOrEqual(5);
    // The hits need room too, but they must not push the newest lines or the buttons out of sight.
    await expectInSight(...seen);
    expect(await box.boundingBox()).toEqual(before);
  });
}

test('on a full-HD monitor, the visit stays in sight above the codes, and no emptiness follows below', async ({
  page,
  server,
}) => {
  await page.setViewportSize(FULL_HD);
  await logIn(page);
  // The patient's select stands at the top of the visit, under one of two ids depending on the
  // screen. A scroll position of zero shows that it is in sight without the page having moved.
  const expectStill = async () => {
    await expectInSight(page.locator('#billinfo-patientedit select, #scriptinfo-patientedit select'));
    expect(await page.evaluate('scrollY')).toBe(0);
  };
  // The pattern is anchored at both ends, so the variants for the tablet and the monitor and the
  // template are left out. The size of an entry is not used here, as the window is already set.
  for (const { open, type, codes, search } of screens.filter(({ name }) =>
    /^a (bill|bill of medicines|prescription)$/.test(name),
  )) {
    await open(page);
    await page.locator(`#${type}_search`).focus();
    await page.keyboard.type(`${codes[0]}\n`);
    await expect(page.locator('[data-line]')).toHaveCount(1);
    await page.keyboard.type(search);
    await expect.poll(() => countInSight(page.locator(`#${type}new-result .row`))).toBeGreaterThanOrEqual(5);
    await expectStill();
    // A reload starts the next screen from a fresh page, so lines and hits of the last one do not
    // count towards it.
    await page.reload();
  }
  await resumeDraft(page, server);
  // A resumed draft shows its lines after a moment; without this wait the check could pass on a
  // bill still empty.
  await expect(page.locator('[data-line]')).not.toHaveCount(0);
  await expectStill();
});

test('a line that was picked from a search joins the others in sight', async ({ page }) => {
  await page.setViewportSize(LAPTOP);
  await logIn(page);
  await openCapture(page, 'Imraan Essop');
  await page.locator('#billitem_search').focus();
  await page.keyboard.type('0190\n0191\n0192\n');
  const lines = page.locator('[data-line]');
  // The three typed codes must have become lines before the search starts, so that the picked one
  // is clearly the fourth.
  await expect(lines).toHaveCount(3);
  await page.keyboard.type('consult');
  // The rows of "con" are there before, but cannot be chosen.
  await expect.poll(() => countInSight(page.locator('#billitemnew-result .row'))).toBeGreaterThan(0);
  await page.keyboard.press('ArrowDown');
  await page.keyboard.press('Enter');
  await expect(lines).toHaveCount(4);
  await expectInSight(lines, page.locator('.typed-lines .row-heading'));
});

test('on an upright tablet, what is told of a code leaves the tabs and its box free', async ({ page }) => {
  await page.setViewportSize({ width: 768, height: 1024 });
  await logIn(page);
  await openCapture(page, 'Imraan Essop');
  await page.locator('#billitem_search').focus();
  await page.keyboard.type('9999\n');
  // A ratio of 1 asks for the whole message in the viewport, not just a part of it. The tabs and
  // the box must be in sight at the same time.
  await expect(page.locator('.item-search .codes-not-added')).toBeInViewport({ ratio: 1 });
  await expectInSight(page.locator('#billitemnew-tab .menu-tab-item'), page.locator('#billitem_search'));
});

test('with the browser at 150 %, a bill opens with the focus in sight', async ({ page }) => {
  // The laptop's 1366 by 625 divided by 1.5 and rounded is 911 by 417, which is the room a page
  // has at that zoom.
  await page.setViewportSize({ width: 911, height: 417 });
  await logIn(page);
  await openCapture(page, 'Imraan Essop');
  await expect(page.locator('#diagnosis_search')).toBeFocused();
  await expectInSight(page.locator(':focus'));
});

test('each search begins with its first hit, and Tab leads to the button without moving the lines', async ({
  page,
}) => {
  await page.setViewportSize(LAPTOP);
  await logIn(page);
  await openCapture(page, 'Imraan Essop');
  const hits = page.locator('#billitemnew-result .row');
  const search = async () => {
    await page.locator('#billitem_search').focus();
    await page.keyboard.type('consult');
    // Counts the first hit alone, so a list that is still scrolled down from an earlier search
    // fails here.
    await expect.poll(() => countInSight(hits.first())).toBe(1);
  };
  await search();
  // Nine steps down move the list away from its beginning before a hit is picked, so the second
  // search has something to go back from.
  for (const key of [...Array(9).fill('ArrowDown'), 'Enter']) await page.keyboard.press(key);
  await search();
  await page.keyboard.press('Escape');

  const line = page.locator('[data-line]');
  await expect(line).toHaveCount(1);
  await line.locator('input').last().focus();
  const before = await line.boundingBox();
  const save = button(page, 'Save Claim');
  // Presses Tab until the button itself has the focus; only the time limit of the test ends this
  // if it never does.
  while (!(await save.evaluate((el) => el === document.activeElement))) await page.keyboard.press('Tab');
  // The full box is compared, so neither a shift nor a change of size of the line is accepted.
  expect(await line.boundingBox()).toEqual(before);
});

test('below a long template, Tab brings "Add Modifier" in sight', async ({ page }) => {
  await page.setViewportSize(LAPTOP);
  await logIn(page);
  await page.evaluate('App.init("Template")');
  await press(page, 'Add New Template');
  await page.locator('#billitem_search').focus();
  await page.keyboard.type(`${PROCEDURES.join('\n')}\n`);
  await expect(page.locator('[data-line]')).toHaveCount(PROCEDURES.length);
  // The button is reached with the keyboard because a click would scroll it into view by itself
  // and prove nothing.
  await tabTo(page, button(page, 'Add Modifier'));
  await expectInSight(button(page, 'Add Modifier'));
});

test('on a long bill, a new procedure is seen above the medicines, and the lines stay for who reads them', async ({
  page,
}) => {
  await page.setViewportSize(LAPTOP);
  await logIn(page);
  await openCapture(page, 'Imraan Essop');
  // Sixty lines are put into the bill directly, which spares typing them: procedures 3000 to 3049
  // and ten medicines from 9000000. None of these codes contains 0190, so the line added below is
  // found by its text.
  await page.evaluate(() => {
    const lines = (length: number, first: number) =>
      Array.from({ length }, (_, i) => ({
        bill_item_id: first + i,
        bill_item_code: `${first + i}`,
        bill_item_cost: 10,
      }));
    const codes = { bill_new_procedure: lines(50, 3000), bill_new_medicine: lines(10, 9_000_000) };
    (window as Scope).BillInfo.handleReplaceCodes(codes);
  });
  const box = page.locator('#billitem_search');
  await box.focus();
  expect(await page.evaluate('scrollY')).toBe(0);
  await page.keyboard.type('0190\n');
  const added = page.locator('[data-line]', { hasText: '0190' });
  // The new line joins the procedures, so it stands before the ten medicines and not at the end of
  // the bill.
  await expectInSight(box, added, page.locator('.row-totals'), button(page, 'Save Claim'));

  const quantity = page.locator('#bill_item_qty').nth(20);
  await quantity.click();
  // The click may scroll the line into view, so its position is taken afterwards. Typing, and
  // later opening and closing a dialog, must leave it at exactly this height.
  const { y } = (await quantity.boundingBox()) ?? {};
  await page.keyboard.type('2');
  expect((await quantity.boundingBox())?.y).toBe(y);

  await choose(page, 'Quotation');
  await expect(dialog(page)).toBeVisible();
  await page.keyboard.press('Escape');
  await expect(dialog(page)).toHaveCount(0);
  expect((await quantity.boundingBox())?.y).toBe(y);
});

test('the wizard comes back to the newest lines', async ({ page }) => {
  await page.setViewportSize(LAPTOP);
  await logIn(page);
  await openCapture(page, 'Imraan Essop');
  await page.locator('#billitem_search').focus();
  // The ten codes are typed twice, which also shows that a repeated code gives a line of its own:
  // twenty in all.
  await page.keyboard.type(`${PROCEDURES.join('\n')}\n${PROCEDURES.join('\n')}\n`);
  const lines = page.locator('.bill-item');
  await expect(lines).toHaveCount(20);
  // Hands the bill kept in the session storage to the wizard's view, so it starts with the same
  // twenty lines.
  await page.evaluate('BillNew.handleSetViewBillNew(JSON.parse(sessionStorage.BillNew))');
  // The last three of twenty, counted from zero. They must be in sight both while items are being
  // added and after they are saved.
  const newest = [17, 18, 19].map((i) => lines.nth(i));
  await press(page, 'Add Procedure');
  await expectInSight(...newest, button(page, 'Save Items'));
  await press(page, 'Save Items');
  await expectInSight(...newest, page.locator('.row-totals'), button(page, 'Complete Bill'));
});

test('the buttons of a picked template are seen beside its row, however long both are', async ({ page, server }) => {
  const add = server.db.prepare('INSERT INTO bill_templates (practice_id, content) VALUES (1, ?)');
  const line = { bill_item_id: 1, bill_item_code: '0190', bill_item_name: 'Consultation' };
  for (let i = 1; i <= 30; i++) {
    // Templates with an odd number get thirty lines and the others one, so long and short ones
    // both occur in the list.
    const bill_template_procedure = Array(i % 2 ? 30 : 1).fill(line);
    add.run(JSON.stringify({ bill_template_name: `Template ${i}`, bill_template_procedure }));
  }
  await page.setViewportSize(LAPTOP);
  await logIn(page);

  async function expectButtons(list: string, ...names: string[]): Promise<void> {
    const rows = page.locator(`${list} [data-click]`);
    // The list must be complete before rows are picked by position, the last of them being index
    // 29.
    await expect(rows).toHaveCount(30);
    // Two neighbours and the last row: the buttons have to follow from one picked row to the next,
    // and also be seen at the very end.
    for (const picked of [17, 18, 29]) {
      await rows.nth(picked).click();
      await expectInSight(rows.nth(picked), ...names.map((name) => button(page, name)));
    }
  }
  await page.evaluate('App.init("Template")');
  await expectButtons('#billtemplate-list', 'Edit Template', 'Delete Template');
  await openCapture(page, 'Imraan Essop');
  await page.locator('#billitemnew-tab').getByText('Templates').click();
  await press(page, 'Load Template');
  await expectButtons('#billtemplateload-list', 'Load Template');
});
