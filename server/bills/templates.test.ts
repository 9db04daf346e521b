/*
 * Runs the template handlers through a test client, with a new server for each test. One test
 * takes a template from creation through a change to its removal. The other sends a template that
 * was never stored and compares the prices that come back, once without a scheme number and once
 * with one. A refusal is recognised by the status code in the error's message.
 */
import { expect, test } from 'vitest';
import type { Data } from '../../src/models';
import type { TestClient } from '../test/client';
import { startTestServer } from '../test/server';

const line = (bill_item_code: string, bill_item_modifier?: Data<'Modifier'>) => ({
  bill_item_code,
  bill_item_modifier,
});
const added = (code: string, modifier: Data<'Modifier'>) => line(code, { ...modifier, modifier_is_exclusion: true });

const namesFor = async (client: TestClient) =>
  (await client.get('BillTemplateList')).bill_template_list_result?.map((template) => template.bill_template_name);

test('a template needs an item, and can be changed until it is removed', async () => {
  const own = await (await startTestServer()).as('admin');
  const template = { bill_template_new_name: 'Flu', bill_template_new_procedure: [line('0190')] };
  // This one has a name but no lines, so the 422 comes from the rule on items and not from the one
  // on names.
  await expect(own.post('BillTemplateNew', { bill_template_new_name: 'Empty' })).rejects.toThrow('422');
  await own.post('BillTemplateNew', template);

  const edit = {
    bill_template_edit_id: 1,
    bill_template_edit_name: 'Cold',
    bill_template_edit_procedure: [line('0191')],
  };
  const removal = { bill_template_edit_id: 1, bill_template_edit_active: false };
  // The same edit is sent again after the removal. It succeeds here, so the later 404 can only be
  // due to the template no longer being active.
  await own.post('BillTemplateEdit', edit);
  expect(await namesFor(own)).toEqual(['Cold']);
  await own.post('BillTemplateEdit', removal);
  expect(await namesFor(own)).toEqual([]);
  await expect(own.post('BillTemplateEdit', edit)).rejects.toThrow('404');
});

// The first four values follow from the factor 0.95 × 1.1 = 1.045: 540 becomes 564.3 and 160
// becomes 167.2. The last two are modifier lines and do not scale exactly, as 422.4 × 1.045 is
// 441.408 and not 441.36. They have to be worked out anew for each rate.
test.each([
  { scheme: undefined, values: [540, 160, 352, 1100, 422.4, 1874.4] },
  // 95 % of the private price, and the practice's 10 % on that.
  { scheme: '1105', values: [564.3, 167.2, 367.84, 1149.5, 441.36, 1958.7] },
])('a template is priced as the searches are, and a modifier line by its rule: $scheme', async ({ scheme, values }) => {
  const client = await (await startTestServer()).as('admin');
  const tarrif_adjustment_medical_scheme_plan = { medical_scheme_plan_id: 2 };
  await client.post('TarrifAdjustmentNew', {
    tarrif_adjustment_new_item: [
      { tarrif_adjustment_medical_scheme_plan, tarrif_adjustment_percent: '10', tarrif_adjustment_increase: true },
    ],
  });
  const [medicine] =
    (await client.get('MedicineSearch', { medicine_search_criteria: 'amox' })).medicine_search_results ?? [];

  const { bill_template_price_template: priced } = await client.post('BillTemplatePrice', {
    bill_template_price_med_number: scheme,
    bill_template_price_template: {
      bill_template_procedure: [
        line('0190'),
        line('0145'),
        line('0255'),
        added('1211', { modifier_res_qty: 3 }),
        added('0011', { modifier_mins: 31 }),
        added('0004', {}),
      ],
      bill_template_medicine: [line(medicine?.medicine_code ?? '')],
    },
  });
  expect(priced?.bill_template_procedure?.map((item) => item.bill_item_value)).toEqual(values);
  // The medicine is expected at its retail price in both runs, so neither the scheme number nor
  // the practice's 10 % may touch it.
  expect(priced?.bill_template_medicine?.[0]?.bill_item_value).toBe(medicine?.medicine_retail);
});
