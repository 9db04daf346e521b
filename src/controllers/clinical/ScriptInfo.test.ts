/*
 * Tests the writing of a prescription, from copying an old one out of the history to publishing
 * and printing it. The setup opens the page for an account and copies the prescription 'old' into
 * it, so the tests start with one medicine and two diagnoses, while the request for the people is
 * still open. A test that needs a patient answers that request first. Requests stay open until a
 * test ends them, which is how late, refused and timed-out answers are played through.
 */
import { beforeEach, expect, test } from 'vitest';
import type { DependantRow } from '../../models/membership/records';
import { click, consoleLines, enter, grant, storeSession, texts } from '../../test/page';
import { answer, lastRequest, requestsFor } from '../../test/server';
import { find } from '../../toolkit';
import { controller, revived } from '../../utils';

const account = {
  account_account: { account_uuid: '1@1' },
  account_dependent: [{ person_id: 1, person_first_name: 'Themba' }],
};
/**
 * The differences matter: the first person has a medical scheme plan, the second has none, and the
 * third shares the first one's name but not the id. The select takes positions, so entering '1'
 * chooses id 2.
 */
const people: DependantRow[] = [
  { medical_scheme_dependent_person_id: 1, medical_scheme_dependent_medical_scheme: { medical_scheme_plan_id: 5 } },
  { medical_scheme_dependent_person_id: 2, medical_scheme_dependent_person_first_name: 'Ayanda' },
  {
    medical_scheme_dependent_person_id: 3,
    medical_scheme_dependent_person_first_name: 'Themba',
    medical_scheme_dependent_person_dob: '2015-02-17',
  },
];
/** As a server keeps what was posted: all texts. */
const stored = {
  script_new_script: { script_uuid: 'old' },
  script_new_account_dependent: { person_id: '9' },
  script_new_script_meta: { script_meta_is_acute: 'false', script_meta_dos: '2020-01-01' },
  script_new_diagnosis: [
    { diagnosis_id: '1', diagnosis_code: 'I10' },
    { diagnosis_id: '2', diagnosis_code: 'E11.9' },
  ],
  script_new_medicine: [{ script_item_name: 'Metformin', script_item_qty: '1 box', script_item_diagnosis: '2' }],
};

const answerPeople = () => answer('MedicalSchemeDependentList', { medical_scheme_dependent_list_result: people });

/**
 * The first diagnosis has no description and the second has one, so that both ways of naming them
 * are covered.
 */
const history = [
  {
    script_uuid: 'old',
    script_account_dependent: { person_id: 1, person_first_name: 'Themba' },
    script_diagnosis: [{ diagnosis_code: 'I10' }, { diagnosis_code: 'J06', diagnosis_description: 'Cold' }],
  },
  { script_uuid: 'hers', script_account_dependent: { person_id: 2, person_first_name: 'Ayanda' } },
];

/**
 * Answers with the same `stored` draft whichever name is clicked. What differs between two copies
 * is therefore the person in the history row and the chosen action, not the medicines.
 */
function copy(name: string, action = 'Copy Full Script'): void {
  click(name, find(document, '#scripthistory'));
  click(action);
  lastRequest('Script').answer([{ script_blob: JSON.stringify(stored) }]);
}

beforeEach(() => {
  storeSession();
  grant('Script', 'EDIT');
  controller('App').init('AccountScript', { accountScript: { account_script_account: account } });
  // The history has to be on the page before `copy` can click a name in it.
  answer('ScriptList', { script_list_result: history });
  copy('Themba');
});

test('the history names a diagnosis without a description by its code', () => {
  expect(texts('#scripthistory').join()).toContain('I10, J06 Cold.');
});

test("another person's medicines are copied only once that is confirmed, with both names", () => {
  const lines = () => texts('#scriptinfo-invoiceitem .script-item').length;
  // Copying a header brings no medicines, so no question is asked, and the line copied in the
  // setup is gone.
  copy('Ayanda', 'Copy Header');
  expect([lines(), texts('dialog')]).toEqual([0, []]);
  copy('Ayanda');
  // The question names the person copied from first and the present patient second. No line is
  // added while it is open.
  expect([lines(), texts('dialog p')]).toEqual([0, [expect.stringMatching(/Ayanda.*Themba/)]]);
  click('Go Back', find(document, 'dialog'));
  expect(lines()).toBe(0);
  copy('Ayanda');
  click('Proceed');
  expect([lines(), texts('dialog')]).toEqual([1, []]);

  answerPeople();
  // Now person 2 is the patient, so her own prescription is copied without a question, and the one
  // of person 1 asks.
  enter({ medical_scheme_dependent: '1' });
  copy('Ayanda');
  expect(texts('dialog')).toEqual([]);
  copy('Themba');
  expect(texts('dialog p')).toEqual([expect.stringMatching(/Themba.*Ayanda/)]);
  click('Go Back', find(document, 'dialog'));

  enter({ medical_scheme_dependent: '2' });
  copy('Themba');
  // Patient and source have the same first name here but different ids, so the question still
  // comes. The date of birth tells the two apart.
  expect(texts('dialog p')).toEqual([expect.stringMatching(/Themba\..*Themba, 2015-02-17\?/)]);
});

test('a copy that comes late does not replace what was prescribed since', () => {
  click('Themba', find(document, '#scripthistory'));
  click('Copy Full Script');
  // Takes away the loading screen, so that the test can go on typing while the copy is still being
  // read.
  controller('Loading').removeViewFullscreen();
  find(document, '#scriptitem_search').focus();
  enter({ scriptitem_search: 'amox' });
  answer('MedicineSearch', { medicine_search_results: [{ medicine_name: 'Amoxicillin' }] });
  click('Amoxicillin');
  // The copy arrives only after a medicine was added by hand. It has to be dropped, with a
  // message, and the added medicine kept.
  lastRequest('Script').answer([{ script_blob: JSON.stringify(stored) }]);
  expect(texts('#scriptinfo-invoiceitem .script-item').join()).toContain('Amoxicillin');
  expect(consoleLines()).toEqual([expect.stringContaining('You have gone on in the meantime')]);
});

test('a copy that takes too long is told', () => {
  click('Themba', find(document, '#scripthistory'));
  click('Copy Full Script');
  // Called by hand, so that the test need not wait for a real time-out.
  lastRequest('Script').ontimeout?.();
  expect(consoleLines()).toEqual([expect.stringContaining('Not everything could be loaded')]);
});

// 31 February does not exist, the second text has a time after the day, and the third is empty:
// all three get the same message and send nothing. A day far ahead is published, so a future date
// is allowed here, unlike in a health record's date of service.
test.each([
  ['31/02/26', false],
  ['2026-12-20 10:00', false],
  ['', false],
  ['2099-01-01', true],
])('with the date "%s", the prescription is published: %s', (script_meta_dos, published) => {
  answerPeople();
  enter({ script_meta_dos });
  click('Complete Script');
  expect([requestsFor('ScriptNew').length === 1, texts('.message')]).toEqual([
    published,
    published ? [] : ['Invalid input, date required.'],
  ]);
  expect(find(document, '#script_meta_dos').matches('[aria-invalid]')).toBe(!published);
});

// The people are left unanswered on purpose. The copied draft names person 9, who must not stand
// in for a patient chosen in the select.
test("nothing is published before the select has a patient, not even for a copy's", () => {
  click('Complete Script');
  expect(texts('dialog').join()).toMatch(/Input required\./i);
  expect(requestsFor('ScriptNew')).toEqual([]);
});

test('a private person keeps nothing of the member chosen before, and a removed diagnosis leaves its lines', () => {
  answerPeople();
  // Person 1, with a plan, was selected when the people arrived. Changing to person 2, who has
  // none, must take the medical scheme fields out of what is posted and make the type 'account'.
  enter({ medical_scheme_dependent: '1' });
  // The copied medicine refers to this diagnosis by its id '2'. Deleting it has to remove that
  // reference but leave the medicine, which is why the quantity is still expected below.
  click('E11.9', find(document, '#scriptinfo-diagnosisoutput'));
  click('Delete Item');
  click('Complete Script');
  const { fields } = lastRequest('ScriptNew');
  expect(fields).toMatchObject({
    'script_new_account_dependent[person_id]': '2',
    'script_new_type[script_type_name]': 'account',
    'script_new_script_meta[script_meta_is_acute]': 'false',
    'script_new_medicine[0][script_item_qty]': '1 box',
  });
  // The uuid of the copied prescription must not be sent either, as a new one is being published.
  expect(Object.keys(fields).join()).not.toMatch(/script_new_medical_|script_item_diagnosis|script_uuid/);
});

test('a click on its own tab leaves the prescription as it is', () => {
  answerPeople();
  enter({ medical_scheme_dependent: '1' });
  click('Info', find(document, '#menu-qov-sub-items'));
  click('Complete Script');
  // Person 2 and the copied medicine are both still there, so the click did not start the page
  // afresh.
  expect(lastRequest('ScriptNew').fields).toMatchObject({
    'script_new_account_dependent[person_id]': '2',
    'script_new_medicine[0][script_item_name]': 'Metformin',
  });
});

test('its own tab asks again for people who could not be read, and leaves the rest as it is', () => {
  lastRequest('MedicalSchemeDependentList').refuse();
  click('Info', find(document, '#menu-qov-sub-items'));
  // One request from the opening of the page, and one from the click on the tab.
  expect(requestsFor('MedicalSchemeDependentList')).toHaveLength(2);
  answerPeople();
  click('Complete Script');
  expect(lastRequest('ScriptNew').fields).toMatchObject({
    'script_new_account_dependent[person_id]': '1',
    'script_new_medicine[0][script_item_name]': 'Metformin',
  });
});

test('nothing can be edited while it is being published, until that fails', () => {
  // Looks for an inert ancestor, or the element itself, in two places: the prescription's lines
  // and the patient's part.
  const isLocked = () =>
    ['invoiceitem', 'patientedit'].map((name) => !!find(document, `#scriptinfo-${name}`).closest('[inert]'));
  answerPeople();
  click('Complete Script');
  expect(isLocked()).toEqual([true, true]);
  lastRequest('ScriptNew').refuse();
  expect(isLocked()).toEqual([false, false]);
});

test('an answer without a reference is a failure', () => {
  answerPeople();
  click('Complete Script');
  // The request itself succeeds, but the answer holds nothing except `script_active`. It has to be
  // reported once, and the menu must still offer to complete the prescription.
  answer('ScriptNew', { script_new_script: { script_active: true } });
  expect([consoleLines().length, texts('dialog'), texts('#scriptinfo-menu')]).toEqual([1, [], ['Complete Script']]);
});

// Both ways of failing must look the same: one line in the console, no dialog left open, and
// nothing in the print area.
test.each([
  ['an answer without a prescription', () => answer('ReportScript', {})],
  ['a time-out', () => lastRequest('ReportScript').ontimeout?.()],
])('%s prints nothing, and is reported', (_name, end) => {
  controller('ReportScript').handleSetViewPrint({ reportScript: { report_script_script_uuid: 'old' } });
  end();
  expect([consoleLines().length, texts('dialog'), find(document, '#print').innerHTML]).toEqual([1, [], '']);
});

test('an older live answer never replaces a newer one', () => {
  find(document, '#scriptitem_search').focus();
  for (const typed of ['amo', 'amox']) enter({ scriptitem_search: typed });
  const [older, newer] = requestsFor('MedicineSearch');
  // Answered in reverse order: the result for 'amox' is already on show when the one for 'amo'
  // comes in, and it has to stay.
  newer?.answer({ medicine_search_results: [{ medicine_name: 'Newer' }] });
  older?.answer({ medicine_search_results: [{ medicine_name: 'Older' }] });
  expect(texts('#scriptitemnew-result .cell-main')).toEqual(['Newer']);
});

test('a failed search for the patient is reported, and an older one that is answered late shows nobody', () => {
  controller('App').init('ScriptNew');
  for (const search_criteria of ['Essop', 'Ndlovu']) {
    enter({ search_criteria });
    find<HTMLFormElement>(document, '#scriptnew form').requestSubmit();
  }
  const [older, newer] = requestsFor('AccountSearch');
  // The refusal ends the latest search. The older answer that follows does hold an account, but
  // for a name that is no longer the one searched for, so the result stays empty.
  newer?.refuse();
  older?.answer({ account_search_results: [account] });
  expect(consoleLines().join()).toContain('Refused.');
  expect(texts('#scriptnew-accountresult')).toEqual(['']);
});

// Both pages need an account to work on, and `init` is called here without one.
test.each(['AccountScript', 'AccountElectronicHealthRecord'])('%s without an account leads to the patients', (name) => {
  controller('App').init(name);
  expect(document.querySelector('#patient-wrapper')).not.toBeNull();
});

test('Go Back offers no discarding of a prescription that is on its way to the server', () => {
  controller('App').init('ScriptNewAccount', { scriptNew: revived('ScriptNew', stored) });
  click('Complete Script');
  // Closes the dialog while the request is still open, so that Go Back can be reached.
  find(document, 'dialog .close-cross').click();
  click('Go Back');
  // One request was sent, the page has been left, and no dialog asks about discarding.
  expect([requestsFor('ScriptNew').length, texts('dialog, #scriptnewaccount')]).toEqual([1, []]);
});
