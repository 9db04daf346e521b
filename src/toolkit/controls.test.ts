import { expect, test, vi } from 'vitest';
import { host } from '../test/page';
import { enhance, find, setSelect } from '.';

function drawControls() {
  const el = host();
  el.innerHTML = '<select><option>Default<option>7</select><input type="checkbox" role="switch" data-on="Y">';
  enhance(el);
  return el;
}

test('enhancing twice changes nothing', () => {
  const el = drawControls();
  const once = el.innerHTML;
  enhance(el);
  expect(el.innerHTML).toBe(once);
  expect(find(el, '.switch > input + .switch-track').dataset.on).toBe('Y');
});

test('code sets a select silently unless it asks for the handler; an unknown value shows the prompt', () => {
  const el = drawControls();
  const select = find<HTMLSelectElement>(el, 'select');
  const handler = vi.fn(() => select.value);
  el.addEventListener('change', handler);
  setSelect(select, 7);
  expect([select.value, handler.mock.calls.length]).toEqual(['7', 0]);
  setSelect(select, 'gone', { notify: true });
  expect(handler).toHaveReturnedWith('Default');
});
