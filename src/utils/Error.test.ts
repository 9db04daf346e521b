/*
 * Follows a failure text from `setViewError` to its effects: a console line, a sentence of advice,
 * a report to the server and the closing of dialogs. Failed reports and store requests are brought
 * about by answering the last request by hand. The results are then read from the page and from
 * the list of requests.
 */
import { expect, test } from 'vitest';
import { consoleLines, host, storeSession, texts } from '../test/page';
import { lastRequest, requests } from '../test/server';
import { orReport, whileLoading } from './answers';
import { _removeDebudUi, setViewError } from './Error';
import { controller } from './registry';
import { Store } from './Store';

// The columns are the text, the line expected for it and whether a report goes out. The first text
// is dropped by `IGNORED_BEGINNINGS`; the next two are shown, but stand in `UNREPORTED`.
test.each([
  ['error - server : timeout - network related', undefined, false],
  ['error - server : error - network related', 'error - server : error - network related', false],
  ['duplicate server request', 'Request Has Been Previously Processed, Please Refresh.', false],
  ['%stringz_err_noemployerlinkedtoaccount%', 'Error - Your Account Is Not Linked To A Practice.', true],
  ['error - server : <h1>Down</h1> - error', 'error - server : <h1>Down</h1> - error', true],
])('%s', (text, line, reported) => {
  // Gives `setViewError` a dialog to close. An ignored text returns before that step, so the
  // overlay stays.
  controller('Loading').setViewFullscreen();
  setViewError(text);
  expect(consoleLines()).toEqual(line ? [line] : []);
  expect(document.querySelectorAll('dialog')).toHaveLength(line ? 0 : 1);
  expect(requests).toHaveLength(reported ? 1 : 0);
});

test('what follows a bracket is not highlighted, and the report carries the whole text', () => {
  setViewError('Failed at save (line 3)');
  expect(texts('#debug-error .color-orange')).toEqual(['Failed at save']);
  expect(lastRequest('Error').fields.error_error).toMatch(/^\d{4}-\d\d-\d\d \d\d:\d\d - Failed at save \(line 3\)$/);
});

test('the newest line is on top, a failed report adds none, and removing starts afresh', () => {
  setViewError('first');
  setViewError('second');
  // The report's callback is empty, so its failure leads to no second line and no further report.
  lastRequest('Error').refuse();
  expect(consoleLines()).toEqual(['second', 'first']);
  _removeDebudUi();
  setViewError('third');
  expect(consoleLines()).toEqual(['third']);
});

// Only a capitalised sentence without markup that ends in "." or "!" is passed on from the server.
// Other technical texts get a general sentence, and a duplicate request gets none.
test.each([
  ['error - server : That name is taken. - error', 'That name is taken.'],
  ['error - server : <h1>Down</h1> - error', 'Something went wrong. Please try again.'],
  ['TypeError: x is not a function', 'Something went wrong. Please try again.'],
  // An upload that was cut off.
  [' - error', 'Something went wrong. Please try again.'],
  [
    'error - server : error - network related',
    'The server could not be reached. Please check the connection and try again.',
  ],
  ['duplicate server request', ''],
])('%s is led by "%s"', (text, advice) => {
  setViewError(text);
  expect(texts('.debug-advice')).toEqual([advice]);
});

test('once the server has ended the session, a save and a search say how to go on', () => {
  const [memo, found] = [Store.MemoNew(), host()];
  const search = () =>
    Store.PatientSearch().get(
      {},
      whileLoading(found, () => {}),
    );
  storeSession();
  memo.set(
    memo,
    orReport(() => {}),
  );
  lastRequest('MemoNew').respond(401, '<h1>Unauthorized</h1>');
  search();
  lastRequest('PatientSearch').respond(401, '');
  const [advice] = texts('.debug-advice');
  expect(advice).toMatch(/^You have been logged out\. .+ is still here\.$/);
  expect(texts('.loading-failure')).toEqual([advice]);

  const usual = ['Not everything could be loaded. Please try again.'];
  search();
  lastRequest('PatientSearch').ontimeout?.();
  expect(texts('.loading-failure')).toEqual(usual);
  // The 401 puts the logout sentence back first. Without it, the usual sentence would still stand
  // there from the timeout, and the last check would prove nothing.
  search();
  lastRequest('PatientSearch').respond(401, '');
  search();
  lastRequest('PatientSearch').refuse();
  expect(texts('.loading-failure')).toEqual(usual);
});
