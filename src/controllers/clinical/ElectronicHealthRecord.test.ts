/*
 * Drives the health record page through its visible controls, with a test server whose requests
 * stay open until a test answers or refuses them. That lets the tests choose the order of events:
 * answers that come after the person was changed, refused saves, and looks at another pane in
 * between. The setup opens the page for an account with the right to add entries; the people, the
 * list and the charts are then answered where a test needs them.
 */
import { beforeEach, expect, test } from 'vitest';
import { click, enter, grant, storeSession, texts } from '../../test/page';
import { answer, lastRequest, requestsFor } from '../../test/server';
import { find } from '../../toolkit';
import { controller } from '../../utils';

const account = { account_account: { account_uuid: '1@1' }, account_dependent: [{ person_id: 1 }] };
/**
 * The person select works with positions, not ids: entering '1' chooses the second person, whose
 * id is 2.
 */
const people = [1, 2].map((medical_scheme_dependent_person_id) => ({ medical_scheme_dependent_person_id }));

beforeEach(() => {
  storeSession();
  grant('ElectronicHealthRecord', 'ADD');
  const accountElectronicHealthRecord = { account_electronic_health_record_account: account };
  controller('App').init('AccountElectronicHealthRecord', { accountElectronicHealthRecord });
});

const answerPeople = () => answer('MedicalSchemeDependentList', { medical_scheme_dependent_list_result: people });
const choosePane = (name: string) => click(name, find(document, '#menu-qov-sub-items'));

/**
 * Fills in a fresh form and clicks save, but leaves the `ElectronicHealthRecordNew` request
 * unanswered, so that the caller decides how the save ends.
 */
function saveNewEntry(): void {
  click('New Clinical Record');
  enter({ diagnosis_search: 'I10' });
  answer('DiagnosisSearch', { diagnosis_search_results: [{ diagnosis_code: 'I10' }] });
  click('I10');
  const form = find(document, '.vital-signs');
  for (const input of form.querySelectorAll('[inputmode]')) enter({ [input.id]: '5' });
  click('Save Clinical Data');
}

test("late answers for one person reach neither the next one's list nor her form", () => {
  answerPeople();
  // Held back here, to be answered only after the second person has been chosen.
  const firstList = lastRequest('ElectronicHealthRecordList');
  saveNewEntry();
  enter({ medical_scheme_dependent: '1' });
  const entry = { electronic_health_record_diagnosis: [{ diagnosis_code: 'B20' }] };
  firstList.answer({ electronic_health_record_list_result: [entry] });
  answer('ElectronicHealthRecordNew', {});
  expect(texts('#app').join()).not.toContain('B20');
  // The save for the first person did succeed, so it is told in an alert instead of by a refreshed
  // list.
  expect(texts('#alert-content')).toEqual(['Your Earlier Request Has Been Carried Out']);

  saveNewEntry();
  const persons = requestsFor('ElectronicHealthRecordNew').map(
    ({ fields }) => fields.electronic_health_record_new_person_id,
  );
  expect(persons).toEqual(['1', '2']);
});

test("an added diagnosis leaves a colleague's corrected reading as it is", () => {
  answerPeople();
  grant('ElectronicHealthRecord', 'EDIT');
  const entry = (blood_glucose_total: string) => ({
    electronic_health_record: { electronic_health_record_id: 4 },
    electronic_health_record_diagnosis: [{ diagnosis_code: 'E11' }],
    electronic_health_record_blood_glucose: { blood_glucose_id: 8, blood_glucose_total },
  });
  answer('ElectronicHealthRecordList', { electronic_health_record_list_result: [entry('60')] });
  click('E11');
  click('Edit Clinical Data');
  // Edit reads the list again, and by now the reading has been corrected from 60 to 6. The form
  // has to start from the 6, or the next save would bring the 60 back.
  answer('ElectronicHealthRecordList', { electronic_health_record_list_result: [entry('6')] });
  expect(find(document, '#blood_glucose_total')).toMatchObject({ value: '6', disabled: false });
});

test('no pane stands under a select that could not be read, which the next choice of a tab reads again', () => {
  lastRequest('MedicalSchemeDependentList').refuse();
  expect(document.querySelector('#electronichealthrecord, #electronichealthrecorddashboard')).toBeNull();
  choosePane('History');
  answerPeople();
  // The tab sent a second request for the people, and its answer selects the first person, so the
  // chart asks for id 1.
  expect(lastRequest('ChartBmi').fields.chart_bmi_person_id).toBe('1');
});

test('what is typed outlasts a look at the charts, which are drawn anew after a save or a failure', () => {
  answerPeople();
  enter({ medical_scheme_dependent: '1' });
  click('New Clinical Record');
  enter({ bmi_weight: '82' });
  choosePane('History');
  choosePane('Clinical');
  expect(find(document, '#bmi_weight')).toMatchObject({ value: '82' });
  choosePane('History');
  // Going back to the charts sends no second request, although the first is still unanswered.
  expect(requestsFor('ChartBmi')).toHaveLength(1);

  choosePane('Clinical');
  saveNewEntry();
  answer('ElectronicHealthRecordNew', {});
  choosePane('History');
  // The stored entry makes the charts out of date, so the next look asks again, for the same
  // person 2.
  expect(requestsFor('ChartBmi').map(({ fields }) => fields.chart_bmi_person_id)).toEqual(['2', '2']);

  lastRequest('ChartBmi').refuse();
  choosePane('History');
  expect(requestsFor('ChartBmi')).toHaveLength(3);
});

test('a refused entry stays, and can be saved again', () => {
  answerPeople();
  saveNewEntry();
  const refused = lastRequest('ElectronicHealthRecordNew');
  refused.refuse();
  click('Save Clinical Data');
  // Equal fields in both requests show that the refusal left the form's values untouched.
  expect(requestsFor('ElectronicHealthRecordNew').map(({ fields }) => fields)).toEqual([
    refused.fields,
    refused.fields,
  ]);
});

test('nothing can be typed or opened while an entry is being saved, until that ends', () => {
  // An element counts as locked when it or one of its ancestors is inert. The selectors cover both
  // the form and the list beside it.
  const isLocked = () =>
    ['#bmi_weight', '#diagnosis_search', '#electronichealthrecord-list'].map(
      (selector) => !!find(document, selector).closest('[inert]'),
    );
  answerPeople();
  saveNewEntry();
  // Closing the dialog must not unlock the page, because the request is still on its way. Its end
  // does that.
  find(document, 'dialog .close-cross').click();
  expect(isLocked()).toEqual([true, true, true]);
  lastRequest('ElectronicHealthRecordNew').refuse();
  expect(isLocked()).toEqual([false, false, false]);
});
