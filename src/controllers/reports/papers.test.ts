/*
 * Prints statements, sick notes, prescriptions and invoices through their controllers and reads
 * the result from the page as text. A test opens a paper, plays the server with `answer`, and then
 * looks at the sheet's facts, headings and lists. The order matters: a paper is drawn only once
 * its request has been answered, so the answer comes after the call that asks. The page, the
 * session and the record of print calls are set up anew before each test, and some tests replace
 * the session or stored records to show which source a paper follows.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest';
import type { Data } from '../../models';
import { click, consoleLines, host, storeSession, texts } from '../../test/page';
import { answer, lastRequest, requests, requestsFor } from '../../test/server';
import { find, findAll, show } from '../../toolkit';
import { controller, utils } from '../../utils';
import type { StoredBill } from '../bills/storedBill';

/**
 * Stands in for the real printing, so that no print dialog is needed and the calls can be counted.
 * The one spy serves the whole file.
 */
const print = vi.spyOn(utils.print, 'handleDoPrint').mockImplementation(() => {});

/**
 * Finds the fact whose label is exactly `label` and gives its value. Without such a fact the
 * result is undefined, which the tests use to show that a line was left out.
 */
const fact = (label: string) =>
  texts('dd', findAll(document, '.facts > div').find((el) => texts('dt', el)[0] === label) ?? host())[0];

/**
 * The name holds markup and a template key on purpose: both have to come out on paper as typed,
 * neither as bold text nor as the account's number.
 */
const bill: StoredBill = {
  bill_bill: { bill_id: 12, bill_uuid: 'b-12', bill_timestamp: '2024-03-05T10:00:00' },
  bill_account: { account_uuid: '3@DUB001' },
  bill_person: { person_first_name: '<b>Zoë', person_last_name: '%tmp_account_uuid%', person_dob: '1990-02-01' },
  bill_diagnosis: [{ diagnosis_id: 1, diagnosis_code: 'J06.9' }],
};

beforeEach(() => {
  // The spy outlives the single test, so calls left from the one before would spoil the counts.
  print.mockClear();
  host();
  show(find(document, '#print'));
  // Two phones and two addresses, because the letterhead prints only the first phone but every
  // address.
  storeSession({
    employer_practice: { practice_number: '111' },
    employer_practice_name: 'Own Rooms',
    employer_phone: [{ phone_number: '011' }, { phone_number: '082' }],
    employer_address: [{ address_line_1: 'First' }, { address_line_1: 'Second' }],
  });
});

describe('a statement', () => {
  // The switches are clicked between opening the menu and pressing Print, since the request is
  // made from their state at that moment. A test's own `report_bill_statement_bill` replaces the
  // empty one.
  function printStatement(answered: Data<'ReportBillStatement'>, stored = bill, ...switches: string[]): void {
    controller('ReportBillStatement').setViewOptionMenu({ bill: stored });
    for (const name of switches) document.getElementById(`report_bill_statement_${name}`)?.click();
    click('Print');
    answer('ReportBillStatement', { report_bill_statement_bill: {}, ...answered });
  }

  test('asks with its four switches, and leaves out what the bill does not have', () => {
    // The inactive line of 99 must be neither listed nor summed: 10.05 and 0.10 make R10.15.
    printStatement({
      report_bill_statement_bill_item: [
        { bill_item_total: 10.05 },
        { bill_item_total: 99, bill_item_active: false },
        { bill_item_total: 0.1 },
      ],
      report_bill_statement_patient_employer: { patient_employer_employer_claim: {} },
    });
    // The switches are sent as the words true and false. Payments and journals are on unless the
    // user turns them off.
    expect(lastRequest('ReportBillStatement').fields).toEqual({
      report_bill_statement_bill_uuid: 'b-12',
      report_bill_statement_detailed: 'false',
      report_bill_statement_include_payments: 'true',
      report_bill_statement_include_journals: 'true',
      report_bill_statement_outstanding: 'false',
    });
    // Only these two headings: an employer with an empty claim gets no block, nor does a missing
    // bank account.
    expect(texts('.paper h3')).toEqual(['Patient', 'Claim Details']);
    expect(texts('.paper-name')).toEqual(['<b>Zoë %tmp_account_uuid%']);
    expect(texts('.paper-practice li')).toEqual(['First', 'Second', '011']);
    // The lines have no date of their own here and take the day of the bill's capture.
    expect(texts('.bill-item > :first-child')).toEqual(['2024-03-05', '2024-03-05']);
    // The account is stored as 3@DUB001, and the part up to the @ is not printed.
    expect(['Account Ref', 'Place Of Treatment', 'Total'].map(fact)).toEqual(['DUB001', 'In Day Clinic', 'R10.15']);
    expect(print).toHaveBeenCalledExactlyOnceWith(find(document, '#report-wrapper'));
  });

  // The visit on 2024-02-22 has to win over the line's own timestamp of 2024-02-28, for both kinds
  // of statement.
  test.each(['Bill', 'Claims'] as const)('of a back-dated bill dates its lines by the visit: %s', (of) => {
    const name = `Report${of}Statement` as const;
    const prefix = `report_${of.toLowerCase()}_statement`;
    // The two menus take different options, so each name needs its own call for the types to fit.
    if (name === 'ReportBillStatement') controller(name).setViewOptionMenu({ bill });
    else controller(name).setViewOptionMenu({ claims: { Uniqueid: 'c' } });
    click('Print');
    answer(name, {
      [`${prefix}_bill`]: { bill_meta: { bill_meta_dos: '2024-02-22' } },
      [`${prefix}_bill_item`]: [{ bill_item_bill_timestamp: '2024-02-28T10:00:00' }],
    });
    expect(texts('.bill-item > :first-child')).toEqual(['2024-02-22']);
  });

  test.each([
    [undefined, 'Answered'],
    [{ medical_scheme_admin: 'Stored' }, 'Stored'],
  ])("takes the answer's scheme only when the bill has none: %j", (bill_medical_scheme, name) => {
    // The answer nests the administrator's name in an object, whereas the bill's scheme has it as
    // plain text. Both shapes must print as a name.
    const report_bill_statement_medical_scheme = { medical_scheme_admin: { medical_scheme_admin_name: 'Answered' } };
    printStatement({ report_bill_statement_medical_scheme }, { ...bill, bill_medical_scheme });
    // The first name on the paper is the patient's, the second the scheme's.
    expect(texts('.paper-name')[1]).toBe(name);
  });

  // Each number falls back by itself: M1 comes from the patient because the scheme has none, while
  // the scheme's 01 still beats the patient's 02.
  test('has the patient’s own numbers where the scheme’s are missing', () => {
    const own = { medical_scheme_dependent_membership_code: 'M1', medical_scheme_dependent_code: '02' };
    const bill_medical_scheme = { medical_scheme_admin: 'Marula', medical_scheme_dependent_code: '01' };
    printStatement({}, { ...bill, bill_person: { ...bill.bill_person, ...own }, bill_medical_scheme });
    expect(['Membership Number', 'Dependant Code'].map(fact)).toEqual(['M1', '01']);
  });

  // The status must match as a whole word: "undeleted" contains "deleted", yet such a bill still
  // counts and shows its bare number.
  test.each<[StoredBill, string]>([
    [{ bill_status: { bill_status_name: 'deleted' } }, '12 ( Deleted )'],
    [{ bill_status: { bill_status_name: 'undeleted' } }, '12'],
    [{ bill_claim: { Claim_result: 'Reversed' } }, '12 ( Reversed )'],
  ])('says beside its number whether the bill still counts: %j', (standing, number) => {
    printStatement({}, { ...bill, ...standing });
    expect(fact('Claim Number')).toBe(number);
  });

  // Here the contact's id decides. A doctor with another practice number but no such id leaves the
  // session's practice in the head, unlike on an invoice.
  test.each([
    [{ practice_contact_id: 4, practice_contact_doctor_last_name: 'Moosa' }, 'DR MOOSA'],
    [{ practice_name: 'No Contact', practice_number: '222' }, 'Own Rooms'],
  ])('is headed by a doctor who is a contact: %j', (bill_meta_att_doc, name) => {
    printStatement({ report_bill_statement_bill: { bill_meta: { bill_meta_att_doc } } });
    expect(texts('.paper-practice h2')).toEqual([name]);
  });

  test.each([
    [[], undefined],
    [['outstanding'], 'Outstanding Only'],
  ])('with %j switched on, says in its head what narrowed it: %s', (switches, line) => {
    printStatement({}, bill, ...switches);
    // An empty value and a missing line are taken as the same.
    expect(fact('Filtered By') || undefined).toBe(line);
  });

  // Another bill is put in storage after printing, as if the user had opened it meanwhile. The
  // mail must still go to the account of the printed statement.
  test('goes to its own account, whichever bill was stored since, and again at once after "noemail"', async () => {
    printStatement({});
    sessionStorage.setItem('Bill', JSON.stringify({ bill_account: { account_uuid: 'OTHER' } }));
    // The second round shows that a refused mail does not block the next attempt.
    for (const attempts of [1, 2]) {
      controller('ReportBillStatement').handleDoEmailStatementUi();
      // The mail's request is not there at once when the handler returns, so it has to be waited
      // for before it can be answered.
      await vi.waitFor(() => expect(requestsFor('EmailSend')).toHaveLength(attempts));
      answer('EmailSend', { email_send_error: 'noemail' });
    }
    const mails = requestsFor('EmailSend').map(({ fields }) => fields);
    expect(mails.map((mail) => mail.email_send_account_uuid)).toEqual(['3@DUB001', '3@DUB001']);
    // What is mailed is the paper without the screen's buttons.
    expect(mails[0]?.email_send_attachment).not.toContain('<button');
  });
});

describe('a sick note', () => {
  test("of a claim has the claim's own patient and diagnoses", () => {
    // A decoy: the stored claim has the diagnosis B20, and the note must show J06.9 from the claim
    // that it was given.
    sessionStorage.setItem('Claims', JSON.stringify({ bill_diagnosis: [{ diagnosis_code: 'B20' }] }));
    const answered = { claim_number: '777712', claim_status_type_description: 'Reversed' };
    const claims = { Uniqueid: 'c', ...answered, Pat_DOB: '19900201', bill_diagnosis: bill.bill_diagnosis };
    controller('ReportClaimsSickNote').handleSetViewPrint({ claims });
    answer('ReportClaimsSickNote', { report_claims_sick_note_bill: { bill_meta: { bill_meta_is_hosp: true } } });
    // The number 777712 prints as 12, the birth date 19900201 gains its hyphens, and a visit in
    // hospital makes In Rooms read N.
    expect(['Claim Number', 'ID / Date Of Birth', 'In Rooms'].map(fact)).toEqual([
      '12 ( Reversed )',
      '1990-02-01',
      'N',
    ]);
    expect(texts('#report-diagnosis .cell-code')).toEqual(['J06.9']);
  });

  // In all three cases the message goes to the console without opening a dialog, and nothing is
  // printed. A refusal is told in the server's own words.
  test.each([
    ['a time-out', () => lastRequest('ReportBillSickNote').ontimeout?.(), 'Not everything could be loaded.'],
    ['an answer of null', () => answer('ReportBillSickNote', null), 'Not everything could be loaded.'],
    ['a refusal', () => lastRequest('ReportBillSickNote').refuse('No such bill.'), 'No such bill.'],
  ])('is not printed after %s, which is told', (_name, fail, told) => {
    controller('ReportBillSickNote').handleSetViewPrint({ bill });
    fail();
    expect([consoleLines(), texts('dialog')]).toEqual([[expect.stringContaining(told)], []]);
    expect(print).not.toHaveBeenCalled();
  });

  test('is not printed once the user has left, nor asked for without the right', () => {
    controller('ReportBillSickNote').handleSetViewPrint({ bill });
    // Emptying the app stands for leaving the screen while the request is still under way.
    find(document, '#app').replaceChildren();
    answer('ReportBillSickNote', { report_bill_sick_note_bill: {} });
    storeSession({}, []);
    controller('ReportBillSickNote').handleSetViewPrint({ bill });
    // The single request is the first one. The second call, made under a session without rights,
    // adds none.
    expect([requests.length, print.mock.calls]).toEqual([1, []]);
  });
});

// The header may come under either of two names, and null under the first falls through to the
// second. The text 'false' must read as Chronic, while a missing header leaves the course blank
// and does not guess.
test.each<[object, string]>([
  [{ script_meta: { script_meta_is_acute: true } }, 'Acute'],
  [{ script_script_meta: { script_meta_is_acute: true } }, 'Acute'],
  [{ script_meta: null, script_script_meta: { script_meta_is_acute: 'false' } }, 'Chronic'],
  [{}, ''],
])('a prescription with %j is "%s", and a medicine without a type keeps its code', (header, course) => {
  controller('ReportScript').handleSetViewPrint({ reportScript: { report_script_script_uuid: 's' } });
  const script_medicine = [{ script_item_code: '123456789' }];
  answer('ReportScript', { report_script_script: { ...header, script_medicine } });
  expect([fact('Acute / Chronic'), texts('.script-item .cell-code')]).toEqual([course, ['123456789']]);
});

// The order is the reverse of a statement's: the patient's 02 beats the scheme's 01, and the
// scheme only fills in M1.
test('a prescription has its scheme’s numbers where the patient’s are missing', () => {
  controller('ReportScript').handleSetViewPrint({ reportScript: { report_script_script_uuid: 's' } });
  const script_medical_scheme = { medical_scheme_membership_code: 'M1', medical_scheme_dependent_code: '01' };
  const script_medical_dependent = { medical_scheme_dependent_code: '02' };
  const script_medicine = [{ script_item_code: '123456789' }];
  answer('ReportScript', {
    report_script_script: { script_medical_scheme, script_medical_dependent, script_medicine },
  });
  expect(['Membership Number', 'Dependant Code'].map(fact)).toEqual(['M1', '02']);
});

// The expected texts hold a no-break space, so a line break cannot separate an amount from its
// unit. Name, instruction and duration are each covered.
test('a prescription never parts a number from its unit', () => {
  controller('ReportScript').handleSetViewPrint({ reportScript: { report_script_script_uuid: 's' } });
  const script_medicine = [
    {
      script_item_name: 'Amoxicillin 250 mg',
      script_item_instruction: 'Take 12.5 ml',
      script_item_duration: '5 days, then 7.5 ml',
    },
  ];
  answer('ReportScript', { report_script_script: { script_medicine } });
  const { textContent } = find(document, '.script-item');
  for (const dose of ['250\u00a0mg', '12.5\u00a0ml', '7.5\u00a0ml']) expect(textContent).toContain(dose);
});

describe('an invoice', () => {
  // An invoice asks for the banking details and the phones separately, so both are answered here.
  // The bank has no account number, which must keep its block off the paper.
  function printInvoice(more: StoredBill): void {
    controller('ReportInvoice').handleSetViewPrint({
      reportInvoiceData: { report_invoice_bill: { ...bill, ...more } },
    });
    answer('BankDetail', { bank_detail_bank_name: 'Without a number' });
    answer('PhoneList', { phone_list_result: [{ phone_number: '0721' }, { phone_number: '0722' }] });
  }

  // Only the procedure's 100.45 is summed: neither the medicine's 20 nor the stored total of 1 may
  // show. The given `bill_bill` replaces the whole default one, id included, which is why the
  // number reads TBA.
  test("has its own account's phone, and under script zero sums only the procedures", () => {
    const bill_item = [
      { bill_item_type: 'procedure', bill_item_total: '100.45' },
      { bill_item_type: 'medicine', bill_item_total: 20 },
    ];
    printInvoice({ bill_item, bill_script_zero: true, bill_bill: { bill_total: 1 } });
    expect(lastRequest('PhoneList').fields).toEqual({ phone_list_account_uuid: '3@DUB001' });
    expect(['Claim Number', 'Phone', 'Total'].map(fact)).toEqual(['TBA', '0721', 'R100.45']);
    expect(texts('.paper h3')).not.toContain('Banking Details');
  });

  // The session's practice number is 111. A doctor with 222 heads the invoice, one with 111 does
  // not, and a doctor typed as plain text has no number to compare.
  test.each([
    [{ practice_name: 'Dr Other', practice_number: '222' }, 'Dr Other'],
    [{ practice_name: 'Dr Same', practice_number: '111' }, 'Own Rooms'],
    ['333 Typed', 'Own Rooms'],
  ])('is headed by a doctor with another practice number: %j', (bill_meta_att_doc, name) => {
    printInvoice({ bill_meta: { bill_meta_att_doc } });
    expect(texts('.paper-practice h2')).toEqual([name]);
  });

  // The company is shown only when the type is wca and an employer is known; either one alone
  // leaves the line out.
  test.each([
    ['wca', { employer_company_name: 'Mine' }, 'Mine'],
    ['wca', undefined, undefined],
    ['medical', { employer_company_name: 'Mine' }, undefined],
  ])('of type %s with the employer %j shows %s', (bill_type_name, patient_employer_employer, company) => {
    const bill_person = { medical_scheme_dependent_patient_employer: { patient_employer_employer } };
    printInvoice({ bill_type: { bill_type_name }, bill_person });
    expect(fact('Company Name')).toBe(company);
  });
});
