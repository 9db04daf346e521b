/** The writes of one day with one family, in their order. Each begins on the screen where the one before has ended. */

import type { Locator, Page } from '@playwright/test';
import { expectDetailsLoaded, openAccount, openPatients } from './accounts/steps';
import { addCode, addDiagnosis, expectCaptureLoaded, lineOf } from './bills/steps';
import { act, cellAt, confirmTimes, openCalendar, pickPatient } from './calendar/steps';
import { logRows, openEdiLog } from './claims/steps';
import { expect } from './fixtures';
import { gridRows, pickAccount, shown } from './payments/captureSteps';
import { choose, chooseByKeys, dialog, enter, goHome, press } from './steps';

/**
 * `carryOut` runs the three parts in turn. `prepare` must stop short of the click that stores,
 * because `carryOut` makes that click itself and then waits for `success`.
 */
export interface Write {
  /** Goes to the screen and fills it in. Gives the button that sends it. */
  prepare(page: Page): Promise<Locator>;
  /** Shows once the write is stored, and not before. */
  success(page: Page): Locator;
  /** Closes what is then open. */
  leave?(page: Page): Promise<void>;
}

/**
 * Must equal the first name and surname that `fillPerson` enters for the second dependant, "Lunga"
 * and "Zwane". Later writes find the account and the appointment by this text.
 */
export const CHILD = 'Lunga Zwane';
/**
 * The `account` write types this over the reference in the form. The appointment and both payments
 * then search for it, so they need that account to be stored.
 */
export const ACCOUNT = '770001';
/**
 * The content is given from memory, so the upload needs no file on disk. The list of documents is
 * searched for the same name afterwards.
 */
export const REFERRAL = { name: 'referral.txt', mimeType: 'text/plain', buffer: Buffer.from('Please see Lunga.') };

/**
 * Each key is the id of an input, which `healthRecord` turns into a selector:
 * `blood_glucose_total` becomes `#blood_glucose_total` and gets "5".
 */
const VITAL_SIGNS = {
  blood_pressure_systolic: '100',
  blood_pressure_diastolic: '65',
  bmi_weight: '24',
  bmi_height: '122',
  temperature_total: '38.4',
  blood_glucose_total: '5',
  urine_level_total: '0',
};

/** A new one, so that its reports hold the day's own figures and none of the seeded ones. */
const LOCATION = 'Hatfield Rooms';

const CAPSULES = '9423541';

/**
 * Of several buttons with exactly this name, the last in the document is taken. The locator is
 * looked up anew at each use, so it may be made before the button is there.
 */
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).last();
/**
 * The text may be part of a longer one, as "Total Journal :" is when an amount follows. `first`
 * keeps the visibility check from failing where several elements match.
 */
const told = (page: Page, text: string) => page.locator('dialog, #popup, #alert-content').getByText(text).first();

/**
 * LOCATION is an option here only after the `location` write has been stored, so this has to come
 * later in the day.
 */
export async function chooseLocation(page: Page): Promise<void> {
  await goHome(page);
  await page.locator('#userbar-meta-location select').selectOption(LOCATION);
}

export async function openClaim(page: Page): Promise<void> {
  await openAccount(page, CHILD, 'History');
  await page.locator('#accounthistory-content .row[data-click]').first().click();
  // The row's click returns before the claim is drawn. Waiting for the totals lets the caller
  // press the claim's buttons at once.
  await expect(page.locator('#claim .row-totals')).toBeVisible();
}

/**
 * Fills the last dependant block on the form, so a second person needs "Add Person" pressed first.
 * Otherwise the first one would be overwritten. The surname is the same for the whole family.
 */
async function fillPerson(page: Page, code: string, title: string, firstName: string, idNumber: string) {
  const block = page.locator('.medicalschemedependent').last();
  await chooseByKeys(block.getByLabel('Dependant Code'), code);
  await block.getByLabel('Title').selectOption(title);
  await enter(block.getByLabel('First Name'), firstName);
  await enter(block.getByLabel('Last Name'), 'Zwane');
  await enter(block.getByLabel('ID Number'), idNumber);
}

/**
 * The click demands a single match, so the log may show just one row with "Lunga" at this point.
 * Both `draftWithModifier` and `bill` come back to the draft this way.
 */
async function resumeDraft(page: Page): Promise<void> {
  await openEdiLog(page);
  await logRows(page).filter({ hasText: 'Lunga' }).click();
  await expectCaptureLoaded(page);
}

async function allocate(page: Page, payer: string, reference: string, total: string): Promise<Locator> {
  await goHome(page);
  await choose(page, 'Payments');
  await page.locator('#medical_scheme_admin_id').selectOption({ label: payer });
  await enter(shown(page, 'Payment Ref'), reference);
  // Leaves the focus in the amount, and the total is typed to whatever has the focus. No step that
  // moves it may come between the two.
  await pickAccount(page, ACCOUNT);
  // Its balance is selected.
  await page.keyboard.type(total);
  await press(page, 'Auto Allocate');
  // The rows show that the allocation has arrived. Without this wait the payment could be sent
  // with nothing allocated.
  await expect(gridRows(page).first()).toBeVisible();
  return button(page, 'Process Payment');
}

/**
 * Builds a whole write from three texts. `payer` must be the visible label of an option, and
 * `total` is typed as it stands, such as "500.01".
 */
const payment = (payer: string, reference: string, total: string): Write => ({
  prepare: (page) => allocate(page, payer, reference, total),
  success: (page) => told(page, 'Payment Successful'),
  leave: (page) => press(page, 'Proceed'),
});

/**
 * The order of the keys is the order of the day, and later entries live on earlier ones: `account`
 * makes the family, `appointment` the slot that `draft` bills, and `draft` the claim that `bill`
 * submits. `satisfies` checks each entry but keeps the exact key names for callers.
 */
export const writes = {
  location: {
    async prepare(page) {
      await choose(page, 'Settings', 'Locations');
      await press(page, 'Add Location');
      await dialog(page).getByRole('textbox').fill(LOCATION);
      return dialog(page).locator('[type="submit"]');
    },
    success: (page) => page.locator('#practicelocation-list .row', { hasText: LOCATION }),
  },

  account: {
    async prepare(page) {
      await openPatients(page);
      await choose(page, 'Add');
      // The form fills in a reference by itself. Typing before it has come would risk having
      // ACCOUNT replaced by it.
      await expect(page.getByLabel('Account Ref')).not.toHaveValue('');
      await expect(page.locator('#account-doctor select')).toBeVisible();
      await enter(page.getByLabel('Account Ref'), ACCOUNT);
      await fillPerson(page, '00', 'Mrs', 'Busi', '8503120123081');
      await press(page, 'Add Person');
      // "Add Person" has put a new block at the end, and `fillPerson` writes into the last block,
      // so Busi's details above stay untouched.
      await fillPerson(page, '01', 'Master', 'Lunga', '1903095123084');
      await page.locator('#medical_scheme_admin_id').selectOption('Fynbos Medical Fund');
      await page.locator('#medical_scheme_plan_id').selectOption('Fynbos Complete');
      await enter(page.locator('#medical_scheme_membership_code'), '4499001');
      return button(page, 'Save Patient Account');
    },
    success: (page) => told(page, 'New Account Made'),
    leave: expectDetailsLoaded,
  },

  referral: {
    async prepare(page) {
      await openAccount(page, CHILD, 'Documents');
      // Listening starts before the button is pressed, or the event could pass unheard. It is not
      // awaited here, since the chooser opens only with the press below.
      const chooser = page.waitForEvent('filechooser');
      await press(page, 'Select Documents');
      await (await chooser).setFiles(REFERRAL);
      return button(page, 'Upload Documents');
    },
    success: (page) => page.locator('#document-list .row', { hasText: REFERRAL.name }),
  },

  appointment: {
    async prepare(page) {
      await openCalendar(page);
      await confirmTimes(page, '17:00', '17:29');
      await pickPatient(page, ACCOUNT, 'Lunga');
      return button(page, 'Save Appointment');
    },
    // Looks in the cell of the start time chosen above, so the two times must be changed together.
    success: (page) => cellAt(page, '17:00').getByText(CHILD),
  },

  healthRecord: {
    async prepare(page) {
      await openAccount(page, CHILD, 'Clinical');
      await press(page, 'New Clinical Record');
      await addDiagnosis(page, 'L02.9');
      for (const [id, value] of Object.entries(VITAL_SIGNS)) await enter(page.locator(`#${id}`), value);
      return button(page, 'Save Clinical Data');
    },
    success: (page) => page.locator('#electronichealthrecord-list [data-click]', { hasText: 'L02.9' }),
  },

  prescription: {
    async prepare(page) {
      await openAccount(page, CHILD, 'Scripts');
      await addDiagnosis(page, 'L02.9');
      await enter(page.locator('#scriptitem_search'), CAPSULES);
      await page.locator('#scriptitemnew-result [data-click]').first().click();
      await page.locator('#app .script-item').getByLabel('Instruction').fill('One with every meal');
      return button(page, 'Complete Script');
    },
    success: (page) => told(page, 'Script Completed'),
    async leave(page) {
      await press(page, 'Open Account');
      await expectDetailsLoaded(page);
    },
  },

  /** The wizard, to which an appointment leads, has no modifiers. */
  draft: {
    async prepare(page) {
      await openCalendar(page);
      // Acts on the child's entry in the calendar, which is there because `appointment` stored it.
      await act(page, CHILD, 'Bill');
      await press(page, 'Claim From Medical Scheme');
      await addCode(page, 'Diagnosis', 'L02.9');
      for (const code of ['0307', '0255']) await addCode(page, 'Procedure', code);
      await addCode(page, 'Medicine', CAPSULES);
      return button(page, 'Send Claim Later');
    },
    // Either element counts as success. The visibility check accepts one match, so the two must
    // not be on the page together.
    success: (page) => page.locator('#dashboard-welcome, #practicerequiresattention-notification'),
  },

  draftWithModifier: {
    async prepare(page) {
      await resumeDraft(page);
      await page.locator('#billinfo-btn-modifier').click();
      for (const name of ['0005', '0307', '0255']) await dialog(page).getByRole('switch', { name }).check();
      await press(page, 'Apply Modifier');
      // The new amount in this line shows that the modifier has been worked in. Saving before that
      // could store the draft with its old prices.
      await expect(lineOf(page, '0255')).toContainText('R256.08');
      await choose(page, 'Go Back');
      return button(page, 'Save For Later');
    },
    success: (page) => page.locator('#edifilter-result'),
  },

  bill: {
    async prepare(page) {
      await resumeDraft(page);
      return button(page, 'Submit Claim');
    },
    success: (page) => page.locator('#billnew-result').getByText('Processed', { exact: true }),
    async leave(page) {
      await press(page, 'Open Account');
      await expectDetailsLoaded(page);
    },
  },

  schemePayment: payment('Fynbos Medical Fund', 'FYNBOS881', '500.01'),
  cashPayment: payment('Private Payment', 'TILL7', '200.50'),

  writeOff: {
    async prepare(page) {
      await openClaim(page);
      await press(page, 'Journal');
      await page.getByLabel('Journal Type').selectOption('Bad Debt');
      await press(page, 'Proceed');
      // `all()` below does not wait but takes the fields that exist at that moment. Without this
      // line it could find none, and the journal would be saved with nothing allocated.
      await expect(gridRows(page).first()).toBeVisible();
      // A click into an amount offers all that the line owes.
      for (const amount of await page.getByLabel('Allocate', { exact: true }).all()) await amount.click();
      return button(page, 'Save Journal');
    },
    success: (page) => told(page, 'Total Journal :'),
    leave: (page) => press(page, 'Go Back'),
  },
} satisfies Record<string, Write>;

/** `look` sees the screen while it tells of the success. */
export async function carryOut(page: Page, write: Write, look?: () => Promise<unknown>): Promise<void> {
  await (await write.prepare(page)).click();
  await expect(write.success(page)).toBeVisible();
  // Has to run before `leave`, which closes or replaces the message that `look` is to see.
  await look?.();
  await write.leave?.(page);
}
