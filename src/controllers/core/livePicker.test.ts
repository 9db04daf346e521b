/*
 * Checks what Enter does in the patient picker before, during and after a search. Before each test
 * a picker is opened and "Lee" typed; the tests then vary the order of Enter, further typing and
 * the answer, and look at whether `onPick` was called.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { enter, host } from '../../test/page';
import { answer } from '../../test/server';
import { find } from '../../toolkit';
import { newController } from '../../utils';

const onPick = vi.fn();
const row = (reference: string) => ({ account_account: { account_uuid: reference } });
const input = () => find<HTMLInputElement>(document, '#patient_search');

function pressEnter(): boolean {
  // Gives false when the key's default was prevented, which is what keeps a surrounding form from
  // being sent.
  return input().dispatchEvent(new KeyboardEvent('keydown', { key: 'Enter', bubbles: true, cancelable: true }));
}

beforeEach(() => {
  onPick.mockClear();
  newController('PatientNew').handleSetViewInput({ el: host() }, (_, account) => onPick(account));
  // The focus matters: an answer completes an early Enter only while the input is still the active
  // element.
  input().focus();
  enter({ patient_search: 'Lee' });
});

const answerWith = (...references: string[]) =>
  answer('PatientSearch', { patient_search_results: references.map(row) });

test.each(['before', 'after'])(
  'Enter takes the only row, pressed %s it is there, and sends no form around it',
  (time) => {
    if (time === 'before') expect(pressEnter()).toBe(false);
    answerWith('A1');
    if (time === 'after') expect(pressEnter()).toBe(false);
    expect(onPick.mock.calls).toMatchObject([[row('A1')]]);
  },
);

test('among several rows Enter leads to the first', () => {
  pressEnter();
  answerWith('A1', 'A2');
  expect(document.activeElement?.matches('#patientnew-result li:first-child')).toBe(true);
  expect(onPick).not.toHaveBeenCalled();
});

test.each([
  ['typed on', () => enter({ patient_search: 'Leeu' })],
  ['gone elsewhere', () => input().blur()],
])('an early Enter takes nothing once the user has %s', (_, goOn) => {
  // Typing on starts a new search, which forgets the Enter; leaving the input makes the answer
  // skip it.
  pressEnter();
  goOn();
  answerWith('A1');
  expect(onPick).not.toHaveBeenCalled();
});

test('earlier rows stay until the next answer, and no Enter takes one of them', () => {
  answerWith('A1');
  enter({ patient_search: 'Leeu' });
  expect(document.querySelectorAll('#patientnew-result [inert] li')).toHaveLength(1);
  // The old row is still visible but already forgotten, so this Enter waits and takes A2.
  pressEnter();
  expect(onPick).not.toHaveBeenCalled();
  answerWith('A2');
  expect(onPick.mock.calls).toMatchObject([[row('A2')]]);
});
