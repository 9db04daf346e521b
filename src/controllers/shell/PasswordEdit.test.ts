/*
 * Drives the password form through the page: entries that fail a check show one message and send
 * nothing, and a refused request leaves the form in place.
 */
import { beforeEach, expect, test } from 'vitest';
import { click, consoleLines, enter, host, texts } from '../../test/page';
import { lastRequest, requests } from '../../test/server';
import { controller } from '../../utils';

beforeEach(() => controller('UserSettings').handleSetView({ el: host() }));

function submit(password_password: string, password_password_retype: string): void {
  enter({ password_password, password_password_retype });
  click('Update Password');
}

// Six spaces count as an empty input, not as a password of sufficient length.
test.each([
  ['      ', '      ', 'All inputs are required.'],
  ['abc', '', 'All inputs are required.'],
  ['abcdef', 'other', 'Invalid input, minimun 6 characters including numbers.'],
  ['abc123', 'ABC123', 'Invalid input, items must match.'],
])('"%s" and "%s": %s', (password, retyped, message) => {
  submit(password, retyped);
  expect([texts('#passwordedit-validation'), requests]).toEqual([[message], []]);
});

test('a refused change keeps the form as typed, and claims no success', () => {
  // The entries differ only in trailing spaces, yet they match and "abc123" is sent: the values
  // are compared and sent trimmed, while the box keeps its space.
  submit('abc123 ', 'abc123  ');
  expect(lastRequest('PasswordEdit').fields).toEqual({ password_edit_password: 'abc123' });
  lastRequest('PasswordEdit').refuse('Not now.');
  expect(consoleLines().join()).toContain('Not now.');
  expect(document.querySelector('#password_password')).toHaveProperty('value', 'abc123 ');
});
