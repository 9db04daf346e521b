import { expect, test, vi } from 'vitest';
import { host } from '../../test/page';
import { find, findAll } from '../../toolkit';
import { controller } from '../../utils';

test('each click calls back, and only the last colour is marked and previewed', () => {
  const [el, cb] = [host(), vi.fn()];
  controller('ColourPicker').handleSetView({ el }, cb);
  for (const name of ['Red', 'Blue']) find(el, `[aria-label="${name}"]`).click();

  expect(cb.mock.calls).toEqual([['#fca5a5'], ['#93b8fd']]);
  expect(findAll(el, '[aria-pressed="true"]').map(({ title }) => title)).toEqual(['Blue']);
  const preview = find(el, '#colorpicker_preview');
  expect([preview.textContent, preview.style.backgroundColor]).toEqual(['Blue', 'rgb(147, 184, 253)']);
});
