/*
 * Plays the family check from the opened tab to publication against a simulated page and server.
 * `open` draws the tab and answers the first read of the people, `submit` goes through question
 * and post, and each test then answers or fails the next request by hand. The order counts,
 * because the submit button exists only once a main member has been read. Timers are faked, since
 * the result is asked for four seconds after the post is answered.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import type { Data } from '../../models';
import { click, consoleLines, grant, host, storeSession, texts } from '../../test/page';
import { personRow } from '../../test/people';
import { answer, lastRequest, requestsFor } from '../../test/server';
import { find } from '../../toolkit';
import { controller } from '../../utils';

/**
 * The code '00' goes with a main member in these tests, while '01' in `found` does not.
 */
const people = [personRow(1, 'Ayanda', '00')];
const found = [personRow(2, 'Busi', '01')];
const account_account = { account_uuid: '1@7' };

/**
 * The tab draws its overview only when the people have arrived, so the list is answered here
 * before a test can click anything.
 */
function open(cb = vi.fn()): HTMLElement {
  const el = host();
  controller('FamilyCheck').handleSetView({ el, familyCheck: { family_check_account: { account_account } } }, cb);
  answer('MedicalSchemeDependentList', { medical_scheme_dependent_list_result: people });
  return el;
}

/**
 * The default answer carries a `family_check_new_res_uuid`; without one the result would never be
 * asked for.
 */
function submit(
  submitted: Data<'FamilyCheckNew'> = { family_check_new_id: 9, family_check_new_res_uuid: 'key' },
): void {
  click('Submit Family Check');
  click('Proceed');
  // The people read by the tab travel inside the account, so the first of them sits at index 0.
  expect(lastRequest('FamilyCheckNew').fields).toMatchObject({
    'family_check_new_account[tmp_account_medical_dependent][0][medical_scheme_dependent_person_id]': '1',
  });
  answer('FamilyCheckNew', submitted);
}

beforeEach(() => {
  vi.useFakeTimers();
  storeSession();
  grant('FamilyCheck', 'DO');
});

test('people who are not known yet are read first, and without a main member no check is offered', () => {
  controller('FamilyCheck').handleSetView(
    { el: host(), familyCheck: { family_check_account: { account_account } } },
    vi.fn(),
  );
  // Busi has the code '01', so the list is not empty and still holds no main member.
  answer('MedicalSchemeDependentList', { medical_scheme_dependent_list_result: found });
  expect(texts('#familycheck-mainmember').join()).toContain('no main member');
  expect(texts('button')).toEqual([]);
});

// A rejection counts without dependants, whereas an acceptance needs at least one. In the last row
// the result ' ' trims to nothing, so it stays pending although a dependant was found. The tags in
// the warning must show as text.
test.each<[Data<'FamilyCheck'>, string]>([
  [{ Claim_result: 'Accepted', family_check_deps: found }, 'Result Accepted Dependants Found 1'],
  [{ Claim_result: 'Rejected', Warning: ['<b>Lapsed</b>'] }, 'Result Rejected ( <b>Lapsed</b> ) Dependants Found 0'],
  [{ Claim_result: 'Accepted' }, 'Response Pending'],
  [{ Claim_result: ' ', family_check_deps: found }, 'Response Pending'],
])('four seconds after the post, the result %j is told', (result, told) => {
  open();
  submit();
  // 3999 ms and then 1 ms pin the delay to exactly 4000 ms.
  vi.advanceTimersByTime(3999);
  expect(requestsFor('FamilyCheck')).toEqual([]);
  vi.advanceTimersByTime(1);
  expect(lastRequest('FamilyCheck').fields).toEqual({ family_check_uuid: 'key' });
  answer('FamilyCheck', result);
  expect(texts('dialog :is(h2, dt, dd)').join(' ')).toContain(told);
});

test('a result that takes too long is told, and the check stands in the history', () => {
  open();
  submit();
  vi.advanceTimersByTime(4000);
  lastRequest('FamilyCheck').ontimeout?.();
  expect(consoleLines()).toEqual([expect.stringContaining('Not everything could be loaded')]);
  // One request came from opening the tab, the second from the overview that is drawn again after
  // the failure.
  expect(requestsFor('FamilyCheckList')).toHaveLength(2);
});

test('a result is not fetched for an account that has left the screen', () => {
  const el = open();
  submit();
  // The first tab goes before the delay is over and another is opened, so a wait that outlived its
  // element would show up as a request here.
  el.remove();
  open();
  vi.advanceTimersByTime(4000);
  expect(requestsFor('FamilyCheck')).toEqual([]);
  expect(texts('dialog')).toEqual([]);
});

test('test output opens in a window without an opener', () => {
  // With 'noopener' a browser's `window.open` returns null, and the mock does the same.
  const openWindow = vi.spyOn(window, 'open').mockReturnValue(null);
  open();
  submit({ family_check_new_test: './public/out/1.txt', family_check_new_res_uuid: 'key' });
  // The lookbehind demands that './public/out/1.txt' has lost its 'public/' on the way to the
  // address.
  expect(openWindow).toHaveBeenCalledWith(expect.stringMatching(/(?<!public\/)out\/1\.txt$/), '_blank', 'noopener');
  expect(texts('dialog')).toEqual([]);
});

test('an earlier check is published only with the right to edit patients, and a failure is told', () => {
  const cb = vi.fn();
  open(cb);
  answer('FamilyCheckList', {
    family_check_list_result: [{ family_check_id: 4, Claim_result: 'Accepted', response_items: found }],
  });
  click('Accepted');
  // Choosing the check reads the people again. The code is now '07' instead of '00', so the fields
  // expected below prove that the second answer is the one used.
  answer('MedicalSchemeDependentList', {
    medical_scheme_dependent_list_result: [{ ...people[0], medical_scheme_dependent_code: '07' }],
  });
  const importBusi = () => {
    find(document, '#familycheckcompare-newdeps input').click();
    click('Import Dependant');
  };
  importBusi();
  // Undo takes the imported row out of the upper table, which is why the import is repeated before
  // saving.
  click('Undo All Changes');
  expect(texts('#familycheckcompare-existingdeps .row:not(.row-heading) .cell-main')).toEqual(['Ayanda Dube']);
  importBusi();

  // Without the right to edit patients, the click must send nothing.
  click('Save Changes');
  expect(requestsFor('FamilyCheckEdit')).toEqual([]);
  controller('Lightbox').removeViewFullscreen();
  grant('Patient', 'EDIT');
  click('Save Changes');
  expect(lastRequest('FamilyCheckEdit').fields).toMatchObject({
    family_check_edit_family_check_id: '4',
    'family_check_edit_account[account_account][account_uuid]': '1@7',
    'family_check_edit_account[tmp_account_medical_dependent][0][medical_scheme_dependent_code]': '07',
    'family_check_edit_dependent[0][medical_scheme_dependent_main]': 'true',
    'family_check_edit_dependent[0][medical_scheme_dependent_code]': '07',
    'family_check_edit_dependent[1][medical_scheme_dependent_code]': '01',
    'family_check_edit_dependent[1][family_check_import]': 'true',
  });
  lastRequest('FamilyCheckEdit').refuse('Repeated code.');
  expect(consoleLines().join()).toContain('Repeated code.');
  // The callback hears of the failure once, with the message first and null in place of a record.
  expect(cb).toHaveBeenCalledExactlyOnceWith(expect.stringContaining('Repeated code.'), null);
});
