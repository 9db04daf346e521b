/*
 * Plays the account's tabs as a user would: a test opens an account, clicks, types, and reads
 * texts from the page. Requests wait until the test answers or refuses them, so it decides what
 * arrives late and which screen is open by then. Order therefore matters: the people are answered
 * before a list of employers is. The upload tests replace `utils.file.handleSet`, and so decide
 * when an upload ends and with what.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest';
import type { Data } from '../../models';
import { click, enter, storeSession, texts } from '../../test/page';
import { openAccount } from '../../test/people';
import { answer, lastRequest, requestsFor } from '../../test/server';
import { find } from '../../toolkit';
import { controller, utils } from '../../utils';
import { main } from '../shell/main';

const inputOf = (id: string) => find<HTMLInputElement>(document, `#${id}`);

/**
 * Calling it again with another reference plays the user moving on to another account, while
 * requests of the former one may still be unanswered.
 */
function openTab(tab: string, account_uuid = '1@A'): void {
  const account = {
    account_account: { account_uuid },
    account_dependent: [{ person_id: 1, person_first_name: 'Ann', person_last_name: 'Tau' }],
    account_status: { account_status_name: 'active' },
  };
  openAccount(account);
  click(tab);
}

/**
 * Ids count from 1 but the select's values from 0: choosing '0' means Ann, person 1, and '1' means
 * Bea, person 2.
 */
function answerPeople(): void {
  const medical_scheme_dependent_list_result = ['Ann', 'Bea'].map((name, i) => ({
    medical_scheme_dependent_person_id: i + 1,
    medical_scheme_dependent_person_first_name: name,
  }));
  answer('MedicalSchemeDependentList', { medical_scheme_dependent_list_result });
}

beforeEach(() => storeSession());

test.each([
  [null, []],
  ['Brooklyn <Rooms>', ['Only the bills of one location are shown: Brooklyn <Rooms>']],
])('the history at the location %s says what narrows it', (locationName, notes) => {
  // A null name makes the location null too, the case without a note. The angle brackets in the
  // other name must come out as plain text.
  Object.assign(main, { location: locationName && '4', locationName });
  openTab('History');
  answer('BillList', { bill_list_results: [] });
  expect(texts('#accounthistory-content .note')).toEqual(notes);
});

describe('SMS', () => {
  function answerPhones(...descriptions: string[]): void {
    const phone_list_result = descriptions.map((phone_description, i) => ({
      phone_description,
      phone_number: `08200${i}`,
    }));
    answer('PhoneList', { phone_list_result });
  }

  // The entry 'cell' has 082000 and is passed over, because case counts; the first 'Cell' has
  // 082001.
  test('goes to the first "Cell" entry, and holds 200 characters at most', () => {
    openTab('SMS');
    answerPhones('cell', 'Cell', 'Cell');
    enter({ sms_message: 'x'.repeat(201) });
    click('Send SMS');
    expect(texts('#smsnew-validation')[0]).toContain('200 max');
    // 202 characters are typed, but the spaces at both ends do not count, so 200 are sent.
    // Comparing the whole list of requests also shows that the refused text of 201 was never
    // posted.
    enter({ sms_message: ` ${'x'.repeat(200)} ` });
    click('Send SMS');
    expect(requestsFor('SmsNew').map((request) => request.fields)).toEqual([
      {
        sms_new_account_uuid: '1@A',
        sms_new_person: 'Ann Tau',
        'sms_new_sms[sms_phone_number]': '082001',
        'sms_new_sms[sms_message]': 'x'.repeat(200),
      },
    ]);
  });

  test('phones that could not be read are not a missing cell number', () => {
    openTab('SMS');
    lastRequest('PhoneList').refuse();
    expect(texts('#accountsms-smsnew')).toEqual(['Not everything could be loaded. Please try again.']);
  });

  // Both forms have the same fields, so an answer to A's message that cleared or redrew the form
  // would lose what was typed for B.
  test("a late answer leaves the next account's form alone", () => {
    openTab('SMS');
    answerPhones('Cell');
    enter({ sms_message: 'For A' });
    click('Send SMS');
    openTab('SMS', '1@B');
    answerPhones('Home', 'Cell');
    enter({ sms_message: 'For B' });
    // B's message is not sent yet, so this answers A's request.
    answer('SmsNew', {});
    click('Send SMS');
    expect(lastRequest('SmsNew').fields).toMatchObject({
      sms_new_account_uuid: '1@B',
      'sms_new_sms[sms_message]': 'For B',
    });
  });

  test('without the privilege the tab before stays, and stays marked', () => {
    storeSession({}, ['DashboardZephraOnline']);
    openTab('Notes');
    const marked = () => texts('[aria-current]');
    const before = marked();
    click('SMS');
    // Without this check the next one would also pass if no tab were marked at all, before or
    // after the click.
    expect(before).toContain('Notes');
    expect(marked()).toEqual(before);
    expect(texts('#notenew')).toHaveLength(1);
    expect(requestsFor('SmsList')).toEqual([]);
  });
});

describe('employers', () => {
  const entry: Data<'PatientEmployer'> = {
    patient_employer_employer: {
      employer_id: 5,
      employer_employer_name: 'Boss',
      employer_employee_number: 'E1',
      employer_company_name: 'Works',
      employer_company_reg_number: 'R1',
    },
    patient_employer_employer_claim: {
      employer_claim_id: 6,
      employer_claim_number: 'C1',
      employer_claim_injury_date: '2024-03-07T00:00:00',
    },
  };

  // The list is answered twice, since clicking an entry asks for it again: `row` is what the list
  // shows, `stored` what the form opens with. `row` needs the company name 'Works', which is what
  // gets clicked.
  function openEntry(row: Data<'PatientEmployer'>, stored = row): void {
    openTab('Employer');
    answerPeople();
    answer('PatientEmployerList', { patient_employer_list_result: [row] });
    click('Works');
    answer('PatientEmployerList', { patient_employer_list_result: [stored] });
  }

  test('a refused update keeps what was typed, and a removal sends the entry as it is stored', () => {
    openEntry(entry);
    inputOf('employer_claim_injury_date').focus();
    expect(texts('.date-picker-popup')).toHaveLength(1);
    enter({ employer_claim_injury_date: '7/3/24' });
    click('Save');
    expect(texts('#patientemployernew-validation')).toEqual(['Invalid input, date required.']);
    // Slashes are accepted when the year comes first, and the date is sent as 2024-03-08.
    enter({ employer_claim_injury_date: '2024/03/08', employer_company_name: 'Mill' });
    click('Save');
    expect(lastRequest('PatientEmployerEdit').fields).toMatchObject({
      'patient_employer_edit_employer[employer_id]': '5',
      'patient_employer_edit_employer[employer_company_name]': 'Mill',
      'patient_employer_edit_employer_claim[employer_claim_id]': '6',
      'patient_employer_edit_employer_claim[employer_claim_injury_date]': '2024-03-08',
    });
    lastRequest('PatientEmployerEdit').refuse();
    expect(inputOf('employer_company_name').value).toBe('Mill');
    expect(document.body.textContent).not.toContain('Account Updated');

    // The form still says 'Mill' here, from the refused update. The removal must carry 'Works',
    // the name last answered.
    click('Delete');
    click('Proceed');
    expect(lastRequest('PatientEmployerEdit').fields).toMatchObject({
      patient_employer_edit_active: 'false',
      'patient_employer_edit_employer[employer_company_name]': 'Works',
    });
  });

  // Both rows share employer 5 and neither claim has an id, so a lookup by ids alone would find C1
  // for either click.
  test('of two claims without ids, the one that is clicked opens', () => {
    const patient_employer_list_result = ['C1', 'C2'].map((employer_claim_number) => ({
      ...entry,
      patient_employer_employer_claim: { employer_claim_number },
    }));
    openTab('Employer');
    answerPeople();
    answer('PatientEmployerList', { patient_employer_list_result });
    click('C2');
    answer('PatientEmployerList', { patient_employer_list_result });
    expect(inputOf('employer_claim_number').value).toBe('C2');
  });

  test('an entry opens as it is stored, whatever the list shows', () => {
    openEntry(entry, {
      ...entry,
      patient_employer_employer: { ...entry.patient_employer_employer, employer_company_name: 'Mill' },
    });
    expect(inputOf('employer_company_name').value).toBe('Mill');
  });

  // Only the claim's id is missing; the employer still has its own. That is enough for Save to
  // post a new entry instead of an edit. The stored injury date loses its time on the way.
  test('an entry that lacks an id cannot be deleted, and is saved as a new one', () => {
    openEntry({
      ...entry,
      patient_employer_employer_claim: { ...entry.patient_employer_employer_claim, employer_claim_id: undefined },
    });
    expect(texts('#patientemployernew-delete')).toEqual([]);
    click('Save');
    expect(lastRequest('PatientEmployerNew').fields).toMatchObject({
      'patient_employer_new_person[person_id]': '1',
      'patient_employer_new_employer_claim[employer_claim_injury_date]': '2024-03-07',
    });
  });

  test("one person's late list is not drawn under another", () => {
    openTab('Employer');
    answerPeople();
    // Kept before the choice changes, because `lastRequest` then returns Bea's request. The late
    // answer holds a row, so drawing it would show.
    const annsList = lastRequest('PatientEmployerList');
    enter({ medical_scheme_dependent: '1' });
    annsList.answer({ patient_employer_list_result: [entry] });
    expect(texts('#patientemployer-list .row')).toEqual([]);
    expect(lastRequest('PatientEmployerList').fields.patient_employer_list_person_id).toBe('2');
  });
});

test.each([
  ['1@A', 1, []],
  ['1@B', 0, [expect.stringMatching(/^Ann Tau, A: The documents were not added/)]],
])("an upload for 1@A that ends on %s's screen is recorded %i times", (reference, times, told) => {
  // The replacement does nothing, which leaves the upload running until the test calls the
  // callback, its third argument, itself.
  const upload = vi.spyOn(utils.file, 'handleSet').mockImplementation(() => {});
  openTab('Documents');
  controller('DocumentNew').handleDoDocumentNewUi(new FormData());
  // Opens the account anew even for 1@A. There the upload is still recorded once, whereas on 1@B's
  // screen a message naming Ann and A takes the place of the record.
  openTab('Notes', reference);
  upload.mock.lastCall?.[2](null, { document_document: [{ document_location: 'a/b.pdf' }] });
  expect(requestsFor('DocumentNew')).toHaveLength(times);
  expect(texts('.debug-advice')).toEqual(told);
});

test('the next upload is for the same person, unless another patient was chosen since', () => {
  // Calls back at once, so the upload has ended before the next click.
  vi.spyOn(utils.file, 'handleSet').mockImplementation((_form, _type, cb) => cb(null, { document_document: [] }));
  const owner = () => find<HTMLSelectElement>(document, '#documentnew select').value;
  openTab('Documents');
  answerPeople();
  enter({ medical_scheme_dependent: '0' });
  controller('DocumentNew').handleDoDocumentNewUi(new FormData());
  click('Documents');
  answerPeople();
  expect(owner()).toBe('0');
  click('Employer');
  answerPeople();
  // Choosing Bea on another tab ends the memory of Ann: the documents' select falls back to
  // 'Default' instead of '0'.
  enter({ medical_scheme_dependent: '1' });
  click('Documents');
  answerPeople();
  expect(owner()).toBe('Default');
});

test('an upload that fails says so beside its files, and records nothing', () => {
  vi.spyOn(utils.file, 'handleSet').mockImplementation((_form, _type, cb) => cb(' - error', null));
  openTab('Documents');
  controller('DocumentNew').handleDoDocumentNewUi(new FormData());
  expect(texts('#documentnew-validation')[0]).toContain('Nothing was uploaded.');
  expect(requestsFor('DocumentNew')).toEqual([]);
});
