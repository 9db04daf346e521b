/*
 * Checks the Quotation tab through what the user sees and what the server is asked. Before each
 * test the tab is drawn for the account 2@NEW, and its list request is answered with two
 * quotations, of which the first cannot be parsed. The tests then click by visible text and
 * compare rows, console lines and requests.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { click, consoleLines, grant, host, storeSession, texts } from '../../test/page';
import { answer, lastRequest, requestsFor } from '../../test/server';
import { controller } from '../../utils';
import { quotedBill } from './savedQuotes';

/**
 * Saved under 1@OLD while the tab belongs to 2@NEW, so the last test can tell whose header the
 * bill gets. The listed R100.55 is the procedure's 100.45 plus the material's 0.10.
 */
const blob = JSON.stringify({
  bill_new_account: { account_uuid: '1@OLD' },
  bill_new_account_dependent: { person_first_name: 'Zoë', person_last_name: 'Dube' },
  bill_new_bill: { bill_patient_liable: '1' },
  bill_new_diagnosis: [{ diagnosis_code: 'A09' }, { diagnosis_code: 'R10.4' }],
  bill_new_procedure: [{ bill_item_patient_liable: '100.45' }],
  bill_new_material: [{ bill_item_patient_liable: '0.10' }],
  bill_new_script_zero: 'false',
});
/**
 * The first blob is cut off in the middle of its JSON. The second quotation has no `quote_uuid`,
 * which is why its row is expected to say TBA.
 */
const quote_list_result = [
  { quote_id: 1, quote_bill_blob: '{"cut', quote_uuid: 'Q1' },
  { quote_id: 2, quote_bill_blob: blob },
];
const onCopy = vi.fn();

beforeEach(() => {
  storeSession();
  const accountQuote = { account_quote_account: { account_account: { account_uuid: '2@NEW' } } };
  controller('AccountQuote').handleSetView({ el: host(), accountQuote }, onCopy);
  answer('QuoteList', { quote_list_result });
});

test('a quotation that cannot be read is listed beside the others, and says so when it is printed', () => {
  expect(texts('[data-click] > .cell').filter(Boolean)).toEqual(
    ['Q1', 'This quotation cannot be read.'].concat('TBA', 'Zoë Dube', 'A09, R10.4', 'R0.00', 'R100.55'),
  );
  click('Q1');
  click('Print Quote');
  expect([consoleLines(), requestsFor('BankDetail')]).toEqual([['This quotation cannot be read.'], []]);
});

test('a deleted row goes at once; a failed deletion is told, and the row comes back', () => {
  grant('ReportQuote', 'DELETE');
  click('Zoë');
  click('Delete Quote');
  // Counted before the server has replied, which proves that the row does not wait for it. After
  // the refusal the list is requested again, so it needs a second answer below.
  expect(texts('li[data-click]')).toHaveLength(1);
  expect(lastRequest('QuoteEdit').fields).toEqual({ quote_edit_id: '2', quote_edit_active: 'false' });
  lastRequest('QuoteEdit').refuse('Not now.');
  answer('QuoteList', { quote_list_result });
  expect([texts('li[data-click]').length, consoleLines()]).toEqual([2, [expect.stringContaining('Not now.')]]);
});

test.each(['Copy Full Claim', 'Delete Quote'])('"%s" does nothing without its right', (action) => {
  const refusal = vi.spyOn(controller('UserPrivilege'), 'handleShowPrivilegeError');
  click('Zoë');
  click(action);
  expect([refusal.mock.calls.length, onCopy.mock.calls, requestsFor('QuoteEdit')]).toEqual([1, [], []]);
  refusal.mockRestore();
});

test("the quoted bill has the account's header of today", () => {
  expect(quotedBill({ quote_bill_blob: blob }, { account_uuid: '2@NEW' })?.bill_new_account).toEqual({
    account_uuid: '2@NEW',
  });
});
