/*
 * Pins down how stacked dialogs behave: which one is usable, what each way of closing takes along,
 * and where the focus lands. The loading overlay is included because it is opened and closed
 * through the same methods.
 */
import { expect, test, vi } from 'vitest';
import { click, host, texts } from '../../test/page';
import { find, findAll } from '../../toolkit';
import { controller } from '../../utils';
import { confirmation, outcome } from '../../views/core/dialogs';
import { goBackButton } from '../../views/core/parts';

const open = () => findAll(document, 'dialog').map((dialog) => dialog.id);

test('a cross closes its own dialog, the one below takes over, and Escape closes that, but not when held down', () => {
  const lightbox = controller('Lightbox');
  const lower = lightbox.setViewFullscreen('<p>lower</p><input>');
  const upper = lightbox.setViewFullscreen('<p>upper</p>');
  // Only the top dialog may be used, so the page and the dialog beneath are both inert.
  expect(findAll(document, '[inert]')).toEqual([find(document, '#app'), lower]);
  find(upper, '.close-cross').click();
  // A key held down keeps firing with `repeat` set. If that counted, one long press would close
  // the whole stack.
  document.dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape', repeat: true }));
  expect(texts('dialog p')).toEqual(['lower']);
  expect(document.activeElement).toBe(find(lower, 'input'));
  document.dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape' }));
  expect(findAll(document, 'dialog, [inert]')).toEqual([]);
});

test('closing by id takes every overlay box along and leaves other dialogs; Go Back closes all', () => {
  const lightbox = controller('Lightbox');
  lightbox.setViewFullscreen(goBackButton(), 'first');
  lightbox.setViewFullscreen('', 'second');
  controller('Loading').setViewFullscreen();
  lightbox.setViewOverlay('', 'box');
  lightbox.removeViewFullscreen('second');
  // The box goes although its id was not given, whereas the loading overlay is a full-screen
  // dialog with another id and stays.
  expect(open()).toEqual(['first', 'loading']);
  expect(document.querySelector('.lightbox-backdrop-invis')).toBeNull();
  click('Go Back');
  expect(open()).toEqual([]);
});

test('closing the loading overlay leaves the loading lines, which bear the same id', () => {
  const loading = controller('Loading');
  const el = host();
  loading.setViewSynopsis(el, true);
  // The second call adds nothing, because the parent already holds a line. That is why one is
  // counted at the end.
  loading.setViewSynopsis(el, true);
  loading.setViewFullscreen();
  loading.removeViewFullscreen();
  expect([open(), texts('#loading').length]).toEqual([[], 1]);
});

test('an outcome is left from its first button, but not by an Enter from before; a question has no button in focus', () => {
  // Only the `performance` clock is faked; moving it on by 400 ms is what makes the second Enter
  // count.
  vi.useFakeTimers({ toFake: ['performance'] });
  const pressEnter = () =>
    document.activeElement?.dispatchEvent(new KeyboardEvent('keydown', { key: 'Enter', cancelable: true }));
  const told = controller('Lightbox').setViewFullscreen(outcome('Done', 'All of it'));
  expect(document.activeElement).toBe(find(told, '.controls button'));
  // `dispatchEvent` returns false when a listener has cancelled the event, so this Enter was
  // swallowed.
  expect(pressEnter()).toBe(false);
  vi.advanceTimersByTime(400);
  expect(pressEnter()).toBe(true);
  const asked = controller('Lightbox').setViewFullscreen(
    confirmation({ message: 'Of what', caption: '', tip: '', click: '%none%' }),
  );
  // With the focus on the dialog itself, a stray Enter cannot answer the question.
  expect(document.activeElement).toBe(asked);
  expect(asked.ariaDescribedByElements).toEqual([find(asked, 'p')]);
});
