/*
 * Drives the claim and bill screens through their controllers and through clicks on visible texts,
 * while each test plays the server itself. A request stays open until the test answers, refuses or
 * times it out, so the tests decide what the user does in between and which answers come late. The
 * usual path is to open a bill, answer the read of its claim, then answer the read of its lines,
 * checking buttons, dialogs, console lines and sent requests on the way. Rights are missing unless
 * a test grants them, and a grant has to come before the click that needs it.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { click, consoleLines, enter, grant, storeSession, texts } from '../../test/page';
import { answer, lastRequest, requests, requestsFor } from '../../test/server';
import { find } from '../../toolkit';
import { controller } from '../../utils';
import { main } from '../shell/main';
import { claimSession } from './Claims';
import type { ClaimData } from './claimDisplay';

/**
 * The bill's uuid is made from the claim's but differs from it: 'a' gives 'bill-a'. An assertion
 * can so tell by which of the two a request was made. By default the patient owes 0 and the scheme
 * 100.
 */
const billOf = (id: string, due_by_patient = 0, bill_scheme_liable = 100) => ({
  bill_type: { bill_type_id: 1 },
  bill_bill: { bill_uuid: `bill-${id}`, bill_scheme_liable },
  bill_claim: { claim_uuid: id, Uniqueid: id, due_by_patient },
});

/**
 * Leaves the claim read but its lines still unanswered, so a test can look at the state in
 * between. A given `claim` replaces the default whole: `{ Claim_amount: 100 }` comes without any
 * `cl_status`. `null` stands for an answer with no rows.
 */
function open(id: string, claim: ClaimData | null = { cl_status: 'PRO' }): void {
  controller('App').init('Claim', { bill: billOf(id) });
  lastRequest('Claims').answer(claim ? [{ Uniqueid: id, ...claim }] : []);
}

const line = { bill_item_id: 5, Item_description: 'Visit', bill_item_era_total: 20 };
/**
 * The bar of the screen that is opened with a bill. A claim that is a screen of its own has
 * `#claims-controls` instead.
 */
const buttons = () => texts('#claim-controls button');
/**
 * Posts of type 'Error' are left out, so that one of them is not taken for an action that was
 * sent.
 */
const posts = () => requests.filter(({ method, type }) => method === 'POST' && type !== 'Error');

beforeEach(() => storeSession());

test('a claim that was opened from its submission is paid and read again by its own uuid', () => {
  vi.useFakeTimers();
  grant('Payment', 'ADD');
  // `bill_bill` is replaced whole and so has no uuid. The only one to be had is 'own', from the
  // claim's answer, which the screen must copy into its cached bill before anything can be asked
  // by it.
  const bill = { ...billOf('a'), bill_bill: { bill_scheme_liable: 100 }, bill_account: { account_uuid: 'A1' } };
  controller('App').init('Claim', { bill });
  lastRequest('Claims').answer([{ Uniqueid: 'a', bill_uuid: 'own', bill_id: 9, Claim_amount: 100 }]);
  click('Pay');
  vi.runAllTimers();
  expect(lastRequest('BillItemList').fields.bill_item_list_bill_uuid).toBe('own');
  // Reads the bill by the uuid in the cache, so this fails if the uuid was used for the payment
  // but not kept.
  controller('Claim').handleReopen();
  expect(lastRequest('BillList').fields.bill_list_bill_uuid).toBe('own');
});

test('Go Back leads home from the claim behind a found journal, and from the journal to what was searched for', () => {
  vi.useFakeTimers();
  // A function, because the current screen has to be looked up anew at each check.
  const screen = () => main.navigation.cache.currentController;
  controller('App').init('EdiLog');
  open('a');
  controller('App').init('Payment');
  controller('Payment').handleSetViewJournalSearch();
  enter({ journal_search_criteria: 'goodwill' });
  click('Search');
  const journal = {
    journal_id: 3,
    journal_journal: { journal_uuid: 'j' },
    journal_meta: { journal_meta_type: 'Goodwill' },
  };
  answer('JournalSearch', { journal_search_results: [journal] });
  const openJournal = () => {
    click('Goodwill');
    answer('JournalItemList', {
      journal_item_list_results: [{ ...line, bill_item_bill_uuid: 'bill-a', bill_item_name: 'Visit' }],
    });
  };
  // Opened twice: this time to go back to the search, below to go on to the claim.
  openJournal();
  click('Go Back', find(document, '#menu-qov-items'));
  vi.runAllTimers();
  // The word is not typed again, so the search must have kept it.
  expect(lastRequest('JournalSearch').fields.journal_search_criteria).toBe('goodwill');
  answer('JournalSearch', { journal_search_results: [journal] });

  openJournal();
  click('Visit');
  lastRequest('Bill').answer([billOf('a')]);
  expect(screen()).toBe('Claim');
  click('Go Back');
  // The first visit to this bill came from EdiLog. That way back is kept only when the screen
  // before was the claim itself, so here it is worked out afresh, and an opener other than EdiLog
  // or Account leads home.
  expect(screen()).toBe('Dashboard');
});

test("a private bill's journal is headed by the bill's number", () => {
  // Has both a number and a uuid but no claim, so the heading has to pick the number.
  const journal_bill = { bill_bill: { bill_id: 1207, bill_uuid: 'f3a9' } };
  controller('App').init('Journal', { journal: { journal_bill } });
  expect(texts('#journaladd-wrapper dd')).toContain('1207');
});

// The summary still has a `bill_claim` with an amount in it. That the object exists must not be
// enough to choose the claim layout, or a claim would be asked for without an id.
test('a bill whose summary names no claim is shown as a bill', () => {
  controller('App').init('Claim', {
    bill: { ...billOf('a'), bill_claim: { claim_uuid: undefined, due_by_patient: 5 } },
  });
  expect([requestsFor('Claims'), lastRequest('BillItemList').fields.bill_item_list_bill_uuid]).toEqual([[], 'bill-a']);
});

test('a resubmitted bill is still known by its uuid, though the answer has only its totals', () => {
  grant('ClaimResubmit', 'DO');
  // Takes the claim off the summary, so that the screen is opened for a plain bill.
  const { bill_claim: _, ...bill } = billOf('a');
  controller('App').init('Bill', { bill: { ...bill, bill_bill: { ...bill.bill_bill, bill_timestamp: '2024-03-07' } } });
  controller('Bill').handleDoResubmitUi();
  click('Resubmit Claim');
  // The answer names no uuid. If it replaced the bill instead of adding to it, the next click
  // would have nothing to ask by.
  answer('ClaimsResubmit', { claim_resubmit_result: { bill_new_bill: { bill_total: 100 } } });
  click('Open Bill');
  expect(lastRequest('BillItemList').fields.bill_item_list_bill_uuid).toBe('bill-a');
});

test('late lines of a claim that was left are not stored on the one now open', () => {
  open('a');
  // Must be taken before the second claim is opened, since `lastRequest` would then find that
  // claim's request.
  const late = lastRequest('ResponseItemsList');
  open('b');
  late.answer({ response_items_list_results: [line] });
  expect([claimSession.read(), controller('Claim').cache.claim].map((claim) => claim?.claims_item)).toEqual([
    undefined,
    undefined,
  ]);
  expect(texts('.bill-item')).toEqual([]);
});

test('a claim of exactly one page ends with the empty second, and has one totals row', () => {
  open('a');
  // Ten lines fill a page, so more may follow and the totals have to wait. Only a page that is not
  // full, here an empty one, ends the reading.
  answer('ResponseItemsList', { response_items_list_results: Array(10).fill(line) });
  expect(texts('.row-totals')).toHaveLength(0);
  answer('ResponseItemsList', { response_items_list_results: [] });
  expect([texts('.row-totals').length, claimSession.read()?.claims_item?.length]).toEqual([1, 10]);
});

test('a claim that comes without its lines has its totals from those that are read', () => {
  open('a', { Claim_amount: 1200 });
  const totals = () => texts('#claims-totals > :not(.display-none) dd');
  // Before the lines come, the claimed amount is blank and the patient's share is hidden. The 1200
  // is the claim's own and stays when the lines add up to 1000.
  expect(totals()).toEqual(['R1200.00', '']);
  answer('ResponseItemsList', { response_items_list_results: [{ ...line, Claimed_amount: 1000, Pat_liable: 200 }] });
  expect(totals()).toEqual(['R1200.00', 'R1000.00', 'R200.00']);
});

test('the first line of the detailed view decides the layout of all, and each answers a click', () => {
  open('a');
  find(document, '#claim_detailed').click();
  // Has no `Uniqueid`, unlike the first line, yet must be laid out and summed in the same way: 20
  // + 50 = 70.
  const later = { ...line, gross_amount: 50, Item_description: 'Scan' };
  answer('BillItemAuditList', { bill_item_audit_list_result: [{ ...line, Uniqueid: 'a', gross_amount: 20 }, later] });
  expect(texts('.row-totals .cell-money')[0]).toBe('R70.00');
  // No text placeholder of the form %name% may be left unfilled on the page.
  expect(document.body.textContent).not.toMatch(/%\w+%/);
  click('Scan');
  expect(texts('dialog').join()).toContain('Scan');
});

// The lines overrule the bill. With 0 due from the scheme, Pay is missing until a line shows 20
// for the patient. With 100 due it is offered at first, and goes once the line shows 0.
test.each([
  ['comes', 0, 20],
  ['goes', 100, 0],
])('Pay %s with the lines, where the bill was read before the scheme answered', (_, bill_scheme_liable, Pat_liable) => {
  const isOffered = () => buttons().includes('Pay');
  controller('App').init('Claim', { bill: billOf('a', 0, bill_scheme_liable) });
  lastRequest('Claims').answer([{ Uniqueid: 'a', Claim_amount: 100 }]);
  expect(isOffered()).toBe(!Pat_liable);
  answer('ResponseItemsList', { response_items_list_results: [{ ...line, Pat_liable }] });
  expect(isOffered()).toBe(!!Pat_liable);
  expect(buttons()).toContain('Journal');
});

test('a claim that the scheme has not answered says so', () => {
  open('a');
  expect(texts('#claims-status')).toEqual(['Awaiting Response']);
});

test('an empty answer says so and offers no action', () => {
  open('a');
  // Claim 'a' was read just before, so this also shows that its session and buttons do not outlive
  // the change to 'b'.
  open('b', null);
  expect([consoleLines(), buttons(), claimSession.read()]).toEqual([['This claim could not be found.'], [], undefined]);
});

test.each(['Delete', 'Reverse Claim'])('without its right, "%s" asks nothing and sends nothing', (action) => {
  open('a');
  click(action);
  expect([texts('dialog'), posts()]).toEqual([[expect.stringMatching(/Does Not Have Permission/)], []]);
});

test('after a failed deletion its button is back', () => {
  grant('ClaimDelete', 'DO');
  open('a');
  click('Delete');
  click('Delete Claim');
  // The button is away while the request is open, which keeps the deletion from being sent twice.
  expect(buttons()).not.toContain('Delete');
  lastRequest('ClaimsDelete').refuse();
  expect(buttons()).toContain('Delete');
  expect([consoleLines().length, texts('dialog')]).toEqual([1, []]);
});

// The comparison is exact: 'pro' in small letters counts as a failure, and an empty status as not
// yet decided.
test.each([
  ['PRO', 'Reversal Successful'],
  ['pro', 'Reversal Failed'],
  ['', 'Reversal Pending'],
])('a reversal answered with "%s": %s', (claim_reverse_response_status, heading) => {
  grant('ClaimReverse', 'DO');
  open('a');
  click('Reverse Claim');
  // The same label twice: the first click opens the confirmation, the second confirms it.
  click('Reverse Claim');
  expect(lastRequest('ClaimsReverse').fields).toEqual({ claims_reverse_claims_uuid: 'a' });
  answer('ClaimsReverse', { claim_reverse_response_status });
  expect(texts('dialog h2')).toEqual([heading]);
});

test.each([
  ['ClaimsReverse', 'ClaimReverse', 'Reverse Claim', 'Reverse Claim'],
  ['ClaimsDelete', 'ClaimDelete', 'Delete', 'Delete Claim'],
] as const)(
  'after %s the old amount is neither shown nor offered, even if the claim cannot be read again',
  (type, right, action, confirmation) => {
    grant(right, 'DO');
    open('a', { cl_status: 'PRO', Claim_amount: 100 });
    expect(buttons()).toContain('Pay');
    click(action);
    click(confirmation);
    answer(type, {});
    click('Go Back', find(document, 'dialog'));
    // The old figures are cleared before the bill is asked for again, so a refusal leaves the
    // failure note and not the amount of 100.
    lastRequest('BillList').refuse();
    expect([buttons(), texts('#claim-claims')]).toEqual([
      [],
      [expect.stringMatching(/^Not everything could be loaded/)],
    ]);

    // After the refusal the bill still counts as outdated, so drawing the view asks the server
    // again instead of showing the cached bill. The new bill still has 100 for the scheme, but the
    // claim's amount of 0 keeps Pay away.
    controller('Claim').handleSetViewClaimInfo();
    answer('BillList', { bill_list_results: [billOf('a')] });
    lastRequest('Claims').answer([{ Uniqueid: 'a', Claim_amount: 0 }]);
    expect(buttons().filter((name) => /Pay|Statement/.test(name))).toEqual(['Statement']);
  },
);

test('a refusal that comes once the user has moved on is told on the screen where they are', () => {
  grant('ClaimReverse', 'DO');
  open('a');
  click('Reverse Claim');
  click('Reverse Claim');
  controller('App').init('EdiLog');
  answer('ClaimsReverse', { claim_reverse_response_status: 'PRJ' });
  expect(consoleLines()).toEqual(['The scheme did not reverse the claim.']);
  expect([texts('dialog'), document.querySelector('#edilog')]).toEqual([[], expect.anything()]);
});

test('a claim that is open again when the answer comes is read once more', () => {
  grant('ClaimReverse', 'DO');
  open('a');
  click('Reverse Claim');
  click('Reverse Claim');
  open('b');
  const asked = () => requestsFor('BillList').length;
  answer('ClaimsReverse', { claim_reverse_response_status: 'PRO' });
  // The answer belongs to 'a' while 'b' is on show, so nothing is read again.
  expect(asked()).toBe(0);

  open('a');
  click('Reverse Claim');
  click('Reverse Claim');
  // Opening 'a' anew replaces the screen that sent the reversal. What counts is which claim is
  // open when the answer comes, and the total of one request stems from this half alone.
  open('a');
  answer('ClaimsReverse', { claim_reverse_response_status: 'PRO' });
  expect(asked()).toBe(1);
});

test('as a screen of its own, a reversed claim is read again and keeps its way back', () => {
  const cb = vi.fn();
  grant('ClaimReverse', 'DO');
  controller('App').init('Claims', { claims: { Uniqueid: 'a', cl_status: 'PRO' }, cb });
  click('Reverse Claim');
  click('Reverse Claim');
  answer('ClaimsReverse', { claim_reverse_response_status: 'PRO' });
  click('Go Back', find(document, 'dialog'));
  // There is no stored bill behind this screen, so the claim itself is asked for, and `cb` has to
  // survive the redrawing.
  lastRequest('Claims').answer([{ Uniqueid: 'a', cl_status: 'REV' }]);
  expect(texts('#claims-controls button')).toEqual(['Statement', 'Sick Note']);
  click('Go Back');
  expect(cb).toHaveBeenCalledOnce();
});

// The name comes from `bill_person` for a bill and from `Pat_firstnames` for a claim.
test.each([
  [
    'ClaimResubmit',
    'Resubmit Claim',
    'Bill',
    {
      bill: {
        bill_type: { bill_type_id: 1 },
        bill_bill: { bill_timestamp: '2024-03-07T13:40:00' },
        bill_person: { person_first_name: 'Ann' },
      },
    },
  ],
  ['ClaimReverse', 'Reverse Claim', 'Claims', { claims: { Uniqueid: 'a', cl_status: 'PRO', Pat_firstnames: 'Ann' } }],
] as const)('%s, as a screen of its own, still names the patient', (right, button, screen, shown) => {
  grant(right, 'DO');
  controller('App').init(screen, shown);
  click(button);
  expect(texts('#controller-title')).toEqual([button]);
  expect(texts('#app-patient').join()).toContain('Ann');
});

test('a remittance is only deleted from a line that has one', () => {
  open('a');
  // The total is the text '0.00', which is truthy in JavaScript. It has to be compared as a
  // number, or the remittance's button would appear.
  answer('ResponseItemsList', { response_items_list_results: [{ ...line, bill_item_era_total: '0.00' }] });
  click('Visit');
  expect(texts('#billitem button')).toEqual(['Delete Claim Item', 'Go Back']);
});

test('a line that the server gives no id has no menu', () => {
  open('a');
  answer('ResponseItemsList', { response_items_list_results: [{ ...line, bill_item_id: undefined }] });
  click('Visit');
  expect(texts('dialog')).toEqual([]);
});

test('a failed hiding is reported, and both the bill and its claim are read again', () => {
  grant('EraHideNew', 'DO');
  open('a');
  answer('ResponseItemsList', { response_items_list_results: [line] });
  click('Visit');
  click('Delete ERA');
  lastRequest('EraHideNew').refuse();
  answer('BillList', { bill_list_results: [billOf('a', 20)] });
  expect(consoleLines()).toHaveLength(1);
  // The refused request may still have changed something, so the new 20 must be in the cache. The
  // claim was read twice: on opening, and after the bill's second answer.
  expect([controller('Claim').cache.bill?.bill_claim?.due_by_patient, requestsFor('Claims').length]).toEqual([20, 2]);
});

test.each([
  ['claim', () => open('a', { Claim_amount: 100 }), 'ResponseItemsList', 'response_items_list_results'],
  [
    'private bill',
    () =>
      controller('App').init('Claim', {
        bill: { bill_bill: { bill_uuid: 'b', bill_total: 100, bill_patient_liable: 100 } },
      }),
    'BillItemList',
    'bill_item_list_results',
  ],
] as const)(
  'once a line of a %s is deleted, its old amount is not offered, even after a time-out',
  (_, show, type, rows) => {
    grant('BillItemDelete', 'DO');
    show();
    // Carries a name for both layouts, as claim lines and bill lines are read from different
    // fields.
    const visit = { bill_item_id: 5, Item_description: 'Visit', bill_item_name: 'Visit', Claimed_amount: 100 };
    lastRequest(type).answer({ [rows]: [visit] });
    expect(buttons()).toContain('Pay');
    click('Visit');
    click('Delete Claim Item');
    answer('BillItemDelete', {});
    // Times out whatever was asked last, which is the new reading that follows the deletion.
    requests.at(-1)?.ontimeout?.();
    expect([buttons(), texts('#claim .bill-item'), texts('.loading-failure').length]).toEqual([[], [], 1]);
  },
);

test('as a screen of its own, a reversal leads back to its claim, and an edit into the wizard', () => {
  grant('ClaimReverse', 'DO');
  grant('Claim', 'EDIT');
  controller('App').init('Claims', { claims: { Uniqueid: 'a', claim_number: '77771', cl_status: 'PRO' } });
  click('Reverse Claim');
  click('Go Back');
  expect(texts('#claims h2')).toEqual(['Claim 1']);
  // Run twice: first the list of dependants fails and the claim stays on show with one console
  // line, then it comes and the wizard opens.
  const edit = () => {
    controller('Claims').handleDoEditClaimUi();
    click('Edit Claim');
    const bill = { bill_new_type: { bill_type_id: '1' }, bill_new_account: { account_uuid: 'A1' } };
    // The draft arrives as JSON text inside the answer, not as an object.
    answer('ClaimsEdit', { claim_edit_bill_new: JSON.stringify(bill) });
  };
  edit();
  lastRequest('MedicalSchemeDependentList').refuse();
  expect([texts('#claims h2'), consoleLines().length]).toEqual([['Claim 1'], 1]);
  edit();
  answer('MedicalSchemeDependentList', { medical_scheme_dependent_list_result: [] });
  expect(document.querySelector('#billnewmedical-billmeta')).not.toBeNull();
});
