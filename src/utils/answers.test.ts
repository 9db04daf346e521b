/*
 * Checks what the callback wrappers do when answers come late, out of order or as failures, and
 * when the user has moved on meanwhile. A wrapper is called to start a request, and the callback
 * it returns is then called by hand as the answer, so whatever lies between the two calls happens
 * while the request is under way. Results are read from mocks, from the error console's lines and
 * from what is left on the page.
 */
import { expect, test, vi } from 'vitest';
import type { Callback } from '../models';
import { click, consoleLines, enter, host, texts } from '../test/page';
import { find } from '../toolkit';
import { awaited, everyPage, latest, orReport, underOverlay, whileLoading, written } from './answers';
import { controller } from './registry';

test('only the newest request for an element is answered, in whichever order the answers come', () => {
  const el = host();
  const cb = vi.fn();
  // Both are made for the same element, so the second replaces the first in `newest`. The older
  // answer must neither reach `cb` nor remove the loading line, which now belongs to the newer
  // request.
  const [older, newer] = [whileLoading(el, cb), whileLoading(el, cb)];
  older(null, 'older');
  expect(texts('#loading', el)).toHaveLength(1);
  newer(null, 'newer');
  older(null, 'older');
  expect(cb.mock.calls).toEqual([[null, 'newer']]);
  expect(texts('#loading', el)).toEqual([]);
});

test('an answer for an element that has left the page draws nowhere, but its overlay closes', () => {
  const el = host();
  const cb = vi.fn();
  // The overlay has to be the outer wrapper: `latest` drops the whole answer, and inside it the
  // closing would be dropped too.
  const answer = underOverlay(latest(el, cb));
  el.remove();
  answer(null, 'late');
  expect(cb).not.toHaveBeenCalled();
  expect(document.querySelector('dialog')).toBeNull();
});

test('a read that timed out leaves a note, until the next one starts', () => {
  const el = host();
  whileLoading(
    el,
    orReport(() => {}),
  )('error - server : timeout - network related', null);
  expect(texts('p', el)).toEqual(['Not everything could be loaded. Please try again.']);
  whileLoading(el, () => {})(null, 'rows');
  expect(texts('p', el)).toEqual([]);
});

test('a read that timed out and has no place for a note is told of on the error console', () => {
  // `awaited` has no element to hold a note, so it puts the time-out into words, which the error
  // console does not pass over.
  awaited(() => {})('error - server : timeout - network related', null);
  expect(consoleLines()).toEqual(['Not everything could be loaded. Please try again.']);
});

const markup = `
  <button type="button">Pay</button><div data-click="Memo.getDataFromUi"><p>Row</p></div><p id="blank"></p>
  <textarea id="note"></textarea><select id="type"><option>A<option>B</select>`;

test.each<[string, () => void, boolean]>([
  ['closes the loading overlay', () => find(document, '#loading .close-cross').click(), true],
  ['clicks on blank space', () => find(document, '#blank').click(), true],
  ['clicks into an input', () => find(document, '#note').click(), true],
  ['puts a message away', () => find(document, '.alert-fullscreen .close-cross').click(), true],
  ['prints a paper that was held back', () => click('Print', find(document, '#print-blocked')), true],
  ['clicks on a button', () => click('Pay'), false],
  ['types', () => enter({ note: 'x' }), false],
  ['chooses', () => enter({ type: 'B' }), false],
])('a user who %s still waits for an answer: %#', (_, act, waits) => {
  host().innerHTML = markup;
  controller('PopUp').handleSetViewLocal('Saved');
  controller('Print').setViewBlocked(() => {});
  const [onAnswer, onFailure] = [vi.fn(), vi.fn()];
  // One read will be answered and the other will fail. A user who still waits gets one answer, one
  // failure and one console line, and the failure closes the dialog opened since. For one who has
  // gone on, both reads end without a word and the dialog stays.
  const reads = [awaited(onAnswer), awaited(onAnswer, onFailure)];
  act();
  controller('Loading').removeViewFullscreen();
  const dialog = controller('Lightbox').setViewOverlay('<p>Opened since</p>');
  reads[0]?.(null, 'answer');
  reads[1]?.('broken', null);
  expect([onAnswer.mock.calls.length, onFailure.mock.calls.length, consoleLines().length]).toEqual(
    waits ? [1, 1, 1] : [0, 0, 0],
  );
  expect(dialog.isConnected).toBe(!waits);
});

test.each([
  [
    'a list',
    (el: Element) =>
      whileLoading(
        el,
        orReport(() => {}),
      ),
  ],
  ['a write', (el: Element) => written({ el })],
])('the failure of %s is told, and closes no dialog that was opened since', (_, start) => {
  const el = host();
  el.innerHTML = markup;
  const end = start(el);
  // This click counts as going on. Unlike `awaited`, these two still tell of the failure, but
  // through `setViewEarlierError`, which leaves open what belongs to the user's later work.
  click('Pay');
  controller('Loading').removeViewFullscreen();
  const dialog = controller('Lightbox').setViewFullscreen('<p>Opened since</p>');
  end('broken', null);
  expect([consoleLines(), dialog.isConnected]).toEqual([['broken'], true]);
});

test('a failure is shown and never taken for an answer', () => {
  const [onAnswer, onFailure] = [vi.fn(), vi.fn()];
  orReport(onAnswer, onFailure)('broken', null);
  expect([consoleLines(), onAnswer.mock.calls, onFailure.mock.calls]).toEqual([['broken'], [], [['broken']]]);
});

test('an earlier answer leaves the overlay of a later request open', () => {
  // The second call takes over `overlayOwner`, so the first answer finds that the overlay is no
  // longer its own to close.
  const [older, newer] = [underOverlay(vi.fn()), underOverlay(vi.fn())];
  older(null, null);
  expect(document.querySelector('dialog')).not.toBeNull();
  newer(null, null);
  expect(document.querySelector('dialog')).toBeNull();
});

/**
 * Starts reading a list. `events` tells what happened, and `reply` answers the open request with so many rows. A
 * negative number is for a server that takes no notice of the offset.
 */
function readList(el: Element, onPage = () => {}) {
  const events: string[] = [];
  let open: Callback<number> = () => {};
  let asked = 0;
  everyPage<number, unknown>(el, {
    request(offset, cb) {
      asked = offset;
      events.push(`ask ${offset}`);
      open = cb;
    },
    // A positive count gives rows numbered from the offset asked for, so each page is new. A
    // negative one numbers them from 0 every time, which repeats the first page.
    rowsOf: (count) => Array.from({ length: Math.abs(count) }, (_, i) => (count < 0 ? i : asked + i)),
    onPage(rows, offset) {
      events.push(`draw ${rows.length} at ${offset}`);
      onPage();
    },
    onDone: (total) => events.push(`done ${total}`),
    onFailure: (error) => events.push(error),
  });
  return { events, reply: (rows: number | string) => (typeof rows === 'string' ? open(rows, null) : open(null, rows)) };
}

// A page of fewer than ten rows ends the list: after 10 and 10, the 5 give 20 + 5 = 25. A full
// page that brings nothing new counts as empty, so -10 twice is rows 0 to 9 both times, the second
// is not drawn, and the total is 10 + 0.
test.each([
  [[10, 10, 5], 'ask 0, draw 10 at 0, ask 10, draw 10 at 10, ask 20, draw 5 at 20, done 25'],
  [[10, 0], 'ask 0, draw 10 at 0, ask 10, done 10'],
  [[-10, -10], 'ask 0, draw 10 at 0, ask 10, done 10'],
  [[0], 'ask 0, done 0'],
  [[10, 'broken'], 'ask 0, draw 10 at 0, ask 10, broken'],
])('a list whose pages come as %j', (pages, expected) => {
  const el = host();
  const { events, reply } = readList(el);
  for (const page of pages) reply(page);
  expect(events.join(', ')).toBe(expected);
  expect(texts('#loading', el)).toEqual([]);
});

test.each([
  ['into its element', (el: Element) => el.replaceChildren('Rows')],
  ['elsewhere', () => {}],
])('one loading line stays until the last page of a list that is drawn %s', (_, drawRows) => {
  const el = host();
  const { reply } = readList(el, () => drawRows(el));
  const line = find(el, '#loading');
  for (const page of [10, 10]) {
    reply(page);
    // `replaceChildren` takes the line out with the old content, so `everyPage` must append the
    // same node again. Drawn elsewhere, the line has never left.
    expect(el.lastElementChild).toBe(line);
  }
  reply(1);
  expect(texts('#loading', el)).toEqual([]);
});

test.each([
  ['its element leaves the page', (el: Element) => el.remove()],
  ['it is read anew', (el: Element) => readList(el)],
])('a list stops when %s, while a page is under way or while one is drawn', (_, interrupt) => {
  const [first, second] = [host(), host()];
  const waiting = readList(first);
  // Here the request is overtaken before its answer, so the page is not even drawn.
  interrupt(first);
  waiting.reply(10);
  expect(waiting.events).toEqual(['ask 0']);

  // Here `onPage` itself interrupts, after the first check has passed. Without the second check
  // after drawing, the old list would go on to ask for offset 10.
  const drawing = readList(second, () => interrupt(second));
  drawing.reply(10);
  expect(drawing.events).toEqual(['ask 0', 'draw 10 at 0']);
});
