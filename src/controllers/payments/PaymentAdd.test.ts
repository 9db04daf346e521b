/*
 * Drives a payment from its form through its allocation to what is posted: the tests type and
 * click as a user would, answer the server's requests by hand, and check amounts, messages and
 * posted fields. Without a payment `open` gives the empty form, while the payments passed to it
 * lead straight to the allocation. A request stays open until it is answered, refused or timed
 * out, so the order of answers and entries is often the very thing under test. The session is
 * stored anew before each test, and the right to add payments is granted inside the first
 * `describe` alone.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest';
import type { Data } from '../../models';
import type { StoredLine } from '../../models/bills/lines';
import type { PayDraft, PayLine } from '../../models/payments/records';
import { click, consoleLines, enter, grant, host, storeSession, texts } from '../../test/page';
import { answer, lastRequest, requestsFor } from '../../test/server';
import { find, findAll } from '../../toolkit';
import { controller, newController } from '../../utils';

/**
 * The scheme's share comes before the patient's. The day lies before the 1 June of `meta`, so
 * these lines fall within the payment's date.
 */
const item = (id: number, scheme: number, patient: number): StoredLine => ({
  bill_item_id: id,
  bill_item_timestamp: '2024-05-01',
  bill_item_diagnosis: 'I10, ',
  bill_item_scheme_liable: scheme,
  bill_item_patient_liable: patient,
});

const account = { account_id: 5, account_uuid: '2@A5' };
const meta = { pay_meta_pay_uuid: 'R1', pay_meta_dos: '2024-06-01', pay_meta_method: 'Cash' };
/**
 * Amounts and id are text here, whereas `item` gives numbers, so the tests with a draft also cover
 * matching '1' with 1.
 */
const draftLine = {
  pay_item_id: '1',
  pay_item_timestamp: '2024-05-01',
  pay_item_total: '60',
  pay_item_patient_liable: '60',
};
const draft: PayDraft = { pay_new_cache_uuid: 'd1', pay_new_pay: { pay_total: '60' }, pay_new_allocate: [draftLine] };

/** Its amounts, what is unallocated, and its shares. */
const KEPT = ['60', '5', 'R0.00', 'R0.00', 'R0.00'];

/** A claim on which its scheme owes so much. */
const owed = (medical_scheme_admin: string, bill_scheme_liable: number, bill_id?: number): Data<'Bill'> => ({
  bill_bill: { bill_id, bill_scheme_liable },
  bill_medical_scheme: { medical_scheme_admin },
});

/**
 * Ties a line to a claim by number, which is how a line finds the claim of the same `bill_id` in a
 * balance.
 */
const ofClaim = (bill_item_bill_id: number, line: StoredLine): StoredLine => ({ ...line, bill_item_bill_id });

const onStored = vi.fn();

/**
 * The payment is spread last, so a test can replace the account and the meta. An explicit
 * `pay_new_account: undefined` takes the account away, as for a payment over several accounts.
 */
function open(payment?: PayDraft): void {
  const payment_add_payment = payment && { pay_new_account: account, pay_new_pay_meta: meta, ...payment };
  newController('PaymentAdd').handleSetView({ el: host(), paymentAdd: { payment_add_payment } }, onStored);
}

const answerItems = (...bill_item_list_results: StoredLine[]) => answer('BillItemList', { bill_item_list_results });
const type = (row: number, values: Record<string, string>) => enter(values, findAll(document, '.pay-item')[row]);
/**
 * The rows repeat the same ids, so this gives one value per row, in the order of the page.
 */
const cells = (id: string) => findAll<HTMLInputElement>(document, `input[id="${id}"]`).map(({ value }) => value);
const message = () => texts('#allocatenew-validation').join();
const process = () => click('Process Payment');

function changeTotal(pay_total_total: string): void {
  click('Change Total');
  enter({ pay_total_total }, find(document, '#paytotal-lightbox'));
  click('Save Total Payment');
}

/**
 * The form and the allocation have a patient search each, and `within` says which one is typed
 * into. The answer holds a single result, hence the index 0.
 */
function pickAccount(scheme?: string, within: ParentNode = document): void {
  enter({ patient_search: 'A5' }, within);
  const account_medical_scheme = scheme ? { medical_scheme_admin: scheme } : undefined;
  answer('PatientSearch', { patient_search_results: [{ account_account: account, account_medical_scheme }] });
  controller('PatientNew').handleDoSelectPatientResult(0);
}

function addAccount(): void {
  click('Add Outstanding Items');
  pickAccount(undefined, find(document, '#allocatenew-patientnew'));
}

/** Their options' values are their positions. */
function answerSchemes(...names: string[]): void {
  // An id is one higher than its option's position, so code that mixes them up is caught: the
  // second name has the value '1' and the id 2.
  const admins = names.map((name, i) => ({ medical_scheme_admin_id: i + 1, medical_scheme_admin_name: name }));
  lastRequest('MedicalSchemeAdmin').answer(admins);
}

beforeEach(() => {
  // The mock is shared by the whole module, so calls left over from one test would be counted in
  // the next.
  onStored.mockClear();
  storeSession();
});

describe('with the right to add payments', () => {
  beforeEach(() => grant('Payment', 'ADD'));

  test('nothing is posted while a cell stands refused, whatever else is typed', () => {
    open({ pay_new_pay: { pay_total: 100 }, pay_new_auto_allocate: true });
    answerItems(item(1, 0, 60), item(2, 0, 50));
    type(0, { pay_item_total: '60x' });
    type(1, { pay_item_total: '40.0' });
    // Of the 100, the first line was given 60 and the second 40. The entry in the second row must
    // not lift the refusal of '60x' in the first.
    process();
    expect([message(), requestsFor('PayNew')]).toEqual(['Invalid input, number required.', []]);

    type(0, { pay_item_total: '60' });
    process();
    // 60 and 40 use up the 100. '40.0' is posted as 40, while the line's liable amount stays at
    // the full 50.
    expect(lastRequest('PayNew').fields).toMatchObject({
      'pay_new_pay[pay_unallocated]': '0',
      'pay_new_allocate[1][pay_item_total]': '40',
      'pay_new_allocate[1][pay_item_patient_liable]': '50',
    });
  });

  test.each(['pay_meta_pay_uuid', 'pay_meta_dos', 'pay_item_total'])('Enter in %s leads to the button', (id) => {
    open({ pay_new_pay: { pay_total: 60 }, pay_new_auto_allocate: true });
    answerItems(item(1, 0, 60));
    const input = find(document, `#allocatenew-wrapper #${id}`);
    input.focus();
    const enterKey = new KeyboardEvent('keydown', { key: 'Enter', bubbles: true, cancelable: true });
    // `dispatchEvent` returns false when a listener has called `preventDefault`, so the key's
    // default action, which could submit the form, does not happen.
    expect(input.dispatchEvent(enterKey)).toBe(false);
    expect(texts(':focus')).toEqual(['Process Payment']);
  });

  test.each([
    ['untouched', {}, '2024-06-02'],
    ['with its total', { pay_total_total: '60' }, '2024-06-01'],
    ['with a date of its own', { pay_meta_dos: '2024-05-31' }, '2024-05-31'],
  ])('a payment left open overnight %s is dated as it should', (_, typed, day) => {
    vi.setSystemTime(new Date(2024, 5, 1, 17));
    open();
    // The first case types nothing here, so its first entry falls on 2 June and the date moves
    // along. A total typed on the 1st holds that day, and a date of its own stays as typed.
    enter(typed);
    vi.setSystemTime(new Date(2024, 5, 2, 8));
    enter({ pay_total_total: '60' });
    click('Auto Allocate');
    expect(find<HTMLInputElement>(document, '#allocatenew-wrapper #pay_meta_dos').value).toBe(day);
  });

  test.each([
    ['brought by a bill', {}, '2024-06-02'],
    ['resumed from a draft', draft, '2024-06-01'],
  ])('an allocation left open overnight, %s, is dated as it should', (_, payment, day) => {
    vi.setSystemTime(new Date(2024, 5, 1, 17));
    // Both cases start with the 1 June of `meta`. The draft's fields, spread last, are what makes
    // that date stay when the payment is posted on the 2nd.
    open({ pay_new_pay: { pay_total: 60 }, pay_new_auto_allocate: true, ...payment });
    answerItems(item(1, 0, 60));
    vi.setSystemTime(new Date(2024, 5, 2, 8));
    process();
    expect(lastRequest('PayNew').fields['pay_new_pay_meta[pay_meta_dos]']).toBe(day);
  });

  test('a payment that was not allocated yet is no longer called so once its lines are there', () => {
    open({ pay_new_pay: { pay_total: 60 }, pay_new_auto_allocate: true });
    // The items have not been answered yet, so the whole 60 is still unallocated. Their arrival
    // has to clear the message without another click.
    process();
    expect(message()).toBe('Payment not fully allocated.');
    answerItems(item(1, 0, 60));
    expect([message(), texts('output')]).toEqual(['', ['R60.00', 'R0.00']]);
  });

  test('a date that is put right brings the lines, and a list that came for half of it is read again', () => {
    open({ pay_new_pay: { pay_total: 60 }, pay_new_auto_allocate: true });
    answerItems();
    expect(message()).toContain('no outstanding Claim items');
    // Counts from the requests made so far, so the result holds the end dates asked for by this
    // one entry, and is empty if it asked for nothing.
    const read = (pay_meta_dos: string) => {
      const before = requestsFor('BillItemList').length;
      enter({ pay_meta_dos });
      return requestsFor('BillItemList')
        .slice(before)
        .map(({ fields }) => fields.bill_item_list_end_date);
    };
    enter({ pay_meta_pay_uuid: 'R2' });
    // Neither a date that is still being typed nor one in another order asks for a list; of the
    // four entries the last alone does.
    expect(['2024', '2024-12', '01/12/2024', '2024-12-01'].flatMap(read)).toEqual(['2024-12-01']);
    answerItems(item(1, 0, 40));
    // The list covered 40 of the 60, so another date reads it again. The second answer then fills
    // the gap with 20 of the 50 owed.
    expect(read('2024-12-15')).toEqual(['2024-12-15']);
    answerItems(item(1, 0, 40), item(2, 0, 50));
    expect([message(), cells('pay_item_total'), texts('#allocatenew-allocate .pay-item, form button')]).toEqual([
      '',
      ['40', '20'],
      expect.arrayContaining(['Process Payment']),
    ]);
    type(1, { pay_item_total: '15' });
    // 40 and 15 leave 5 unallocated, as a short list did before, but an amount typed by hand now
    // keeps the lines from being read again.
    expect(read('2024-12-16')).toEqual([]);
  });

  test('lines that came before there was a total get it once it is known, but for what was typed or emptied', () => {
    open({ pay_new_account: undefined, pay_new_auto_allocate: true, pay_new_pay: { pay_total: 0 } });
    addAccount();
    answerItems(item(1, 0, 60), item(2, 0, 50), item(3, 0, 40), item(4, 0, 30));
    type(0, { pay_item_total: '20' });
    type(1, { pay_item_total: '50' });
    type(1, { pay_item_total: '' });
    // The typed 20 stays and the emptied second line gets 0. Of the remaining 55, the third line
    // takes its full 40 and the fourth the last 15 of its 30.
    changeTotal('75');
    expect([cells('pay_item_total'), texts('output')]).toEqual([
      ['20', '0', '40', '15'],
      ['R75.00', 'R0.00'],
    ]);
    type(3, { pay_item_total: '' });
    // The lines have had their total by now, so a further change hands out nothing: 20 and 40
    // stay, and 20 of the 80 is left although the fourth line is empty.
    changeTotal('80');
    expect(texts('output')).toEqual(['R80.00', 'R20.00']);
  });

  test('a lower total refuses the last lines, and a higher one takes them back', () => {
    open({ pay_new_pay: { pay_total: 110 }, pay_new_auto_allocate: true });
    answerItems(item(1, 0, 60), item(2, 0, 50));
    // The first line keeps its 60, which leaves 40. The second line's 50 no longer fits and is
    // refused, so it does not count and the 40 shows as unallocated.
    changeTotal('100');
    expect([message(), texts('output')]).toEqual(['Exceed available funds.', ['R100.00', 'R40.00']]);
    changeTotal('110');
    expect([message(), texts('output')]).toEqual(['', ['R110.00', 'R0.00']]);
  });

  test('a last line above the whole total is refused alone, and the lines before it keep their amounts', () => {
    open({ pay_new_pay: { pay_total: 530 }, pay_new_auto_allocate: true });
    answerItems(item(1, 0, 30), item(2, 0, 500));
    // Lines are held against the total in their order: 30 fits and leaves 70, and 500 does not.
    // Refusing by the sum of 530 would have marked both.
    changeTotal('100');
    expect(texts('output')).toEqual(['R100.00', 'R70.00']);
    expect(findAll<HTMLInputElement>(document, 'input.border-red').map(({ value }) => value)).toEqual(['500']);
  });

  test('a list of schemes that fails late leaves the total and the method as they are shown', () => {
    open();
    enter({ pay_total_total: '60', pay_meta_method: 'Cheque' });
    click('Auto Allocate');
    // The list fails after the allocation has replaced the form, so its handling must not put the
    // payment back to what it was before the entries.
    lastRequest('MedicalSchemeAdmin').refuse();
    addAccount();
    answerItems(item(1, 0, 60));
    process();
    expect(lastRequest('PayNew').fields).toMatchObject({
      'pay_new_pay[pay_total]': '60',
      'pay_new_pay_meta[pay_meta_method]': 'Cheque',
    });
  });

  test('a discard that fails says so, and the payment stays', () => {
    // Without this right a discard sends no CacheEdit, and there would be no request to refuse.
    grant('Payment', 'EDIT');
    open(draft);
    answerItems(item(1, 0, 60));
    click('Save For Later');
    click('Discard And Exit');
    lastRequest('CacheEdit').refuse('Not now.');
    expect([consoleLines().join(), cells('pay_item_total')]).toEqual([expect.stringContaining('Not now.'), ['60']]);
  });

  test('a draft that is stored late leads nobody away from the next payment', () => {
    vi.useFakeTimers();
    controller('App').init('Payment');
    controller('Payment').handleSetViewPaymentAdd({ ...draft, pay_new_account: account, pay_new_pay_meta: meta });
    answerItems(item(1, 0, 60));
    click('Save For Later');
    click('Save For Later');
    // Takes the overlay off while CacheNew is still out, so that the next payment can be started
    // before the draft is answered.
    controller('Loading').removeViewFullscreen();
    controller('Payment').handleSetViewPaymentAdd();
    enter({ pay_meta_pay_uuid: 'NEXT' });
    answer('CacheNew', { cache_new_id: 1 });
    // Runs whatever the late answer has scheduled. A change of screen from it would have replaced
    // the form and lost NEXT.
    vi.runAllTimers();
    expect(cells('pay_meta_pay_uuid')).toEqual(['NEXT']);
  });

  test.each([
    ['1,250.50', '1250.50', 'R1250.50'],
    ['1,250,000', '1,250,000', 'R1250000.00'],
  ])('after a total of 7, "%s" reads "%s" and leaves %s', (typed, shown, total) => {
    open();
    // A valid total comes first, so that a refused second entry would show up as R7.00.
    enter({ pay_total_total: '7' });
    enter({ pay_total_total: typed });
    expect(cells('pay_total_total')).toEqual([shown]);
    click('Auto Allocate');
    expect(texts('#pay_total')).toEqual([total]);
  });

  test.each([
    ['300,50', 'number required'],
    ['-5', 'number required'],
    ['3OO', 'number required'],
    ['300.005', 'two decimal places only'],
  ])('a total of "%s" is not allocated, though no account is picked', (total, reason) => {
    // 300 is accepted and then stands in the payment, since a refused entry leaves the total as it
    // was. Auto Allocate therefore has to check the typed text itself, or it would go on with 300.
    // In '300,50' the comma is followed by two digits, so it does not group thousands and stays to
    // be refused.
    open();
    enter({ pay_total_total: '300' });
    enter({ pay_total_total: total });
    click('Auto Allocate');
    expect(texts('#paymentadd-paytypevalidation, #pay_total')).toEqual([`Invalid input, ${reason}.`]);
    // An emptied field, unlike a refused one, does clear the total, so the allocation opens with
    // R0.00.
    enter({ pay_total_total: '' });
    click('Auto Allocate');
    expect(texts('#pay_total')).toEqual(['R0.00']);
  });

  test('side and scope follow the payer and the pick when the balance is not answered', () => {
    open();
    // 'Marula Plus' contains 'Marula' and stands before it, so the account's scheme has to be
    // looked for by its exact name first. A search by part of the name would select position 0.
    answerSchemes('Marula Plus', 'Marula', 'Karoo');
    enter({ medical_scheme_admin_id: '2' });
    // A scheme alone gives no account to ask a balance for.
    expect(requestsFor('Liable')).toEqual([]);
    enter({ patient_search: 'A5' });
    const account_medical_scheme = { medical_scheme_admin_id: 2, medical_scheme_admin: 'Marula' };
    answer('PatientSearch', { patient_search_results: [{ account_account: account, account_medical_scheme }] });
    controller('PatientNew').handleDoSelectPatientResult(0);
    lastRequest('Liable').refuse();
    // The user had chosen Karoo at position 2. The account's own scheme takes its place as soon as
    // the patient is picked, and the refused balance does not undo that.
    expect(find<HTMLSelectElement>(document, '#medical_scheme_admin_id').value).toBe('1');

    enter({ pay_total_total: '80' });
    click('Auto Allocate');
    expect(lastRequest('BillItemList').fields).toMatchObject({
      bill_item_list_type: 'account_liable',
      bill_item_list_sub_type: 'scheme_liable',
      bill_item_list_account_uuid: '2@A5',
    });
    answerItems(item(1, 100, 20));
    // 80 of the 120 owed is allocated, and the 40 that is left shows on the patient's side.
    expect(texts('#pay_item_scheme_liable, #pay_item_patient_liable')).toEqual(['R0.00', 'R40.00']);
    process();
    expect(lastRequest('PayNew').fields['pay_new_medical_scheme[medical_scheme_admin][medical_scheme_admin_id]']).toBe(
      '2',
    );
  });

  test.each<[string, string, string[], Data<'Bill'>[]]>([
    ['stays while one of its claims is open', 'Karoo', ['Marula', 'Karoo'], [owed('Marula', 20), owed('Karoo', 60)]],
    ['was a slip if its claims are settled', 'Marula', ['Marula'], [owed('Marula', 20), owed('Karoo', 0)]],
    ['can be chosen again if nothing is open by that day', 'Marula', ['Marula', 'Karoo', 'Baobab'], []],
  ])('the chosen payer of a family that belongs to another scheme now %s', (_, payer, offered, liable_response) => {
    open();
    answerSchemes('Marula', 'Karoo', 'Baobab');
    enter({ medical_scheme_admin_id: '1' });
    pickAccount('Marula');
    // Typed while the balance is out. The answer still settles who pays, but no longer sets the
    // total, so 60 is what gets posted.
    enter({ pay_total_total: '60' });
    answer('Liable', { liable_response });
    // The first option is the private one. Karoo was chosen: it stays while 60 is open on it, is
    // neither kept nor offered once its claims are at 0, and is replaced but still on offer when
    // the answer names no claim.
    expect(texts('#medical_scheme_admin_id option:enabled').slice(1)).toEqual(offered);
    click('Auto Allocate');
    answerItems(item(1, 60, 0));
    expect(texts('#allocatenew-details').join()).toContain(payer);
    process();
    expect(lastRequest('PayNew').fields).toMatchObject({
      'pay_new_pay[pay_total]': '60',
      'pay_new_medical_scheme[medical_scheme_admin][medical_scheme_admin_name]': payer,
    });
  });

  test.each<[string, string, Data<'Bill'>[], string]>([
    ['its own claims, less a credit', '0', [owed('Karoo', 513), owed('Marula', 600), owed('Marula', -24)], '576.00'],
    ['those of the scheme that takes its place', '2', [owed('Karoo', 513), owed('Marula', 576)], '576.00'],
    ['all, if none is its own', '0', [owed('Karoo', 513), owed('Baobab', 20)], '533.00'],
    ['all, if they name no scheme', '0', [{ bill_bill: { bill_scheme_liable: 513 } }], '513.00'],
  ])('the total proposed to a scheme is what is open on %s', (_, medical_scheme_admin_id, liable_response, total) => {
    open();
    answerSchemes('Marula', 'Karoo', 'Baobab');
    enter({ medical_scheme_admin_id });
    pickAccount('Marula');
    // A scheme is asked for what is open in its own name: 600 less the credit of 24 gives 576,
    // without Karoo's 513. Baobab has nothing open in the second case, so Marula replaces it. With
    // no claim of Marula's the sum covers everybody's, 513 and 20 making 533.
    answer('Liable', { liable_response });
    expect(cells('pay_total_total')).toEqual([total]);
  });

  test("whoever picks the patient first can choose between the schemes of the account's open claims", () => {
    open();
    answerSchemes('Marula', 'Karoo', 'Baobab');
    pickAccount('Marula');
    // Until the open claims are known, the account's own scheme is the one on offer.
    expect(texts('#medical_scheme_admin_id option:enabled').slice(1)).toEqual(['Marula']);
    const [schemes] = requestsFor('Liable');
    expect(schemes?.fields).toEqual({ liable_type: '1', liable_level: '2', liable_account_uuid: '2@A5' });
    schemes?.answer({ liable_response: [owed('Karoo', 513), owed('Baobab', 0)] });
    // Karoo joins because it owes 513, while Baobab's claim stands at 0. Nothing is selected for
    // the user: the private option stays chosen.
    expect(texts('#medical_scheme_admin_id option:enabled').slice(1)).toEqual(['Marula', 'Karoo']);
    expect(find<HTMLSelectElement>(document, '#medical_scheme_admin_id').value).toBe('Default');
  });

  describe('a remittance of a family that has changed schemes', () => {
    const medical_scheme_admin = { medical_scheme_admin_id: 1, medical_scheme_admin_name: 'Marula' };
    const remittance = { pay_new_medical_scheme: { medical_scheme_admin }, pay_new_auto_allocate: true };
    const lines = [ofClaim(81, item(1, 513, 0)), ofClaim(82, item(2, 576, 0))];
    const liable_response = [owed('Karoo', 513, 81), owed('Marula', 576, 82)];

    // These claims also carry the number 70, which no line names. The lines hold 81 and 82, so a
    // match by 70 alone would find no claim for them.
    const corrected = liable_response.map((bill) => ({ ...bill, bill_edit: { bill_id: 70 } }));

    test.each([
      ['the claims of its own scheme alone', liable_response, ['0', '576']],
      ['those whose lines name a correction by its own number, too', corrected, ['0', '576']],
      ['all in their order if none is of its scheme', [owed('Karoo', 513, 81), owed('Baobab', 576, 82)], ['513', '87']],
    ])('is allocated to %s', (_, bills, amounts) => {
      // 600 is less than the 1089 on both lines, so the order decides. With a claim of Marula's
      // among them, Karoo's line gets 0 and Marula's its full 576; with none, the first takes 513
      // and the second the remaining 87.
      open({ ...remittance, pay_new_pay: { pay_total: 600 } });
      answerItems(...lines);
      answer('Liable', { liable_response: bills });
      expect(cells('pay_item_total')).toEqual(amounts);
    });

    test('passes over the former scheme, too, where its account is added before the total is known', () => {
      open({ ...remittance, pay_new_account: undefined, pay_new_pay: { pay_total: 0 } });
      addAccount();
      answerItems(...lines);
      // The items are there, but no line is shown until the balance has told which claim belongs
      // to which scheme.
      expect([cells('pay_item_total'), lastRequest('Liable').fields.liable_account_uuid]).toEqual([[], '2@A5']);
      answer('Liable', { liable_response });
      changeTotal('600');
      // The 24 above Marula's 576 stays unallocated; it does not spill over to Karoo's line.
      expect([cells('pay_item_total'), texts('output')]).toEqual([
        ['0', '576'],
        ['R600.00', 'R24.00'],
      ]);
    });

    test('gets no lines if the balance fails, which is told', () => {
      open({ ...remittance, pay_new_pay: { pay_total: 600 } });
      answerItems(...lines);
      lastRequest('Liable').refuse('Not now.');
      // Without the balance the lines cannot be told apart by scheme, so none is filled in, and
      // the failure is reported instead.
      expect([consoleLines().join(), cells('pay_item_total')]).toEqual([expect.stringContaining('Not now.'), []]);
    });

    test('comes back from a draft as it was saved, without a balance', () => {
      open({ ...remittance, ...draft });
      answerItems(...lines);
      // The saved line already uses up the draft's total of 60, so the second line stays empty and
      // there is nothing to ask a balance for.
      expect([cells('pay_item_total'), requestsFor('Liable')]).toEqual([['60', ''], []]);
    });
  });

  test('a balance or outstanding items that take too long are told, and do not pass for nothing owed', () => {
    open();
    const failed = 'Not everything could be loaded. Please try again.';
    click('Auto Allocate');
    addAccount();
    lastRequest('BillItemList').ontimeout?.();
    expect(message()).toBe(failed);
    controller('PaymentAdd').returnToForm();
    pickAccount(undefined, find(document, '#paymentadd-pay'));
    enter({ pay_meta_pay_uuid: 'R1' });
    lastRequest('Liable').ontimeout?.();
    // The failure is logged once, and the total's own message stays empty, so a timeout cannot be
    // taken for an account that owes nothing.
    expect([consoleLines(), texts('#paytotal-validation, dialog')]).toEqual([[failed], []]);
  });

  test('a payment names the picked claim, by the number that a correction keeps, only while it is for that claim', () => {
    open();
    enter({ edi_search: '1074' });
    const bill_bill = { bill_id: 1075, bill_uuid: 'of-1074' };
    // The claim has the number 1075 and corrects 1074. The earlier number is the one shown to the
    // user, while the payment names the claim by its uuid.
    const row = { bill_id: 1075, bill_edit: { bill_id: 1074 }, bill_bill, bill_account: account };
    answer('EdiSearch', { edi_search_results: [row] });
    click('1074');
    expect(find<HTMLInputElement>(document, '#edi_search').value).toBe('1074');
    answer('Liable', {});
    controller('PayTotal').handleDoAddBalanceUi();
    // Takes the balance of the whole account, so the payment is no longer for the picked claim and
    // must not name it, neither on the page nor in what is posted.
    click('Account Patient Outstanding');
    answer('Liable', { liable_response: [{ bill_bill: { bill_patient_liable: 60 } }] });
    click('Auto Allocate');
    answerItems(item(1, 0, 60));
    expect(texts('#allocatenew-details').join()).not.toContain('1074');
    process();
    expect(JSON.stringify(lastRequest('PayNew').fields)).not.toMatch(/pay_new_bill|of-1074/);
    // A refused payment stays open, which allows the way back to the form and a second try for the
    // claim alone.
    lastRequest('PayNew').refuse();

    controller('PaymentAdd').returnToForm();
    controller('PayTotal').handleDoAddBalanceUi();
    click('Claim Outstanding');
    answer('Liable', { liable_response: [{ bill_bill: { bill_patient_liable: 60 } }] });
    click('Auto Allocate');
    answerItems(item(1, 0, 60));
    expect(texts('#allocatenew-details').join()).toContain('Claim Ref1074');
    process();
    expect(lastRequest('PayNew').fields['pay_new_bill[bill_bill][bill_uuid]']).toBe('of-1074');
  });

  test('another payer does not get the lines that the first one was to pay', () => {
    open();
    answerSchemes('Marula');
    enter({ medical_scheme_admin_id: '0' });
    click('Auto Allocate');
    addAccount();
    answerItems(item(1, 60, 0));
    type(0, { pay_item_total: '60' });
    controller('PaymentAdd').returnToForm();
    // Goes from the scheme at position 0 to the private option. The line with its typed 60 was the
    // scheme's to pay, so it has to be gone when the allocation opens again.
    enter({ medical_scheme_admin_id: 'Default' });
    click('Auto Allocate');
    expect(cells('pay_item_total')).toEqual([]);
  });

  test('a balance is not lost over a reference that is typed while it is out', () => {
    open();
    pickAccount();
    enter({ pay_meta_pay_uuid: 'R1' });
    // The reference is not among the fields that make `PayTotal` drop a balance, so this answer
    // still becomes the total.
    answer('Liable', { liable_response: [{ bill_bill: { bill_patient_liable: 60 } }] });
    expect(cells('pay_total_total')).toEqual(['60.00']);
  });

  test.each([
    ['2026-12-01', '2026-12-01'],
    ['01/12/2026', undefined],
  ])('with the payment date %s, the balance is asked for up to %s', (pay_meta_dos, end) => {
    open();
    enter({ pay_meta_dos });
    pickAccount();
    // A date that cannot be used yet leaves the end date out of the request instead of being sent
    // as typed.
    expect(lastRequest('Liable').fields.liable_end_date).toBe(end);
  });

  test("a total that was refused is not allocated as the one before it, which is the account's balance", () => {
    open();
    pickAccount();
    answer('Liable', { liable_response: [{ bill_bill: { bill_patient_liable: 60 } }] });
    // The payment already holds 60 from the balance and keeps it when this entry is refused.
    // Reading the total from there would allocate 60 while the page shows 80.005.
    enter({ pay_total_total: '80.005' });
    click('Auto Allocate');
    expect(texts('#paymentadd-paytypevalidation, #pay_total')).toEqual(['Invalid input, two decimal places only.']);
  });

  test('a balance that comes after the user has gone on leaves their total', () => {
    open();
    pickAccount();
    enter({ pay_total_total: '80' });
    // An empty answer would make the total zero. It comes after the 80 was typed and is dropped.
    answer('Liable', {});
    click('Auto Allocate');
    expect(texts('#pay_total')).toEqual(['R80.00']);
  });

  test.each([
    ['2024/06/01', ['2024-06-01']],
    ['2024-02-30', []],
    ['0026-12-20', []],
  ])('the date %s is posted as %j', (pay_meta_dos, days) => {
    open(draft);
    answerItems(item(1, 0, 60));
    enter({ pay_meta_dos });
    // Slashes are turned into dashes before posting. 30 February does not exist, and the year 0026
    // is refused although it is well formed, so neither posts anything.
    process();
    expect(requestsFor('PayNew').map(({ fields }) => fields['pay_new_pay_meta[pay_meta_dos]'])).toEqual(days);
    expect(message()).toBe(days.length ? '' : 'Invalid input, date required.');
  });

  test('a draft is retired once, and only when its payment or its successor is stored', () => {
    open(draft);
    answerItems(item(1, 0, 60));
    process();
    // An answer without an id does not count as stored: the error is logged, the draft is kept and
    // `onStored` is not called.
    answer('PayNew', {});
    expect([consoleLines().length, requestsFor('CacheEdit'), onStored.mock.calls]).toEqual([1, [], []]);

    click('Save For Later');
    click('Save For Later');
    expect(lastRequest('CacheNew').fields).toMatchObject({
      'cache_new_blob[pay_new_allocate][0][pay_item_timestamp]': '2024-05-01',
      'cache_new_blob[pay_new_allocate][0][pay_item_diagnosis]': 'I10, ',
      'cache_new_blob[pay_new_allocate][0][pay_item_total]': '60',
    });
    // The successor was not stored, so the old draft has to survive; retiring it now would lose
    // the payment.
    lastRequest('CacheNew').refuse();
    expect(requestsFor('CacheEdit')).toEqual([]);

    enter({ pay_meta_pay_uuid: 'R2' });
    process();
    answer('PayNew', { pay_new_id: 9 });
    // The payment has been stored, so another click posts nothing. The two PayNew requests are the
    // failed one and the one that got the id 9.
    process();
    expect(requestsFor('CacheEdit').map(({ fields }) => fields.cache_edit_uuid)).toEqual(['d1']);
    expect([requestsFor('PayNew').length, onStored.mock.calls.length]).toEqual([2, 1]);
  });

  test('a draft is posted with its write-offs, and shows them', () => {
    const line = { ...draftLine, pay_item_total: '40', pay_item_total_journal: '20' };
    const pay_new_pay = { pay_total: '40' };
    open({ ...draft, pay_new_pay, pay_new_allocate: [line], pay_new_journal_type: 'Discount' });
    // 40 paid and 20 written off make up the 60 owed. The write-off does not draw on the total, so
    // the 40 is fully allocated.
    answerItems(item(1, 0, 60));
    expect([cells('pay_item_total'), cells('pay_item_total_journal')]).toEqual([['40'], ['20']]);
    process();
    expect(lastRequest('PayNew').fields).toMatchObject({
      'pay_new_allocate[0][pay_item_total]': '40',
      'pay_new_allocate[0][pay_item_total_journal]': '20',
      pay_new_journal_type: 'Discount',
    });
  });

  test.each([
    ['are paid already', () => answerItems(), true],
    ['cannot be read', () => lastRequest('BillItemList').refuse(), false],
  ])('a draft whose items %s posts none of its old lines, and can be discarded', (_, end, mayEdit) => {
    if (mayEdit) grant('Payment', 'EDIT');
    open(draft);
    end();
    controller('AllocateNew').handleDoSaveAllocateInputUi();
    // The saved line has no item to stand on any more, so its 60 counts as unallocated and nothing
    // is posted.
    expect([message(), requestsFor('PayNew')]).toEqual(['Payment not fully allocated.', []]);
    click('Save For Later');
    expect(texts('#paymentadd-back :is(p, button)')).toEqual([
      ...(mayEdit ? ['Discarding It Also Deletes What Was Saved For Later.'] : []),
      'Discard And Exit',
      'Go Back',
    ]);
    click('Discard And Exit');
    // The right to edit decides both whether the warning about the stored draft is shown and
    // whether a discard asks the server to retire it. Without it, the discard just leaves.
    expect(requestsFor('CacheEdit')).toHaveLength(mayEdit ? 1 : 0);
  });

  test('an account picked again renews its lines once, and new lines get what is left of the total', () => {
    const line = { ...draftLine, pay_item_total: '30', pay_item_total_journal: '30' };
    const several = { pay_new_account: undefined, pay_new_auto_allocate: true, pay_new_journal_type: 'Discount' };
    open({ ...draft, ...several, pay_new_allocate: [line] });
    addAccount();
    answerItems(item(1, 0, 50), item(2, 0, 45));
    // The item now owes 50, so the saved 30 stays and its write-off is cut from 30 to 20.00.
    // Write-offs take nothing from the total: 30 of the 60 is left, and the second item gets that
    // towards its 45.
    expect([cells('pay_item_total'), cells('pay_item_total_journal')]).toEqual([
      ['30', '30'],
      ['20.00', ''],
    ]);
    process();
    expect(lastRequest('PayNew').fields).toMatchObject({
      'pay_new_allocate[0][pay_item_patient_liable]': '50',
      pay_new_journal_type: 'Discount',
    });
  });

  test.each<[string, PayLine, () => void, string[]]>([
    ['is no longer listed', {}, () => answerItems(), ['0.00', '0.00', 'R60.00', '', '']],
    [
      'has made place for another',
      {},
      () => answerItems({ bill_item_id: 8, bill_item_patient_liable: 40 }),
      ['0.00', '0', '0.00', '', 'R60.00', '', '', 'R0.00', 'R40.00'],
    ],
    ['is of another account', { pay_item_account_uuid: '2@A6' }, () => answerItems(), KEPT],
    ['is of a day after the payment', { pay_item_timestamp: '2024-06-02T00:00:00' }, () => answerItems(), KEPT],
    ['could not be read again', {}, () => lastRequest('BillItemList').refuse(), KEPT],
    ['was read again without an answer', {}, () => lastRequest('BillItemList').answer(null), KEPT],
  ])('a line of a saved payment over several accounts, added again, that %s', (_, more, end, expected) => {
    // 60 paid and 5 written off cover the 65 owed, which is why the shares in `KEPT` are zero.
    const pay_item = { ...draftLine, pay_item_total_journal: '5', pay_item_patient_liable: '65' };
    const line = { ...pay_item, pay_item_scheme_liable: '0', pay_item_account_uuid: '2@A5', ...more };
    open({ ...draft, pay_new_account: undefined, pay_new_allocate: [line], pay_new_auto_allocate: true });
    addAccount();
    // A line that should have been in the list and is missing loses its amounts, which frees the
    // 60. Where the list could not have held it, being for another account or an earlier day, or
    // where no usable answer came, its absence proves nothing and the line is kept.
    end();
    const [, unallocated = ''] = texts('output');
    const shares = texts('#pay_item_scheme_liable, #pay_item_patient_liable');
    expect([...cells('pay_item_total'), ...cells('pay_item_total_journal'), unallocated, ...shares]).toEqual(expected);
  });
});

// Stands outside the `describe` that grants the right. The attempt opens one dialog and sends no
// PayNew.
test('a resumed draft is not posted without the right to add payments', () => {
  open(draft);
  answerItems(item(1, 0, 60));
  process();
  expect([requestsFor('PayNew'), findAll(document, 'dialog').length]).toEqual([[], 1]);
});
