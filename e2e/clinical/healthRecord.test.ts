/*
 * Drives the clinical record screen in a real browser: one entry from refusal to deletion, the
 * history with its charts, the same round by keyboard at phone width, and the logins that are kept
 * out. Each test logs in and opens an account itself, then works through the two locators and the
 * fill helper below. Steps inside a test build on each other, since the entry saved early on is
 * the one later reopened, edited and deleted. Checks go through what the page shows, except where
 * the posted fields themselves are compared.
 */
import type { Page } from '@playwright/test';
import { day, daysAgo } from '../../server/frame/clock';
import { expectDetailsLoaded, openAccount } from '../accounts/steps';
import { addDiagnosis } from '../bills/steps';
import { expect, test } from '../fixtures';
import {
  choose,
  choosePatient,
  dialog,
  expectFitsEveryWidth,
  logIn,
  logOut,
  patientSelect,
  posted,
  press,
} from '../steps';
import { dismissRefusal, pressByKeys, refuseOnce, tabTo } from './steps';

/**
 * Counts only list elements that carry a click action, so a count of 0 means no entry can be
 * opened.
 */
const rows = (page: Page) => page.locator('#electronichealthrecord-list [data-click]');
const entryArea = (page: Page) => page.locator('#electronichealthrecord-ehr');

/**
 * Keys are element ids without the hash. A field that is not named keeps its earlier content,
 * which the rounds of faults below depend on.
 */
async function enter(page: Page, values: Record<string, string>): Promise<void> {
  for (const [id, value] of Object.entries(values)) await page.locator(`#${id}`).fill(value);
}

test('an entry is checked, saved, changed and deleted, for the chosen person alone', async ({ page }) => {
  await logIn(page);
  await openAccount(page, 'Ayanda Ndlovu', 'Clinical');
  await expect(page.getByText('No Clinical Records Yet')).toBeVisible();
  await expect(page.getByRole('heading', { name: 'Clinical History' })).toBeHidden();
  await press(page, 'New Clinical Record');
  // A missing diagnosis is reported in a dialog, unlike the faults in the fields, which appear in
  // the form's own validation line.
  await press(page, 'Save Clinical Data');
  await expect(dialog(page)).toContainText('ICD10 Diagnosis Is Required.');
  await press(page, 'Go Back');

  for (const code of ['J02.9', 'E11.9']) await addDiagnosis(page, code);
  await enter(page, {
    blood_pressure_systolic: '135',
    bmi_weight: '82',
    bmi_height: '178',
    temperature_total: '36,6',
    urine_level_total: '0',
  });
  await page.getByLabel('Smoker').check();
  const dos = 'electronic_health_record_meta_dos';
  // The rounds add up in one form. The first enters nothing and finds diastolic pressure missing,
  // so both halves of the pair are marked; the second supplies 85 but puts a unit in the glucose
  // field; the third corrects that to 6 and sets the date to tomorrow, with glucose still expected
  // among the marked fields.
  const faults: [Record<string, string>, string, string[]][] = [
    [{}, 'All inputs are required.', ['blood_pressure_systolic', 'blood_pressure_diastolic']],
    [
      { blood_pressure_diastolic: '85', blood_glucose_total: '6 mmol' },
      'Invalid input, number required.',
      ['blood_glucose_total'],
    ],
    [
      { blood_glucose_total: '6', [dos]: day(daysAgo(-1)) },
      'Date cannot be in the future.',
      [dos, 'blood_glucose_total'],
    ],
  ];
  for (const [values, message, marked] of faults) {
    await enter(page, values);
    await page.locator('#urine_level_total').press('Enter');
    await expect(page.locator('#electronichealthrecordnew-validation')).toHaveText(message);
    // This reads the page once without retrying, so it must follow the wait for the message. The
    // ids come in document order and have to match completely; one extra marked field fails the
    // test.
    expect(await page.locator('[aria-invalid]').evaluateAll((inputs) => inputs.map(({ id }) => id))).toEqual(marked);
  }
  // Today is the latest date accepted: tomorrow was refused a moment ago.
  await enter(page, { [dos]: day() });
  await page.locator('#urine_level_total').press('Enter');
  await expect(page.locator('#popup')).toContainText('Clinical Data Updated');
  // The cells' texts run together without a space, so the date touches the first code. An array of
  // one string also demands exactly one row.
  await expect(rows(page)).toHaveText([`${day()}J02.9, E11.9`]);
  await expect(page.getByRole('heading', { name: 'Clinical History' })).toBeVisible();

  await rows(page).click();
  // 82 kg at 1.78 m gives 82 / 3.1684 = 25.88, shown as 26.
  await expect(page.locator('#bmi-output')).toHaveText('( BMI : 26 )', { ignoreCase: true });
  // A reopened entry is read-only until Edit is pressed, so no input may be enabled.
  await expect(entryArea(page).locator('input:enabled')).toHaveCount(0);
  await expect(page.locator('#temperature_total')).toHaveValue('36,6');
  await expect(page.getByLabel('Smoker')).toBeChecked();
  await expect(page.getByLabel('Pregnant')).not.toBeChecked();

  await press(page, 'Edit Clinical Data');
  await addDiagnosis(page, 'I10');
  await rows(page).click();
  await expect(entryArea(page), 'an abandoned edit').not.toContainText('I10');

  // 88 / 3.1684 = 27.77, shown as 28. Going up, down and up again shows that repeated edits of one
  // entry each replace the last result; waiting for the figure keeps a pass from starting before
  // the previous save has been drawn.
  for (const [weight, bmi] of [
    ['88', '28'],
    ['82', '26'],
    ['88', '28'],
  ] as const) {
    await press(page, 'Edit Clinical Data');
    await enter(page, { bmi_weight: weight });
    await press(page, 'Save Clinical Data');
    await expect(page.locator('#bmi-output')).toContainText(bmi);
  }
  await press(page, 'Edit Clinical Data');
  await enter(page, { bmi_weight: '95' });
  // The refusal is set up before the save and serves one request only. The second save therefore
  // reaches the server, and must still carry the typed 95 and the ids of the stored entry.
  await refuseOnce(page, 'ElectronicHealthRecordEdit');
  await press(page, 'Save Clinical Data');
  await dismissRefusal(page);
  expect(await posted(page, 'ElectronicHealthRecordEdit', () => press(page, 'Save Clinical Data'))).toMatchObject({
    'electronic_health_record_edit_bmi[bmi_weight]': '95',
    'electronic_health_record_edit_bmi[bmi_id]': expect.stringMatching(/\d/),
    'electronic_health_record_edit_meta[electronic_health_record_meta_id]': expect.stringMatching(/\d/),
  });
  // 95 / 3.1684 = 29.98, shown as 30.
  await expect(page.locator('#bmi-output')).toContainText('30');

  await choosePatient(page, 'Nokuthula');
  await expect(rows(page)).toHaveText([/J30\.4$/]);
  await expect(entryArea(page)).toBeEmpty();
  await choosePatient(page, 'Ayanda');
  // Picking the placeholder option must not leave the screen without a person: Ayanda stays
  // selected.
  await patientSelect(page).selectOption('Default');
  await expect(patientSelect(page).locator(':checked')).toContainText('Ayanda');

  await rows(page).click();
  await press(page, 'Delete Clinical Data');
  await press(page, 'Proceed');
  await expect(page.getByText('No Clinical Records Yet')).toBeVisible();
  await expect(entryArea(page)).toBeEmpty();
});

test('the history lists every entry and charts them; Go Back leads to the account, then to Patients', async ({
  page,
}) => {
  await logIn(page);
  await openAccount(page, 'Themba Ndlovu', 'Clinical');
  await expect(rows(page)).toHaveCount(14);
  await rows(page).nth(4).click();
  await expectFitsEveryWidth(page);

  await choose(page, 'History');
  await expect(page.locator('.vital-chart canvas')).toHaveCount(4);
  await expect(page.locator('#chartbloodpressure-legend li')).toHaveText(['Systolic (mmhg)', 'Diastolic (mmhg)']);
  await expectFitsEveryWidth(page);

  await choosePatient(page, 'Nokuthula');
  // Canvas data holds four bytes a pixel, so every index divisible by 4 is a red value, followed
  // by green and blue: index 8 is the third pixel's red, 9 its green, 10 its blue. Only an exact
  // colour match counts.
  const hasGreenDot = (canvas: HTMLCanvasElement) => {
    const pixels = canvas.getContext('2d')?.getImageData(0, 0, canvas.width, canvas.height).data ?? [];
    return pixels.some((red, i) => i % 4 === 0 && red === 0x51 && pixels[i + 1] === 0xb5 && pixels[i + 2] === 0x4e);
  };
  // Each evaluation is one snapshot of the canvas, so it is polled until the dot has been drawn.
  await expect.poll(() => page.locator('#chartbloodglucose canvas').evaluate(hasGreenDot)).toBe(true);
  await choosePatient(page, 'Ayanda');
  await expect(page.getByText('No Clinical Records Yet')).toBeVisible();
  await expect(page.locator('canvas')).toHaveCount(0);

  // The first step back keeps the person chosen on this screen, not the one the account was opened
  // with; the second leaves the account.
  await choose(page, 'Go Back');
  await expectDetailsLoaded(page);
  await expect(page.locator('#app-patient')).toContainText('Ayanda');
  await choose(page, 'Go Back');
  await expect(page.locator('#patient-wrapper')).toBeVisible();
});

test('an entry is made, changed and deleted by keyboard alone, on a phone', async ({ page }) => {
  await logIn(page);
  await openAccount(page, 'Imraan Essop', 'Clinical');
  await page.setViewportSize({ width: 360, height: 740 });
  await pressByKeys(page, 'New Clinical Record');
  // Keys go to whatever has the focus, so this works only if the new form opens with the diagnosis
  // search focused. The newline is the Enter key.
  await page.keyboard.type('I10\n');
  await expect(page.locator('#diagnosisnew-list')).toContainText('I10');
  await tabTo(page, page.locator('#blood_pressure_systolic'));
  // The values rely on the tab order of the form: pressures, weight, height, temperature and one
  // more, each left with Tab. The seventh is typed after the loop, where Enter submits.
  for (const value of ['120', '80', '70', '175', '36.5', '5']) {
    await page.keyboard.type(value);
    await page.keyboard.press('Tab');
  }
  await page.keyboard.type('10');
  await page.keyboard.press('Enter');
  await tabTo(page, rows(page));
  await page.keyboard.press('Enter');
  await pressByKeys(page, 'Edit Clinical Data');
  await tabTo(page, page.locator('#bmi_weight'));
  // Tabbing into a text field selects its content, so 80 replaces 70: 80 / 1.75² = 26.1, shown as
  // 26.
  await page.keyboard.type('80\n');
  await expect(page.locator('#bmi-output')).toContainText('26');
  await pressByKeys(page, 'Delete Clinical Data');
  await pressByKeys(page, 'Proceed');
  // The deleted entry took its buttons with it, so the focus must land on a control that still
  // exists.
  await expect(page.getByRole('button', { name: 'New Clinical Record' })).toBeFocused();
  await expect(rows(page)).toHaveCount(0);
});

test('reception is refused both screens, and the dentist has no health record', async ({ page }) => {
  await logIn(page, 'reception');
  for (const tab of ['Clinical', 'Scripts']) {
    await openAccount(page, 'Themba Ndlovu', tab);
    await expect(page.locator('[id^="insufficientprivileges"]').first()).toBeVisible();
  }
  await logOut(page);
  await logIn(page, 'otherPractice');
  await openAccount(page, 'Shireen Daniels');
  // Waiting for Scripts first proves the menu is drawn; otherwise a hidden Clinical item could
  // just mean an empty menu.
  await expect(page.locator('.menu-item', { hasText: 'Scripts' })).toBeVisible();
  await expect(page.locator('.menu-item', { hasText: 'Clinical' })).toBeHidden();
});
