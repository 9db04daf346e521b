/*
 * Plays a user and the server against the screen that captures a bill. `open` draws it on a shared
 * fixture, the answer helpers release the lists it has asked for, and the results are read from
 * the page, from the posted fields and from `billInProgress`. As answers are given by hand, their
 * order is often the very thing under test: many cases let one arrive after the patient, the lines
 * or the whole screen has changed. Amounts mostly follow from the fixture, R100 for a procedure
 * and R45 for a medicine.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest';
import type { Data } from '../../models';
import type { Composite } from '../../models/accounts/account';
import { click, consoleLines, enter, host, storeSession, texts } from '../../test/page';
import { answer, lastRequest, requestsFor } from '../../test/server';
import { find, findAll } from '../../toolkit';
import { controller, newController } from '../../utils';
import type { DoctorContact } from '../practice/doctors';
import { main } from '../shell/main';
import { copyOfBill } from './billCopy';
import { type BillData, billInProgress, type Header } from './billInProgress';

const scheme = { medical_scheme_admin_id: 1, medical_scheme_plan_id: 2, medical_scheme_med_number: '22' };
/**
 * In the answer of `answerPeople` the member is at place 0 of the patient select and the uncovered
 * person at place 1; `enter` chooses by that place, not by the person's id.
 */
const member = { medical_scheme_dependent_person_id: 1, medical_scheme_dependent_medical_scheme: scheme };
const uncovered = { medical_scheme_dependent_person_id: 2 };

const bill: BillData = {
  bill_new_bill_meta: { bill_meta_dos: '2024-01-05', bill_meta_is_acute: true },
  bill_new_diagnosis: [{ diagnosis_id: 1 }],
  bill_new_procedure: [{ bill_item_retail: 100 }],
  bill_new_medicine: [{ bill_item_retail: 45, bill_item_type: 'medicine', bill_item_is_acute: true }],
};

/**
 * `more` and `account` are spread over the defaults, so a key given as undefined takes the default
 * away, as the cases without an account scheme do.
 */
function open(more: BillData = {}, account: Composite = {}): void {
  const bill_info_account = {
    account_account: { account_uuid: 'A1' },
    account_dependent: [{ person_id: 1 }],
    account_medical_scheme: scheme,
    ...account,
  };
  const billInfo = { bill_info_account, bill_info_bill: { ...bill, ...more } };
  find(document, '#app').replaceChildren();
  newController('BillInfo').handleSetView({ el: host(), billInfo });
}

const answerPeople = () =>
  answer('MedicalSchemeDependentList', { medical_scheme_dependent_list_result: [member, uncovered] });

/** What the selects of the header offer. */
function answerHeaderLists(pos_result: Data<'Pos'>[] = [], practice_contact_result: DoctorContact[] = []): void {
  answer('Pos', { pos_result });
  answer('PracticeContact', { practice_contact_result });
}

/**
 * The row applies through the number '22', which is the member's; the uncovered person has none to
 * match.
 */
const answerScriptZero = () =>
  answer('PracticeScriptZero', {
    practice_script_zero_scheme_script_zero: [
      { medical_scheme_med_number: '22', medical_scheme_script_zero: { script_zero_display: false } },
    ],
  });

/**
 * Two amounts from the first row of totals: the scheme's share, then the patient's.
 */
const totals = () => texts('.row-totals')[0]?.match(/R[\d.]+/g);

beforeEach(() => {
  storeSession();
  vi.spyOn(controller('UserPrivilege'), 'holds').mockReturnValue(true);
});

test('script zero goes with the member, and its late answer does not reach the next patient', () => {
  open();
  answerPeople();
  answerScriptZero();
  // The medicine's R45 is hidden, so the scheme's share shows R100. For the uncovered person
  // nothing is hidden and all R145 are the patient's.
  expect(totals()).toEqual(['R100.00', 'R0.00']);
  enter({ medical_scheme_dependent: '1' });
  expect(totals()).toEqual(['R0.00', 'R145.00']);

  open();
  answerPeople();
  // The patient is changed while the answer is still out, so the flag has nobody to go to.
  enter({ medical_scheme_dependent: '1' });
  answerScriptZero();
  expect(billInProgress().bill.bill_new_script_zero).toBeUndefined();
});

// The typed 10.00 gives way to the retail price: 30 x 1.53 = 45.90, and with the procedure's 100
// the scheme is charged 145.90. `before` is whether the bill already carried the flag when it was
// opened.
test.each([undefined, true])(
  'a price that script zero hides is the retail price, whatever was typed (%s)',
  (before) => {
    const pills = { bill_item_type: 'medicine', bill_item_retail: 1.53, bill_item_value: '10.00', bill_item_qty: 30 };
    open({ bill_new_script_zero: before, bill_new_medicine: [pills] });
    answerPeople();
    answerScriptZero();
    answerHeaderLists();
    click('Submit Claim');
    expect(lastRequest('BillNew').fields).toMatchObject({
      'bill_new_medicine[0][bill_item_value]': '1.53',
      'bill_new_medicine[0][bill_item_scheme_liable]': '45.90',
      'bill_new_bill[bill_scheme_liable]': '145.90',
      'bill_new_bill[bill_patient_liable]': '0.00',
    });
  },
);

test('a price that script zero has hidden is back once the bill is private, also after a submit that was refused', () => {
  const pills = { bill_item_type: 'medicine', bill_item_retail: 1.53, bill_item_value: '10.00', bill_item_qty: 30 };
  open({ bill_new_medicine: [pills] });
  answerPeople();
  answerScriptZero();
  answerHeaderLists();
  click('Submit Claim');
  lastRequest('BillNew').refuse();
  enter({ medical_scheme_dependent: '1' });
  // 30 x 10.00 + 100 = 400: the typed price comes back. Had the refused submit written the retail
  // price into the bill, this would be R145.90.
  expect(totals()).toEqual(['R0.00', 'R400.00']);
});

// Each row names a list on which a typed code depends. The discipline code in the second session
// makes the screen ask for `DentalInclusion` as well.
test.each([
  ['ModifierExclusion', {}, { modifier_exclusion_code: '0018', modifier_exclusion_is_modifier: true }],
  ['DentalInclusion', { employer_practice: { practice_discipline_code: '054' } }, { dental_inclusion_code: '0018' }],
] as const)('a code waits for %s; a failure of that is told, and the next code asks again', (type, employer, row) => {
  storeSession(employer);
  open({ bill_new_medicine: [] });
  answerPeople();
  if (type !== 'ModifierExclusion') lastRequest('ModifierExclusion').answer([]);
  const typeCode = () => {
    enter({ billitem_search: '0018' });
    find<HTMLInputElement>(document, '#billitem_search').form?.requestSubmit();
    answer('ProcedureSearch', { procedure_search_results: [{ procedure_id: 1, procedure_code: '0018' }] });
  };
  const shown = () => [
    texts('.codes-awaited'),
    texts('#billinfo-invoiceitem .bill-item').length,
    consoleLines().length,
  ];
  typeCode();
  expect(shown()).toEqual([['Loading 0018'], 1, 0]);
  // After a failure the code is added as a plain line, with one report; the list is not remembered
  // as empty, so the next code asks for it again.
  lastRequest(type).ontimeout?.();
  expect(shown()).toEqual([[], 2, 1]);
  typeCode();
  expect(shown()).toEqual([['Loading 0018'], 2, 1]);
  lastRequest(type).answer([row]);
  // The modifiers' dialog reads the list for itself.
  lastRequest(type).answer([row]);
  // Now that the list names the code, a dialog opens and no line is added yet: the count stays at
  // 2.
  expect([texts('dialog h2').length > 0, ...shown()]).toEqual([true, [], 2, 1]);
});

const noCodes = { bill_new_diagnosis: [], bill_new_procedure: [], bill_new_medicine: [] };

test.each([
  ['empty', noCodes, '2024-01-06'],
  ['with codes', {}, '2024-01-05'],
  ['from a draft', { ...noCodes, bill_new_cache_uuid: 'd' }, '2024-01-05'],
])('a bill left open overnight %s is dated as it should', (_, codes, day) => {
  // Months count from 0, so this is 5 January at 17:00, and the bill is next touched at 8:00 on
  // the 6th. Only the bill with neither codes nor a draft moves to the new day, even though its
  // date was given.
  vi.setSystemTime(new Date(2024, 0, 5, 17));
  open(codes);
  vi.setSystemTime(new Date(2024, 0, 6, 8));
  enter({ bill_meta_pre_auth: '7' });
  expect(billInProgress().header).toMatchObject({ bill_meta_dos: day, bill_meta_pre_auth: '7' });
  expect(texts('.bill-day')).toEqual([`DOS ${day}`]);
});

test("a surcharge for one person's weight, and an authorisation, are not the next one's, and stay while the patient does", () => {
  const bill_item_modifier = { modifier_0018: true, modifier_weight: '130', modifier_height: '170', modifier_bmi: 45 };
  open({ bill_new_procedure: [{ bill_item_retail: 100, bill_item_modifier }], bill_new_medicine: [] });
  enter({ bill_meta_pre_auth: 'A-77' });
  // The arrival of the list is not a change of patient, so the surcharge (100 + 50 = 150) and the
  // number stay.
  answerPeople();
  const numbers = () => [
    find<HTMLInputElement>(document, '#bill_meta_pre_auth').value,
    billInProgress().header.bill_meta_pre_auth,
  ];
  expect([totals(), numbers()]).toEqual([
    ['R150.00', 'R0.00'],
    ['A-77', 'A-77'],
  ]);
  enter({ medical_scheme_dependent: '1' });
  expect([totals(), texts('.modifier'), numbers()]).toEqual([['R0.00', 'R100.00'], [], ['', '']]);
});

describe('a patient who is chosen again after others', () => {
  const relative = { ...member, medical_scheme_dependent_person_id: 3 };
  // Places in the select: 0 is the member with whom the bill opens, 1 the uncovered person, 2 a
  // relative on the same scheme.
  const choose = (...places: number[]) => {
    for (const place of places) enter({ medical_scheme_dependent: String(place) });
  };
  const openFor = (more: BillData) => {
    open({ bill_new_medicine: [], bill_new_account_dependent: { person_id: 1 }, ...more });
    answer('MedicalSchemeDependentList', { medical_scheme_dependent_list_result: [member, uncovered, relative] });
  };
  const preAuth = () => billInProgress().header.bill_meta_pre_auth;

  // Lines and header are restored independently. A new quantity gives 2 x 100 without the
  // surcharge, but the number still returns. A number typed for the relative is cleared and keeps
  // the old one from returning, but not the surcharge.
  test.each<[string, () => void, string[], string]>([
    ['has their own details back', () => {}, ['R150.00', 'R0.00'], 'A-77'],
    ['does not undo a change of the lines', () => enter({ bill_item_qty: '2' }), ['R200.00', 'R0.00'], 'A-77'],
    ['does not undo a change of the header', () => enter({ bill_meta_pre_auth: 'C-3' }), ['R150.00', 'R0.00'], ''],
  ])('%s', (_, meanwhile, charged, number) => {
    const bill_item_modifier = {
      modifier_0018: true,
      modifier_weight: '130',
      modifier_height: '170',
      modifier_bmi: 45,
    };
    openFor({ bill_new_procedure: [{ bill_item_retail: 100, bill_item_modifier }] });
    enter({ bill_meta_pre_auth: 'A-77' });
    choose(1, 2);
    expect([totals(), preAuth()]).toEqual([['R100.00', 'R0.00'], '']);
    meanwhile();
    choose(0);
    expect([totals(), preAuth()]).toEqual([charged, number]);
  });

  test('is still one with an injury on duty, unless another type was chosen since', () => {
    const type = () => billInProgress().bill.bill_new_type?.bill_type_name;
    openFor({ bill_new_type: { bill_type_id: 1, bill_type_name: 'wca' } });
    // The relative's bill falls back to 'medical' without that counting as a choice, which is why
    // 'wca' can return. A choice by hand does count, and outlasts the change of patient.
    choose(2, 1, 2);
    expect(type()).toBe('medical');
    choose(0);
    expect(type()).toBe('wca');
    choose(2);
    enter({ bill_type_is_medical: 'account' });
    choose(0);
    expect(type()).toBe('account');
  });

  test('has the filling back that nobody else got, and until then it is named', async () => {
    storeSession({ employer_practice: { practice_discipline_code: '054' } });
    const filling = {
      bill_item_code: '8341',
      bill_item_retail: 100,
      bill_item_dental_meta: [{ dental_meta_tooth_36: true }],
    };
    openFor({ bill_new_procedure: [{ bill_item_code: '8101', bill_item_retail: 50 }, filling] });
    // This list makes 8341 a code that needs teeth, and teeth belong to one person: the relative
    // has to be asked for their own.
    lastRequest('DentalInclusion').answer([{ dental_inclusion_code: '8341' }]);
    const leftOut = async () => {
      await new Promise((done) => setTimeout(done));
      return texts('#billitemnew-search .codes-not-added b');
    };
    choose(2);
    // Closing the question unanswered leaves the filling out, so only the R50 remain and the code
    // is named; its teeth are kept for the first patient.
    find(document, 'dialog .close-cross').click();
    expect([await leftOut(), totals()]).toEqual([['8341'], ['R50.00', 'R0.00']]);
    choose(0);
    expect([await leftOut(), totals()]).toEqual([[], ['R150.00', 'R0.00']]);
    expect(texts('.bill-item-note')).toEqual(['Tooth : 36']);
    choose(2);
    expect(texts('dialog .bill-item')).toHaveLength(2);
  });
});

test('nothing is sent for a patient, a location or a doctor that the screen does not show', () => {
  // Person 99 is in no answer. The refusals come in the order patient, location, doctor, so each
  // one that is settled uncovers the next. `gone` is declared further down, which works because
  // the callback runs after the module has been evaluated.
  open({
    bill_new_account_dependent: { person_id: 99 },
    bill_new_bill_meta: { ...bill.bill_new_bill_meta, bill_meta_pos: 'Rooms', bill_meta_att_doc: gone },
  });
  const refusal = () => {
    click('Submit Claim');
    const [text] = texts('#validation p');
    click('Go Back');
    return text;
  };
  answerPeople();
  expect(refusal()).toBe('Input Required.');
  enter({ medical_scheme_dependent: '0' });
  expect(refusal()).toBe('Invalid Input, Location Required.');
  answer('Pos', { pos_result: [{ pos_id: 1, pos_location: 'Rooms' }] });
  expect(refusal()).toBe('Invalid Input, Doctor Required.');
  lastRequest('PracticeContact').refuse();
  expect(refusal()).toBe('Invalid Input, Doctor Required.');
  expect(requestsFor('BillNew')).toEqual([]);
});

/**
 * Everything derives from the id: 3 gives 'MP3', '0000003' and the last name '3', shown as 'DR 3'.
 */
const contact = (practice_contact_id: number) => ({
  practice_contact_id,
  practice_contact_practice_hpcsa_number: `MP${practice_contact_id}`,
  practice_contact_practice_number: `000000${practice_contact_id}`,
  practice_contact_doctor_last_name: String(practice_contact_id),
});
/**
 * No `contact` in these cases has the id 9, so this doctor is known only from the bill.
 */
const gone = { practice_id: 9, practice_name: 'Dr Gone', practice_number: '0000009' };

interface HeaderCase {
  header?: Header;
  account?: Composite;
  /** The user bar's. */
  location?: string;
  shown: string[];
  /**
   * The doctor's id and number, then the location's id and name. Left out, it means that no bill
   * may be sent.
   */
  posted?: (string | undefined)[];
}

// The bill's own doctor and location win, even if the lists no longer hold them; next come the
// account's. Without either, the doctor is the one whose number 'MP1' is in the session. For a
// copy the closed location is not kept, and the user bar's 3 wins over the account's 1.
test.each<HeaderCase>([
  { shown: ['DR 1', 'Please Select'] },
  {
    account: { account_doctor: { practice_contact_id: 3 }, account_location: { pos_id: 3 } },
    shown: ['DR 3', 'Annex'],
    posted: ['3', '0000003', '3', 'Annex'],
  },
  {
    header: { bill_meta_att_doc: gone, bill_meta_pos_id: 9, bill_meta_pos: 'Closed' },
    account: { account_doctor: { practice_contact_id: 3 }, account_location: { pos_id: 3 } },
    shown: ['Dr Gone', 'Closed'],
    posted: ['9', '0000009', '9', 'Closed'],
  },
  {
    header: { bill_meta_att_doc: '0000007 Typed', bill_meta_pos: 'Annex' },
    shown: ['0000007 Typed', 'Annex'],
    posted: ['0000007 Typed', undefined, '3', 'Annex'],
  },
  // All that is known of an account's doctor is the id, with which no bill can go out.
  {
    account: { account_doctor: { practice_contact_id: 9 }, account_location: { pos_id: 1 } },
    shown: ['No Longer Listed', 'Rooms'],
  },
  // No new bill is booked where the practice no longer is.
  {
    header: copyOfBill({ bill_new_bill_meta: { bill_meta_pos_id: 9, bill_meta_pos: 'Closed' } }).bill_new_bill_meta,
    account: { account_location: { pos_id: 1 } },
    location: '3',
    shown: ['DR 1', 'Annex'],
    posted: ['1', '0000001', '3', 'Annex'],
  },
  { account: { account_location: { pos_id: 9, pos_location: 'Closed' } }, shown: ['DR 1', 'Please Select'] },
])('a bill shows and posts the doctor and the location that it or its account names: $shown', (row) => {
  const { header, account, location = null, shown, posted } = row;
  storeSession({ employer_practice_hpcsa_number: 'MP1' });
  const [rooms, annex] = [
    { pos_id: 1, pos_location: 'Rooms' },
    { pos_id: 3, pos_location: 'Annex' },
  ];
  // A first screen receives the shorter lists. The second must still find doctor 3 and the Annex,
  // which only its own answers contain.
  open();
  answerHeaderLists([rooms], [contact(2), contact(1)]);

  main.location = location;
  open({ bill_new_bill_meta: { ...bill.bill_new_bill_meta, ...header } }, account);
  answerPeople();
  enter({ medical_scheme_dependent: '0' });
  // A colleague has added to both lists since.
  answerHeaderLists([rooms, annex], [contact(2), contact(3), contact(1)]);
  const selects = findAll<HTMLSelectElement>(document, '#billinfo-billmeta select');
  expect(selects.slice(0, 2).map((select) => select.selectedOptions[0]?.text ?? '')).toEqual(shown);
  click('Submit Claim');
  // Not `lastRequest`: in rows without `posted` there is no request, and undefined is then the
  // expected result.
  const fields = requestsFor('BillNew')[0]?.fields;
  const name = 'bill_new_bill_meta[bill_meta_';
  // A listed doctor is posted by fields, a typed one as a single text under the bare name, hence
  // the fallback.
  expect(
    fields && [
      fields[`${name}att_doc][practice_id]`] ?? fields[`${name}att_doc]`],
      fields[`${name}att_doc][practice_number]`],
      fields[`${name}pos_id]`],
      fields[`${name}pos]`],
    ],
  ).toEqual(posted);
});

// Id 9 is in no list. The first row keeps the copy's own doctor 2; the second falls back to the
// account's 3; in the third that is 9 too, so the session's 'MP1' decides for 1.
test.each([
  ['2', 2, 3],
  ['3', 9, 3],
  ['1', 9, 9],
])("a copy is billed under doctor %s, as its own is %i and its account's %i", (billed, practice_id, ofAccount) => {
  storeSession({ employer_practice_hpcsa_number: 'MP1' });
  const { bill_new_bill_meta } = copyOfBill({ bill_new_bill_meta: { bill_meta_att_doc: { ...gone, practice_id } } });
  open({ bill_new_bill_meta, bill_new_account: { account_uuid: 'A1' } });
  answerPeople();
  answerHeaderLists([], [2, 3, 1].map(contact));
  click('Submit Claim');
  // The bill brings only the account's uuid, so the account's doctor has to be read first. Until
  // `AccountFull` is answered, no other doctor is put in and the submit is refused.
  if (practice_id === 9) {
    const account = { account_dependent: [{ person_id: 1 }], account_doctor: { practice_contact_id: ofAccount } };
    expect([texts('#validation p'), requestsFor('BillNew')]).toEqual([['Invalid Input, Doctor Required.'], []]);
    answer('AccountFull', { account_full_res: [account] });
    click('Submit Claim');
  }
  const doctor = 'bill_new_bill_meta[bill_meta_att_doc]';
  expect(lastRequest('BillNew').fields).toMatchObject({
    [`${doctor}[practice_id]`]: billed,
    [`${doctor}[practice_number]`]: `000000${billed}`,
  });
});

test('a copy keeps its doctor if the practice cannot be asked for its doctors again', () => {
  storeSession({ employer_practice_hpcsa_number: 'MP1' });
  open();
  answerHeaderLists([], [2, 1].map(contact));
  // The number tells where the doctor came from: the copy carries 0000009, so 0000002 can only be
  // from the list that the first screen received.
  const { bill_new_bill_meta } = copyOfBill({ bill_new_bill_meta: { bill_meta_att_doc: { ...gone, practice_id: 2 } } });
  // Left before the first has been answered.
  for (const _ of [1, 2]) open({ bill_new_bill_meta, bill_new_account: { account_uuid: 'A1' } });
  lastRequest('PracticeContact').refuse();
  expect(billInProgress().header.bill_meta_att_doc).toMatchObject({ practice_id: 2, practice_number: '0000002' });
});

test('a copy that is saved for later before its doctor was found can be submitted from there', () => {
  open({ ...copyOfBill({ ...bill, bill_new_bill_meta: { bill_meta_att_doc: gone } }), bill_new_account: {} });
  answerPeople();
  enter({ medical_scheme_dependent: '0' });
  controller('BillInfo').handleSaveForLater();
  const { fields } = lastRequest('CacheNew');
  const doctor = 'cache_new_blob[bill_new_bill_meta][bill_meta_att_doc]';
  const stored = Object.entries(fields).filter(([name]) => name.startsWith(doctor));
  // Comparing all stored fields of the doctor also proves that no working flag is saved with them,
  // such as the `tmp_is_sought` of a doctor who is being looked up.
  expect(Object.fromEntries(stored)).toEqual({
    [`${doctor}[practice_id]`]: '9',
    [`${doctor}[practice_name]`]: 'Dr Gone',
    [`${doctor}[practice_number]`]: '0000009',
  });
});

test.each(['2024-01-05 10:00', '0024-01-05'])('the date of service %s is marked and refused', (typed) => {
  open();
  answerPeople();
  enter({ medical_scheme_dependent: '0' });
  answerHeaderLists();
  enter({ bill_meta_dos: typed });
  click('Submit Claim');
  expect(texts('#validation p')).toEqual(['Invalid Input, Date Required.']);
  expect(find(document, '[aria-invalid]').id).toBe('bill_meta_dos');
  expect(requestsFor('BillNew')).toEqual([]);
});

test('a bill without a diagnosis leads to the box for one', () => {
  open({ bill_new_diagnosis: [] });
  answerPeople();
  answerHeaderLists();
  click('Submit Claim');
  expect(texts('#validation p')).toEqual(['ICD10 Diagnosis Is Required.']);
  click('Go Back');
  expect(document.activeElement?.id).toBe('diagnosis_search');
});

test('a template is saved while the doctor of its bill is looked up and its date is to come', () => {
  // A template is not held to the checks of a submit: it goes through with a date in 2999 and a
  // doctor who is still being sought.
  open({
    bill_new_bill_meta: { bill_meta_dos: '2999-01-05', bill_meta_att_doc: { practice_id: 9, tmp_is_sought: true } },
  });
  answerPeople();
  click('Templates');
  click('Save Template');
  enter({ bill_template_name: 'Flu' });
  click('Save Template');
  expect(lastRequest('BillTemplateNew').fields).toMatchObject({ bill_template_new_name: 'Flu' });
});

test("a member's private draft stays private, and can be made a claim again", () => {
  open({ bill_new_type: { bill_type_id: '2' }, bill_new_trigger_bill_type: true });
  answerPeople();
  answerHeaderLists();
  // The button's words show the type: a private bill is saved, a claim is submitted. After the
  // switch both lines, 100 + 45, are the scheme's.
  expect(texts('#billinfo-btn-submit')).toEqual(['Save Claim']);
  enter({ bill_type_is_medical: 'medical' });
  click('Submit Claim');
  expect(lastRequest('BillNew').fields).toMatchObject({
    'bill_new_medical_scheme[medical_scheme_med_number]': '22',
    'bill_new_bill[bill_scheme_liable]': '145.00',
  });
});

const ofUncovered = { bill_new_account_dependent: { person_id: 2 } };
/**
 * The dependant code is what sets `ofMember` apart: without it a private draft is put down to the
 * time before the cover and becomes 'medical'; with it the type was chosen for a covered patient
 * and stays 'account'.
 */
const ofNewMember = { bill_new_account_dependent: { person_id: 1 } };
const ofMember = { bill_new_account_dependent: { person_id: 1, medical_scheme_dependent_code: '00' } };
const privateDraft = { bill_new_type: { bill_type_id: '2' }, bill_new_trigger_bill_type: true };

test.each<[opened: string, type: string, more?: BillData, account?: Composite, chosen?: string]>([
  ['for a member', 'medical'],
  ['for a member, before the account is known to have a scheme', 'medical', {}, { account_medical_scheme: undefined }],
  ['for someone uncovered', 'medical', ofUncovered, { account_medical_scheme: undefined }],
  ['from a draft for someone uncovered', 'medical', { ...ofUncovered, ...privateDraft }],
  ["from a member's private draft", 'account', { ...privateDraft, ...ofMember }],
  ['from a private draft of the time before their cover', 'medical', { ...privateDraft, ...ofNewMember }],
  ['for a member who is to pay', 'account', {}, {}, 'account'],
  [
    'for an injury on duty',
    'wca',
    {
      bill_new_type: { bill_type_id: 1, bill_type_name: 'wca' },
      bill_new_account_dependent: { person_id: 1 },
    },
  ],
])('a bill opened %s is of type %s whenever the member is its patient', (_, type, more, account, chosen) => {
  open(more, account);
  answerPeople();
  if (chosen) enter({ bill_type_is_medical: chosen });
  const select = () => find<HTMLSelectElement>(document, '#bill_type_is_medical');
  const [ofScheme, ofPatient] = [
    ['R145.00', 'R0.00'],
    ['R0.00', 'R145.00'],
  ];
  // Two rounds, since a type that is restored once could still be lost on the second change. With
  // the uncovered person everything is the patient's and the type select is hidden; back with the
  // member, 'wca' counts as the scheme's share like 'medical'.
  for (let round = 0; round < 2; round++) {
    enter({ medical_scheme_dependent: '1' });
    expect([totals(), texts('#billinfo-billtypetitle:not(.display-none)')]).toEqual([ofPatient, []]);
    enter({ medical_scheme_dependent: '0' });
    expect([totals(), select().value]).toEqual([type === 'account' ? ofPatient : ofScheme, type]);
    expect(texts('#billinfo-billtypetitle:not(.display-none)')).toHaveLength(1);
  }
});

test("the header's switch follows a chronic medicine, there and back", () => {
  open();
  const header = find<HTMLInputElement>(document, '#bill_meta_is_acute');
  // Despite its id, the header's box is ticked for a chronic bill: the fixture's medicine is
  // acute, so the first click makes it chronic and ticks the box.
  for (const chronic of [true, false]) {
    find(document, '#bill_item_is_acute').click();
    expect(header.checked).toBe(chronic);
  }
});

test('a template that is priced late follows the patient, and never changes a bill that is on its way', () => {
  // Stops with the request for prices still out and the overlay removed, so that the user can go
  // on working.
  const load = () => {
    click('Load Template');
    answer('BillTemplateList', { bill_template_list_result: [{ bill_template_name: 'Flu' }] });
    click('Flu');
    controller('BillTemplate').handleDoLoadBillTemplateUi();
    controller('Loading').removeViewFullscreen();
  };
  const price = (bill_item_retail: number) =>
    answer('BillTemplatePrice', {
      bill_template_price_template: {
        bill_template_diagnosis: [{ diagnosis_id: 1 }],
        bill_template_procedure: [{ bill_item_retail }],
      },
    });
  open();
  answerPeople();
  answerHeaderLists();
  lastRequest('ModifierExclusion').answer([]);
  click('Templates');
  load();
  enter({ medical_scheme_dependent: '1' });
  // The first prices were asked for the member. A request without the scheme number has to follow,
  // and the R120 that answer it are what the patient is charged.
  price(90);
  expect(lastRequest('BillTemplatePrice').fields.bill_template_price_med_number).toBeUndefined();
  price(120);
  expect(totals()).toEqual(['R0.00', 'R120.00']);

  load();
  click('Save Claim');
  price(500);
  expect(totals()).toEqual(['R0.00', 'R120.00']);
});

/**
 * `modifier_itt` is the rank under 0005: in the totals below, rank 0 is charged in full and rank 1
 * at 75%.
 */
const reduced = (bill_item_code: string, bill_item_cost: number, modifier_itt?: number) => ({
  bill_item_code,
  bill_item_cost,
  bill_item_uuid: bill_item_code,
  bill_item_modifier: { modifier_0005: true, modifier_itt },
});
const visit = { bill_item_code: '0190', bill_item_cost: 540 };
const later = { bill_item_code: '0307', bill_item_cost: 540 };
/** The server prices it by all procedures, but it was added before the last of them. */
const rooms = {
  bill_item_code: '0004',
  bill_item_value: 892,
  bill_item_modifier: { modifier_0004: true, modifier_is_exclusion: true, modifier_counted: ['0255'] },
};

/** The claim's total, once the template is on it. */
function loadReduced(bill_template_procedure: Data<'BillItem'>[]): () => string | undefined {
  open();
  answerPeople();
  click('Templates');
  click('Load Template');
  answer('BillTemplateList', { bill_template_list_result: [{ bill_template_name: 'Wound' }] });
  click('Wound');
  controller('BillTemplate').handleDoLoadBillTemplateUi();
  answer('BillTemplatePrice', { bill_template_price_template: { bill_template_procedure } });
  // A function, since the total has to be read both before and after the exclusions arrive.
  return () => totals()?.[0];
}

// Ranks go by price, highest first: 352 + 75% of 246.40 = 536.80. In the second row the visit is
// an excluded code and takes no rank, so 540 + 540 + 75 = 1155. At equal prices the marked line
// comes second: 540 + 405 = 945, and 540 + 405 + 540 = 1485. In the last row the saved rank 0
// stays, and the 0004 line counts only the 352 of 0255, not the server's 892: 540 + 352 + 352 =
// 1244.
test.each([
  ['was ranked without prices', [reduced('0300', 246.4, 0), reduced('0255', 352, 1)], 'R536.80'],
  ['has no ranks', [later, visit, reduced('0300', 100)], 'R1155.00'],
  ['reduces the last of two at one price', [later, reduced('0255', 540)], 'R945.00'],
  ['reduces the second of three at one price', [later, reduced('0255', 540), later], 'R1485.00'],
  ['was saved from a bill', [later, reduced('0255', 352, 0), rooms], 'R1244.00'],
])('a template that %s is billed with its modifiers, once these are known', (_, lines, total) => {
  const loaded = loadReduced(lines);
  // The bill keeps its old lines until the exclusions are known, as no rank can be given before.
  expect(loaded()).toBe('R145.00');
  lastRequest('ModifierExclusion').answer([{ modifier_exclusion_code: '0190' }]);
  expect(loaded()).toBe(total);
});

test('the modifiers of a template rank no lines, which have no prices there', () => {
  newController('BillInfo').handleSetView({ el: host(), billInfo: { bill_info_template_mode: true } });
  controller('BillInfo').handleReplaceCodes({ bill_new_procedure: [{ bill_item_code: '0255' }] });
  controller('BillInfo').handleDoAddModifierUi(undefined, { modifier_0005: true });
  lastRequest('ModifierExclusion').answer([]);
  find(document, '#select_all').click();
  click('Apply Modifier');
  // No `modifier_itt` stands beside the flag: without prices there is nothing to rank by, so that
  // is left until the template is loaded into a bill.
  expect(billInProgress().bill.bill_new_procedure?.[0]?.bill_item_modifier).toEqual({ modifier_0005: true });
});

test('a template whose 0005 cannot be ranked is not loaded', () => {
  // Neither line has a rank, so the 75% cannot be assigned without the list. The bill keeps its
  // own R145 and the failure is reported.
  const loaded = loadReduced([reduced('0300', 246.4), reduced('0255', 352)]);
  lastRequest('ModifierExclusion').refuse();
  expect([loaded(), consoleLines()[0]]).toEqual(['R145.00', 'Not everything could be loaded. Please try again.']);
});

test('a draft does not take the place of a bill that is on its way, and may come back', () => {
  open();
  answerPeople();
  answerHeaderLists();
  answer('BillList', { bill_list_token: 1, bill_list_results: [{ bill_new_cache_uuid: 'd' }] });
  click('Submit Claim');
  // The overlay is closed by hand: this is how the user reaches the list of bills while the claim
  // is still out.
  controller('Loading').removeViewFullscreen();
  find(document, '.bill-row').click();
  click('Copy Full Claim');
  lastRequest('BillNew').refuse();
  expect(totals()).toEqual(['R145.00', 'R0.00']);
});

test('leaving while the bill is on its way does not offer to discard it', () => {
  const init = vi.spyOn(controller('App'), 'init').mockImplementation(() => {});
  open();
  answerPeople();
  answerHeaderLists();
  click('Submit Claim');
  controller('BillInfo').handleDoSaveLaterUi();
  expect([texts('#billnew-back'), init.mock.calls.length]).toEqual([[], 1]);
});

test('a line that comes late leaves the cursor where the user is typing, though all lines move', () => {
  open({ bill_new_diagnosis: [{ diagnosis_id: 1 }, { diagnosis_id: 2 }] });
  answerPeople();
  lastRequest('ModifierExclusion').answer([]);
  enter({ billitem_search: '0190' });
  find<HTMLInputElement>(document, '#billitem_search').form?.requestSubmit();
  // Looked up anew on each call, as redrawing may put another element in place of the last line's
  // box. The new procedure goes in before the medicine, so that line moves.
  const quantity = () => findAll<HTMLInputElement>(document, '#bill_item_qty').at(-1);
  quantity()?.focus();
  quantity()?.setSelectionRange(1, 1);
  answer('ProcedureSearch', { procedure_search_results: [{ procedure_id: 1, procedure_code: '0190' }] });
  expect(texts('.bill-item')).toHaveLength(3);
  expect(document.activeElement).toBe(quantity());
  expect(quantity()?.selectionStart).toBe(1);
});

/** Adds a procedure, as it takes a user who has closed the loading overlay. */
function addLine(): void {
  enter({ billitem_search: '0190' });
  find<HTMLInputElement>(document, '#billitem_search').form?.requestSubmit();
  answer('ProcedureSearch', { procedure_search_results: [{ procedure_id: 1, procedure_code: '0190' }] });
}

/**
 * Each entry starts a load, stops before its answer and returns the function that delivers it, so
 * the test can change the bill in between.
 */
const late = {
  template() {
    click('Templates');
    click('Load Template');
    answer('BillTemplateList', { bill_template_list_result: [{ bill_template_name: 'Flu' }] });
    click('Flu');
    controller('BillTemplate').handleDoLoadBillTemplateUi();
    find(document, '#billitemnew-tab [data-click]').click();
    return () => answer('BillTemplatePrice', { bill_template_price_template: { bill_template_procedure: [{}] } });
  },
  copy() {
    answer('BillList', { bill_list_token: 1, bill_list_results: [{ bill_bill: { bill_uuid: 'b' } }] });
    find(document, '.bill-row').click();
    click('Copy Full Claim');
    return () => lastRequest('Bill').answer([{ bill_blob: '{"bill_new_procedure":[{}]}' }]);
  },
};

test.each(['template', 'copy'] as const)('a %s that comes late is dropped with a word', (kind) => {
  open();
  answerPeople();
  lastRequest('ModifierExclusion').answer([]);
  const reply = late[kind]();
  controller('Loading').removeViewFullscreen();
  addLine();
  const lines = texts('.bill-item');
  reply();
  // Three lines are the fixture's two and the added one. Either answer would have replaced them,
  // and the work since with them.
  expect([texts('.bill-item'), lines.length]).toEqual([lines, 3]);
  expect(consoleLines()).toEqual([expect.stringContaining('You have gone on in the meantime')]);
});

const filling = {
  bill_item_code: '8341',
  bill_item_type: 'procedure',
  bill_item_retail: 100,
  bill_item_dental_meta: [{ dental_meta_tooth_26: true }],
};

test.each<[string, () => void]>([
  ['another patient', () => enter({ medical_scheme_dependent: '1' })],
  [
    'a template',
    () => {
      const template = { bill_template_name: 'Filling', bill_template_procedure: [filling] };
      click('Templates');
      click('Load Template');
      answer('BillTemplateList', { bill_template_list_result: [template] });
      click('Filling');
      controller('BillTemplate').handleDoLoadBillTemplateUi();
      answer('BillTemplatePrice', { bill_template_price_template: template });
    },
  ],
  [
    "a relative's bill",
    () => {
      answer('BillList', { bill_list_token: 1, bill_list_results: [{ bill_bill: { bill_uuid: 'b' } }] });
      find(document, '.bill-row').click();
      click('Copy Full Claim');
      const blob = { bill_new_account_dependent: { person_id: 2 }, bill_new_procedure: [filling] };
      lastRequest('Bill').answer([{ bill_blob: JSON.stringify(blob) }]);
    },
  ],
])("a dentist is asked for the teeth that %s does not bring, and keeps the patient's own", (_, bring) => {
  storeSession({ employer_practice: { practice_discipline_code: '054' } });
  open({ bill_new_procedure: [filling], bill_new_medicine: [] });
  answerPeople();
  lastRequest('DentalInclusion').answer([{ dental_inclusion_code: '8341' }]);
  lastRequest('ModifierExclusion').answer([]);
  // At opening nothing is asked: the teeth on the bill are this patient's own.
  expect(texts('dialog')).toEqual([]);
  bring();
  for (const part of ['#dentalmetanew-selectall input', '.dental-tooth[data-arg="11"]']) find(document, part).click();
  click('Save Changes');
  expect(texts('#billinfo-invoiceitem .bill-item-note:not(:empty)')).toEqual(['Tooth : 11']);
});

test('a filling whose teeth stay with the patient before is not billed without any', () => {
  storeSession({ employer_practice: { practice_discipline_code: '054' } });
  open({ bill_new_procedure: [filling, { bill_item_code: '8101' }], bill_new_medicine: [] });
  answerPeople();
  lastRequest('DentalInclusion').answer([{ dental_inclusion_code: '8341' }]);
  enter({ medical_scheme_dependent: '1' });
  find(document, 'dialog .close-cross').click();
  // Closing the dialog leaves the filling without teeth, and in that state it must not be charged;
  // 8101 needs none and stays.
  expect(billInProgress().bill.bill_new_procedure).toMatchObject([{ bill_item_code: '8101' }]);
  expect(texts('#billinfo-invoiceitem .bill-item')).toHaveLength(1);
});

test('a copy that comes while a line is chosen leaves the bill on which the choice is made', () => {
  open({ bill_new_procedure: [{ bill_item_code: '0190' }, { bill_item_code: '0191' }] });
  answerPeople();
  const reply = late.copy();
  controller('Loading').removeViewFullscreen();
  // Opens the options of the first line, 0190. Had the copy replaced the lines meanwhile, the
  // deletion would hit something the user never chose.
  find(document, '.bill-item [data-click]').click();
  reply();
  click('Delete Item');
  expect(billInProgress().bill.bill_new_procedure).toMatchObject([{ bill_item_code: '0191' }]);
});

test.each([
  [1, 'P-1'],
  [2, 'P-2'],
])("a header copied from person %i's bill leaves the codes and the claim that is corrected", (person_id, preAuth) => {
  open({
    bill_new_account_dependent: { person_id: 1 },
    bill_new_bill_edit: { bill_edit_bill_id: 4 },
    bill_new_bill_meta: { bill_meta_dos: '2024-01-05', bill_meta_is_rooms: true, bill_meta_pre_auth: 'P-2' },
  });
  answerPeople();
  answerHeaderLists();
  // An unfinished quantity: it survives only if copying the header does not redraw the lines.
  enter({ bill_item_qty: 'x' });
  answer('BillList', { bill_list_token: 1, bill_list_results: [{ bill_bill: { bill_uuid: 'b' } }] });
  find(document, '.bill-row').click();
  click('Copy Header');
  const header = {
    bill_meta_dos: '2023-01-01',
    bill_meta_is_hosp: true,
    bill_meta_ref_doc: 'Dr Ref',
    bill_meta_pre_auth: 'P-1',
  };
  // Person 1 is the patient here, so P-1 comes along; from person 2 the header comes without its
  // authorisation and P-2 stays.
  const original = { bill_new_account_dependent: { person_id }, bill_new_bill_meta: header };
  lastRequest('Bill').answer([{ bill_blob: JSON.stringify(original) }]);
  const input = (id: string) => find<HTMLInputElement>(document, `#${id}`).value;
  expect(['bill_meta_location', 'bill_meta_ref_doc', 'bill_item_qty'].map(input)).toEqual(['hosp', 'Dr Ref', 'x']);
  enter({ bill_item_qty: '2' });
  answerHeaderLists();
  click('Submit Claim');
  const { fields } = lastRequest('BillNew');
  // The charge is 2 x 100 + 45 = 245. The date, the diagnosis and the id of the corrected bill are
  // those of the open bill, not of the copied one.
  expect(fields).toMatchObject({
    'bill_new_bill_edit[bill_edit_bill_id]': '4',
    'bill_new_diagnosis[0][diagnosis_id]': '1',
    'bill_new_bill[bill_scheme_liable]': '245.00',
    'bill_new_bill_meta[bill_meta_dos]': '2024-01-05',
    'bill_new_bill_meta[bill_meta_is_hosp]': 'true',
    'bill_new_bill_meta[bill_meta_pre_auth]': preAuth,
  });
  // The places exclude one another: taking over `bill_meta_is_hosp` has to remove
  // `bill_meta_is_rooms`.
  expect(fields).not.toHaveProperty('bill_new_bill_meta[bill_meta_is_rooms]');
});

test('of two copies that are asked for, the last one comes', () => {
  open();
  answerPeople();
  const rows = ['first', 'second'].map((bill_uuid) => ({ bill_bill: { bill_uuid } }));
  answer('BillList', { bill_list_token: 1, bill_list_results: rows });
  for (const row of findAll(document, '.bill-row')) {
    row.click();
    click('Copy Full Claim');
    controller('Loading').removeViewFullscreen();
  }
  // Both requests are answered, the older first. Its answer is dropped silently, unlike a copy
  // that comes after the user has changed the lines.
  for (const request of requestsFor('Bill')) {
    const bill_new_procedure = [{ bill_item_code: request.fields.bill_uuid }];
    request.answer([{ bill_blob: JSON.stringify({ bill_new_procedure }) }]);
  }
  const { bill_uuid } = lastRequest('Bill').fields;
  expect(billInProgress().bill.bill_new_procedure).toMatchObject([{ bill_item_code: bill_uuid }]);
  expect(consoleLines()).toEqual([]);
});
