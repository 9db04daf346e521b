/*
 * Follows an e-mailed report from the recipient dialog through the request to the outcome, which
 * has to reach both the user and the caller's callback. The tests play the server, by answering or
 * refusing the last request.
 */
import { expect, test, vi } from 'vitest';
import { click, consoleLines, enter, host, texts } from '../../test/page';
import { answer, lastRequest, requestsFor } from '../../test/server';
import { find } from '../../toolkit';
import { controller, Store } from '../../utils';

/**
 * Passes no report, so the request goes out at once instead of after the attachment is built, and
 * a test can answer it on its next line.
 */
function send() {
  const cb = vi.fn();
  controller('EmailSend').handleDoEmailSendUi(Store.EmailSend({ email_send_account_uuid: 'a1' }), cb);
  return cb;
}

test('only a valid address leaves the recipient dialog', () => {
  const cb = vi.fn();
  controller('EmailSend').setViewEmailConfirm('"rooms"@example.com', cb);
  // The quotes have to survive the binding into the dialog's markup.
  expect(find<HTMLInputElement>(document, '#email_send_recipient').value).toBe('"rooms"@example.com');

  // Blanks alone count as no input, and a domain without a dot fails the e-mail check. The third
  // address passes, which closes the dialog, so no message is left to read.
  const messages = ['  ', 'rooms@example', ' desk@example.com '].map((email_send_recipient) => {
    enter({ email_send_recipient });
    click('Send Email');
    return texts('#emailsend-validation');
  });
  expect(messages).toEqual([['All inputs are required.'], ['Invalid input, email required.'], []]);
  expect(cb.mock.calls).toEqual([['desk@example.com']]);
});

// An empty error and a missing answer both count as success. For `noemail` the dialog shows a
// wording while the caller gets the bare code. In the last row the tags must appear as text; taken
// as markup, they would leave only "full".
test.each([
  [{ email_send_error: '' }, 'Operation Successful', 'Email Has Been Sent.', null],
  [null, 'Operation Successful', 'Email Has Been Sent.', null],
  [
    { email_send_error: 'noemail' },
    'There Is A Problem.',
    'There Is No Email Address Linked To The Account.',
    'noemail',
  ],
  [{ email_send_error: '<b>full</b>' }, 'There Is A Problem.', '<b>full</b>', '<b>full</b>'],
])('the answer %j is told in a dialog, and to the caller', (given, heading, text, error) => {
  const cb = send();
  answer('EmailSend', given);
  expect(texts('dialog :is(h2, p, button)')).toEqual([heading, text, 'Go Back']);
  expect(cb.mock.calls).toEqual([[error, error ? null : given && expect.objectContaining(given)]]);

  click('Go Back');
  expect(texts('dialog')).toEqual([]);
});

test('a failed request goes to the error console, and to the caller', () => {
  const cb = send();
  lastRequest('EmailSend').refuse('Too large.');
  const error = 'error - server : Too large. - error';
  expect(consoleLines()).toEqual([error]);
  expect(texts('dialog')).toEqual([]);
  expect(cb.mock.calls).toEqual([[error, null]]);
});

test('a report whose style sheets cannot be had is not sent, and the caller is told', async () => {
  vi.stubGlobal('fetch', async () => new Response('', { status: 404 }));
  const cb = vi.fn();
  controller('EmailSend').handleDoEmailSendUi(Store.EmailSend(), cb, host());
  // The failure comes through a promise, so unlike in the tests above it has to be waited for.
  await vi.waitFor(() => expect(cb.mock.calls).toEqual([[expect.stringContaining('404'), null]]));
  expect([requestsFor('EmailSend'), texts('dialog')]).toEqual([[], []]);
  expect(consoleLines()).toEqual([expect.stringContaining('404')]);
});

test('a recipient is offered again after a failure, and not after a success', () => {
  // The proposed address is the same each time because typed input is kept under a key that
  // contains it.
  const offered = () => {
    controller('EmailSend').setViewEmailConfirm('rooms@example.com', send);
    return find<HTMLInputElement>(document, '#email_send_recipient').value;
  };
  offered();
  enter({ email_send_recipient: 'desk@example.com' });
  click('Send Email');
  lastRequest('EmailSend').refuse();
  expect(offered()).toBe('desk@example.com');

  click('Send Email');
  answer('EmailSend', {});
  click('Go Back');
  expect(offered()).toBe('rooms@example.com');
});
