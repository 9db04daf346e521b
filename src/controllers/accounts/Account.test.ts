/*
 * Drives the account screen from outside. A test opens a composite, clicks or types as a user
 * would, then answers or refuses the requests that result and reads the header, the tabs, the
 * posted fields or the stored account session. Answers are given by hand, so the order of the
 * lines decides what has arrived when the user acts, and many cases turn on an answer that comes
 * late. The helpers build the same person in the two shapes the server sends, so a switch between
 * them shows only where a test changes a value.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest';
import type { TypeName } from '../../models';
import type { Composite } from '../../models/accounts/account';
import { click, consoleLines, enter, grant, storeSession, texts } from '../../test/page';
import { openAccount } from '../../test/people';
import { answer, lastRequest, requestsFor } from '../../test/server';
import { find, findAll } from '../../toolkit';
import { controller } from '../../utils';
import { billInProgress } from '../bills/billInProgress';
import { main } from '../shell/main';
import { accountSession } from './accountOperations';
import { referenceOf, viewedPatient } from './composite';

/**
 * Shared by both builders below, so that a person reads alike as part of an account and as a row
 * of the people list. Tests tell people apart by id and first name only: person 2 is "P2 Lee".
 */
const details = {
  person_title: 'MS',
  person_last_name: 'Lee',
  person_id_number: '8503120123081',
  person_dob: '1985-03-12',
};

/**
 * The reference has the location before the @ and the number the header shows after it: 1@101
 * appears as 101. Doctor 6 is the second row of the contacts in `loads`, so a posted 6 proves that
 * the stored doctor was selected and not just the first option.
 */
const composite = (person_id: number, account_uuid = '1@101'): Composite => ({
  account_account: { account_id: 3, account_uuid },
  account_dependent: [{ ...details, person_id, person_first_name: `P${person_id}` }],
  account_location: { pos_id: 1 },
  account_doctor: { practice_contact_id: 6 },
  account_status: { account_status_name: 'active' },
});

/**
 * The same person under the longer names of the people list. The birth date comes as a timestamp
 * here and as a bare date in the composite.
 */
const listed = (id: number, person_status_name = 'active') => ({
  medical_scheme_dependent_person_id: id,
  medical_scheme_dependent_person_title: details.person_title,
  medical_scheme_dependent_person_first_name: `P${id}`,
  medical_scheme_dependent_person_last_name: details.person_last_name,
  medical_scheme_dependent_person_id_number: details.person_id_number,
  medical_scheme_dependent_person_dob: `${details.person_dob}T00:00:00.000Z`,
  medical_scheme_dependent_person_status: { person_status_name },
});

const enterScreen = (account: Composite, state?: string) => controller('App').init('Account', { account, state });
/**
 * The order of the rows matters: the person select takes positions, so entering '1' chooses the
 * second row given here.
 */
const answerPeople = (...rows: object[]) =>
  answer('MedicalSchemeDependentList', { medical_scheme_dependent_list_result: rows });
const tabs = (selector = '') => texts(`#menu-qov-sub-items .menu-item${selector}`);
const header = () => texts('#app-patient p');

const loads: Partial<Record<TypeName, object>> = {
  PhoneList: { phone_list_result: [{ phone_id: 8, phone_description: 'Cell', phone_number: '0820000000' }] },
  EmailList: { email_list_result: [] },
  AddressList: { address_list_result: [] },
  Pos: { pos_result: [{ pos_id: 1, pos_location: 'Rooms' }] },
  PracticeContact: { practice_contact_result: [{ practice_contact_id: 5 }, { practice_contact_id: 6 }] },
  MedicalSchemeDependentList: { medical_scheme_dependent_list_result: [listed(1), listed(2)] },
};

/**
 * Answers what the details have asked for so far, and passes over a type with no request. `except`
 * holds one type back, either to show what its absence does or because the test answers it with
 * rows of its own.
 */
function load(except?: TypeName): void {
  for (const [type, record] of Object.entries(loads)) {
    if (type !== except) for (const request of requestsFor(type as TypeName)) request.answer(record);
  }
}

beforeEach(() => {
  storeSession();
  grant('Patient', 'EDIT');
});

describe('opening', () => {
  test('without an account leads to the patients', () => {
    controller('App').init('Account');
    expect(texts('h1')).toEqual(['Patients']);
  });

  // The draft names only a reference and the person '2', as a string, so nothing may be held until
  // the full account is read. Of the two rows, the one with person_id 2 must be taken though it
  // comes second. The step opens by a timer, hence the 100 ms, and the missing PhoneList request
  // shows that the details were not loaded on the way.
  test("with a draft's composite reads the whole account first, for the same person and step", () => {
    vi.useFakeTimers();
    const draft = { bill_new_account: { account_uuid: '1@101' }, bill_new_medical_dependent: { person_id: '2' } };
    enterScreen(controller('Account').handleConvertBillNewToAccount(draft), 'AccountNote');
    expect(accountSession.read()).toBeUndefined();
    answer('AccountFull', { account_full_res: [composite(1), composite(2)] });
    vi.advanceTimersByTime(100);
    expect([header(), tabs('[aria-current="true"]')]).toEqual([['P2 Lee', '101'], ['Notes']]);
    expect(accountSession.read()?.account_doctor).toEqual({ practice_contact_id: 6 });
    expect([requestsFor('NoteList').length, requestsFor('PhoneList'), requestsFor('AccountViewNew')]).toEqual([
      1,
      [],
      [],
    ]);
  });

  // The first account is opened only so that there is something that could be left over. After the
  // refusal a click on Bills must lead nowhere, which the unchanged heading shows.
  test('with a header that cannot be read says so, and offers nothing of the account before', () => {
    openAccount(composite(1));
    enterScreen({ account_uuid: '102' });
    lastRequest('AccountFull').refuse();
    click('Bills');
    expect([consoleLines().length, header(), texts('h1')]).toEqual([1, [], ['Account']]);
  });

  // Both accounts are entered before the clock moves, so the step remembered for the first is
  // still pending when the second opens. If that timer were not dropped, it would open the notes
  // of account 102 and send a NoteList request.
  test("a remembered step's timer leaves the next account alone, and a state without a step shows the details", () => {
    vi.useFakeTimers();
    enterScreen(composite(1), 'AccountNote');
    enterScreen(composite(2, '102'), 'Nothing');
    vi.advanceTimersByTime(100);
    expect([tabs('[aria-current="true"]'), requestsFor('NoteList')]).toEqual([['Info'], []]);
  });
});

// The second Go Back does not simply return to the screen before: from Claim it leads to Patient,
// while Settings is returned to as it is.
test.each([
  ['Claim', 'Patient'],
  ['Settings', 'Settings'],
])('Go Back leads from a step to the details, and after %s from there to %s', (before, after) => {
  main.navigation.moveTo(before);
  openAccount(composite(1));
  click('Notes');
  click('Go Back');
  expect(tabs('[aria-current="true"]')).toEqual(['Info']);
  click('Go Back');
  expect(main.navigation.cache.currentController).toBe(after);
});

// The reference 1@1010 begins with 1@101, so a comparison by prefix would wrongly show person 7.
// With no exact match the account is read by itself. In the second round the exact row brings
// person 2. In the third both rows match, and person 2 stays because that person was on show,
// although person 1 comes first.
test('the hard refresh takes only a row with the very reference, and reads the account itself if none has it', () => {
  const inactive = { ...composite(1), account_status: { account_status_name: 'inactive' } };
  openAccount(composite(1));
  controller('Account').handleHardRefreshAccount();
  answer('PatientSearch', { patient_search_results: [composite(7, '1@1010')] });
  expect(header()).toEqual(['P1 Lee', '101']);
  answer('AccountFull', {
    account_full_res: [inactive],
  });
  answer('AccountFull', { account_full_res: [inactive] });
  expect(texts('#accountinfo-accountstatus')).toEqual(['Account Status : Inactive']);
  controller('Account').handleHardRefreshAccount();
  answer('PatientSearch', { patient_search_results: [composite(7, '1@1010'), composite(2)] });
  expect(header()).toEqual(['P2 Lee', '101']);
  controller('Account').handleHardRefreshAccount();
  answer('PatientSearch', { patient_search_results: [composite(1), composite(2)] });
  expect(header(), 'the patient who was on show').toEqual(['P2 Lee', '101']);
});

// The tabs are noted before the people arrive, to compare with later. Choosing 'Default', which is
// no person, must leave the patient in place, and the hidden tabs must come back in full with
// active person 2.
test('tabs for new work are hidden for an inactive patient, and return with an active one', () => {
  openAccount(composite(1));
  const offered = tabs();
  answerPeople(listed(1, 'inactive'), listed(2));
  expect(texts('#accountinfo-accountstatus')).toEqual(['Patient Status : Inactive']);
  expect(offered.filter((tab) => !tabs().includes(tab))).toEqual(['Bills', 'Scripts', 'Family Check', 'Quotation']);
  enter({ medical_scheme_dependent: 'Default' });
  expect(header()).toEqual(['P1 Lee', '101']);
  enter({ medical_scheme_dependent: '1' });
  expect([header(), tabs()]).toEqual([['P2 Lee', '101'], offered]);
});

// The ways onward are functions because the table is built before a test has opened its page.
test.each([
  ['Clinical', () => click('Go Back')],
  ['Scripts', () => click('Go Back')],
  ['Bills', () => controller('BillInfo').handleSaveForLaterBack()],
  ['Employer', () => click('SMS')],
])('whoever is chosen in %s stays chosen on the next screen', (tab, goOn) => {
  openAccount(composite(1));
  click(tab);
  // Opening the account accounts for one read. Some tabs read it again before they go on, and that
  // second read has to be answered before the people can be.
  if (requestsFor('AccountFull').length > 1) answer('AccountFull', { account_full_res: [composite(1)] });
  answerPeople(listed(1), listed(2));
  enter({ medical_scheme_dependent: '1' });
  expect(header()).toEqual(['P2 Lee', '101']);
  goOn();
  expect([header(), viewedPatient(controller('Account').getOpenAccount())?.person_id]).toEqual([['P2 Lee', '101'], 2]);
});

// Everything but the locations is loaded first, as the shared answer for Pos offers location 1
// only. The loading view is taken away by hand so that the user can go on while the save is
// pending. The new location changes the reference from 1@101 to 2@101, and the choice of person 2
// must hold across that change.
test("whoever is chosen while the account's new location is being saved stays chosen", () => {
  openAccount(composite(1));
  load('Pos');
  answer('Pos', { pos_result: [{ pos_id: 1 }, { pos_id: 2 }] });
  enter({ 'pos-select': '2' }, find(document, '#account-location'));
  click('Update Account');
  controller('Loading').removeViewFullscreen();
  click('Employer');
  answer('PatientEdit', {});
  answerPeople(listed(1), listed(2));
  enter({ medical_scheme_dependent: '1' });
  const held = accountSession.read();
  expect([header(), referenceOf(held), viewedPatient(held)?.person_id]).toEqual([['P2 Lee', '101'], '2@101', 2]);
});

// The whole reference counts, not just the number: 2@101 is a different account from 1@101. The
// bill's header moves on to person 8, while the session keeps person 1 of the open account.
test.each(['102', '2@101'])('a choice on a bill of the account %s leaves the open 1@101 as it is', (account_uuid) => {
  openAccount(composite(1));
  controller('AccountBill').handleOpenBill({
    bill_new_account: { account_uuid },
    bill_new_account_dependent: { person_id: 7 },
  });
  answerPeople(listed(7), listed(8));
  enter({ medical_scheme_dependent: '1' });
  expect([header()[0], viewedPatient(accountSession.read())?.person_id]).toEqual(['P8 Lee', 1]);
});

test('a dentist has no clinical tab', () => {
  storeSession({ employer_practice: { practice_discipline_code: '54' } });
  openAccount(composite(1));
  expect(tabs()).not.toContain('Clinical');
});

describe('saving the details', () => {
  // The message alone would not prove a refusal, so the test also checks that no PatientEdit
  // request went out.
  test.each<TypeName>(['Pos', 'PracticeContact', 'MedicalSchemeDependentList', 'PhoneList'])(
    'is refused until %s has loaded',
    (missing) => {
      openAccount(composite(1));
      load(missing);
      click('Update Account');
      expect([texts('#accountinfo .message').join(), requestsFor('PatientEdit')]).toEqual([
        expect.stringContaining('must be loaded'),
        [],
      ]);
    },
  );

  // A save posts old and new side by side: 0820000000 as read and 0831111111 as typed, P1 beside
  // Ann. After a refusal the held account must equal the one before, yet the typed F9 has to stay
  // in its field so that the user can try again.
  test('sends the stored values beside the new ones, and a failure changes nothing that is held', () => {
    openAccount(composite(1));
    load();
    const held = controller('Account').getOpenAccount();
    controller('PopUp').handleSetViewLocal('%stringz_popup_accountupdated%');
    enter({ account_file_ref: 'F9', person_first_name: 'Ann', phone_number: '0831111111' });
    click('Update Account');
    expect(lastRequest('PatientEdit').fields).toMatchObject({
      'patient_edit_account[account_uuid]': '1@101',
      'patient_edit_account[account_file_ref]': 'F9',
      'patient_edit_account_dependent[0][account_dependent_person_id]': '1',
      'patient_edit_account_dependent[0][account_dependent_person_first_name]': 'Ann',
      'patient_edit_account_dependent_orrig[0][person_first_name]': 'P1',
      'patient_edit_phone[0][phone_number]': '0820000000',
      'patient_edit_phone_new[0][phone_number]': '0831111111',
      patient_edit_pos_id: '1',
      patient_edit_practice_contact_id: '6',
    });
    lastRequest('PatientEdit').refuse();
    expect(controller('Account').getOpenAccount()).toEqual(held);
    expect([find<HTMLInputElement>(document, '#account_file_ref').value, texts('#alert-content')]).toEqual(['F9', []]);
  });

  // The second number is typed while the first save is pending, so the answer must not overwrite
  // it. That answer makes Ann and 0831111111 the stored values, and the next save has to name them
  // as the old ones, or it would refer to a number that is no longer stored.
  test('leaves what is typed before the answer, and the next save goes on from the first', () => {
    openAccount(composite(1));
    load();
    enter({ person_first_name: 'Ann', phone_number: '0831111111' });
    click('Update Account');
    controller('Loading').removeViewFullscreen();
    enter({ phone_number: '0842222222' });
    answer('PatientEdit', {});
    expect(header()).toEqual(['Ann Lee', '101']);
    click('Update Account');
    expect(lastRequest('PatientEdit').fields).toMatchObject({
      'patient_edit_account_dependent_orrig[0][person_first_name]': 'Ann',
      'patient_edit_phone[0][phone_number]': '0831111111',
      'patient_edit_phone_new[0][phone_number]': '0842222222',
    });
  });

  // Codes set in the dialog (02 and 01, with the second person as main member) survive Go Back and
  // show again when it reopens. Then 03 is typed in the form for the viewed patient and wins over
  // the dialog's 02, while the main flag stays with the second person. The active flag and
  // employer 9 have no part in the dialog steps but must be posted back as they were read.
  test('for a new scheme asks for codes, which outlast the closed dialog, and posts each person whole', () => {
    openAccount(composite(1));
    load('MedicalSchemeDependentList');
    answerPeople(
      {
        ...listed(1),
        medical_scheme_dependent_person_middle_names: 'Old',
        medical_scheme_dependent_active: true,
        medical_scheme_dependent_patient_employer: { patient_employer_id: 9 },
      },
      listed(2),
    );
    // The selects take positions, so '0' picks administrator 2 here and plan 5 below. The plans
    // are answered after an administrator is chosen, and the order of these lines follows that.
    lastRequest('MedicalSchemeAdmin').answer([{ medical_scheme_admin_id: 2 }]);
    enter({ medical_scheme_admin_id: '0' });
    lastRequest('MedicalSchemePlan').answer([{ medical_scheme_plan_id: 5 }]);
    enter({ medical_scheme_plan_id: '0' });
    enter({ medical_scheme_membership_code: '77', medical_scheme_dependent_code: '00', person_middle_names: '' });
    find(document, '#accountinfo #medical_scheme_dependent_main').click();
    // A function, so that it finds the rows of the dialog on the page at the time. The dialog is
    // closed and opened again during the test, and rows kept from before would be stale.
    const rows = () => findAll(document, 'dialog .row:not(.row-heading)');
    const shown = () =>
      rows().map((row) => [find<HTMLSelectElement>(row, 'select').value, !!row.querySelector('input:checked')]);

    click('Update Account');
    expect(shown()).toEqual([
      ['00', true],
      ['Default', false],
    ]);
    enter({ medical_scheme_dependent_code: '02' }, rows()[0]);
    enter({ medical_scheme_dependent_code: '01' }, rows()[1]);
    find(document, 'dialog .row:last-child #medical_scheme_dependent_main').click();
    click('Go Back', find(document, 'dialog'));
    click('Update Account');
    expect(shown()).toEqual([
      ['02', false],
      ['01', true],
    ]);
    click('Go Back', find(document, 'dialog'));
    enter({ medical_scheme_dependent_code: '03' }, find(document, '#accountinfo'));
    click('Update Account');
    click('Save Dependants');
    const { fields } = lastRequest('PatientEdit');
    const name = 'patient_edit_medical_dependent[0][medical_scheme_dependent_';
    expect(fields).toMatchObject({
      [`${name}code]`]: '03',
      [`${name}main]`]: 'false',
      [`${name}active]`]: 'true',
      [`${name}patient_employer][patient_employer_id]`]: '9',
      'patient_edit_medical_dependent[1][medical_scheme_dependent_code]': '01',
      'patient_edit_medical_dependent[1][medical_scheme_dependent_main]': 'true',
    });
    // The name is passed in an array because a plain string with brackets would be taken as a path
    // into nested objects. The middle names were 'Old' and have been cleared, so the field must be
    // absent.
    expect(fields).not.toHaveProperty([`${name}person_middle_names]`]);
  });

  // The first argument is the row a list had read, without a file reference and with doctor 6. The
  // second is what the server holds now, and the save must post its F2 and doctor 5, or it would
  // undo newer changes.
  test('posts back what is stored now, whatever a results list read earlier', () => {
    openAccount(composite(1), {
      ...composite(1),
      account_account: { account_id: 3, account_uuid: '1@101', account_file_ref: 'F2' },
      account_doctor: { practice_contact_id: 5 },
    });
    load();
    click('Update Account');
    expect(lastRequest('PatientEdit').fields).toMatchObject({
      'patient_edit_account[account_file_ref]': 'F2',
      patient_edit_practice_contact_id: '5',
    });
  });

  // In both cases the header may still show the patient it was given, but the account must offer
  // no buttons, since a save would rest on details that were never confirmed.
  test.each<[string, () => void]>([
    ['cannot be read', () => lastRequest('AccountFull').refuse()],
    ['has lost the patient', () => answer('AccountFull', { account_full_res: [composite(2)] })],
  ])('is not offered for an account that %s', (_, end) => {
    enterScreen(composite(1));
    end();
    expect([header(), texts('#account button'), consoleLines().length]).toEqual([['P1 Lee', '101'], [], 1]);
  });

  test('posts back every detail of the patient that the form has shown', () => {
    openAccount(composite(1));
    const shown = findAll(document, '#accountinfo .person :is(input, select)').map(({ id }) => id);
    load('MedicalSchemeDependentList');
    // Each field id shown in the form serves as its own value, so that none is empty, and the
    // usual row then overrides the ones it knows. A field added to the form but not to the post
    // makes the last comparison fail.
    answerPeople({ ...Object.fromEntries(shown.map((id) => [`medical_scheme_dependent_${id}`, id])), ...listed(1) });
    click('Update Account');
    const { fields } = lastRequest('PatientEdit');
    const posted = shown.filter((id) => fields[`patient_edit_account_dependent[0][account_dependent_${id}]`]);
    expect(posted).toEqual(shown);
  });

  // The lists answered for the first account hold neither location 2 nor doctor 7. If they were
  // reused for the second, its stored values would have no option to select, so the test expects
  // both lists to be asked for again.
  test('keeps a doctor and a location that a colleague has added since the lists were read', () => {
    openAccount(composite(1));
    load();
    openAccount({
      ...composite(1, '2@102'),
      account_location: { pos_id: 2 },
      account_doctor: { practice_contact_id: 7 },
    });
    answer('Pos', { pos_result: [{ pos_id: 1 }, { pos_id: 2 }] });
    answer('PracticeContact', { practice_contact_result: [{ practice_contact_id: 5 }, { practice_contact_id: 7 }] });
    for (const type of ['PhoneList', 'EmailList', 'AddressList', 'MedicalSchemeDependentList'] as const) {
      lastRequest(type).answer(loads[type]);
    }
    click('Update Account');
    expect(lastRequest('PatientEdit').fields).toMatchObject({
      patient_edit_pos_id: '2',
      patient_edit_practice_contact_id: '7',
    });
  });

  // F9 and location 2 belong to the account and outlast a change to person 2 and back. The doctor
  // was not touched in the form, so the save follows the newer stored 5 and not the 6 it opened
  // with. Account 1@102 must then start from its own values: no file reference, and location 1.
  test("sends the account's own fields as they show once others of its people were chosen, and never to another account", () => {
    const stored = (person_id: number, account_uuid?: string) => ({
      ...composite(person_id, account_uuid),
      account_doctor: { practice_contact_id: 5 },
    });
    const choosePerson = (position: string, person_id: number) => {
      enter({ medical_scheme_dependent: position });
      answer('AccountFull', { account_full_res: [stored(person_id)] });
      // Pos is left out because the shared answer has only location 1, and the chosen location 2
      // would not be among its rows.
      load('Pos');
    };
    openAccount(composite(1));
    answer('Pos', { pos_result: [{ pos_id: 1 }, { pos_id: 2 }] });
    load('Pos');
    enter({ account_file_ref: 'F9' });
    enter({ 'pos-select': '2' }, find(document, '#account-location'));
    choosePerson('1', 2);
    choosePerson('0', 1);
    click('Update Account');
    expect(lastRequest('PatientEdit').fields).toMatchObject({
      'patient_edit_account[account_file_ref]': 'F9',
      patient_edit_pos_id: '2',
      patient_edit_practice_contact_id: '5',
    });

    lastRequest('PatientEdit').refuse();
    openAccount(stored(1, '1@102'));
    load('Pos');
    click('Update Account');
    const { fields } = lastRequest('PatientEdit');
    expect([fields['patient_edit_account[account_file_ref]'], fields.patient_edit_pos_id]).toEqual(['', '1']);
  });

  // The answer to the first save arrives when account 102 is already open. Applied blindly, it
  // would put the name Ann on person 7.
  test('leaves an account alone that was opened meanwhile', () => {
    openAccount(composite(1));
    load();
    enter({ person_first_name: 'Ann' });
    click('Update Account');
    openAccount(composite(7, '102'));
    answer('PatientEdit', {});
    const session = accountSession.read();
    expect([referenceOf(session), viewedPatient(session)?.person_first_name]).toEqual(['102', 'P7']);
  });
});

describe('the details of a scheme account', () => {
  // The flag is loosely typed because the tests send it both as true or false and as 1 or 0.
  const cover = (code: string, main: unknown) => ({
    medical_scheme_dependent_code: code,
    medical_scheme_dependent_main: main as never,
  });
  const member = (id: number, code: string, main: unknown) => ({ ...listed(id), ...cover(code, main) });
  const input = (id: string) => find<HTMLInputElement>(document, `#accountinfo [id="${id}"]`);

  function openMember(main: unknown): void {
    const account = composite(1);
    const account_dependent = [{ ...account.account_dependent?.[0], ...cover('00', main) }];
    openAccount({ ...account, account_dependent, account_medical_scheme: { medical_scheme_plan_id: 5 } });
  }

  function loadWith(...people: object[]): void {
    load('MedicalSchemeDependentList');
    loadMembers(...people);
  }

  // The scheme names administrator 2 and plan 5, the very rows the two lists then offer, so the
  // stored choice can be shown. It stands apart from `loadWith` for the case where a second person
  // is opened and the other lists are answered separately.
  function loadMembers(...people: object[]): void {
    const [admin, plan] = [{ medical_scheme_admin_id: 2 }, { medical_scheme_plan_id: 5 }];
    answer('MedicalScheme', { medical_scheme_admin: admin, medical_scheme_plan: plan });
    lastRequest('MedicalSchemeAdmin').answer([admin]);
    lastRequest('MedicalSchemePlan').answer([plan]);
    enter({ medical_scheme_membership_code: '77' });
    answerPeople(...people);
  }

  // The scheme's answers arrive after the user has clicked Bills. Filling the selects of a form
  // that was left must not break or undo that move.
  test('do not stop a tab that was chosen before their selects are filled', () => {
    openMember(true);
    click('Bills');
    const scheme = { medical_scheme_admin: { medical_scheme_admin_id: 2 } };
    answer('MedicalScheme', scheme);
    lastRequest('MedicalSchemeAdmin').answer([scheme.medical_scheme_admin]);
    answer('AccountFull', { account_full_res: [composite(1)] });
    expect(texts('h1')).toEqual(['Bills']);
  });

  // Three fields, three cases: the untouched title takes the newer DR, the typed first name stays,
  // and the last name, which has the focus but no typing, takes the newer value without losing the
  // focus. The newer first name is still posted as the old value beside the typed one.
  test('follow newer people, but for what has been typed, and leave the focus', () => {
    openMember(true);
    enter({ person_first_name: 'Typed' });
    input('person_last_name').focus();
    loadWith({
      ...member(1, '01', true),
      medical_scheme_dependent_person_title: 'DR',
      medical_scheme_dependent_person_first_name: 'Newer',
      medical_scheme_dependent_person_last_name: 'Newer',
    });
    expect(document.activeElement).toBe(input('person_last_name'));
    click('Update Account');
    expect(lastRequest('PatientEdit').fields).toMatchObject({
      'patient_edit_account_dependent[0][account_dependent_person_title]': 'DR',
      'patient_edit_account_dependent[0][account_dependent_person_first_name]': 'Typed',
      'patient_edit_account_dependent[0][account_dependent_person_last_name]': 'Newer',
      'patient_edit_account_dependent_orrig[0][person_first_name]': 'Newer',
      'patient_edit_medical_dependent[0][medical_scheme_dependent_code]': '01',
    });
  });

  test('know the main member by a flag of 1 too', () => {
    openMember(1);
    expect(input('medical_scheme_dependent_main').checked).toBe(true);
    loadWith(member(1, '00', 1), member(2, '01', 0));
    expect([input('medical_scheme_dependent_main').checked, input('medical_scheme_membership_code').disabled]).toEqual([
      true,
      false,
    ]);
  });

  // Persons 2 and 3 already share the code 01, yet the second save goes through. Only a clash with
  // the viewed patient's own code stops it, so existing duplicates among others do not block the
  // form.
  test("cannot take another person's code", () => {
    openMember(true);
    loadWith(member(1, '00', true), member(2, '01', false), member(3, '01', false));
    enter({ medical_scheme_dependent_code: '01' }, find(document, '#accountinfo'));
    click('Update Account');
    expect([texts('#accountinfo-validation'), requestsFor('PatientEdit')]).toEqual([
      ['There are multiple dependants with same dependant code.'],
      [],
    ]);
    enter({ medical_scheme_dependent_code: '00' }, find(document, '#accountinfo'));
    click('Update Account');
    expect(requestsFor('PatientEdit')).toHaveLength(1);
  });

  // The note needs both conditions: the viewed patient is not the main member, and someone else
  // is. With no main member at all there is no one to point to, so there is no note.
  test.each([
    [true, false, 0],
    [false, true, 1],
    [false, false, 0],
  ])('say where those of a dependant are saved (main member: %s, another one: %s)', (main, another, notes) => {
    openMember(main);
    loadWith(member(1, '01', main), member(2, '02', another));
    expect(texts('#accountinfo-patient .note')).toHaveLength(notes);
  });

  // No people list is answered here, so the note has to come from the dependants the account
  // itself carries.
  test('say so before the people are read, as the note would push the rest down', () => {
    const account_medical_dependent = [member(1, '01', false), member(2, '00', true)];
    openAccount({ ...composite(1), account_medical_scheme: { medical_scheme_plan_id: 5 }, account_medical_dependent });
    expect(texts('#accountinfo-patient .note')).toHaveLength(1);
  });

  // Saving as a dependant is refused with no main member on show. Choosing person 2 then keeps the
  // typed number but drops the typed name, because the name belonged to person 1. No phone list is
  // answered the second time, so the posted 0820000000 stems from the first reading.
  test("keep a number typed for a dependant when the main member is chosen, and not the dependant's name", () => {
    openMember(false);
    loadWith(member(1, '01', false), member(2, '00', true));
    enter({ person_first_name: 'Typed', phone_number: '0831111111' });
    click('Update Account');
    expect([texts('#accountinfo .message'), requestsFor('PatientEdit')]).toEqual([
      ['Invalid input, Main Member required.'],
      [],
    ]);

    enter({ medical_scheme_dependent: '1' });
    answer('AccountFull', {
      account_full_res: [{ ...composite(2), account_medical_scheme: { medical_scheme_plan_id: 5 } }],
    });
    for (const type of ['EmailList', 'AddressList'] as const) lastRequest(type).answer(loads[type]);
    loadMembers(member(1, '01', false), member(2, '00', true));
    click('Update Account');
    expect(lastRequest('PatientEdit').fields).toMatchObject({
      'patient_edit_account_dependent[0][account_dependent_person_first_name]': 'P2',
      'patient_edit_phone[0][phone_number]': '0820000000',
      'patient_edit_phone_new[0][phone_number]': '0831111111',
    });
  });
});

// The account opens with doctor 6 and is read again with doctor 5 for the bill, so practice_id 5
// proves that the newer reading was used. The refused first try leaves Info as the current tab,
// and a second click must ask again.
test('a bill begins with the account as it is stored now. Until that is read, its tab is not the current one', () => {
  openAccount(composite(1));
  click('Bills');
  lastRequest('AccountFull').refuse();
  expect(tabs('[aria-current="true"]')).toEqual(['Info']);
  click('Bills');
  answer('AccountFull', { account_full_res: [{ ...composite(1), account_doctor: { practice_contact_id: 5 } }] });
  answerPeople(listed(1));
  load();
  expect(billInProgress().bill.bill_new_bill_meta?.bill_meta_att_doc).toMatchObject({ practice_id: 5 });
});

// The form's lists arrive between the confirmation and its answer. The PatientSearch request is
// the sign that the account is being refreshed, as in the hard refresh above.
test('an account that is inactivated before its form has loaded shows as such', () => {
  grant('AccountStatusNew', 'DO');
  openAccount(composite(1));
  click('Inactivate Account');
  click('Proceed');
  load();
  answer('AccountStatusNew', {});
  expect(requestsFor('PatientSearch')).toHaveLength(1);
});

// The first reason is turned into a sentence for the user, while the second is shown in the
// server's own words. In both cases the screen must not leave the account.
test.each([
  ['bills exist', 'Cannot Delete An Account That Has Active Bills.'],
  ['appointments exist', 'appointments exist'],
])('an account whose removal is answered with "%s" stays, and says why', (account_remove_new_err, reason) => {
  grant('AccountRemoveNew', 'DO');
  openAccount(composite(1));
  click('Remove Account');
  click('Proceed');
  answer('AccountRemoveNew', { account_remove_new_err });
  expect(texts('dialog, [role="dialog"]')).toEqual([expect.stringContaining(reason)]);
  expect(main.navigation.cache.currentController).toBe('Account');
});

/**
 * Stops with the removal sent but not answered, so that each caller decides what the user does
 * before the answer. Person 2 is both the one viewed and the last row, which is why the last
 * button is clicked.
 */
function removeViewedPatient(): void {
  openAccount(composite(2));
  click('Dependants');
  answer('AccountFull', { account_full_res: [composite(2)] });
  answerPeople(listed(1), listed(2));
  find(document, '.medicalschemedependent:last-child .icon-button').click();
  click('Remove');
}

test.each([
  ['at once', []],
  ['with the next tab, once the user has gone on', ['Notes', 'Info']],
])('removing the viewed patient opens the account on its first person %s', (_, [before, after]) => {
  removeViewedPatient();
  answer('AccountDependentEdit', {});
  // Held on to before the user moves on, as a later tab may ask for the people too and
  // `lastRequest` would then give that request instead.
  const people = lastRequest('MedicalSchemeDependentList');
  if (before) click(before);
  people.answer({ medical_scheme_dependent_list_result: [listed(1)] });
  if (after) click(after);
  answer('AccountFull', { account_full_res: [composite(1)] });
  expect(viewedPatient(accountSession.read())?.person_id).toBe(1);
});

// The removed person 2 stays viewed while a note is begun, so that the note is not taken from
// under the user. From another screen the held account does pass to person 1, but without reading
// the account.
test.each([
  ['a note that is begun', 2, () => click('Notes')],
  ['another screen that is opened', 1, () => controller('App').init('Patient')],
])('%s before the viewed patient is removed stays', (_, viewed, goOn) => {
  removeViewedPatient();
  goOn();
  answer('AccountDependentEdit', {});
  // Counted after the removal is answered, so that only a read set off by the new people list
  // would make the numbers differ.
  const reads = requestsFor('AccountFull').length;
  answerPeople(listed(1));
  expect(requestsFor('AccountFull')).toHaveLength(reads);
  expect(viewedPatient(controller('Account').getOpenAccount())?.person_id).toBe(viewed);
});
