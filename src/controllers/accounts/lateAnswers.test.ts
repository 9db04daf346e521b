/** The answers that come once the user has closed the loading overlay and is at work on the next patient. */
import { beforeEach, expect, test, vi } from 'vitest';
import type { TypeName } from '../../models';
import type { Composite } from '../../models/accounts/account';
import { click, consoleLines, enter, grant, storeSession, texts } from '../../test/page';
import { openAccount, personRow } from '../../test/people';
import { answer, type FakeRequest, lastRequest, requests, requestsFor } from '../../test/server';
import { find } from '../../toolkit';
import { controller, Store } from '../../utils';
import { fetchCopy } from '../bills/billCopy';
import { readDraft, storeDraft } from '../core/drafts';
import { accountSession } from './accountOperations';

/**
 * One number serves as person id, account id and the end of the account's uuid, so `composite(1,
 * 'Themba')` is account 1@1. The status marks the account as read in full.
 */
const composite = (person_id: number, person_first_name: string): Composite => ({
  account_account: { account_id: person_id, account_uuid: `1@${person_id}` },
  account_dependent: [
    {
      person_id,
      person_first_name,
      person_title: 'MS',
      person_last_name: 'Dube',
      person_id_number: '8503120123081',
      person_dob: '1985-03-12',
    },
  ],
  account_location: { pos_id: 1 },
  account_doctor: { practice_contact_id: 6 },
  account_status: { account_status_name: 'active' },
});

/**
 * There are two locations so that a test can move the account to the other, and two people so that
 * one can be chosen or inactivated in place of Themba.
 */
const loads: Partial<Record<TypeName, object>> = {
  PhoneList: { phone_list_result: [] },
  EmailList: { email_list_result: [] },
  AddressList: { address_list_result: [] },
  Pos: { pos_result: [{ pos_id: 1 }, { pos_id: 2 }] },
  PracticeContact: { practice_contact_result: [{ practice_contact_id: 6 }] },
  MedicalSchemeDependentList: {
    medical_scheme_dependent_list_result: [personRow(1, 'Themba'), personRow(3, 'Zanele')],
  },
};

/** Opens Themba's account, as far as it can be saved. */
function openFirst(): void {
  // The requests are looked up after the account is opened, since only those already sent can be
  // answered. A type that was not asked for is passed over.
  openAccount(composite(1, 'Themba'));
  for (const [type, record] of Object.entries(loads)) {
    for (const request of requestsFor(type as TypeName)) request.answer(record);
  }
}

/** Goes on to Ayanda's notes, and types there. Gives what is on the screen and held for it. */
function goOn(): () => unknown[] {
  // Closing the overlay is what lets the user go on while the first request is still out.
  controller('Loading').removeViewFullscreen();
  openAccount(composite(2, 'Ayanda'));
  click('Notes');
  enter({ note_note: 'Allergic to penicillin' });
  // A function is returned so that the same reading can be taken before and after the late answer.
  // The note is read through its value, because typed text does not show up in `innerHTML`.
  return () => [
    document.querySelector('#app')?.innerHTML,
    find<HTMLTextAreaElement>(document, '#note_note').value,
    texts('dialog'),
    accountSession.read(),
  ];
}

const employer = {
  patient_employer_employer: { employer_id: 4, employer_company_name: 'Mill' },
  patient_employer_employer_claim: { employer_claim_id: 5, employer_claim_number: 'C1' },
};

/**
 * The list of employers is answered twice, once for the tab and once after Mill is opened. It
 * stops with the `PatientEmployerEdit` request still out.
 */
function removeEmployer(): void {
  click('Employer');
  answer('MedicalSchemeDependentList', loads.MedicalSchemeDependentList ?? {});
  answer('PatientEmployerList', { patient_employer_list_result: [employer] });
  click('Mill');
  answer('PatientEmployerList', { patient_employer_list_result: [employer] });
  click('Delete');
  click('Proceed');
}

/**
 * Stops with the `PersonStatusNew` request unanswered, so that the caller decides when, and in
 * whose session, the answer comes.
 */
function inactivatePerson(): void {
  click('Dependants');
  answer('AccountFull', { account_full_res: [composite(1, 'Themba')] });
  answer('MedicalSchemeDependentList', loads.MedicalSchemeDependentList ?? {});
  find(document, '[aria-label="Options For Zanele Dube"]').click();
  click('Inactivate Person');
}

/** After it, the people are read again. */
function changePeople(): void {
  inactivatePerson();
  answer('PersonStatusNew', {});
}

function confirm(action: string): void {
  click(action);
  click('Proceed');
}

// Some follow-ups wait on a timer, and fake timers let a test run them at a chosen moment. The
// session and the rights must be there before an account is opened.
beforeEach(() => {
  vi.useFakeTimers();
  storeSession();
  for (const right of ['ADD', 'EDIT'] as const) grant('Patient', right);
  for (const right of ['AccountRemoveNew', 'AccountStatusNew']) grant(right, 'DO');
});

const work = { moveTo() {} };
/**
 * Stands for a follow-up that changes the screen, so running it too late would replace Ayanda's
 * notes.
 */
const opensScreen = () => controller('App').init('Patient');

// Each row gives what is started, the type of the request that is held back, and the reply it gets
// in the end.
test.each<[string, () => void, TypeName, unknown]>([
  [
    'an account',
    () => controller('Account').handleOpenAccount({ account: { account_uuid: '1@1' } }),
    'AccountFull',
    { account_full_res: [composite(1, 'Themba')] },
  ],
  ['a claim', () => controller('Claims').handleDoOpenClaim(7), 'Claims', [{ Uniqueid: 7 }]],
  ['a draft', () => readDraft('BillNew', 'u', opensScreen), 'Cache', [{ cache_blob: '{}' }]],
  ['a bill to copy', () => fetchCopy({ bill_uuid: 'u' }, opensScreen), 'Bill', [{ bill_blob: '{}' }]],
  ['a draft that was saved', () => storeDraft(work, {}, { leave: opensScreen }), 'CacheNew', {}],
  ['the removal of the account', () => confirm('Remove Account'), 'AccountRemoveNew', {}],
  ['the inactivation of the account', () => confirm('Inactivate Account'), 'AccountStatusNew', {}],
  ['the details of the account', () => click('Update Account'), 'PatientEdit', {}],
  ['an employer', removeEmployer, 'PatientEmployerEdit', {}],
  ['the list of people', changePeople, 'MedicalSchemeDependentList', loads.MedicalSchemeDependentList],
])('%s that comes late changes nothing for the next patient', (_, start, type, reply) => {
  openFirst();
  start();
  // Taken before going on, because opening the next account may send a request of the same type,
  // which `lastRequest` would then find instead.
  const request = lastRequest(type);
  const shown = goOn();
  const before = shown();
  request.answer(reply);
  // Without this, a follow-up that is put off by a timer would go unnoticed.
  vi.runAllTimers();
  expect(shown()).toEqual(before);
});

// The second row is an answer, not a refusal, but the error in it means that the account was not
// removed. Unlike a late success, both must be told, and under Themba's name, as Ayanda is on the
// screen by then.
test.each([
  ['a refusal', () => lastRequest('AccountRemoveNew').refuse('Not allowed.'), 'Not allowed.'],
  ['bills that stand in the way', () => answer('AccountRemoveNew', { account_remove_new_err: 'bills exist' }), 'bills'],
])('%s names the patient whom it is about, and leaves the next one alone', (_, refuse, reason) => {
  openFirst();
  confirm('Remove Account');
  const shown = goOn();
  const before = shown();
  // The request can be looked up this late because nothing in `goOn` asks for a removal.
  refuse();
  expect(shown()).toEqual(before);
  expect(texts('.debug-advice')).toEqual([expect.stringMatching(new RegExp(`^Themba Dube, 1: .*${reason}`))]);
  expect(consoleLines()).toHaveLength(1);
});

/**
 * The user id is changed in the stored text of the session. If that text no longer held
 * "user_id":7, nothing would be replaced and the tests would go on with the same user.
 */
function changeUser(): void {
  Store.killSession();
  controller('App').init();
  storeSession();
  sessionStorage.Session = sessionStorage.Session.replace('"user_id":7', '"user_id":8');
  controller('App').init('Patient');
}

/**
 * The new draft is stored first. Its answer sets off the `CacheEdit` request that ends the old
 * one, and that request is left open.
 */
function replaceDraft(): void {
  storeDraft(work, {}, { replaces: { uuid: 'u' }, leave() {} });
  answer('CacheNew', {});
}

// The number is how many lines reach the error console: none once another user has logged in, one
// while nobody has. `%#` adds the row's index, since two titles are the same.
test.each<[string, () => void, TypeName, () => void, number]>([
  ['A removal', () => confirm('Remove Account'), 'AccountRemoveNew', changeUser, 0],
  ['The end of a draft', replaceDraft, 'CacheEdit', changeUser, 0],
  ['A removal', () => confirm('Remove Account'), 'AccountRemoveNew', Store.killSession, 1],
])('%s is refused once its session has ended: %#', (_, start, type, endSession, told) => {
  openFirst();
  start();
  const request = lastRequest(type);
  endSession();
  request.refuse();
  expect(consoleLines()).toHaveLength(told);
});

test.each<[string, () => void, TypeName]>([
  ['the details', () => click('Update Account'), 'PatientEdit'],
  ["a person's status", inactivatePerson, 'PersonStatusNew'],
])('%s of an account, answered after a log-out, reach nothing of the next user', (_, start, type) => {
  openFirst();
  start();
  const request = lastRequest(type);
  changeUser();
  // Counted after the change of user, whose own drawing may send requests, so that the difference
  // holds only what the late answer sets off.
  const sent = requests.length;
  request.answer({});
  expect([accountSession.read(), requests.length - sent, texts('#alert-content')]).toEqual([undefined, 0, []]);
});

test('a saved draft leads away from its own screen only', () => {
  openFirst();
  storeDraft(work, {}, { leave: opensScreen });
  // Here the answer comes while Themba's account is still open, and only the timed step that
  // leaves the screen is late.
  answer('CacheNew', {});
  const shown = goOn();
  const before = shown();
  vi.runAllTimers();
  expect(shown()).toEqual(before);
});

// The late answer has two effects that must be kept apart: the held account takes over the new
// reference F9, but the name at the top stays that of the claim's patient.
test("an account that is saved late is held as saved, and is not named over another patient's claim", () => {
  openFirst();
  enter({ account_file_ref: 'F9' });
  click('Update Account');
  const bill = { bill_bill: { bill_uuid: 'u' }, bill_person: { person_first_name: 'Ayanda' } };
  controller('App').init('Claim', { bill });
  answer('PatientEdit', {});
  expect(texts('#app-patient-name')).toEqual(['Ayanda']);
  expect(controller('Account').getOpenAccount()?.account_account?.account_file_ref).toBe('F9');
});

// The account and the chosen person are checked separately. Moving to location 2 turns the uuid
// 1@1 into 2@1, so the late save does reach the held account, while Zanele stays the patient.
test.each<[string, () => void, () => void, string]>([
  [
    'details that are saved',
    () => {
      enter({ 'pos-select': '2' }, find(document, '#accountinfo'));
      click('Update Account');
    },
    () => answer('PatientEdit', {}),
    '2@1',
  ],
  [
    'account that is read',
    () => click('SMS'),
    () => answer('AccountFull', { account_full_res: [composite(1, 'Themba')] }),
    '1@1',
  ],
])("one patient's %s late does not take the place of another whom the user has chosen since", (_, start, end, uuid) => {
  openFirst();
  start();
  controller('Loading').removeViewFullscreen();
  click('Employer');
  answer('MedicalSchemeDependentList', loads.MedicalSchemeDependentList ?? {});
  // The value is a position that counts from zero, not a person id: 1 is Zanele, the second row,
  // whose id is 3.
  enter({ medical_scheme_dependent: '1' });
  end();
  expect(texts('#app-patient-name')).toEqual(['Zanele Dube']);
  expect(accountSession.read()).toMatchObject({
    account_account: { account_uuid: uuid },
    account_dependent: [{ person_id: 3, person_first_name: 'Zanele' }],
  });
});

test('an account whose patient has left it is not opened over a claim', () => {
  openFirst();
  changePeople();
  // Counted after the change of people, so that only a read set off by the list below, which
  // Themba is no longer in, would raise it.
  const reads = requestsFor('AccountFull').length;
  controller('App').init('Claim', { bill: { bill_bill: { bill_uuid: 'u' } } });
  answer('MedicalSchemeDependentList', { medical_scheme_dependent_list_result: [personRow(3, 'Zanele')] });
  expect(requestsFor('AccountFull')).toHaveLength(reads);
});

// Unlike the cases above, the user stays on the same account, so the answer does concern what is
// open. It must still not redraw the account, which would discard the note.
test.each<[string, () => void, TypeName]>([
  ['its inactivation', () => confirm('Inactivate Account'), 'AccountStatusNew'],
  ['its details', () => click('Update Account'), 'PatientEdit'],
])('%s, answered late, leaves what is typed on another tab of the account', (_, start, type) => {
  openFirst();
  start();
  controller('Loading').removeViewFullscreen();
  click('Notes');
  enter({ note_note: 'Allergic to penicillin' });
  answer(type, {});
  expect(find<HTMLTextAreaElement>(document, '#note_note').value).toBe('Allergic to penicillin');
  expect(requestsFor('PatientSearch'), 'the account read again, to be drawn').toEqual([]);
});

// A lost save may have been carried out, so it counts as a change just like an answered one, and
// account and numbers are read again. A refused save has changed nothing, and what was read before
// can be used without a request.
test.each<[string, (save: FakeRequest) => void, boolean]>([
  ['answered late', (save) => save.answer({}), false],
  ['lost', (save) => save.respond(504, ''), false],
  ['refused', (save) => save.refuse(), true],
])('after a save that is %s, what was read before it still counts (%#)', async (_, end, isKnown) => {
  const cell = (phone_number: string) => ({ phone_list_result: [{ phone_description: 'Cell', phone_number }] });
  openFirst();
  answer('PhoneList', cell('0821111111'));
  click('Update Account');
  controller('Loading').removeViewFullscreen();
  click('SMS');
  // While the save is out, nobody can tell whether the number read earlier still holds, so the
  // form is not drawn yet.
  expect(texts('#accountsms'), 'a number that may be the old one').toEqual([]);
  end(lastRequest('PatientEdit'));
  // Lets the callbacks of settled promises run before the next requests are looked up.
  await Promise.resolve();
  if (!isKnown) {
    // The changed name and number prove that the form was filled from these answers and not from
    // what was held before.
    answer('AccountFull', { account_full_res: [composite(1, 'Renamed')] });
    answer('PhoneList', cell('0822222222'));
  }
  expect([find<HTMLInputElement>(document, '#sms_phone_number').value, texts('#app-patient-name')]).toEqual(
    isKnown ? ['0821111111', ['Themba Dube']] : ['0822222222', ['Renamed Dube']],
  );
});
