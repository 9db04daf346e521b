/** What is aimed at stays where it is until the button is up, whatever takes the focus or comes from the server meanwhile. */
import type { Locator, Page } from '@playwright/test';
import { seededBill } from '../../server/bills/demoBooks';
import { openAccount } from '../accounts/steps';
import { openBill, pickBill } from '../claims/steps';
import { expect, type TestServer, test } from '../fixtures';
import { choose, holdAnswers, logIn, openScreen, press } from '../steps';
import { countInSight, expectInSight, openCapture, resumeDraft } from './steps';

const LAPTOP = { width: 1366, height: 625 };
const SIZES = [
  LAPTOP,
  { width: 1366, height: 768 },
  { width: 1920, height: 950 },
  { width: 1024, height: 768 },
  { width: 390, height: 800 },
];

/** Presses where the thing was before `meanwhile`. A hand that comes from the keys takes longer than hits are covered. */
async function pressWhereSeen(page: Page, thing: Locator, meanwhile?: () => Promise<void>): Promise<void> {
  // The place is measured only after the cover over the hits is gone, so that the press is not
  // swallowed by it.
  await expect(page.locator('.hits-cover')).toHaveCount(0);
  // An element that is not visible has no box. The press then goes to the corner of the window,
  // and the caller's next expectation fails.
  const { x, y, width, height } = (await thing.boundingBox()) ?? { x: 0, y: 0, width: 0, height: 0 };
  await meanwhile?.();
  // The bare mouse is used because a locator's click would look for the thing again, scroll to it
  // and wait until it is still, which would hide the very movement tested here. A box at x 100
  // with a width of 40 is pressed at 120, even if it has moved since.
  await page.mouse.move(x + width / 2, y + height / 2);
  await page.mouse.down();
  await page.mouse.up();
}

const lines = (page: Page) => page.locator('[data-line]');

/**
 * Two screens that must behave alike. Each entry gives the box for codes, three codes that are
 * found, a field on a line, and the name of the search whose answer is held back.
 */
const captures = [
  {
    name: 'a bill',
    open: (page: Page) => openCapture(page, 'Imraan Essop'),
    box: '#billitem_search',
    codes: ['0190', '0255', '0300'],
    field: '#bill_item_value',
    type: 'ProcedureSearch',
  },
  {
    name: 'a prescription',
    open: (page: Page) => openAccount(page, 'Imraan Essop', 'Scripts'),
    box: '#scriptitem_search',
    codes: ['9422574', '9423541', '9424754'],
    field: '#script_item_qty',
    type: 'MedicineSearch',
  },
];

for (const { name, open, box, codes, field, type } of captures) {
  for (const size of SIZES) {
    test(`on ${name} of ${size.width}x${size.height}, no late answer moves the code box or a line`, async ({
      page,
    }) => {
      await page.setViewportSize(size);
      await logIn(page);
      await open(page);
      // Holding has to begin before the search is sent. The function that comes back lets the
      // answer through.
      const answerDiagnosis = await holdAnswers(page, 'DiagnosisSearch');
      await page.locator('#diagnosis_search').fill('J06.9');
      await page.keyboard.press('Enter');
      // Scrolling is done before the place is measured, because pressWhereSeen does not scroll.
      await page.locator(box).scrollIntoViewIfNeeded();
      await pressWhereSeen(page, page.locator(box), async () => {
        answerDiagnosis();
        // The chip must be drawn before the button goes down, or the press would come too early to
        // be missed.
        await expect(page.locator('.billinfo-diagnoses .code-chips li')).toHaveCount(1);
      });
      await expect(page.locator(box)).toBeFocused();

      // The defaults are there for the type checker, as each entry has three codes.
      const [first = '', second = '', third = ''] = codes;
      await page.keyboard.type(`${first}\n${second}\n`);
      await expect(lines(page)).toHaveCount(2);
      // Held only now, so the first two codes become lines at once and just the next two have to
      // wait.
      const answerCode = await holdAnswers(page, type);
      await page.keyboard.type(`${third}\n9999\n`);
      await expect(page.locator('.codes-awaited').last()).toContainText(`${third}, 9999`);
      const input = lines(page).first().locator(field);
      await input.scrollIntoViewIfNeeded();
      await pressWhereSeen(page, input, async () => {
        answerCode();
        await expect(page.locator('.codes-not-added').last()).toContainText('9999');
        // Of the two codes awaited, one becomes the third line and 9999 is reported as not added,
        // so both kinds of change happen above or around the field aimed at.
        await expect(lines(page)).toHaveCount(3);
      });
      // The focus tells that the press landed on the field, though the answers came after it was
      // aimed at.
      await expect(input).toBeFocused();
    });
  }
}

// The second value is what has been typed, and answered, before answers are held. Without it there
// are no earlier hits to be replaced.
for (const [name, seen] of [
  ['hits push away', ''],
  ['hits that take the place of earlier ones move', 'con'],
] as const) {
  test(`${name} no line to which the user has gone on, and then stay where they are`, async ({ page }) => {
    await page.setViewportSize(LAPTOP);
    await logIn(page);
    await openCapture(page, 'Imraan Essop');
    await page.locator('#billitem_search').focus();
    await page.keyboard.type('0190\n0202\n0206\n0255\n0300\n');
    await expect(lines(page)).toHaveCount(5);
    const price = lines(page).last().locator('#bill_item_value');
    await page.keyboard.type(seen);
    // The hits for "con" must have arrived before the hold begins, or their answer would be held
    // too.
    if (seen) await expectInSight(page.locator('#billitemnew-result .row').first());
    const answer = await holdAnswers(page, 'ProcedureSearch');
    // Types what is left of the word: all of "consult" in the first case, "sult" after "con" in
    // the second.
    await page.keyboard.type('consult'.slice(seen.length));
    await pressWhereSeen(page, price);
    const before = await price.boundingBox();
    // The wait is set up before the answer is let go, or the response could pass unnoticed.
    const answered = page.waitForResponse(/ProcedureSearch/);
    answer();
    await answered;
    // That nothing moves gives no event to wait for, so the page gets a fixed moment to draw the
    // hits before the box is compared.
    await page.waitForTimeout(200);
    expect(await price.boundingBox()).toEqual(before);

    await page.locator('#billitem_search').click();
    const hit = page.locator('#billitemnew-result .row', { hasText: '0130' });
    await expectInSight(hit);
    // The place of the hit is measured first, then the inner press moves the focus to the price,
    // and only then is the hit's old place pressed. The hits must therefore stay where they are
    // when the search box loses the focus.
    await pressWhereSeen(page, hit, async () => {
      await pressWhereSeen(page, price);
      await expect(price).toBeFocused();
    });
    await expect(lines(page)).toHaveCount(6);
    await expect(lines(page).last()).toContainText('0130');
  });
}

test('on a long bill, neither a refused text nor a late line moves the line that is aimed at', async ({ page }) => {
  await page.setViewportSize(LAPTOP);
  await logIn(page);
  await openCapture(page, 'Imraan Essop');
  await page.locator('#billitem_search').focus();
  // Thirteen codes are typed and twelve lines expected, because 9999 is not found and stays behind
  // as a notice.
  await page.keyboard.type('0190\n0191\n0192\n0202\n0206\n0255\n0300\n0307\n1136\n1186\n4050\n4188\n9999\n');
  await expect(lines(page)).toHaveCount(12);
  const quantity = lines(page).nth(11).locator('#bill_item_qty');
  await quantity.click();
  const before = await quantity.boundingBox();
  await page.keyboard.press('ControlOrMeta+a');
  await page.keyboard.press('Delete');
  // The emptied quantity brings up a refusal beside the notice for 9999. Both must be in sight
  // together with the field, which may not give way for them.
  await expectInSight(page.locator('#billitemnew-validation'), page.locator('.codes-not-added').last(), quantity);
  expect(await quantity.boundingBox()).toEqual(before);
  await page.keyboard.type('1');

  await page.locator('#billitem_search').click();
  const answer = await holdAnswers(page, 'ProcedureSearch');
  await page.keyboard.type('0145\n');
  // Hovering scrolls the field into the window, so that the place measured next can be reached by
  // the mouse.
  await quantity.hover();
  await pressWhereSeen(page, quantity, async () => {
    answer();
    await expect(lines(page)).toHaveCount(13);
  });
  await expect(quantity).toBeFocused();
});

test('what an account has had before is seen below an empty bill and an empty prescription', async ({ page }) => {
  await page.setViewportSize({ width: 1366, height: 768 });
  await logIn(page);
  await openCapture(page, 'Imraan Essop');
  await expectInSight(page.locator('#billinfo-billhistory .row-heading'));
  await page.reload();
  await openAccount(page, 'Themba Ndlovu', 'Scripts');
  await expectInSight(page.locator('#scriptinfo-scripthistory .row').nth(1));
});

/**
 * Ways to arrive at a capture screen that already has lines. An entry only has to open it, and the
 * shared test below does the checking.
 */
const openedWithLines: Record<string, (page: Page, server: TestServer) => Promise<void>> = {
  'a draft': resumeDraft,
  async 'a draft from the calendar'(page, server) {
    await resumeDraft(page, server);
    // sessionStorage is read at the moment of the call below, so the draft's lines have to be
    // there first.
    await expect(lines(page)).not.toHaveCount(0);
    await page.evaluate('BillNew.handleOpenWizard(JSON.parse(sessionStorage.BillNew))');
  },
  async 'a copy from the history'(page) {
    await openCapture(page, 'Lerato Mabena');
    await page.locator('#billinfo-billhistory .row[data-click]').first().click();
    await press(page, 'Copy Full Claim');
  },
  async 'a repeated claim'(page, server) {
    await openBill(page, server, 'twelveLines');
    await press(page, 'Repeat');
  },
  async 'a template'(page, { db }) {
    // The template is written straight to the database with one line, which is all that the check
    // needs.
    const bill_template_procedure = [{ bill_item_id: 1, bill_item_code: '0190', bill_item_name: 'Consultation' }];
    const template = JSON.stringify({ bill_template_name: 'Visit', bill_template_procedure });
    db.prepare('INSERT INTO bill_templates (practice_id, content) VALUES (1, ?)').run(template);
    await page.evaluate('App.init("Template")');
    await page.locator('#billtemplate-list [data-click]').first().click();
    await press(page, 'Edit Template');
  },
  async 'a claim to be corrected'(page, server) {
    await openBill(page, server, 'rejected');
    await press(page, 'Edit Claim');
    await press(page, 'Edit Claim');
  },
};

for (const [name, open] of Object.entries(openedWithLines)) {
  test(`${name} begins with its lines, and with the focus in sight`, async ({ page, server }) => {
    await page.setViewportSize(LAPTOP);
    await logIn(page);
    await open(page, server);
    // Whatever element has the focus is meant, so the test does not settle which field that should
    // be.
    await expectInSight(page.locator('.capture .bill-item').first(), page.locator(':focus'));
  });
}

async function findMoney(page: Page, { db }: TestServer, kind: 'Payments' | 'Journals'): Promise<void> {
  await openScreen(page, 'Payments');
  await choose(page, `Search ${kind}`);
  // One pattern serves both searches, whose field for the bill's number has a different label in
  // each.
  await page.getByLabel(/^(Claim Number|Bill Ref)$/).fill(String(seededBill(db, 'discounted').bill_number));
  await page.keyboard.press('Enter');
  await page.locator('#paymentsearch-result, #journalsearch-result').locator('.row[data-click]').first().click();
}

/**
 * The second entry names the answer that brings the lines, and the last a button that stands below
 * them and opens a dialog.
 */
const stored: [name: string, lines: string, open: (page: Page, server: TestServer) => Promise<void>, button: string][] =
  [
    ['a claim', 'ResponseItemsList', (page, server) => pickBill(page, server, 'twelveLines'), 'Statement'],
    ['a private bill', 'BillItemList', (page, server) => pickBill(page, server, 'openPrivate'), 'Statement'],
    ['a payment', 'PayItemList', (page, server) => findMoney(page, server, 'Payments'), 'Delete Payment'],
    ['a journal', 'JournalItemList', (page, server) => findMoney(page, server, 'Journals'), 'Delete Journal'],
  ];

for (const [name, type, open, caption] of stored) {
  test(`the buttons of ${name} can be pressed once its lines stand above them`, async ({ page, server }) => {
    await logIn(page);
    // Held before the screen is opened, so that it is drawn first without its lines.
    const answer = await holdAnswers(page, type);
    await open(page, server);
    const button = page.getByRole('button', { name: caption, exact: true });
    await expect(button).toBeVisible();
    // Playwright calls an element visible even when it is outside the window or covered. Until the
    // lines are in, the button has to be out of reach in that way, or their arrival would push it
    // from under the hand.
    expect(await countInSight(button)).toBe(0);
    answer();
    await button.click();
    await expect(page.locator('dialog')).toBeVisible();
  });
}
