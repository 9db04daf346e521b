/*
 * Plays through the screens of a new bill as a user would, from opening it to saving it. Clicks
 * and typed text drive the page, and the test itself answers the requests that these send, so an
 * answer can only follow the step that asks for it. Results are read from the page, from the bill
 * in progress or from the fields of the last request.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { click, enter, host, storeSession, texts } from '../../test/page';
import { answer, lastRequest, requestsFor } from '../../test/server';
import { find } from '../../toolkit';
import { controller } from '../../utils';
import { type BillData, billInProgress } from './billInProgress';
import { billTypeMedical, billTypePrivate } from './payer';

const patient = { person_id: 1, medical_scheme_dependent_id: 3 };

/**
 * `more` is spread last, so a test can replace the scheme type or the people. The discipline must
 * be in the session before the view is set.
 */
function open(more: BillData, practice_discipline_code = '014'): void {
  storeSession({ employer_practice: { practice_discipline_code } });
  host();
  const people = { bill_new_account_dependent: patient, bill_new_medical_dependent: patient };
  controller('BillNew').handleSetViewBillNew({ bill_new_type: billTypeMedical(), ...people, ...more });
}

/**
 * Leaves the test where the picked code has just been checked for being a modifier. Cost and
 * retail price differ, so that a total tells which one was billed. Only 0011 is answered as a
 * modifier: other codes go on as plain procedures.
 */
function pickProcedure(procedure_code: string): void {
  click('Add Procedure');
  enter({ search_criteria: procedure_code });
  find<HTMLFormElement>(document, '#procedurenew-search form').requestSubmit();
  const row = { procedure_id: 1, procedure_code, procedure_cost: 100, procedure_retail: '120.00' };
  answer('ProcedureSearch', { procedure_search_results: [row] });
  find(document, '#procedurenew-result [data-click]').click();
  lastRequest('ModifierExclusion').answer([{ modifier_exclusion_code: '0011', modifier_exclusion_is_modifier: true }]);
}

beforeEach(() => {
  vi.spyOn(controller('UserPrivilege'), 'holds').mockReturnValue(true);
});

test.each([billTypeMedical(), billTypePrivate()])(
  'Home on "Repeat Visit" asks about the bill that waits: %j',
  (type) => {
    open({ bill_new_type: type, bill_new_procedure: [{ bill_item_retail: 100 }] });
    click('Repeat');
    click('Home');
    click('Save For Later');
    // The request is flattened to form fields, so the number 100 is compared as text.
    expect(lastRequest('CacheNew').fields).toMatchObject({
      'cache_new_blob[bill_new_procedure][0][bill_item_retail]': '100',
    });
  },
);

test("the practice's own doctors can be chosen, and a doctor who is not among them typed in", () => {
  const practice_contact_result = ['One', 'Two'].map((practice_contact_doctor_last_name, i) => ({
    practice_contact_id: i + 1,
    practice_contact_doctor_last_name,
  }));
  // A function, because the header has to be read anew after each step.
  const billed = () => billInProgress().header.bill_meta_att_doc;
  open({});
  answer('PracticeContact', { practice_contact_result });
  const choose = (position: string) => {
    find(document, '[data-click="BillMeta.handleDoShowAttDoc"]').click();
    answer('PracticeContact', { practice_contact_result });
    enter({ practiceselect: position });
  };
  choose('1');
  // Choosing in the list changes nothing yet: the first doctor stays until the button is clicked.
  expect(billed()).toMatchObject({ practice_id: 1 });
  click('Add Attending Doc');
  // Positions count from 0 and ids from 1, so position 1 is the doctor with id 2.
  expect(billed()).toMatchObject({ practice_id: 2, practice_doctor_last_name: 'TWO' });
  expect(find<HTMLInputElement>(document, '#bill_meta_att_doc').value).toBe('DR  TWO');
  // Without a new list, the one that was read before will do.
  find(document, '[data-click="BillMeta.handleDoShowAttDoc"]').click();
  lastRequest('PracticeContact').refuse();
  // The first option is no doctor and is left out of the comparison.
  expect(texts('#practiceselect option').slice(1)).toEqual(['DR ONE', 'DR TWO']);
  enter({ practiceselect: 'Default' });
  enter({ att_doc_practice_number: '1234567', att_doc_surname: 'Mokoena' });
  click('Add Attending Doc');
  // A typed doctor is kept as one text, number before surname, in the field that holds an object
  // for a chosen one.
  expect(billed()).toBe('1234567 Mokoena');
});

test('Home on an add screen takes what stands there along, once its inputs are right', () => {
  open({});
  pickProcedure('0190');
  enter({ bill_item_qty: '2x' });
  click('Home');
  // The message shows that the first Home did not leave the screen, so the quantity can be
  // corrected there.
  expect(texts('#proceduremanage-validation')).toEqual(['Invalid input, number required.']);
  enter({ bill_item_qty: '2' });
  click('Home');
  click('Save For Later');
  // The line was never added by hand, yet it is saved with the bill. Its total is 2 x 120.00, the
  // retail price, and not 2 x 100, the cost.
  expect(lastRequest('CacheNew').fields).toMatchObject({
    'cache_new_blob[bill_new_procedure][0][bill_item_code]': '0190',
    'cache_new_blob[bill_new_procedure][0][bill_item_qty]': '2',
    'cache_new_blob[bill_new_procedure][0][bill_item_total]': '240',
  });
});

test('a modifier is billed as its dialog has it, beside the lines that stand there', () => {
  open({ bill_new_procedure: [{ bill_item_code: '0255', bill_item_retail: 352 }] });
  click('Add Procedure');
  pickProcedure('0011');
  lastRequest('ModifierExclusion').answer([]);
  enter({ modifier_start_time: '09:00', modifier_end_time: '09:30' });
  // The modifier's price comes from this second search, not from the row that was picked.
  answer('ProcedureSearch', { procedure_search_results: [{ procedure_code: '0011', procedure_cost: 17.6 }] });
  click('Apply Modifier');
  click('Save Items');
  // Half an hour comes to 12 x 17.60 = 211.20, and with the 352.00 that stood there the total is
  // 563.20.
  expect(texts('.bill-item-scheme')).toEqual(['R352.00', 'R211.20', 'R563.20']);
});

test("a dentist's filling asks for its teeth, and is added only with the dialog's answer", () => {
  open({}, '054');
  pickProcedure('8341');
  lastRequest('DentalInclusion').answer([{ dental_inclusion_code: '8341' }]);
  find(document, 'dialog .close-cross').click();
  // Closing the dialog without an answer must leave no line behind.
  expect(texts('#proceduremanage-list .bill-item')).toEqual([]);
  find(document, '#procedurenew-result [data-click]').click();
  lastRequest('DentalInclusion').answer([{ dental_inclusion_code: '8341' }]);
  for (const part of ['#dentalmetanew-selectall input', '.dental-tooth[data-arg="26"]']) find(document, part).click();
  click('Save Changes');
  click('Save Items');
  expect(texts('.bill-item-note')).toEqual(['Tooth : 26']);
  // The second pick asks again: a dialog that was closed does not count as answered.
  expect(requestsFor('DentalInclusion')).toHaveLength(2);
});

test('after a removal, the list and its totals show what the modifiers come to', () => {
  const line = (bill_item_retail: number, modifier_itt: number) => ({
    bill_item_retail,
    bill_item_modifier: { modifier_0005: true, modifier_itt },
  });
  open({ bill_new_procedure: [line(1320, 0), line(352, 1)] });
  // The second line is billed at three quarters, 352 x 0.75 = 264, and the last figure is the
  // total.
  expect(texts('.bill-item-scheme')).toEqual(['R1320.00', 'R264.00', 'R1584.00']);
  find(document, '.bill-item').click();
  click('Delete');
  // With the first line gone, the other is billed in full, so a removal must reprice the lines
  // that remain and not just subtract.
  expect(texts('.bill-item-scheme')).toEqual(['R352.00', 'R352.00']);
  expect(billInProgress().bill.bill_new_procedure).toHaveLength(1);
});
