/*
 * Checks the bill line lists through the page: events go into real inputs and buttons, and the
 * tests read back the drawn text, the bill object or the callback's arguments. The capture tests
 * share `capture`, which draws a list over a bill that its own `onChange` updates, so page and
 * bill can be compared after each edit. The later tests cover the add screen, a stored bill
 * fetched from a simulated server, the read-only layouts and the option menu.
 */
import { describe, expect, test, vi } from 'vitest';
import { click, consoleLines, enter, host, texts } from '../../test/page';
import { answer, lastRequest } from '../../test/server';
import { find, findAll } from '../../toolkit';
import { controller } from '../../utils';
import { views } from '../../views';
import type { EditOptions } from './editList';
import { addLines, type Line, type LinedBill, linesOf, removeLine } from './lines';
import { billTypeMedical } from './payer';

const list = () => controller('BillItemList');
/**
 * It has no quantity, and the totals below count it once, at R540.00.
 */
const consult = { bill_item_type: 'procedure', bill_item_code: '0190', bill_item_name: 'Visit', bill_item_cost: 540 };
/**
 * 15 at 1.53 make the R22.95 expected below.
 */
const pills = { bill_item_type: 'medicine', bill_item_name: 'Pills', bill_item_retail: 1.53, bill_item_qty: 15 };
const bill_new_diagnosis = [
  { diagnosis_id: 12, diagnosis_code: 'A' },
  { diagnosis_id: 34, diagnosis_code: 'B' },
];

function capture(lines: Line[], options: Partial<EditOptions> = {}, more: LinedBill = {}) {
  // `addLines` sorts the lines into the bill's lists by type, such as `bill_new_procedure`. `more`
  // is spread last and can replace any of them.
  const bill: LinedBill = { bill_new_type: { bill_type_id: 2 }, ...addLines({}, lines), ...more };
  const [el, validationEl] = [host(), host()];
  // The changes are merged into the same object that the `bill` getter returns, so the next draw
  // starts from the edited bill.
  const onChange = (changed: LinedBill) => Object.assign(bill, changed);
  // Drawing again into the same `el` reuses its `EditList`, so refused input is remembered between
  // draws.
  const draw = () =>
    list().setViewListEditRemove({ el, validationEl, bill: () => bill, onChange, onAction: vi.fn(), ...options });
  draw();
  // Rows are looked up at each call, since a redraw may have replaced the elements.
  const row = (index: number) => findAll(el, '.bill-item')[index] ?? el;
  return { bill, el, validationEl, draw, row, owed: () => texts('.bill-item-patient', el) };
}

describe('the capture list', () => {
  test('puts every edit into the bill and the totals', () => {
    const { bill, row, owed } = capture([consult, pills]);
    enter({ bill_item_qty: '2', bill_item_value: '500', bill_item_display: 'Long visit' }, row(0));
    enter({ bill_item_instruction: 'Twice daily', bill_item_duration: '5' }, row(1));
    // The handler stores the opposite of `checked`, so ticking the box gives `bill_item_is_acute:
    // false`.
    find(row(1), '#bill_item_is_acute').click();

    // 2 × 500 is 1000.00, and with the untouched 22.95 the total is 1022.95.
    expect(owed()).toEqual(['R1000.00', 'R22.95', 'R1022.95']);
    expect(find<HTMLInputElement>(row(0), '#bill_item_value').value).toBe('500.00');
    expect(linesOf(bill)).toMatchObject([
      { bill_item_qty: 2, bill_item_total: 1000, bill_item_display: 'Long visit' },
      { bill_item_instruction: 'Twice daily', bill_item_duration: '5', bill_item_is_acute: false },
    ]);
  });

  test("leads from a removed line to no other's input", () => {
    const { bill, draw, row } = capture([consult, pills]);
    find(row(0), 'button').focus();
    Object.assign(bill, removeLine(bill, linesOf(bill)[0] ?? {}));
    draw();
    // The second line has moved up to row 0. Focus lands on its button, where typing can't alter a
    // value by accident.
    expect(document.activeElement).toBe(find(row(0), 'button'));
  });

  test('changes nothing in the bill by being drawn', () => {
    // Pricing works with modifiers, so this one must come back with no field added or changed.
    const { bill } = capture([{ ...consult, bill_item_modifier: { modifier_is_exclusion: false } }]);
    expect(linesOf(bill)[0]?.bill_item_modifier).toEqual({ modifier_is_exclusion: false });
  });

  // Empty or blank text gets one message, and text that isn't an acceptable number gets the other.
  // A quantity of 0 and a value of -1 fall under the second.
  test.each([
    ['bill_item_qty', '2x', 'Invalid input, number required.'],
    ['bill_item_qty', '0', 'Invalid input, number required.'],
    ['bill_item_qty', '', 'All inputs are required.'],
    ['bill_item_value', '1,250.00', 'Invalid input, number required.'],
    ['bill_item_value', '-1', 'Invalid input, number required.'],
    ['bill_item_display', ' ', 'All inputs are required.'],
  ])('refuses %s "%s" until it is corrected, whatever else happens to the list', (id, text, message) => {
    const { el, validationEl, draw, row, owed } = capture([consult, pills]);
    enter({ [id]: text }, row(0));
    enter({ bill_item_qty: '10' }, row(1));
    // The edit of another row and this redraw must both leave the refusal in place.
    draw();
    expect(list().passesInputChecks(el)).toBe(false);
    expect(validationEl.textContent).toBe(message);
    expect(document.activeElement).toMatchObject({ id, value: text });
    // The refused row still counts with its last accepted figures, 540.00. The other row takes its
    // edit: 10 × 1.53 is 15.30, which makes 555.30.
    expect(owed()).toEqual(['R540.00', 'R15.30', 'R555.30']);

    // '1' is acceptable as a quantity, a value and a display text, so it corrects every case in
    // the table.
    enter({ [id]: '1' }, row(0));
    expect(list().passesInputChecks(el)).toBe(true);
    expect(validationEl.textContent).toBe('');
  });

  test('a refusal leaves with its line', () => {
    const { bill, el, validationEl, draw, row } = capture([consult, pills]);
    enter({ bill_item_qty: 'x' }, row(0));
    // The line is taken from the bill directly, not through the list, so only the redraw can
    // notice that the refused input has gone.
    bill.bill_new_procedure = [];
    draw();
    expect([list().passesInputChecks(el), validationEl.textContent]).toEqual([true, '']);
  });

  test('under script zero a medicine shows at nothing, and keeps its price in the bill', () => {
    const { bill, row, owed } = capture([consult, pills], { displayZeroValues: true });
    enter({ bill_item_qty: '10' }, row(1));
    expect(owed()).toEqual(['R540.00', 'R0.00', 'R540.00']);
    expect(find(row(1), '#bill_item_value')).toMatchObject({ value: '0.00', disabled: true });
    // The page shows 0.00, but the bill still holds 1.53 and the new amount of 10 × 1.53.
    expect(bill.bill_new_medicine).toMatchObject([{ bill_item_value: '1.53', bill_item_patient_liable: '15.30' }]);
  });

  test('a line collects diagnoses until they are undone', () => {
    const { bill, row } = capture([{ ...consult, bill_item_diagnosis: '34' }], {}, { bill_new_diagnosis });
    for (const id of ['12', '34']) enter({ bill_item_diagnosis: id }, row(0));
    // The line starts with the string '34'. Choosing 12 makes it a list of numbers, and choosing
    // 34 again adds no duplicate. The text follows the order of the bill's diagnoses, not the
    // order of choice.
    expect([linesOf(bill)[0]?.bill_item_diagnosis, texts('.bill-item-diagnosis-list')]).toEqual([[34, 12], ['A, B']]);
    // Undo clears all the line's diagnoses at once, including the one it started with.
    enter({ bill_item_diagnosis: 'Undo' }, row(0));
    expect([linesOf(bill)[0]?.bill_item_diagnosis, texts('.bill-item-diagnosis-list')]).toEqual([undefined, ['']]);
  });

  test('rows, groups and totals follow an edit and the removal of a group', () => {
    // The surname contains a tag to show that it reaches the page as text and not as markup.
    const doctor = { modifier_ass_doc_practice_number: '1', modifier_ass_doc_surname: '<i>Naidoo' };
    const bill_item_modifier = { ...doctor, modifier_0005: true, modifier_itt: 1, modifier_0009: true };
    const { bill, el, row, owed } = capture([{ ...consult, bill_item_cost: 100, bill_item_modifier }]);
    enter({ bill_item_qty: '2' }, row(0));
    expect(texts('.modifier .cell-main')).toEqual([
      'MODIFIER 0005 ( 0190 )',
      'MODIFIER 0009 : DR <i>Naidoo 1 ( 0190 )',
    ]);
    // The amounts are the line, the 0005 group, the 0009 group and the total. The 0009 group adds
    // a fifth of the line: 30 on 150.
    expect(owed()).toEqual(['R150.00', 'R0.00', 'R30.00', 'R180.00']);

    find(el, '.modifier_for_0005 button').click();
    // Without 0005 the line returns to 2 × 100, and the fifth is worked out anew as 40.
    expect(owed()).toEqual(['R200.00', 'R40.00', 'R240.00']);
    find(el, '.modifier_for_0009 button').click();
    expect(owed()).toEqual(['R200.00', 'R200.00']);
    // Removing the group must also take the doctor's details off the line.
    expect(linesOf(bill)[0]?.bill_item_modifier).not.toHaveProperty('modifier_ass_doc_surname');
  });
});

test("an add screen's list reports its codes as priced lines, with their diagnosis", () => {
  const [el, cb] = [host(), vi.fn()];
  const lines = [{ medicine_id: 4, medicine_retail: 2, medicine_qty: 3 }];
  const bill = { bill_new_type: billTypeMedical(), bill_new_diagnosis };
  list().setViewListEdit({ el, validationEl: host(), lines, type: 'medicine', bill }, cb);
  // The callback has already run before any edit. 3 × 2 gives 6.00, owed by the scheme under this
  // bill type.
  expect(cb.mock.lastCall?.[1]).toMatchObject([{ bill_item_id: 4, bill_item_scheme_liable: '6.00' }]);
  enter({ bill_item_diagnosis: '34', bill_item_instruction: 'At night' }, el);
  // A first diagnosis stays a plain string; it becomes a list only when another joins it, as in
  // the capture test.
  expect(cb.mock.lastCall?.[1]).toMatchObject([{ bill_item_diagnosis: '34', bill_item_instruction: 'At night' }]);
});

test("a stored bill's lines are drawn with their totals, and answer a click", () => {
  const [el, cb] = [host(), vi.fn()];
  const lines = [100, 50].map((bill_item_total) => ({ ...consult, bill_item_total, bill_item_pay_total: 10 }));
  // The totals are drawn from `onDrawn` because their row needs the list to be in place.
  const onDrawn = (drawn: Line[], listEl: HTMLElement) => list().setViewListTotals(listEl, drawn);
  list().handleSetView({ el, billItemList: { bill_item_list_bill_uuid: 'b1' }, onDrawn }, cb);
  answer('BillItemList', { bill_item_list_results: lines });
  // The line totals add up to 150, and the two payments of 10 to 20.
  expect(texts('.row-totals .cell-money')).toEqual(['R150.00', 'R0.00', 'R0.00', 'R20.00', 'R0.00']);
  click('R50.00');
  expect(cb).toHaveBeenCalledExactlyOnceWith(null, lines[1]);

  list().handleSetView({ el, billItemList: { bill_item_list_bill_uuid: 'b1' }, onDrawn });
  lastRequest('BillItemList').refuse('No such bill.');
  // The second view must clear the earlier rows even though its request is refused, and the reason
  // goes to the console.
  expect([texts('.bill-item'), consoleLines()]).toEqual([[], [expect.stringContaining('No such bill.')]]);
});

test('the read-only layouts fill every placeholder, and have as many cells as their headings', () => {
  const [stored, paper, review] = [host(), host(), host()];
  list().setViewListOutput(stored, [consult]);
  list().setViewListTotals(stored, [consult]);
  list().setViewListOutputDos(paper, [consult], { diagnosis: bill_new_diagnosis });
  list().setViewListTotalsDos(paper, [consult]);
  list().setViewListDiabled(review, [pills]);
  list().setViewListDiabledTotals(review, [pills]);
  for (const el of [stored, paper, review]) {
    expect(el.innerHTML).not.toMatch(/%\w+%/);
    // The first `li` holds the headings; the two after it are the single line and the totals row.
    const [heading, ...rows] = findAll(el, 'li').map((row) => row.children.length);
    expect(rows).toEqual([heading, heading]);
  }
  // The line has no diagnosis of its own, so it shows all those passed in.
  expect(texts('.line-diagnoses', paper)).toEqual(['ICD10 : A, B']);
});

test('the option menu shows the buttons asked for, and reports only an action', () => {
  const cb = vi.fn();
  const open = () =>
    controller('BillItem').setViewOptionMenu(
      consult,
      cb,
      views.BillItem.contentOptionsClaims,
      '#billitem-btn-delete',
      '#billitem-btn-undelete',
    );
  open();
  expect(texts('#billitem button')).toEqual(['Delete Claim Item', 'Delete ERA', 'Go Back']);
  click('Go Back');
  open();
  click('Delete ERA');
  // The menu was opened twice, but Go Back reported nothing, so one call is expected.
  expect(cb).toHaveBeenCalledExactlyOnceWith(null, consult, 'delete era');
});
