/*
 * Opens dialogs with the same inputs again and again, types into them, closes them in different
 * ways and looks at what the next one starts with. Text must return after a failure, and only to a
 * form with the same key on the same screen.
 */
import { expect, test } from 'vitest';
import { enter, host } from '../../test/page';
import { find, findAll } from '../../toolkit';
import { orReport, underOverlay } from '../answers';
import { setViewError } from '../Error';
import { controller } from '../registry';
import { keepsTyped } from './keptForms';

const markup = `
  <input id="name"><input id="secret" type="password">
  <select id="kind"><option>a</option><option>b</option></select>`;
/**
 * The password stays blank even after a failure, because password inputs are left out of what is
 * copied back.
 */
const TYPED = ['Anna', '', 'b'];
const BLANK = ['', '', 'a'];

function open(key = 'Edit 1', kind: 'setViewFullscreen' | 'setViewOverlay' = 'setViewFullscreen'): string[] {
  const dialog = controller('Lightbox')[kind](markup);
  keepsTyped(dialog, key);
  // Read after the refill and before the typing below, so the result shows only what was restored.
  const values = findAll<HTMLInputElement>(dialog, 'input, select').map(({ value }) => value);
  enter({ name: 'Anna', secret: 'hush', kind: 'b' }, dialog);
  return values;
}

const close = () => controller('Lightbox').removeViewFullscreen();
const save = (error: string | null) => underOverlay(orReport(close))(error, null);

test.each([
  ['a failed save', () => save('No.'), TYPED],
  ['a failure of something else', () => setViewError('No.'), TYPED],
  ['a save', () => save(null), BLANK],
  ['Go Back', close, BLANK],
])('a dialog closed by %s', (_, end, values) => {
  open();
  end();
  expect(open()).toEqual(values);
  close();
  // Kept text is handed out once: the reopening above took it, and a plain close keeps nothing
  // new.
  expect(open()).toEqual(BLANK);
});

test('an overlay box, which the loading overlay closes before the answer, is kept too', () => {
  open('Edit 1', 'setViewOverlay');
  save('No.');
  expect(open()).toEqual(TYPED);
});

test('the text never reaches the form of another record, or another screen', () => {
  const screen = host();
  open();
  save('No.');
  // Another key does not use up the text kept for 'Edit 1', so the blank form at the end is due to
  // the new screen.
  expect(open('Edit 2')).toEqual(BLANK);
  screen.remove();
  host();
  expect(open()).toEqual(BLANK);
});

test('a status comes back with its colour', () => {
  const openStatus = () => controller('ScheduleStatusNew').handleSetView({}, () => {});
  openStatus();
  find(document, '[data-arg="#fde047"]').click();
  setViewError('No.');
  openStatus();
  // The refill clicks buttons and fires input events instead of only changing how things look, so
  // the controller's own state must follow.
  expect(controller('ScheduleStatusNew').cache.colour).toBe('#fde047');
});
