/*
 * Runs the BillItemNew controller on a drawn page against a fake server, whose requests stay open
 * until a test answers them. A test types or clicks, takes the request that this sent, and chooses
 * when to answer it, so that an answer can arrive after the user has moved on. What the controller
 * hands over is read from the mock callback that open returns.
 */
import { expect, test, vi } from 'vitest';
import type { Data } from '../../models';
import { click, enter, host, texts } from '../../test/page';
import { answer, lastRequest, requests } from '../../test/server';
import { find } from '../../toolkit';
import { controller, newController } from '../../utils';

/**
 * Number drops the leading zero: code '0190' gets the id 190, while the code itself stays as
 * typed.
 */
const row = (code: string) => ({ procedure_id: Number(code), procedure_code: code, procedure_cost: 540 });
const type = (billitem_search: string) => enter({ billitem_search });
const found = () => texts('#billitemnew-result .cell-code');

/**
 * The controller gets a function that returns this very object, so a test that changes the object
 * later changes the tariff of the next request.
 */
function open(bill: Data<'BillNew'> = {}, options = {}) {
  const cb = vi.fn();
  newController('BillItemNew').handleSetViewInput({ el: host(), bill: () => bill, ...options }, cb);
  return cb;
}

test("searches from three characters on, by the tariff of the bill's scheme and year as they are now", () => {
  const bill: Data<'BillNew'> = {};
  open(bill);
  type('01');
  expect(requests).toEqual([]);
  type('019');
  // An empty bill has neither scheme nor year to choose a tariff by, so the code goes out alone.
  expect(lastRequest('ProcedureSearch').fields).toEqual({ procedure_search_code: '019' });

  // The bill changes without any call to the controller. The next request still follows it,
  // because requestCodes calls bill() for every search.
  bill.bill_new_medical_scheme = { medical_scheme_med_number: '1207' };
  bill.bill_new_bill_meta = { bill_meta_dos: '2019-12-31' };
  type('0190');
  expect(lastRequest('ProcedureSearch').fields).toEqual({
    procedure_search_code: '0190',
    procedure_search_medical_scheme_number: '1207',
    procedure_search_old_value: 'true',
  });
  click('Medicine');
  type('amox');
  expect(lastRequest('MedicineSearch').fields).toEqual({ medicine_search_code: 'amox' });
});

test.each([
  ['a newer search', () => type('0191')],
  ['a shortened text', () => type('01')],
  ['another tab', () => click('Material')],
])('an answer that comes after %s is dropped', (_, moveOn) => {
  open();
  type('019');
  // Taken before moveOn, which may send a newer search that lastRequest would then return instead.
  const late = lastRequest('ProcedureSearch');
  moveOn();
  late.answer({ procedure_search_results: [row('0190')] });
  expect(found()).toEqual([]);
});

test('Tab leads past the search button into hits that come late', () => {
  open();
  type('019');
  find(document, '#billitemnew-search button').focus();
  answer('ProcedureSearch', { procedure_search_results: [row('0190'), row('0191')] });
  expect(found()).toEqual(['0190', '0191']);
});

test('a tab that the user chooses hands the focus to the search box; the first drawing takes none', () => {
  open();
  expect(document.activeElement).toBe(document.body);
  // The controller restarts the search box only if the focus lies inside the tab strip when a tab
  // is chosen, so a tab is focused first.
  find(document, '.menu-tab-item:last-child').focus();
  click('Medicine');
  expect(document.activeElement?.id).toBe('billitem_search');
});

test('the picks of the palette come together, once the host knows which codes ask for more', () => {
  let tellKnown = () => {};
  // This host merely stores the callback, so the picks have to wait until the test calls
  // tellKnown.
  const cb = open({}, { whenKnown: (known: () => void) => (tellKnown = known) });
  controller('BillItemNew').handleDoAddMoreUi();
  enter({ procedure_search_criteria: 'visit' });
  find<HTMLFormElement>(document, 'dialog form').requestSubmit();
  answer('ProcedureSearch', { procedure_search_results: [row('0190'), row('0191')] });
  for (const code of ['0190', '0191']) click(code, find(document, '#search-result'));
  controller('Search').handleDoUseSearchUi();
  expect([texts('.codes-awaited'), cb.mock.calls]).toEqual([['Loading 0190, 0191'], []]);
  tellKnown();
  // Two picks make one call with two lines, not two calls.
  expect(cb.mock.calls).toMatchObject([[null, [{ bill_item_code: '0190' }, { bill_item_code: '0191' }]]]);
});

test("a lab code becomes a procedure line on the side of the bill's type", () => {
  // Without dental there would be no Lab Codes tab. For this bill type the whole cost of 540 falls
  // to the patient.
  const cb = open({ bill_new_type: { bill_type_id: 2 } }, { dental: true });
  click('Lab Codes');
  type('930');
  // Lab codes belong to the procedure family, so their rows carry procedure fields and the line
  // gets the type 'procedure'.
  answer('LabCodeSearch', { lab_code_search_results: [row('9301'), row('9302')] });
  click('9302');
  expect(cb.mock.lastCall?.[1]).toMatchObject([
    { bill_item_code: '9302', bill_item_type: 'procedure', bill_item_patient_liable: '540.00' },
  ]);
  expect([found(), document.activeElement]).toMatchObject([[], { id: 'billitem_search', value: '' }]);
});

// A pack of 30 at the retail price of 2.50 comes to 75, and at the cost of 2 to 60. The volume of
// a material does not multiply: it stays at quantity 1 and a total of 4.
test.each<[string, 'MedicineSearch' | 'MaterialSearch', object, Data<'BillItem'>]>([
  [
    'Medicine',
    'MedicineSearch',
    { medicine_volume: 30, medicine_cost: 2, medicine_retail: 2.5 },
    { bill_item_qty: 30, bill_item_value: '2.50', bill_item_total: 75 },
  ],
  [
    'Medicine',
    'MedicineSearch',
    { medicine_volume: 30, medicine_cost: 2 },
    { bill_item_qty: 30, bill_item_value: '2.00', bill_item_total: 60 },
  ],
  [
    'Material',
    'MaterialSearch',
    { material_volume: 30, material_cost: 4 },
    { bill_item_qty: 1, bill_item_value: '4.00', bill_item_total: 4 },
  ],
])('a %s is billed at its retail price, else at its cost, and a medicine by the pack', (tab, search, found, line) => {
  const cb = open();
  click(tab);
  type('555');
  // Submitted before the answer, so the line is handed over when the answer arrives. Its single
  // hit is taken although it has no code to compare with 555.
  find<HTMLFormElement>(document, 'form').requestSubmit();
  answer(search, { [`${tab.toLowerCase()}_search_results`]: [found] });
  expect(cb.mock.calls).toMatchObject([[null, [line]]]);
});

test('Enter, even before the answer, takes only a code that leaves no doubt; for a template it has no price', () => {
  const cb = open({}, { forceZeroValues: true });
  // Both hits begin with '019' and neither equals it, so nothing is taken. '0191' equals one of
  // them, which settles it even though two hits came.
  for (const typed of ['019', '0191']) {
    type(typed);
    find<HTMLFormElement>(document, 'form').requestSubmit();
    answer('ProcedureSearch', { procedure_search_results: [row('0190'), row('0191')] });
  }
  expect(cb.mock.calls).toMatchObject([[null, [{ bill_item_code: '0191', bill_item_value: '0.00' }]]]);
});

test('an entered code stays with the tab that it was typed on, and comes at the price of the tariff of now', () => {
  const bill: Data<'BillNew'> = { bill_new_medical_scheme: { medical_scheme_med_number: '1207' } };
  const cb = open(bill);
  const items = controller('BillItemNew');
  // Records the tariff of scheme 1207, against which the second call notices the change.
  items.followTariff();
  type('0190');
  find<HTMLFormElement>(document, 'form').requestSubmit();
  click('Medicine');
  const old = lastRequest('ProcedureSearch');
  bill.bill_new_medical_scheme = undefined;
  items.followTariff();
  // This price of 390 belongs to the tariff that was left, so the entry keeps waiting for the
  // answer to the repeated search.
  old.answer({ procedure_search_results: [{ ...row('0190'), procedure_cost: 390 }] });
  expect(cb).not.toHaveBeenCalled();
  answer('ProcedureSearch', { procedure_search_results: [row('0190')] });
  // The line is a procedure although the Medicine tab is now open, since the search keeps the type
  // it was sent with.
  expect(cb.mock.calls).toMatchObject([[null, [{ bill_item_type: 'procedure', bill_item_value: '540.00' }]]]);
});
