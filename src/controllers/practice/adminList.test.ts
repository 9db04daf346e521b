/*
 * Checks the login log and the list of edition users against simulated server answers. A test
 * opens a screen through `App`, answers its requests page by page and reads the drawn rows and
 * totals back as text. The order matters: a page can only be answered once the one before it has
 * led to its request.
 */
import { beforeEach, expect, test } from 'vitest';
import { consoleLines, storeSession, texts } from '../../test/page';
import { answer, lastRequest, requestsFor } from '../../test/server';
import { find } from '../../toolkit';
import { controller } from '../../utils';

beforeEach(() => storeSession());

const login = (number: string, name = `Dr ${number}`, time = '09:00') => ({
  login_log_practice_number: number,
  login_log_practice_name: name,
  login_log_practice_region: 'Gauteng',
  login_log_timestamp: `2024-03-07T${time}:00`,
});

const answerLogins = (logins: ReturnType<typeof login>[]) => answer('LoginLogList', { login_log_list_results: logins });
/**
 * Ten entries make a full page, after which the list asks for another. Their number, 1234567, does
 * not appear in the totals, so they fill a page without disturbing the counts.
 */
const fullPage = () => Array.from({ length: 10 }, () => login('1234567'));
const totals = () => texts('#loginloglist-totals > *');

test('each page is sorted by itself, and a practice keeps the name that was drawn first', () => {
  controller('App').init('LoginLog');
  // Drawn newest first, the 11:00 name comes before the 10:00 one and is kept for the totals, even
  // when a later page brings a newer name.
  answerLogins([login('1', 'Old', '10:00'), login('1', '<b>New</b>', '11:00'), ...fullPage().slice(2)]);
  answerLogins([login('1', 'Newest', '12:00')]);
  const names = texts('.row:not(.row-heading) .cell-main');
  expect([...names.slice(0, 2), names.at(-1)]).toEqual(['<b>New</b>', 'Old', 'Newest']);
  expect(texts('.list-page .cell')).toEqual(['1', 'Newest', 'Gauteng', '2024-03-07 12:00']);
  expect(totals()).toEqual(['1 <b>New</b> : 3']);
});

test('the top six go by count, then by the greater number, and a later page can bring a practice back', () => {
  controller('App').init('LoginLog');
  // Seven numbers compete for six places with one login each, and 0100 loses as the smallest. The
  // comparison is numeric: as text, 1000 would come after 200. Neither 1234567 nor 7654321 is
  // counted, though the latter comes twice.
  const numbers = ['0100', '200', '300', '400', '500', '600', '1000', '1234567', '7654321', '7654321'];
  answerLogins(numbers.map((number) => login(number, 'Dr')));
  expect(totals()).toEqual(['1000', '600', '500', '400', '300', '200'].map((number) => `${number} Dr : 1`));
  // A second login lifts 0100 to the top with a count of 2, which pushes out 200.
  answerLogins([login('0100')]);
  expect(totals()).toEqual(['0100 Dr : 2', '1000 Dr : 1', '600 Dr : 1', '500 Dr : 1', '400 Dr : 1', '300 Dr : 1']);
  expect(texts('#loginloglist-totals > .color-grey')).toEqual(['1000 Dr : 1', '500 Dr : 1', '300 Dr : 1']);
});

test('the log is searched, also what is still to come of it, and its totals stay', () => {
  controller('App').init('LoginLog');
  answerLogins([login('1', 'Dr Ann'), login('2', 'Dr Ben'), ...fullPage().slice(2)]);
  const box = find<HTMLInputElement>(document, '#loginloglist input');
  box.value = 'dr ann';
  box.dispatchEvent(new Event('input', { bubbles: true }));
  // The search ignores case and the doubled space, and Dr Cas is counted although his row is not
  // shown.
  answerLogins([login('3', 'Dr Cas'), login('1', 'Dr  Ann')]);
  expect(texts('.row:not(.row-heading) .cell-main')).toEqual(['Dr Ann', 'Dr Ann']);
  expect(totals()).toEqual(['1 Dr Ann : 2', '3 Dr Cas : 1', '2 Dr Ben : 1']);
});

test('leaving and coming straight back leaves one chain of pages', () => {
  controller('App').init('LoginLog');
  const earlier = lastRequest('LoginLogList');
  controller('App').init('Bureau');
  controller('App').init('LoginLog');
  // The answer belongs to the first visit, so it may neither draw rows nor ask for a second page.
  earlier.answer({ login_log_list_results: fullPage() });
  expect(requestsFor('LoginLogList').map(({ fields }) => fields.login_log_list_current_ctx)).toEqual(['0', '0']);
  expect(texts('#loginloglist .row')).toEqual([]);
});

// The failures are functions because the request for the second page exists only after the first
// was answered.
test.each([
  ['is refused', () => lastRequest('LoginLogList').refuse(), 1],
  ['times out', () => lastRequest('LoginLogList').ontimeout?.(), 0],
])('when a page %s, the rows stay and the list says that it is incomplete', (_, fail, linesOnConsole) => {
  controller('App').init('LoginLog');
  answerLogins(fullPage());
  fail();
  expect(texts('#loginloglist .row:not(.row-heading)')).toHaveLength(10);
  expect(texts('#loginloglist .message')).toEqual(['Not everything could be loaded. Please try again.']);
  expect(consoleLines()).toHaveLength(linesOnConsole);
  expect(requestsFor('LoginLogList')).toHaveLength(2);
});

test('edition users are listed newest first', () => {
  controller('App').init('UserQov');
  const user = { Practice_number: '1', Discipline: '014', Bus_Number: '011', Cell_phone: '082', Region: 'Gauteng' };
  answer('UserQovList', {
    user_qov_list_results: [
      { ...user, Practice_name: 'Older', Email: 'a@example.com', user_qov_timestamp: '2023-01-01T08:00:00' },
      { ...user, Practice_name: 'Newer', Email: 'b@example.com', user_qov_timestamp: '2024-01-01T08:00:00' },
    ],
  });
  expect(texts('.row:nth-child(2) .cell')).toEqual(['1', 'Newer', '014', '011', '082', 'b@example.com', 'Gauteng']);
  expect(texts('.row.color-grey .cell-main')).toEqual(['Older']);
});
