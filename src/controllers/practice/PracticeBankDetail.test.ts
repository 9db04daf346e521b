/*
 * Follows banking details from the read that shows them to the edit that is sent, and checks how a
 * refusal is told. openForm brings a test to the open form by two reads, one for the block and one
 * after the click on it. The last test draws the block without a callback, as a document does.
 */
import { expect, test } from 'vitest';
import { click, consoleLines, enter, host, texts } from '../../test/page';
import { answer, lastRequest, requestsFor } from '../../test/server';
import { controller } from '../../utils';

const details = {
  bank_detail_id: 4,
  bank_detail_account_name: '<b>Smith</b> & "Sons"',
  bank_detail_account_number: '0012345',
  bank_detail_bank_name: 'Protea Bank',
  bank_detail_branch_code: '020909',
  bank_detail_branch_name: 'Brooklyn',
};

/** `now` is what a colleague may have made of them since. */
function openForm(now = details): void {
  controller('PracticeBankDetail').handleSetView({ el: host() });
  answer('BankDetail', details);
  click('Protea Bank');
  // The form is filled from this second read, not from the block's.
  answer('BankDetail', now);
}

test('a change sends the id and the five texts; one that is refused is told, and stays as typed', () => {
  openForm();
  enter({ bank_detail_branch_name: ' Hatfield ' });
  click('Save Banking Details');
  // The id goes out as text, the account number keeps its leading zeros, and the branch name loses
  // its outer spaces.
  expect(lastRequest('BankDetailEdit').fields).toEqual({
    bank_detail_edit_id: '4',
    bank_detail_edit_account_name: details.bank_detail_account_name,
    bank_detail_edit_account_number: '0012345',
    bank_detail_edit_bank_name: 'Protea Bank',
    bank_detail_edit_branch_code: '020909',
    bank_detail_edit_branch_name: 'Hatfield',
  });
  lastRequest('BankDetailEdit').refuse('Not now.');
  expect(consoleLines().join()).toContain('Not now.');
  // Trimming touched the request, not the input.
  expect(document.querySelector<HTMLInputElement>('#bank_detail_branch_name')?.value).toBe(' Hatfield ');
});

test('an emptied input stops a save, but not a deletion', () => {
  openForm();
  // Two spaces count as empty.
  enter({ bank_detail_bank_name: '  ' });
  click('Save Banking Details');
  expect([texts('#bankdetailnew-validation'), requestsFor('BankDetailEdit')]).toEqual([
    ['All inputs are required.'],
    [],
  ]);
  click('Delete Bank Details');
  // A deletion is an edit too, with the id and an active field of "false" and none of the five
  // texts.
  expect(lastRequest('BankDetailEdit').fields).toEqual({ bank_detail_edit_id: '4', bank_detail_edit_active: 'false' });
});

test("a change leaves a colleague's as it is", () => {
  openForm({ ...details, bank_detail_account_number: '0099999' });
  enter({ bank_detail_branch_name: 'Hatfield' });
  click('Save Banking Details');
  // Only the branch name was typed; the account number is the colleague's 0099999, not the block's
  // 0012345.
  expect(lastRequest('BankDetailEdit').fields).toMatchObject({ bank_detail_edit_account_number: '0099999' });
});

test('a failed read is told, and the add button is offered', () => {
  controller('PracticeBankDetail').handleSetView({ el: host() });
  lastRequest('BankDetail').refuse('Not now.');
  expect(consoleLines().join()).toContain('Not now.');
  expect(texts('button')).toEqual(['Add Banking Details']);
});

test.each([false, true])('a document shows the details without any control (in line: %s)', (inLine) => {
  const el = host();
  controller('BankDetail').setView({ el, bankDetail: details, inLine });
  expect(el.textContent).toContain(details.bank_detail_account_name);
  expect(el.querySelector('[role="button"], .button')).toBeNull();
});
