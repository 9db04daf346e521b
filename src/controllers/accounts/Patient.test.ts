import { beforeEach, describe, expect, test, vi } from 'vitest';
import { click, enter, grant, host, storeSession, texts } from '../../test/page';
import { answer, lastRequest, requestsFor } from '../../test/server';
import { find } from '../../toolkit';
import { controller } from '../../utils';
import { main } from '../shell/main';

const found = (count: number, name = 'Lee') => ({
  patient_search_results: Array.from({ length: count }, (_, i) => ({
    account_account: { account_uuid: `4@10${i}` },
    account_dependent: [{ person_id: i + 1, person_last_name: name }],
  })),
});

const inputValue = (id: string) => find<HTMLInputElement>(document, `#${id}`).value;

beforeEach(() => storeSession());

describe('the search', () => {
  const shown = () => [
    texts('#patient-result .cell-main').length,
    texts('#patient-result button'),
    texts('#search-validation'),
  ];

  beforeEach(() => {
    controller('App').init('Patient');
    enter({ patient_search_person_last_name: 'Lee' });
    click('Search', find(document, '#patient-search'));
  });

  test('says that it failed', () => {
    lastRequest('PatientSearch').refuse();
    expect(shown()).toEqual([0, [], ['The search could not be completed. Please try again.']]);
  });

  test('keeps its page and its way back when the next one fails or is empty', () => {
    answer('PatientSearch', found(10));
    click('Next');
    answer('PatientSearch', found(10));
    click('Next');
    lastRequest('PatientSearch').refuse();
    expect(shown()[1]).toEqual(['Previous', 'Next']);
    click('Next');
    answer('PatientSearch', found(0));
    expect(shown()).toEqual([11, ['Previous'], ['No results found for selected search criteria.']]);
    click('Previous');
    const offsets = requestsFor('PatientSearch').map(({ fields }) => fields.patient_search_current_ctx);
    expect(offsets).toEqual(['0', '10', '20', '20', '0']);
  });

  test('is left step by step', () => {
    answer('PatientSearch', found(1));
    click('Go Back');
    expect([shown()[0], inputValue('patient_search_person_last_name')]).toEqual([0, 'Lee']);
    click('Go Back');
    expect(main.navigation.cache.currentController).toBe('Dashboard');
  });
});

describe('a new account, on a screen of its own in a practice without locations', () => {
  const person = {
    person_title: 'MS',
    person_first_name: 'Ann',
    person_last_name: 'Lee',
    person_id_number: '8503120123081',
  };

  beforeEach(() => {
    grant('Patient', 'ADD');
    controller('App').init('PatientNew');
    requestsFor('Pos')[0]?.answer({});
    answer('Pos', {});
    answer('PracticeContact', {});
    enter({ account_type: '2', account_uuid: 'A7', ...person });
  });

  test('keeps the typed reference, and opens with the ids that it was given', () => {
    expect(lastRequest('AccountRef').fields).toEqual({ account_ref_practice_id: 'session' });
    answer('AccountRef', { account_ref_id: '000200' });
    click('Save Patient Account');
    expect(lastRequest('PatientNew').fields['patient_new_account[account_uuid]']).toBe('A7');
    answer('PatientNew', {
      patient_new_account: { account_id: 30 },
      patient_new_account_dependent: [{ person_id: 31 }],
    });
    expect(controller('Account').getOpenAccount()).toMatchObject({
      account_account: { account_id: 30, account_uuid: 'A7' },
      account_dependent: [{ person_id: 31, person_first_name: 'Ann' }],
    });
    expect(texts('#alert-content')).toEqual(['New Account Made']);
  });

  test('that is stored late does not open over other work', () => {
    click('Save Patient Account');
    controller('App').init('Patient');
    answer('PatientNew', { patient_new_account: { account_id: 30 } });
    expect(controller('Account').getOpenAccount()).toBeUndefined();
    expect(texts('#alert-content')).toEqual(['Your Earlier Request Has Been Carried Out']);
  });

  test('may not have "@" in its reference', () => {
    enter({ account_uuid: '4@7' });
    click('Save Patient Account');
    expect([texts('.message'), requestsFor('PatientNew')]).toEqual([['Invalid Input, Invalid Characters.'], []]);
  });

  test('does not become a private one for want of a scheme', () => {
    enter({ account_type: '1' });
    click('Save Patient Account');
    expect(texts('.message')).toEqual([expect.stringContaining('must be loaded before you can save')]);
    lastRequest('MedicalSchemeAdmin').answer([{ medical_scheme_admin_id: 1, medical_scheme_admin_name: 'Karoo' }]);
    click('Save Patient Account');
    expect(texts('.message')).toEqual(['Choose the scheme, or Private Account as the account type.']);
    expect([document.activeElement?.id, requestsFor('PatientNew')]).toEqual(['medical_scheme_admin_id', []]);
    enter({ account_type: '2' });
    click('Save Patient Account');
    expect(requestsFor('PatientNew')).toHaveLength(1);
  });

  test.each([
    ['person id', 'Invalid input, a duplicate RSA ID was found on system.'],
    ['person details', 'Invalid input, a duplicate Patient was found on system.'],
  ])('is refused for the same %s', (reason, message) => {
    click('Save Patient Account');
    lastRequest('PatientNew').refuse(`The account was not created: the system already has the same ${reason}`);
    expect(texts('.message')).toEqual([message]);
  });
});

describe('the picker', () => {
  const picked = vi.fn();

  beforeEach(() => {
    picked.mockClear();
    controller('PatientNew').handleSetViewInput({ el: host() }, picked);
  });

  test('names the location only when one is chosen', () => {
    enter({ patient_search: 'Le' });
    main.location = '4';
    enter({ patient_search: 'Lee' });
    expect(requestsFor('PatientSearch').map(({ fields }) => fields)).toEqual([
      { patient_search_account_uuid: 'Le' },
      { patient_search_account_uuid: 'Lee', patient_search_location_id: '4' },
    ]);
  });

  test.each([
    [1, [expect.stringMatching(/^Lee.*Annex$/)], []],
    [0, [], ['No results found for selected search criteria.']],
  ])('and its dialog, where this location has nobody, ask for all, and find %i', (count, rows, told) => {
    main.location = '5';
    const elsewhere = found(count).patient_search_results.map((row) => ({
      ...row,
      account_location: { pos_location: 'Annex' },
    }));
    const answerBoth = () => {
      answer('PatientSearch', found(0));
      answer('PatientSearch', { patient_search_results: elsewhere });
    };
    enter({ patient_search: 'Lee' });
    answerBoth();
    expect(lastRequest('PatientSearch').fields).toEqual({ patient_search_account_uuid: 'Lee' });
    const input = find(document, '#patient_search');
    input.focus();
    for (const _ of [1, 2]) input.dispatchEvent(new KeyboardEvent('keydown', { key: 'Enter', bubbles: true }));
    expect([picked.mock.calls, texts('.cell-main')]).toEqual([[], rows]);

    find(document, '#patient_search_icon').click();
    enter({ patient_search_person_last_name: 'Lee' });
    click('Search');
    answerBoth();
    expect([texts('dialog .row:not(.row-heading) .cell-main'), texts('dialog .message')]).toEqual([rows, told]);
  });

  test('shows only the answer to the latest request, whatever the others echo', () => {
    for (const patient_search of ['1', '10', '1']) enter({ patient_search });
    const [first, second, third] = requestsFor('PatientSearch');
    third?.answer(found(2, 'Latest'));
    for (const late of [second, first]) late?.answer({ ...found(1, 'Late'), patient_search_account_uuid: '1' });
    click('101');
    expect(picked.mock.calls).toEqual([[null, found(2, 'Latest').patient_search_results[1]]]);
    expect(texts('.row')).toEqual([]);
  });

  test("answers with the search dialog's pick, and drops the live search that was out", () => {
    enter({ patient_search: '1' });
    find(document, '#patient_search_icon').click();
    answer('PatientSearch', found(1, 'Late'));
    enter({ patient_search_person_last_name: 'Lee' });
    click('Search');
    answer('PatientSearch', found(1));
    click('100');
    expect(picked.mock.calls).toEqual([[null, found(1).patient_search_results[0]]]);
    expect([inputValue('patient_search'), texts('.row'), texts('dialog')]).toEqual(['', [], []]);
  });
});
