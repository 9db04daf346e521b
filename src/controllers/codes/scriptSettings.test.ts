/*
 * Drives the settings views through clicks and prepared server answers, and reads the script zero
 * setting as a bill does. A view first gets its stored rows, then a switch is moved and posted,
 * and the end of that write brings a new read. The answers must therefore be given in the order of
 * the requests.
 */
import { expect, test, vi } from 'vitest';
import { click, consoleLines, host, storeSession, texts } from '../../test/page';
import { answer, lastRequest, requestsFor } from '../../test/server';
import { find, findAll } from '../../toolkit';
import { controller } from '../../utils';
import { readScriptZero } from './scriptSettings';

const plan = (admin: number, name: string, shown: boolean | string = true) => ({
  medical_scheme_admin_id: String(admin),
  medical_scheme_admin: `Scheme ${admin}`,
  medical_scheme_plan: name,
  medical_scheme_med_number: name,
  medical_scheme_script_zero: { script_zero_display: shown, script_zero_calculate: true },
});

const answerPlans = (...plans: object[]) =>
  lastRequest('PracticeScriptZero').answer({ practice_script_zero_scheme_script_zero: plans });

const confirms = () => document.body.textContent?.includes('Settings Updated');

// Administrator 10 is answered first but stands after 3, so the order is by number; as texts, "10"
// would come before "3".
test('plans stand under their administrators, and only those whose switch was moved are posted', () => {
  storeSession();
  controller('PracticeScriptZero').handleSetView({ el: host() });
  answerPlans(plan(10, 'C', 'false'), plan(3, 'A'), plan(3, 'B'));
  expect(texts('.scheme-line > :first-child')).toEqual(['Scheme 3', 'A', 'B', 'Scheme 10', 'C']);
  // The switches share one id, so an attribute selector collects them all.
  const switches = findAll<HTMLInputElement>(document, '[id="script_zero_display"]');
  expect(switches.map(({ checked }) => checked)).toEqual([true, true, false]);

  // Nothing was moved yet, so the only request is still the one that read the plans.
  click('Update');
  expect(requestsFor('PracticeScriptZero')).toHaveLength(1);
  switches[1]?.click();
  click('Update');
  const posted = lastRequest('PracticeScriptZero');
  expect(Object.values(posted.fields)).toEqual(['3', 'Scheme 3', 'B', 'B', 'false', 'true']);
  // Nor does the session, which goes along with every post, carry the others.
  expect(posted.body).not.toContain('Scheme+10');
  expect(confirms()).toBe(false);
  // What is switched now would be switched back by the answer.
  controller('Loading').removeViewFullscreen();
  expect(switches[0]?.closest('[inert]')).not.toBeNull();
  posted.answer({});
  expect(confirms()).toBe(true);
  // The settings are read again after the write, so the page ends on what the server holds.
  expect(lastRequest('PracticeScriptZero').method).toBe('GET');
});

test('a refused SEP setting is reported, not confirmed, and the stored one shows again', () => {
  storeSession();
  const stored = { practice_script_sep_result: [{ script_sep_id: 4, script_sep_display: true }] };
  controller('PracticeBilling').handleSetView({ el: host() });
  // Until the stored setting arrives there is no button to post with.
  expect(texts('button')).toEqual([]);
  answer('PracticeScriptSep', stored);
  expect(controller('Session').getEmployer()?.employer_practice_script_sep?.script_sep_id).toBe(4);

  find(document, '#script_sep_display').click();
  click('Update');
  expect(lastRequest('ScriptSep').fields).toMatchObject({ script_sep_id: '4', script_sep_display: 'false' });
  lastRequest('ScriptSep').refuse('No.');
  // The refusal also leads to a new read, and its answer puts the switch back.
  answer('PracticeScriptSep', stored);
  expect([confirms(), consoleLines().join()]).toEqual([false, expect.stringContaining('No.')]);
  expect(find<HTMLInputElement>(document, '#script_sep_display').checked).toBe(true);
});

test('a bill takes the last row of its own scheme, and without an answer shows its prices', () => {
  const applies = vi.fn();
  const read = (number?: string) => readScriptZero(number, (_, applied) => applies(applied));
  read('A');
  answerPlans(plan(1, 'A'), plan(1, 'A', 'false'), plan(1, 'B'));
  read('B');
  lastRequest('PracticeScriptZero').refuse();
  read();
  // The last row for A holds the text "false", which gives true. The refused read for B and the
  // one without a number both give false.
  expect(applies.mock.calls.flat()).toEqual([true, false, false]);
});
