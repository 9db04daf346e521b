/*
 * Checks on real elements in the test page which attributes enhance adds, and when setSelect runs
 * a change handler.
 */
import { expect, test, vi } from 'vitest';
import { host } from '../test/page';
import { enhance, find, setSelect } from '.';

test('what answers a click is reached by keyboard, unless the browser sees to it', () => {
  const el = host();
  el.innerHTML = '<div data-click="A.b"></div><li data-click="A.b"></li><button data-click="A.b"></button><p></p>';
  enhance(el);
  expect([...el.children].map((child) => [child.getAttribute('tabindex'), child.getAttribute('role')])).toEqual([
    ['0', 'button'],
    ['0', null],
    [null, null],
    [null, null],
  ]);
});

test('code sets a select silently unless it asks for the handler; an unknown value shows the prompt', () => {
  const el = host();
  // The options have no value attribute, so their texts serve as values.
  el.innerHTML = '<select><option>Default<option>7</select>';
  const select = find<HTMLSelectElement>(el, 'select');
  // Returns the value at the time of the event, which proves that the first option was chosen
  // before the handler ran.
  const handler = vi.fn(() => select.value);
  el.addEventListener('change', handler);
  setSelect(select, 7);
  expect([select.value, handler.mock.calls.length]).toEqual(['7', 0]);
  setSelect(select, 'gone', { notify: true });
  expect(handler).toHaveReturnedWith('Default');
});
