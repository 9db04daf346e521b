/*
 * Drives the submitting, saving and discarding of a bill against a simulated server and page. A
 * test opens a bill, calls one of the endings, then answers or refuses the request that this sent.
 * Since the dialog with a claim's result waits on a timer, fake time must run on before dialogs
 * are read. What happened to a draft is judged by the `CacheEdit` requests that were sent, and
 * what the user was told by the dialogs and console lines.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { click, consoleLines, host, texts } from '../../test/page';
import { answer, lastRequest, requestsFor } from '../../test/server';
import { find } from '../../toolkit';
import { controller } from '../../utils';
import { discardBill, postBill, saveForLater } from './billEndings';
import { type BillData, type BillInProgress, openBill } from './billInProgress';

/**
 * The draft's uuid makes this a resumed bill, so each ending has something to retire. Account 4
 * comes back as the text '4' in `DISCARD`.
 */
const resumedClaim = () =>
  openBill({
    bill_new_type: { bill_type_id: '1' },
    bill_new_account: { account_id: 4 },
    bill_new_procedure: [{ bill_item_retail: 100 }],
    bill_new_cache_uuid: 'draft-1',
  });

/**
 * Repeats the uuid of the latest `BillNew` request, because `postBill` shows no result for an
 * answer under another. `more` is spread last, so a test can replace that uuid or take the claim
 * out with undefined. Running the timers passes the 4000 ms before a claim's result.
 */
function accept(more: BillData = {}): void {
  const bill_new_request_uuid = lastRequest('BillNew').fields.bill_new_request_uuid;
  answer('BillNew', { bill_new_id: 9, bill_new_request_uuid, bill_new_claim: { claim_uuid: 'c' }, ...more });
  vi.runAllTimers();
}

/**
 * The result of a claim is tied to the element directly under #app, so replacing that element
 * counts as leaving the screen.
 */
const changeScreen = () => find(document, '#app').replaceChildren(document.createElement('div'));
const retired = () => requestsFor('CacheEdit').map((request) => request.fields);
/**
 * After a post only the uuid is handed to `retirement`, so this request names no account.
 */
const RETIREMENT = { cache_edit_uuid: 'draft-1', cache_edit_active: 'false' };
/** Of a draft that was not submitted. */
const DISCARD = { ...RETIREMENT, cache_edit_account_id: '4' };

// The clock is faked before a bill is posted, or the result's delay would run in real time.
beforeEach(() => {
  vi.useFakeTimers();
  host();
});

// An answer without a number leaves open whether the bill was stored, while a refusal does not.
// The flag tells the two apart.
test.each([
  ['a refusal', () => lastRequest('BillNew').refuse(), false],
  ['an answer without a number', () => answer('BillNew', {}), true],
])('%s shows only the error, keeps the draft, and lets the bill be sent again', (_name, fail, isUnknown) => {
  const bill = resumedClaim();
  postBill(bill);
  // The first post moved the bill to 'sending', so this one must send nothing. The count of one
  // request further down proves it.
  postBill(bill);
  fail();
  vi.runAllTimers();
  expect([retired(), consoleLines().length, texts('dialog')]).toEqual([[], 1, []]);

  // After an unknown outcome this attempt is held back, so both cases stand at one request before
  // the next post makes it two.
  if (isUnknown) postBill(bill);
  expect(requestsFor('BillNew'), 'what may be stored is held back once').toHaveLength(1);
  postBill(bill);
  // The result must show the replaced bill's number 5, not the new 9, and the tag in the scheme's
  // text as plain characters.
  accept({ bill_new_bill_edit: { bill_edit_bill_id: 5 }, bill_new_response_header: { Claim_result: '<b>Paid' } });
  postBill(bill);
  expect(texts('#billnew-result dd')).toEqual(['5', '<b>Paid', 'R0.00', 'R0.00']);
  expect(requestsFor('BillNew')).toHaveLength(2);
  expect(retired()).toEqual([RETIREMENT]);
});

test('only the post that the user confirmed is marked as a duplicate', () => {
  const bill = resumedClaim();
  postBill(bill);
  lastRequest('BillNew').refuse('duplicate claim');
  click('Proceed');
  lastRequest('BillNew').refuse();
  postBill(bill);
  // Three posts: the plain one, the one sent by Proceed, and a plain one after that was refused
  // too. The confirmation belongs to one call and is not kept on the bill.
  expect(requestsFor('BillNew').map(({ fields }) => fields.bill_new_duplicate)).toEqual([undefined, 'true', undefined]);
});

test("a late answer opens no dialog over the next patient's bill, and a failure is still told", () => {
  // Both endings arrive after the next bill was opened. The accepted one stays silent, and the
  // duplicate is told on the console instead of by a question, hence one line for two rounds.
  for (const end of [accept, () => lastRequest('BillNew').refuse('duplicate claim')]) {
    postBill(resumedClaim());
    changeScreen();
    const next = openBill({});
    end();
    expect([next.stage, texts('dialog')]).toEqual(['open', []]);
  }
  expect(consoleLines()).toEqual([expect.stringContaining('duplicate claim')]);
});

test("a scheme's answer is shown also to a user who has clicked on something else of the sent bill", () => {
  postBill(resumedClaim());
  const { bill_new_request_uuid } = lastRequest('BillNew').fields;
  // Answered by hand, since `accept` would run out the delay before the click. The click has to
  // fall between the answer and its dialog.
  answer('BillNew', { bill_new_id: 9, bill_new_request_uuid, bill_new_claim: { claim_uuid: 'c' } });
  host().innerHTML = '<button>Invoice</button>';
  click('Invoice');
  vi.runAllTimers();
  expect(texts('dialog h2')).toEqual(['Claim Submitted']);
});

test("the answer to another request shows no result, and a test's output opens once", () => {
  const open = vi.spyOn(window, 'open').mockReturnValue(null);
  postBill(resumedClaim());
  // The test output opens before the uuids are compared, so even this answer opens it, though it
  // shows no result.
  accept({ bill_new_request_uuid: 'other', bill_new_test: './public/out/1.txt' });
  expect(texts('dialog')).toEqual([]);
  postBill(resumedClaim());
  accept({ bill_new_test: true } as object);
  expect(texts('dialog h2'), 'a flag names no output').toEqual(['Claim Submitted']);
  // One call for two answers: the path opened without its 'public/' part, and the flag true opened
  // nothing.
  expect(open.mock.calls.map(([address]) => address)).toEqual([expect.stringMatching(/(?<!public\/)out\/1\.txt$/)]);
});

test('a stored bill opens under the number that it replaces, and as no draft, though its answer echoes one', () => {
  const init = vi.spyOn(controller('App'), 'init').mockImplementation(() => {});
  postBill(resumedClaim());
  // Without a claim uuid the dialog needs no delay, and it offers to open the bill.
  accept({
    bill_new_claim: undefined,
    bill_new_cache_uuid: 'draft-1',
    bill_new_bill: { bill_uuid: 'b9' },
    bill_new_bill_edit: { bill_edit_bill_id: 5 },
  });
  click('Open Bill');
  const bill = expect.objectContaining({ bill_cache_uuid: undefined, bill_edit: { bill_id: 5 } });
  expect(init).toHaveBeenCalledWith('Bill', { bill });
});

test('a bill whose answer has little but its totals is opened by its number, from its own account', () => {
  const init = vi.spyOn(controller('App'), 'init').mockImplementation(() => {});
  postBill(openBill({ bill_new_type: { bill_type_id: 2 }, bill_new_account: { account_uuid: 'A1' } }));
  const totals = { bill_total: 100, bill_uuid: null };
  const account = { account_uuid: null };
  accept({ bill_new_claim: undefined, ...({ bill_new_bill: totals, bill_new_account: account } as object) });
  click('Open Bill');
  expect(lastRequest('BillList').fields).toMatchObject({ bill_list_account_uuid: 'A1' });
  // The answer gave number 9 and no uuid, so the bill is looked up in the list. Ids run from 0 to
  // 9, which makes `fullPage[9]` the match.
  const fullPage = Array.from({ length: 10 }, (_, bill_id) => ({ bill_bill: { bill_id, bill_uuid: `b${bill_id}` } }));
  answer('BillList', { bill_list_results: fullPage });
  expect(init.mock.calls).toEqual([['Bill', { bill: fullPage[9] }]]);
});

test('a draft is retired once, after its successor is stored', () => {
  vi.spyOn(controller('UserPrivilege'), 'holds').mockReturnValue(true);
  const bill = resumedClaim();
  // Leaving discards the bill as well, with the right granted, so a second retirement would show
  // in the list below.
  const leave = vi.fn(() => discardBill(bill));
  saveForLater(bill, leave);
  lastRequest('CacheNew').refuse();
  vi.runAllTimers();
  expect([retired(), leave.mock.calls, bill.stage]).toEqual([[], [], 'open']);

  saveForLater(bill, leave);
  answer('CacheNew', {});
  vi.advanceTimersByTime(500);
  expect(leave).toHaveBeenCalledOnce();
  expect(retired()).toEqual([DISCARD]);
});

test.each([
  ['submitted', postBill, accept, 'Stored, but its draft is still listed. Do not submit the draft again.'],
  [
    'saved again',
    (bill: BillInProgress) => saveForLater(bill, () => {}),
    () => answer('CacheNew', {}),
    'Saved, but its earlier draft is still listed. Do not submit both.',
  ],
])('a draft that stays listed once its bill was %s is told of', (_, store, onStored, warning) => {
  store(resumedClaim());
  onStored();
  // The bill itself is stored by now and only the retirement fails, so the warning must be the one
  // line told.
  lastRequest('CacheEdit').refuse();
  expect(consoleLines()).toEqual([warning]);
});

// The last column serves twice: as many warnings as retirements are expected, so the question
// cannot promise a deletion that does not follow.
test.each([
  ['a draft, with the right to delete claims', true, resumedClaim, [DISCARD]],
  ['a draft, without it', false, resumedClaim, []],
  ['a new bill', true, () => openBill({}), []],
])('%s: the question says whether discarding also deletes a saved bill', (_, granted, open, expected) => {
  // Only this one right counts, so a check of a different right would fail the first case.
  vi.spyOn(controller('UserPrivilege'), 'holds').mockImplementation((name) => granted && name === 'ClaimDelete');
  const bill = open();
  controller('BillNew').setViewSaveQuestion({
    save: 'BillInfo.handleSaveForLater',
    discard: 'BillInfo.handleSaveForLaterBack',
  });
  const warning = 'Discarding It Also Deletes What Was Saved For Later.';
  expect(texts('dialog p')).toEqual(expected.map(() => warning));
  discardBill(bill);
  expect(retired()).toEqual(expected);
});
