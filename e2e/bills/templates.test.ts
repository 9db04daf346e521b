/*
 * Follows bill templates through saving, loading, editing and deleting, both from a bill being
 * captured and from the template manager. A template is posted without amounts, and its lines are
 * priced when it is loaded onto a bill. The first test is the life of a single template, so its
 * later steps rest on the earlier ones, while the last test puts its templates straight into the
 * database.
 */
import { expect, test } from '../fixtures';
import { choose, choosePatient, dialog, expectFitsEveryWidth, logIn, posted, press, watchRequests } from '../steps';
import { addDiagnosis, addLine, chosenIn, lineOf, openCapture, totalsOf } from './steps';

/**
 * Tags, an ampersand and quotes have to survive saving, being listed and being put back into the
 * input.
 */
const NAME = 'Flu <b>visit</b> & "co"';
const SAVED = 'Template Has Been Saved And Is Available To Re-use.';

test('a bill is saved as a template, loaded for a child, then edited and deleted', async ({ page }) => {
  const openTab = () => page.locator('#billitemnew-tab').getByText('Templates').click();
  await logIn(page);
  await openCapture(page, 'Imraan');
  await addDiagnosis(page, 'J06.9');
  await openTab();
  await press(page, 'Save Template');
  // A diagnosis alone does not make a template.
  await expect(dialog(page)).toContainText('Bill Items Are Required.');
  await press(page, 'Go Back');

  await addLine(page, '0190', 'Consult');
  await addLine(page, 'amoxicillin 500 mg', 'Medicine');
  await openTab();
  await press(page, 'Save Template');
  // The first press opens the dialog, and the second tries to save with the name still empty.
  await press(page, 'Save Template');
  await expect(dialog(page)).toContainText('All inputs are required.');
  await expectFitsEveryWidth(page);
  await page.getByLabel('Template Name').fill(NAME);
  // Fails one request only, so the later save reaches the server. The name typed before the
  // failure must be there when the dialog is opened again.
  await page.route(/api\/BillTemplateNew/, (route) => route.fulfill({ status: 500, body: 'No.' }), { times: 1 });
  await press(page, 'Save Template');
  await press(page, 'REMOVE ERROR CONSOLE');
  await press(page, 'Save Template');
  await expect(page.getByLabel('Template Name')).toHaveValue(NAME);
  const saved = await posted(page, 'BillTemplateNew', () => press(page, 'Save Template'));
  // No field whose name speaks of an amount may be posted with the template.
  expect(Object.keys(saved).filter((name) => /cost|retail|value|total|liable/.test(name))).toEqual([]);
  await expect(dialog(page)).toContainText(SAVED);
  await page.keyboard.press('Escape');
  await expect(totalsOf(page)).toContainText('562.95');
  await openTab();
  await expect(page.locator('#billtemplate-save')).toBeHidden();

  await choose(page, 'Home');
  await press(page, 'Discard And Exit');
  await openCapture(page, 'Themba Ndlovu');
  await choosePatient(page, 'Ayanda');
  const date = page.locator('#bill_meta_dos');
  // A date without a time is parsed as UTC and toISOString writes UTC, so taking off a day's
  // 86,400,000 milliseconds never slips by a time zone. The first of a month gives the last day of
  // the month before.
  const yesterday = new Date(Date.parse(await date.inputValue()) - 86_400_000).toISOString().slice(0, 10);
  await date.fill(yesterday);
  await date.press('Tab');
  await addLine(page, '0255');
  await openTab();
  await press(page, 'Load Template');
  await dialog(page).getByText(NAME).click();
  await expect(dialog(page).locator('.bill-item')).toHaveCount(2);
  await expectFitsEveryWidth(page);
  await press(page, 'Load Template');
  // Exactly two lines, so loading has replaced the 0255 entered before. The prices are this
  // patient's: 0190 is R513.00 here, while the bill that the template came from had 562.95 in all,
  // which is 540.00 + 22.95.
  await expect(lineOf(page, '')).toHaveText([/0190.*513\.00/s, /Amoxicillin.*22\.95/s]);
  await expect(page.locator('#billinfo-diagnosisoutput')).toContainText('J06.9');
  await expect(chosenIn(page, 'billinfo-patientedit')).toContainText('Ayanda');
  // Loading replaces lines but leaves the date and the patient as they were chosen.
  await expect(date).toHaveValue(yesterday);

  await choose(page, 'Home');
  await press(page, 'Discard And Exit');
  await choose(page, 'Home', 'Templates');
  const listed = page.locator('#billtemplate-list [data-click]');
  await listed.click();
  await expectFitsEveryWidth(page);
  await press(page, 'Edit Template');
  await expect(page.getByLabel('Template Name')).toHaveValue(NAME);
  await page.getByLabel('Template Name').fill('Winter');
  await lineOf(page, 'Amoxicillin').locator('#bill_item_qty').fill('30');
  await addLine(page, '0255');
  // Only rendered text is read, since the default would also find amounts in hidden elements.
  await expect(page.locator('#billinfo-invoiceitem')).not.toContainText(/\d\.\d\d/, { useInnerText: true });
  await expectFitsEveryWidth(page);
  await press(page, 'Update Template');
  await expect(dialog(page)).toContainText(SAVED);
  await page.keyboard.press('Escape');
  // A single entry shows that the edit renamed the template and did not add a second one.
  await expect(listed).toHaveText([/Winter/]);
  await listed.click();
  // The 0255 was added last but stands with the other procedure, ahead of the medicine.
  await expect(page.locator('#billtemplate-preview .bill-item')).toHaveText([/0190/, /0255/, /Amoxicillin.*30/s]);

  await press(page, 'Delete Template');
  const removal = await posted(page, 'BillTemplateEdit', () => press(page, 'Proceed'));
  // Deleting is posted as an edit that makes the template inactive.
  expect(removal).toMatchObject({ bill_template_edit_id: '1', bill_template_edit_active: 'false' });
  await expect(page.getByText('There Are No Templates.')).toBeVisible();
});

test('a template made in the manager is priced only when it is loaded, with all its procedures under 0004', async ({
  page,
}) => {
  await logIn(page);
  await page.evaluate('App.init("Template")');
  await press(page, 'Add New Template');
  // Nothing is clicked first, so the new template must have put the focus in its name. The line
  // break is typed as Enter, which tries to save.
  await page.keyboard.type('Abscess\n');
  await expect(dialog(page)).toContainText('Bill Items Are Required.');
  await press(page, 'Go Back');
  await addLine(page, '0255');
  await addLine(page, '0004');
  await press(page, 'Apply Modifier');
  await addLine(page, '0300');
  await press(page, 'Save Template');
  await expect(dialog(page)).toContainText(SAVED);
  await page.keyboard.press('Escape');

  await openCapture(page, 'Imraan');
  await page.locator('#billitemnew-tab').getByText('Templates').click();
  await press(page, 'Load Template');
  await dialog(page).getByText('Abscess').first().click();
  await press(page, 'Load Template');
  // The 0300 was added after the modifier was applied, and the total has to take it in as well.
  await expect(totalsOf(page)).toHaveText(/R0\.00\s*R1196\.80/);
});

test('the front desk reads all pages of templates, newest first, but adds none', async ({ page, server }) => {
  const add = server.db.prepare('INSERT INTO bill_templates (practice_id, content) VALUES (1, ?)');
  const names = Array.from({ length: 23 }, (_, i) => `Template ${i + 1}`);
  for (const name of names) add.run(JSON.stringify({ bill_template_name: name }));
  await logIn(page, 'reception');
  await page.evaluate('App.init("Template")');
  // Inserted from 1 to 23, so newest first is the reverse. The array also demands that none is
  // missing.
  await expect(page.locator('#billtemplate-list [data-click] .cell-main')).toHaveText(names.toReversed());
  // Part of a text is enough for a match, so "Template 1" would also find 10 to 19, whereas 12 is
  // found once.
  await page.getByText('Template 12').click();
  await expect(page.locator('#billtemplate-title')).toHaveText('Template 12');

  // Watching starts after the list and the preview have loaded, so only the three refused actions
  // could add a request.
  const requests = watchRequests(page);
  for (const action of ['Add New Template', 'Edit Template', 'Delete Template']) {
    await press(page, action);
    await expect(dialog(page)).toContainText('Does Not Have Permission');
    await page.keyboard.press('Escape');
  }
  expect(requests).toEqual([]);
});
