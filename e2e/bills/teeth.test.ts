/*
 * Captures bills for a dental practice and checks that the teeth picked in the dialog reach the
 * line, its quantity and the posted fields. Both tests log in as otherPractice and add the same
 * code, which opens the dialog. Teeth can be saved only together with a procedure, so the second
 * test leaves that out.
 */
import { expect, test } from '../fixtures';
import { dialog, expectFitsEveryWidth, logIn, posted, press } from '../steps';
import { addDiagnosis, addLine, lineOf, openCapture, totalsOf } from './steps';

test('a filling is billed for each tooth chosen, and is posted with its teeth', async ({ page }) => {
  await logIn(page, 'otherPractice');
  await openCapture(page, 'Luca Ferreira');
  await expect(page.locator('#billitemnew-tab li')).toHaveText(['Consultation / Procedure', 'Lab Codes', 'Templates']);
  await addDiagnosis(page, 'K02.1');
  await page.setViewportSize({ width: 1366, height: 625 });
  await addLine(page, '8341');
  // A ratio of 1 wants the whole button inside this low window, not just an edge of it.
  await expect(dialog(page).getByRole('button', { name: 'Save Changes' })).toBeInViewport({ ratio: 1 });

  await dialog(page).getByRole('switch', { name: '8341' }).check();
  await press(page, 'Tooth 26');
  await dialog(page).getByRole('button', { name: 'Tooth 36' }).press('Space');
  await dialog(page).getByRole('switch', { name: 'Distal' }).check();
  await expectFitsEveryWidth(page);
  await press(page, 'Apply Changes');
  await press(page, 'Save Changes');

  await expect(lineOf(page, '8341')).toContainText('Tooth : 26, 36 - Surface : D');
  // Two teeth make a quantity of two, so the total of R886.00 is 2 × R443.00.
  await expect(lineOf(page, '8341').getByLabel('Qty')).toHaveValue('2');
  await expect(lineOf(page, '8341').getByLabel('Qty')).toHaveAccessibleDescription('Amalgam filling 8341 26 36');
  await expect(totalsOf(page)).toContainText('R886.00');

  await page.locator('#bill_meta_pos_input select').selectOption({ index: 1 });
  const fields = Object.keys(await posted(page, 'BillNew', () => press(page, 'Save Claim')));
  // A name ending in [dental_meta_tooth_26] gives tooth_26, and names without such an ending give
  // nothing. Equality therefore also rules out teeth and surfaces that were not chosen.
  expect(fields.flatMap((name) => /\[dental_meta_(\w+)\]$/.exec(name)?.[1] ?? [])).toEqual([
    'distal',
    'tooth_26',
    'tooth_36',
  ]);
});

test('why teeth without a procedure are not saved is in sight, also where the lines fill the window', async ({
  page,
}) => {
  await page.setViewportSize({ width: 360, height: 300 });
  await logIn(page, 'otherPractice');
  await openCapture(page, 'Luca Ferreira');
  await addLine(page, '8341');
  await press(page, 'Tooth 26');
  await press(page, 'Apply Changes');
  await press(page, 'Tooth 27');
  await press(page, 'Save Changes');
  await expect(dialog(page).getByText('Please select a procedure.')).toBeInViewport();
});
