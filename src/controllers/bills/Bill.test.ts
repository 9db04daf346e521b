/*
 * Follows a stored bill through its screen: drawing its lines, deleting one, the detailed view and
 * the archive actions. `billSession` links the parts, as the view writes the bill there when it is
 * drawn and again with its lines. Server answers are given by hand, so a case decides which one
 * arrives late or fails.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { click, consoleLines, grant, host, storeSession, texts } from '../../test/page';
import { answer, lastRequest, requestsFor } from '../../test/server';
import { controller, newController } from '../../utils';
import { billSession } from './storedBill';

const bill = { bill_id: 7, bill_bill: { bill_id: 7, bill_uuid: 'b' }, bill_type: { bill_type_id: 2 } };
const line = { bill_item_id: 3, bill_item_code: '0190', bill_item_total: 100, bill_item_active: true };

beforeEach(() => {
  storeSession();
  grant('BillItemDelete', 'DO');
  grant('ClaimArchive', 'DO');
});

test('a failed deletion is reported, and the bill is read again', () => {
  const [el, cb] = [host(), vi.fn()];
  newController('Bill').handleSetView({ el, bill }, cb);
  // The session holds the lines only from here on: the bill is first written without them, then
  // again once they are drawn.
  answer('BillItemList', { bill_item_list_results: [line] });
  expect(billSession.read()?.bill_item).toEqual([line]);
  click('0190');
  click('Delete', document.querySelector('dialog') ?? el);
  lastRequest('BillItemDelete').refuse('Too late.');
  expect(consoleLines()).toEqual([expect.stringContaining('Too late.')]);

  // Even a refused deletion sets off a new read, first of the bill through `BillList` and then of
  // its lines. The line comes back inactive, so it is drawn in dark red and leaves a total of
  // R0.00.
  answer('BillList', { bill_list_results: [{ ...bill, bill_total: 0 }] });
  answer('BillItemList', { bill_item_list_results: [{ ...line, bill_item_active: false }] });
  expect(texts('.bill-item.color-dark-red', el)).toHaveLength(1);
  expect(texts('.row-totals .cell-money', el)[0]).toBe('R0.00');
  expect(cb.mock.lastCall?.[1]).toMatchObject({ bill_total: 0 });
});

test('the detailed view words each entry under its line, and the plain lines that come late are dropped', () => {
  const el = host();
  newController('Bill').handleSetView({ el, bill });
  controller('Bill').handleSetViewBillItemsDetailed();
  // The scheme's name is a blank by default: such a payment is worded as a private one, and with
  // 'Marula' as a remittance.
  const entry = (bill_item_code: string, bill_item_medical_scheme_admin_name = ' ') => ({
    bill_item_code,
    bill_item_medical_scheme_admin_name,
    bill_item_name: '<b>',
    bill_item_total: 5,
    bill_item_bill_timestamp: '2025-01-02T10:00',
  });
  const nameless = { ...entry('payment'), bill_item_name: null };
  const entries = [entry('payment', 'Marula'), entry('payment'), nameless, entry('journal'), entry('era', 'Marula')];
  const bill_item_audit_list_result = [{ ...line, Uniqueid: null, bill_item_audit_list: entries }];
  lastRequest('BillItemAuditList').answer({ bill_item_audit_list_result });
  // These lines were asked for before the detailed view took a new host, so they find their place
  // gone.
  answer('BillItemList', { bill_item_list_results: [line] });
  expect(texts('.row-heading .cell', el)[0]).toBe('Date');
  expect(texts('.audit-entry', el)).toEqual([
    '2025-01-02Medical Scheme Remittance : Marula R5.00',
    '2025-01-02Private Patient Payment : <b> R5.00',
    '2025-01-02Private Patient Payment : R5.00',
    '2025-01-02Credit Journal : <b> R5.00',
    '2025-01-02 R5.00',
  ]);
  click('Credit Journal');
  expect(document.querySelector('dialog')).toBeNull();
});

// An amount of '0.00' counts as unpaid although it is a non-empty string. The 150 of the second
// field bars a claims line but not a bill line, while a paid 0.01 already bars the bill line.
test.each([
  ['bill', { bill_item_pay_total: '0.00', bill_item_era_total: 150 }, true],
  ['claims', { bill_item_pay_total: '0.00', bill_item_era_total: 150 }, false],
  ['bill', { bill_item_pay_total: 0.01 }, false],
] as const)('the guard of a %s line with %o allows: %s', (kind, paid, isAllowed) => {
  vi.useFakeTimers();
  controller('BillItemDelete').handleDoLineAction({ ...line, ...paid }, 'delete bill item', kind, () => {});
  expect(requestsFor('BillItemDelete')).toHaveLength(isAllowed ? 1 : 0);
});

test('an action takes the bill that it is given or none, and its button outlasts a failure', () => {
  // With no bill given, the 99 in the session must not be taken in its place.
  billSession.write({ bill_id: 99 });
  host().innerHTML = '<button id="bill_unarchive">Offered</button>';
  newController('BillUnarchive').handleSetViewQov({});
  expect(document.querySelector('dialog')).toBeNull();

  newController('BillUnarchive').handleSetViewQov({ bill });
  click('Unarchive Claim');
  expect(lastRequest('BillUnarchive').fields).toEqual({ bill_unarchive_bill_id: '7' });
  lastRequest('BillUnarchive').refuse();
  expect(texts('#bill_unarchive')).toEqual(['Offered']);
  expect(document.body.textContent).not.toContain('Successful');
});

test('a success that comes after the user has gone on opens nothing over the next screen', () => {
  const goOn = () => document.querySelector('#app')?.replaceChildren(document.createElement('div'));
  // `#app` gets a first child before the action opens, so that the second call replaces a screen.
  goOn();
  newController('BillArchive').handleSetViewQov({ bill });
  click('Archive Claim');
  goOn();
  answer('BillArchive', {});
  expect(texts('dialog')).toEqual([]);
});
