/*
 * Sends real DOM events at drawn markup and checks which operation the `data-` attributes lead to.
 * `Probe.pick` passes its own object and its arguments to the `pick` mock, so one call record
 * shows who was called and with what. The mock is shared and must be cleared before each test.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { host } from '../test/page';
import { find } from '../toolkit';
import { draw } from './Draw';
import { Controller, defineControllers, findOperation } from './registry';

const pick = vi.fn();

class Probe extends Controller {
  pick(...args: unknown[]): void {
    pick(this, ...args);
  }
}

let row: HTMLElement;

beforeEach(() => {
  defineControllers({ Probe });
  pick.mockClear();
  const el = host();
  // An empty `data-arg2` is still an argument, as only an absent one ends the list. The empty
  // `data-click` on the inner element is passed over in favour of the row's.
  draw(el, `<li data-click="Probe.pick" data-arg="O'Neil" data-arg2=""><b data-click="">x</b><select></select></li>`);
  row = find(el, 'li');
});

test('a click reaches the object created last, with the arguments and then the element', () => {
  new Probe();
  const last = new Probe();
  find(row, 'b').click();
  expect(pick.mock.calls).toEqual([[last, "O'Neil", '', row]]);
  expect(pick.mock.calls[0]?.[0]).toBe(Reflect.get(globalThis, 'Probe'));
});

test('a row works from the keyboard; a select inside it is not the row', () => {
  for (const target of [row, find(row, 'select')]) {
    for (const key of ['Enter', ' ', 'a']) target.dispatchEvent(new KeyboardEvent('keydown', { key, bubbles: true }));
  }
  // `closest` stops at the select, which names no operation, so the two calls come from Enter and
  // the blank on the row.
  find(row, 'select').click();
  expect([row.tabIndex, pick.mock.calls.length]).toEqual([0, 2]);
});

test('a double click repeats an operation, but submits a form only once', () => {
  const el = host();
  draw(el, '<form data-submit="Probe.pick"><button type="submit"></button></form>');
  const calls = [row, find(el, 'button')].map((target) => {
    pick.mockClear();
    // `detail` counts the clicks of a double click. The second passes on the row, but is cancelled
    // on a submit button before it can submit again.
    for (const detail of [1, 2])
      target.dispatchEvent(new MouseEvent('click', { detail, bubbles: true, cancelable: true }));
    return pick.mock.calls.length;
  });
  expect(calls).toEqual([2, 1]);
});

test("a controller never shadows one of the platform's names, and only its own operations can be named", () => {
  expect(new Error('still the platform').message).toBe('still the platform');
  expect(findOperation('Error', 'setError')).toBeDefined();
  expect(findOperation('Probe', 'constructor')).toBeUndefined();
});

test('a control names operations for taking and losing the focus', () => {
  const el = host();
  draw(el, '<input data-focus="Probe.pick" data-arg="first"><input data-blur="Probe.pick" data-arg="second">');
  // Focusing the row at the end takes the focus from the second input, which is what sets off its
  // `data-blur`.
  for (const input of [...el.querySelectorAll('input'), row]) input.focus();
  expect(pick.mock.calls.map(([, arg]) => arg)).toEqual(['first', 'second']);
});
