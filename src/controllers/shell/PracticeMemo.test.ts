/*
 * Plays the memo board against a test server and a fake clock, from the first read to the form's
 * return after a save. A save has two steps: the board is read again, and the new text is sent
 * only if nobody else's text has appeared there. `open` leaves the first read unanswered, while
 * `save` answers the second one itself, so a test calls `answerMemos` between them.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { click, consoleLines, enter, host, texts } from '../../test/page';
import { answer, lastRequest, requestsFor } from '../../test/server';
import { find } from '../../toolkit';
import { controller } from '../../utils';

const input = () => find<HTMLTextAreaElement>(document, '#memo_memo');
const controls = () => texts('#memonew-controls');
const answerMemos = (...memos: string[]) =>
  answer('PracticeMemo', { practice_memo_result: memos.map((memo_memo) => ({ memo_memo })) });

function open(): HTMLElement {
  const el = host();
  controller('PracticeMemo').handleSetView({ el });
  return el;
}

/** The board is read again first. */
function save(memo_memo: string, standing = 'old'): void {
  enter({ memo_memo });
  click('Update');
  answerMemos(standing);
}

beforeEach(() => {
  vi.useFakeTimers();
});

// Only the first memo of an answer is shown, and its markup must arrive as plain text: an
// unescaped closing tag would end the box early.
test.each([
  [[], ''],
  [['</textarea><b>first</b>\nline', 'second'], '</textarea><b>first</b>\nline'],
])('of the memos %j the form shows %j', (memos, shown) => {
  open();
  answerMemos(...memos);
  expect(input().value).toBe(shown);
});

test("a save is confirmed, and three seconds later the form is back with the server's memo", () => {
  open();
  answerMemos('old');
  save(' new ');
  expect(lastRequest('MemoNew').fields).toEqual({ memo_new_practice_id: 'session', memo_new_memo: 'new' });
  answer('MemoNew', {});
  // One millisecond short of the delay, the two reads are the opening one and the one before the
  // save. The last millisecond starts the third.
  vi.advanceTimersByTime(2999);
  expect([controls(), input().readOnly, requestsFor('PracticeMemo').length]).toEqual([['Memo Updated'], true, 2]);
  vi.advanceTimersByTime(1);
  answerMemos('newer');
  expect([controls(), input().readOnly, input().value]).toEqual([['Update'], false, 'newer']);
});

test.each(['', '  '])('the empty text %j is sent without a memo field', (blank) => {
  open();
  answerMemos('old');
  save(blank);
  expect(requestsFor('MemoNew').map(({ fields }) => fields)).toEqual([{ memo_new_practice_id: 'session' }]);
});

test.each(['old\n<i>hers</i>', ''])(
  'what a colleague has made of the board (%j) is shown before it is replaced',
  (hers) => {
    open();
    answerMemos('old');
    save('mine', hers);
    expect(requestsFor('MemoNew')).toEqual([]);
    expect([input().value, find(document, '.memo-stored').textContent]).toEqual(['mine', hers]);
    // The same colleague's text no longer blocks the save, since the user has now been shown it.
    save('hers and mine', hers);
    expect(lastRequest('MemoNew').fields).toMatchObject({ memo_new_memo: 'hers and mine' });
  },
);

test("after a lost answer, the user's own text is not somebody else's", () => {
  open();
  answerMemos('old');
  save('mine');
  // The server may have stored the text although its answer was lost, so finding "mine" on the
  // board must not count as a colleague's change.
  lastRequest('MemoNew').respond(504, '');
  save('mine, longer', 'mine');
  expect([texts('.memo-stored'), lastRequest('MemoNew').fields.memo_new_memo]).toEqual([[], 'mine, longer']);
});

test('a failed save is reported and leaves the text for another try', () => {
  open();
  answerMemos('old');
  save('new');
  lastRequest('MemoNew').refuse('Too long.');
  // Would also run a reload, if the refusal had scheduled one; the reads stay at two.
  vi.runAllTimers();
  expect(consoleLines()).toEqual([expect.stringContaining('Too long.')]);
  expect([controls(), input().value, requestsFor('PracticeMemo').length]).toEqual([['Update'], 'new', 2]);
});

test('a failed read offers no form with which to wipe the memo', () => {
  const el = open();
  lastRequest('PracticeMemo').refuse();
  expect([consoleLines().length, texts('p, form', el)]).toEqual([
    1,
    ['Not everything could be loaded. Please try again.'],
  ]);
});

test('a save on an earlier visit leaves alone what is being typed now', () => {
  const earlier = open();
  answerMemos('old');
  save('new');
  earlier.remove();
  open();
  answerMemos('new');
  enter({ memo_memo: 'typing' });

  answer('MemoNew', {});
  vi.runAllTimers();
  // The three reads are the first opening, the one before the save and the second opening. A
  // fourth would have replaced what is being typed.
  expect([controls(), input().value, requestsFor('PracticeMemo').length]).toEqual([['Update'], 'typing', 3]);
});
