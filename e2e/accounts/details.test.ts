/*
 * Checks the details form of an account from creation to removal, including what becomes of
 * unsaved input when another family member is viewed. Several tests build their own family, an
 * adult with twins, through the form, while others open accounts that already exist. Results are
 * read from the screen and also from the account that the page keeps in the tab's storage. Because
 * the form is redrawn after a save or a change of patient, the helpers first wait for a sign of
 * the new state and then for the form's blocks to load.
 */
import type { Locator, Page } from '@playwright/test';
import { expect, test } from '../fixtures';
import {
  choose,
  choosePatient,
  enter,
  expectFitsEveryWidth,
  holdAnswers,
  logIn,
  patientSelect,
  posted,
  press,
  tabStorage,
  watchRequests,
} from '../steps';
import { expectDetailsLoaded, openAccount, openPatients, searchPatients } from './steps';

/**
 * Counted from the current year, so that the twins stay small children whenever the tests run: in
 * 2030 this gives 2025-03-09.
 */
const TWINS_BORN = `${new Date().getFullYear() - 5}-03-09`;

const chooseLocation = (page: Page) => page.locator('#userbar-meta-location select').selectOption('Brooklyn Rooms');
/**
 * With no account in storage the text 'null' is parsed instead, so the result is null and not an
 * exception. The removal test relies on that.
 */
const openedAccount = async (page: Page) => JSON.parse((await tabStorage(page)).Account ?? 'null');

/**
 * The selector in input decides how the person is identified: the adult gets an identity number,
 * the twins a date of birth.
 */
async function fillPerson(block: Locator, title: string, firstName: string, input: string, value: string) {
  await block.locator('#person_title').selectOption(title);
  await block.getByLabel('First Name').fill(firstName);
  await block.getByLabel('Last Name').fill('Zwane');
  await block.locator(input).fill(value);
}

/** A private account of an adult and twins without identity numbers. */
async function fillFamily(page: Page): Promise<void> {
  // Looked up afresh at each use, so after every Add Person the same locator points at the block
  // just added, and the earlier people are left alone.
  const block = page.locator('.medicalschemedependent').last();
  await page.getByLabel('Account Type').selectOption('Private Account');
  await fillPerson(block, 'Mrs', 'Busi', '#person_id_number', '8503120123081');
  for (const twin of ['Lunga', 'Langa']) {
    await press(page, 'Add Person');
    await fillPerson(block, 'Master', twin, '#person_dob', TWINS_BORN);
  }
}

async function createFamily(page: Page): Promise<void> {
  await logIn(page);
  await openPatients(page);
  await chooseLocation(page);
  await choose(page, 'Add');
  // The reference and the doctor list must both have arrived before typing starts, as the form is
  // not complete until then.
  await expect(page.getByLabel('Account Ref')).not.toHaveValue('');
  await expect(page.locator('#account-doctor select')).toBeVisible();
  await fillFamily(page);
  await press(page, 'Save Patient Account');
  await expectDetailsLoaded(page);
}

/** Waits for the form that is drawn after the save. */
async function expectUpdated(page: Page, save: () => Promise<void>): Promise<void> {
  // The wait is set up before the save, so a quick request cannot slip past. It is needed because
  // the old form, still on screen, would satisfy the check for loaded details at once.
  const reopened = page.waitForRequest(/MedicalSchemeDependentList/);
  await save();
  await reopened;
  await expect(page.locator('#alert-content')).toHaveText('Account Updated');
  await expectDetailsLoaded(page);
}

const update = (page: Page) => expectUpdated(page, () => press(page, 'Update Account'));

const membershipNumber = (page: Page) => page.locator('#medical_scheme_membership_code');

async function viewFor(page: Page, firstName: string): Promise<void> {
  await choosePatient(page, firstName);
  // The name is checked first, as the previous person's form may still be standing there fully
  // loaded.
  await expect(page.locator('#app-patient-name')).toContainText(firstName);
  await expectDetailsLoaded(page);
}

test('a new account needs a location and a free reference', async ({ page }) => {
  const reference = page.getByLabel('Account Ref');
  await logIn(page);
  await openPatients(page);
  await choose(page, 'Add');
  // Without a location, Proceed leads nowhere: the heading that asks for one is still shown.
  await press(page, 'Proceed');
  await expect(page.getByRole('heading', { name: 'Choose A Location' })).toBeVisible();
  await chooseLocation(page);
  await press(page, 'Proceed');
  await expect(reference).toHaveValue(/^\d+$/);
  await expect(page.locator('#account-doctor select')).toBeVisible();
  await expectFitsEveryWidth(page);

  await fillFamily(page);
  // This reference is taken, so the save is refused and the form puts 102 in its place. Entering
  // 102 by hand must then leave it as it is, because it is free.
  await enter(reference, '000101');
  await expectFitsEveryWidth(page);
  await reference.press('Enter');
  await expect(page.locator('#accountinfo-accountvalidation')).toHaveText(
    'Invalid input, a duplicate Account Ref was found on system; Would you like to use this one instead?.',
  );
  await expect(reference).toHaveValue('102');
  await enter(reference, '102');
  await expect(reference).toHaveValue('102');

  const lastIdNumber = page.getByLabel('ID Number').last();
  // This number already belongs to somebody, which blocks the save. The message must be on screen
  // without scrolling, and the field itself must be marked invalid.
  await lastIdNumber.fill('1502170211084');
  await press(page, 'Save Patient Account');
  await expect(page.getByText('a duplicate RSA ID')).toBeInViewport();
  await expect(lastIdNumber).toHaveAttribute('aria-invalid', 'true');
  await lastIdNumber.clear();
  // A date taken from an identity number outlasts that number, as a later test shows, so the
  // twin's own date is typed again after the number is cleared.
  await page.locator('#person_dob').last().fill(TWINS_BORN);
  await press(page, 'Save Patient Account');
  await expect(page.locator('#alert-content')).toHaveText('New Account Made');
  await expect(page.locator('#app-patient p')).toHaveText(['Busi Zwane', '102']);
  await expect(page.locator('#accountinfo-content dd')).toContainText(['102', 'Brooklyn Rooms']);
  await expect(page.locator('#medical_scheme_dependent option')).toContainText(['Busi', 'Lunga', 'Langa']);
});

test('a scheme account is created with the keyboard alone', async ({ page }) => {
  // Presses Tab until the target has the focus, then types. The limit of 40 presses turns an
  // unreachable control into a failed focus check instead of an endless loop. Typing into a select
  // picks the option that starts with the text, and an empty text just leaves the focus there.
  async function tabTo(target: Locator, text: string): Promise<void> {
    await expect(target).toBeVisible();
    for (let presses = 0; presses < 40 && !(await target.evaluate((el) => el === document.activeElement)); presses++) {
      await page.keyboard.press('Tab');
    }
    await expect(target).toBeFocused();
    await page.keyboard.type(text);
  }
  await logIn(page);
  await openPatients(page);
  await tabTo(page.locator('#userbar-meta-location select'), 'Mamelodi');
  await tabTo(page.locator('.menu-item', { hasText: 'Search' }), '');
  // The arrow moves from Search to the next menu item, and Enter opens the form for a new account.
  await page.keyboard.press('ArrowRight');
  await page.keyboard.press('Enter');
  await expect(page.getByLabel('Account Ref')).not.toHaveValue('');
  await expect(page.locator('#account-doctor select')).toBeVisible();
  await tabTo(page.locator('#medical_scheme_dependent_code'), '0');
  await tabTo(page.locator('#person_title'), 'Dr');
  await tabTo(page.getByLabel('First Name'), 'Pieter');
  await tabTo(page.getByLabel('Last Name'), 'Steyn');
  await tabTo(page.getByLabel('ID Number'), '7001015009087');
  await tabTo(page.locator('#medical_scheme_admin_id'), 'Fynbos');
  await tabTo(page.locator('#medical_scheme_plan_id'), 'Fynbos');
  // The line break at the end is typed as Enter, which submits the form without a button.
  await tabTo(page.locator('#medical_scheme_membership_code'), '4499001\n');
  await expect(page.locator('#alert-content')).toHaveText('New Account Made');
  await expectDetailsLoaded(page);
  expect((await openedAccount(page)).account_medical_scheme).toMatchObject({
    medical_scheme_admin: 'Fynbos Medical Fund',
    medical_scheme_membership_code: '4499001',
    medical_scheme_dependent_code: '00',
    medical_scheme_dependent_main: true,
  });
});

test('a corrected name and a new number outlast a second save and a reload', async ({ page }) => {
  const [idNumber, firstName] = [page.getByLabel('ID Number'), page.getByLabel('First Name')];
  const phone = page.locator('#phone_number').first();
  await createFamily(page);
  await idNumber.clear();
  // The family was created with the identity number alone, so this date came from its first six
  // digits: 850312 gives 1985-03-12. It remains when the number is cleared, yet the save is still
  // refused.
  await expect(page.locator('#person_dob')).toHaveValue('1985-03-12');
  await press(page, 'Update Account');
  await expect(page.locator('#accountinfo-patienteditvalidation')).toHaveText('Invalid input, RSA ID required.');

  await idNumber.fill('8503120123081');
  await firstName.fill('Busisiwe');
  await page.locator('#phone_description').first().selectOption('Cell');
  await phone.fill('0821234567');
  await page.locator('#account-location select').selectOption('Mamelodi Clinic');
  await update(page);
  await expect(page.locator('#app-patient-name')).toHaveText('Busisiwe Zwane');
  // An array in toMatchObject must match in length too, so this also proves that one phone number
  // is stored, not two.
  expect((await openedAccount(page)).account_phone).toMatchObject([{ phone_number: '0821234567' }]);
  // Nothing is typed before this save. It shows that saving the redrawn form again does not lose
  // what the first save stored.
  await update(page);
  await choose(page, 'Go Back');
  await expect(page.locator('h1')).toHaveText('Patients');

  // The reload makes the page start over, so the values checked below come from the server and not
  // from what the page held in memory.
  await page.reload();
  await openAccount(page, 'Busisiwe Zwane');
  await expect(firstName).toHaveValue('Busisiwe');
  await expect(phone).toHaveValue('0821234567');
  await expect(page.locator('#accountinfo-content dl')).toContainText('Mamelodi Clinic');
});

test('a scheme that is added asks for every code, and each person then carries their own', async ({ page }) => {
  const [form, dialog] = [page.locator('#accountinfo'), page.getByRole('dialog')];
  const code = form.locator('#medical_scheme_dependent_code');
  await createFamily(page);
  await page.locator('#medical_scheme_admin_id').selectOption('Karoo Care');
  await page.locator('#medical_scheme_plan_id').selectOption('Karoo Plus');
  await page.locator('#medical_scheme_membership_code').fill('61200001');
  await code.selectOption('00');
  await form.getByRole('switch').check();
  await press(page, 'Update Account');
  // Sent with the twins' codes still unset, to show that the dialog refuses a scheme until each
  // dependant has a code.
  await dialog.locator('[type="submit"]').click();
  await expect(dialog.getByRole('alert')).toHaveText('Dependants missing codes.');
  await dialog.locator('select').nth(1).selectOption('01');
  await dialog.locator('select').nth(2).selectOption('02');
  // Only the first PatientEdit request is cut off; the next one goes through. After the failure
  // the dialog is opened again and must still hold the codes already picked, so that nobody has to
  // choose them twice.
  await page.route(/api\/PatientEdit/, (route) => route.abort(), { times: 1 });
  await dialog.locator('[type="submit"]').click();
  await press(page, 'REMOVE ERROR CONSOLE');
  await press(page, 'Update Account');
  await expect(dialog.locator('select').nth(2)).toHaveValue('02');
  await expectUpdated(page, () => dialog.locator('[type="submit"]').click());
  await expect(code).toHaveValue('00');
  await expect(page.locator('#medical_scheme_membership_code')).toBeEnabled();

  // Stepping through the select with the arrow key changes patient at each press. The focus has to
  // return to the select after each redraw, or the second press would go nowhere.
  await page.locator('#medical_scheme_dependent').focus();
  for (const twin of ['Lunga', 'Langa']) {
    await page.keyboard.press('ArrowDown');
    await expect(page.locator('#app-patient-name')).toHaveText(`${twin} Zwane`);
    await expect(page.locator('#medical_scheme_dependent')).toBeFocused();
  }
  await expect(code).toHaveValue('02');
  // The scheme belongs to the main member, so on a child's form these fields are shown but locked.
  for (const id of ['admin_id', 'plan_id', 'membership_code']) {
    await expect(page.locator(`#medical_scheme_${id}`)).toBeDisabled();
  }
  // The stored scheme follows the person in view: the plan is the family's, while the code and the
  // main flag are those of the last twin.
  expect((await openedAccount(page)).account_medical_scheme).toMatchObject({
    medical_scheme_plan: 'Karoo Plus',
    medical_scheme_dependent_code: '02',
    medical_scheme_dependent_main: false,
  });
});

test("a family's new number and location are saved, though one of its children was chosen", async ({ page }) => {
  const phone = page.locator('#phone_number').last();
  const location = page.locator('#accountinfo-content dl');
  // The size is fixed because the checks below ask whether the messages and the patient list are
  // in view without scrolling, which depends on the height of the window.
  await page.setViewportSize({ width: 1366, height: 625 });
  await logIn(page);
  await openAccount(page, 'Themba Ndlovu', 'Clinical');
  // The account was opened on the father, but the child is chosen on another tab, so going back
  // shows the details of the child.
  await choosePatient(page, 'Ayanda');
  await choose(page, 'Go Back');
  await expectDetailsLoaded(page);
  await page.locator('#phone_description').last().selectOption('Work');
  await phone.fill('0117654321');
  // Rules out that the account had this location from the start, in which case finding it at the
  // end would prove nothing.
  await expect(location).not.toContainText('Mamelodi Clinic');
  await page.locator('#account-location select').selectOption('Mamelodi Clinic');
  await press(page, 'Update Account');
  for (const text of ['Invalid input, Main Member required.', 'Choose the main member to change the rest.']) {
    await expect(page.getByText(text)).toBeInViewport();
  }
  await expect(patientSelect(page)).toBeInViewport();

  await choosePatient(page, 'Themba');
  await expect(page.locator('#app-patient-name')).toHaveText('Themba Ndlovu');
  await expectDetailsLoaded(page);
  // The number was typed on the child's form and refused there. It must still be in place on the
  // main member's form, ready to be saved without being typed again.
  await expect(phone).toHaveValue('0117654321');
  await update(page);
  await page.reload();
  await openAccount(page, 'Ayanda Ndlovu');
  await expect(phone).toHaveValue('0117654321');
  await expect(location).toContainText('Mamelodi Clinic');
  // Saving for the whole family must not turn the child into its main member.
  await expect(page.locator('#accountinfo').getByRole('switch')).not.toBeChecked();
});

test('a typed scheme comes back with its person, though another was saved since, and a typed name is dropped', async ({
  page,
}) => {
  const [form, codes] = [page.locator('#accountinfo'), page.getByRole('dialog').locator('select')];
  const lastName = page.getByLabel('Last Name');
  // The administrator comes first, then one of its plans. selectOption waits for the wanted option
  // to appear, so the plan list may arrive late.
  const fillScheme = async (plan: string, number: string) => {
    await page.locator('#medical_scheme_admin_id').selectOption('Karoo Care');
    await page.locator('#medical_scheme_plan_id').selectOption(plan);
    await membershipNumber(page).fill(number);
  };
  await createFamily(page);
  await lastName.fill('Dube');
  await fillScheme('Karoo Plus', '61200001');

  await viewFor(page, 'Lunga');
  await expect(lastName).toHaveValue('Zwane');
  await expect(form.getByRole('switch')).not.toBeChecked();
  // The scheme typed for the mother is unsaved, so on the child's form the account is still
  // private and has no membership field.
  await expect(membershipNumber(page)).toHaveCount(0);
  await page.getByLabel('First Name').fill('Lungile');
  await update(page);
  // Typed for the child after the save and then left. These values must not take the place of the
  // ones waiting for the mother.
  await fillScheme('Karoo Saver', '9');

  await viewFor(page, 'Busi');
  // The typed surname is gone, so just the scheme is kept for her. The code and the main switch
  // are set again below, before the save.
  await expect(lastName).toHaveValue('Zwane');
  await form.locator('#medical_scheme_dependent_code').selectOption('00');
  await form.getByRole('switch').check();
  await press(page, 'Update Account');
  await codes.nth(1).selectOption('01');
  await codes.nth(2).selectOption('02');
  await expectUpdated(page, () => page.getByRole('dialog').locator('[type="submit"]').click());
  // Neither the plan nor the number was typed a second time, so finding them here proves that they
  // came back with the person, and that the child's Karoo Saver and 9 did not get in.
  expect(await openedAccount(page)).toMatchObject({
    account_dependent: [{ person_last_name: 'Zwane' }],
    account_medical_scheme: { medical_scheme_plan: 'Karoo Plus', medical_scheme_membership_code: '61200001' },
  });
  await viewFor(page, 'Lungile');
  await expect(membershipNumber(page)).toHaveValue('61200001');
});

test('a new membership number outlasts a look at a child, who is not made the main member later', async ({ page }) => {
  const mainSwitch = page.locator('#accountinfo').getByRole('switch');
  const admin = page.locator('#medical_scheme_admin_id');
  // Puts a running number into each scheme object that the server sends, so two answers for an
  // unchanged scheme differ in that field. Comparing whole objects would then report a change
  // where the user sees none. A replacer function is used so that the counter goes up at each
  // match.
  let revision = 0;
  await page.route('**/api/AccountFull?*', async (route) => {
    const response = await route.fetch();
    const name = '"account_medical_scheme":{';
    const body = (await response.text()).replaceAll(name, () => `${name}"server_revision":${revision++},`);
    await route.fulfill({ response, body });
  });
  await logIn(page);
  await openAccount(page, 'Themba Ndlovu');
  const release = await holdAnswers(page, 'MedicalSchemePlan');
  // The patient is changed while the plan list for the new administrator is still held back. The
  // late answer must not disturb the child's form, and the half-finished change is dropped: the
  // saved administrator is back on return.
  await admin.selectOption('Karoo Care');
  await choosePatient(page, 'Ayanda');
  await expect(page.locator('#app-patient-name')).toHaveText('Ayanda Ndlovu');
  release();
  await viewFor(page, 'Themba');
  await expect(admin.locator(':checked')).toHaveText('Baobab Health');

  await membershipNumber(page).fill('902114737');
  await viewFor(page, 'Ayanda');
  // The typed number, ending in 737, waits for the main member, while the child still shows the
  // saved one, ending in 736.
  await expect(membershipNumber(page)).toHaveValue('902114736');
  // Ticked and then left without saving. Neither the coming save nor the next look at the child
  // may bring this tick back.
  await mainSwitch.check();
  await viewFor(page, 'Themba');
  // The request carries the saved number next to the new one, so both are checked. The old value
  // must be the one last saved, not the draft.
  expect(await posted(page, 'PatientEdit', () => update(page))).toMatchObject({
    'patient_edit_medical_scheme[medical_scheme_membership_code]': '902114736',
    'patient_edit_medical_scheme_new[medical_scheme_membership_code]': '902114737',
  });
  await viewFor(page, 'Ayanda');
  await expect(membershipNumber(page)).toHaveValue('902114737');
  await expect(mainSwitch).not.toBeChecked();
});

test('an account is inactivated, reactivated and removed, unless it has bills', async ({ page }) => {
  const status = page.locator('#accountinfo-accountstatus');
  const familyCheck = page.locator('.menu-item', { hasText: 'Family Check' });
  // Proceed is pressed only after the dialog shows the right question, so a wrong dialog cannot be
  // confirmed by mistake.
  async function confirm(control: string, question: string): Promise<void> {
    await press(page, control);
    await expect(page.getByRole('dialog')).toContainText(question);
    await press(page, 'Proceed');
  }
  await createFamily(page);
  // Two rounds show that reactivating brings the account back to a state from which it can be
  // inactivated again. While it is inactive, Family Check and Remove Account are hidden.
  for (const _round of [1, 2]) {
    await confirm('Inactivate Account', 'You Want To Inactivate Account');
    await expect(status).toHaveText('Account Status : Inactive');
    await expect(familyCheck).toBeHidden();
    await expect(page.getByRole('button', { name: 'Remove Account' })).toBeHidden();
    await confirm('Reactivate Account', 'You Want To Reactivate Account');
    await expect(status).toBeHidden();
    await expect(familyCheck).toBeVisible();
  }
  await confirm('Remove Account', 'Delete This Account');
  await expect(page.locator('#dashboardzephraonline-wrapper')).toBeVisible();
  // Removal must also empty the tab's storage, or the page would go on holding an account that no
  // longer exists.
  expect(await openedAccount(page)).toBeNull();
  await searchPatients(page, 'Zwane');
  await expect(page.locator('#search-validation')).toHaveText(
    'No results found for selected search criteria. Current Location: Brooklyn Rooms.',
  );

  // This account has bills, so the same confirmation ends in a refusal and the patient stays open.
  await openAccount(page, 'Themba Ndlovu');
  await confirm('Remove Account', 'Delete This Account');
  await expect(page.getByRole('dialog')).toContainText(/There Is A Problem\.\s*Cannot Delete An Account/);
  await expect(page.locator('#app-patient-name')).toHaveText('Themba Ndlovu');
});

test('without the right to edit, neither the details nor the people change', async ({ page, server }) => {
  // Takes the right away from every user, as the statement filters by privilege and not by person.
  server.db.exec(`DELETE FROM user_privileges WHERE privilege_id =
    (SELECT privilege_id FROM privileges WHERE privilege_name = 'Patient' AND privilege_action = 'EDIT')`);
  const refusal = page.locator('dialog #insufficientprivileges');
  await logIn(page, 'reception');
  await openAccount(page, 'Thandeka Sithole');
  const before = await openedAccount(page);
  // Recording starts once the account is open. The list must hold no POST at the end, which shows
  // that both attempts are stopped in the browser before a change is sent.
  const requests = watchRequests(page);
  await page.getByLabel('Filing Ref').fill('X-1');
  await press(page, 'Update Account');
  await expect(refusal).toBeVisible();
  await page.keyboard.press('Escape');

  await choose(page, 'Dependants');
  await page.getByRole('button', { name: /Lwazi/ }).click();
  await page
    .getByRole('dialog')
    .getByRole('button', { name: /Remove/ })
    .click();
  await expect(refusal).toBeVisible();
  await expect(page.locator('.medicalschemedependent')).toHaveCount(3);
  expect(requests.filter((request) => request.startsWith('POST'))).toEqual([]);
  await page.keyboard.press('Escape');
  await choose(page, 'Info');
  await expectDetailsLoaded(page);
  // Returning to the details must leave the stored account equal to the copy taken before, so the
  // typed filing reference has not leaked into it.
  expect(await openedAccount(page)).toEqual(before);
});

test('a dental practice finds only its own patients, and has no Clinical tab', async ({ page }) => {
  await logIn(page, 'otherPractice');
  await searchPatients(page, 'Ndlovu');
  await expect(page.locator('#search-validation')).toHaveText('No results found for selected search criteria.');
  await openAccount(page, 'Ruan Visagie');
  // Seeing Scripts first proves that the menu has been drawn. Without it the check for a hidden
  // Clinical would also pass on a menu that is not there yet.
  await expect(page.locator('.menu-item', { hasText: 'Scripts' })).toBeVisible();
  await expect(page.locator('.menu-item', { hasText: 'Clinical' })).toBeHidden();
});
