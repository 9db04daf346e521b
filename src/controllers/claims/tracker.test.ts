/*
 * Checks the claims tracker, the list of claims awaiting a response and the claims list. Sums,
 * colours and filters are tested as plain functions. The screens are opened through their
 * controllers, and each test then answers, refuses or holds back their requests itself and reads
 * the texts on the page. The order of those answers is often the point: late answers of an earlier
 * search, pages still under way, and failures that must not look like an empty result.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest';
import type { ResponseLine } from '../../models/claims/lines';
import { PENDING_STATES, type PendingClaim } from '../../models/claims/tracker';
import { click, consoleLines, enter, host, storeSession, texts } from '../../test/page';
import { answer, lastRequest, requestsFor } from '../../test/server';
import { find, findAll } from '../../toolkit';
import { controller, Store } from '../../utils';
import { main } from '../shell/main';
import { describeClaimRow } from './claimRow';
import { describePendingClaim, type PendingFilter, passesPendingFilter } from './pendingClaims';
import { claimsByType, liableCentsByType, totalsOfDays } from './trackerFigures';

const INCOMPLETE = 'Not everything could be loaded. Please try again.';

// Payment, remittance and journal credit count together: 40.10 + 20.20 + 39.70 makes exactly
// 100.00 and turns the row green, while 99.99 leaves it without a colour.
test.each<[string, ResponseLine, string]>([
  [
    'paid, remitted and credited',
    { bill_item_pay_total: 40.1, EraAmount: 20.2, bill_item_journal_total: 39.7 },
    'color-green',
  ],
  ['a cent short', { bill_item_pay_total: 40.1, EraAmount: 20.2, bill_item_journal_total: 39.69 }, ''],
  ['half remitted', { EraAmount: 50 }, ''],
])('a claim of R100.00 that is %s has the colour it deserves', (_, line, colour) => {
  expect(describeClaimRow({ Claim_amount: '100.00', tmp_response_items: [line] }, 0).tmp_line_color).toBe(colour);
});

test('days are summed in cents, and types keep the order of their first appearance', () => {
  // One figure is a number and the other a text; in cents they add up to 10 + 20 = 30. The
  // patient's figure is missing and counts as 0.
  const days = [0.1, '0.2'].map((liable) => ({
    report_claims_totals_total: 2,
    report_claims_totals_medical_aid_liable: liable,
  }));
  expect(totalsOfDays(days)).toEqual({ claims: 4, schemeCents: 30, patientCents: 0 });
  // B comes first because the day that names it stands first, though it is not the earliest: 1 + 3
  // = 4. The empty day adds nothing, and C, which is null, gets no entry at all rather than a
  // zero.
  const received = JSON.parse(
    '{ "2024-03-03": null, "2024-03-02": { "B": 1, "C": null }, "2024-03-01": { "A": 2, "B": 3 } }',
  );
  expect(claimsByType(received).flat()).toEqual(['B', 4, 'A', 2]);
  const liable = JSON.parse(
    '{ "2024-03-02": { "B": null, "A": { "report_claims_types_totals_total_medical_aid_liable": 2 } } }',
  );
  expect(liableCentsByType(liable)).toEqual([['A', 200]]);
});

describe('the claims that await a response', () => {
  const claim: PendingClaim = {
    practice_number: '1234',
    bill_status: PENDING_STATES.sent,
    bill_timestamp: '2024-03-05T16:00:00',
  };

  // Both ends of the period include their day: a claim stamped 16:00 on the 5th passes an end date
  // of the 5th. A practice number matches from its start only, so 23 does not find 1234.
  test.each<[PendingFilter, boolean]>([
    [{ start_date: '2024-03-05', end_date: '2024-03-05' }, true],
    [{ start_date: '2024-03-06' }, false],
    [{ end_date: '2024-03-04' }, false],
    [{ practice_number: '12' }, true],
    [{ practice_number: '23' }, false],
    [{ bill_state: 'Waiting To Send' }, false],
    [{ bill_state: 'Awaiting Response' }, true],
  ])('the filter %o keeps a claim: %s', (filter, passes) => {
    expect(passesPendingFilter(claim, filter)).toBe(passes);
  });

  // 2024/3/6 is read as 6 March and hides the claim of the 5th. The other two cannot be read, so
  // the field is marked and the claim stays.
  test.each([
    ['2024/3/6', []],
    ['2024-04', ['start_date']],
    ['6 March', ['start_date']],
  ])('the start date %s leaves %j marked, and what cannot be read filters nothing', (typed, marked) => {
    storeSession({ employer_app_permission: { app_permission_is_qov_king: true } });
    controller('ClaimsResponsePending').handleSetView({ el: host() });
    answer('ClaimsResponsePendingList', { claims_response_pending_list_results: [claim] });
    enter({ start_date: typed });
    expect(findAll(document, '[aria-invalid]').map(({ id }) => id)).toEqual(marked);
    // The count of marks doubles as the count of rows: one when the date is unreadable, none when
    // it is read.
    expect(texts('.pending-claim')).toHaveLength(marked.length);
    // Emptying the field must clear the mark and its message, and bring the claim back.
    enter({ start_date: '' });
    expect([texts('.border-red, .message'), texts('.pending-claim').length]).toEqual([[], 1]);
  });

  // Ten rows are a full page, so more may follow: the note stands even before filtering, and a
  // filter that keeps nothing must not claim that there is no match. Nine rows are all there is.
  test.each([
    [9, 'No Items Match The Selection.'],
    [10, 'There May Be More. Filters Apply To The Rows Of This Page Only.'],
  ])('of %i claims that do not match it says "%s"', (count, note) => {
    const claimsResponsePendingList = Store.ClaimsResponsePendingList();
    controller('ClaimsResponsePendingList').handleSetView({ el: host(), claimsResponsePendingList }, () => {});
    answer('ClaimsResponsePendingList', { claims_response_pending_list_results: Array(count).fill(claim) });
    const notes = () => texts('.empty:last-child');
    expect(notes()).toEqual(count < 10 ? [] : [note]);
    controller('ClaimsResponsePendingList').setViewFilter(() => false);
    expect(notes()).toEqual([note]);
  });

  // Null counts as a failed load and not as an empty list, which a user would take for "nothing is
  // pending".
  test('an answer of null does not read as "none"', () => {
    const claimsResponsePendingList = Store.ClaimsResponsePendingList();
    controller('ClaimsResponsePendingList').handleSetView({ el: host(), claimsResponsePendingList }, () => {});
    answer('ClaimsResponsePendingList', null);
    expect(texts('#claimsresponsependinglist')).toEqual([INCOMPLETE]);
  });

  test('a correction has the number of the bill that it replaced', () => {
    expect(describePendingClaim({ bill_id: 555, bill_edit: { bill_id: 777 } }).tmp_bill_uuid).toBe('777');
  });
});

/**
 * Opens a screen as far as its first search. The practice contact carries the session's MP1, so
 * its number 042 becomes the doctor searched for; it is a text and keeps its leading zero.
 */
function open(screen: string): void {
  storeSession({ employer_practice_hpcsa_number: 'MP1' });
  controller('App').init(screen);
  for (const request of requestsFor('Pos')) request.answer([]);
  // No search may go out before the practice is known, or it would lack its doctor.
  expect(requestsFor('ClaimsList').length + requestsFor('ReportClaimsTotals').length).toBe(0);
  answer('PracticeContact', {
    practice_contact_result: [
      {
        practice_contact_id: 1,
        practice_contact_practice_number: '042',
        practice_contact_practice_hpcsa_number: 'MP1',
      },
    ],
  });
}

describe('the tracker', () => {
  const totals = (count: number) => ({ report_claims_totals_results: [{ report_claims_totals_total: count }] });
  const types = { report_claims_types_results: { '2024-03-01': { 'Consultation - Medicine': 2 } } };
  const controls = () => texts('.claimstracker-btn-reports button');

  beforeEach(() => {
    // The drawing of charts is replaced before the screen opens; the calls are still recorded, so
    // that a test can read what would be drawn.
    vi.spyOn(controller('Charts'), 'setViewLineChart').mockReturnValue();
    vi.spyOn(controller('Charts'), 'setViewPieChart').mockReturnValue();
    open('ClaimsTracker');
  });

  test('asks for the doctor of its select, and drops the answer of an earlier search with the same dates', async () => {
    // This is the search that opening the screen started. Its dates equal those of the next one,
    // so they cannot tell the two answers apart.
    const earlier = lastRequest('ReportClaimsTotals');
    expect(earlier.fields.report_claims_totals_att_doc).toBe('042');
    click('Generate Report');
    answer('ReportClaimsTotals', totals(2));
    // The older answer arrives last, and its 9 must not replace the 2.
    earlier.answer(totals(9));
    expect(controls()).toEqual([]);
    answer('ReportClaimsTypes', types);
    expect(texts('.tracker-figure')).toEqual([
      'Total Claims 2',
      'Total Scheme Liable R0.00',
      'Total Patient Liable R0.00',
      'Total Consultation with Medicine 2',
    ]);
    // The print controls wait for all three reports. An empty result for the last one still counts
    // as an answer.
    expect(controls()).toEqual([]);
    answer('ReportClaimsTypesTotals', { report_claims_types_totals_results: {} });
    // Polled, since the controls need not be there at once when the last answer comes in.
    await vi.waitFor(() => expect(controls()).toHaveLength(2));
  });

  test('draws the days in their order, whatever order they come in', () => {
    const days = ['2024-03-03', '2024-03-01', '2024-03-02'].map((day) => ({ report_claims_totals_time_received: day }));
    answer('ReportClaimsTotals', { report_claims_totals_results: days });
    expect(vi.mocked(controller('Charts').setViewLineChart).mock.lastCall?.[1].labels).toEqual([
      '2024-03-01',
      '2024-03-02',
      '2024-03-03',
    ]);
  });

  // The failures are functions so that they run inside the test, after the screen has been opened
  // and its request exists.
  test.each([
    ['a refusal', () => lastRequest('ReportClaimsTotals').refuse()],
    ['a time-out', () => lastRequest('ReportClaimsTotals').ontimeout?.()],
    ['an answer of null', () => answer('ReportClaimsTotals', null)],
  ])('after %s the block says that it failed, and nothing can be printed', (_, fail) => {
    fail();
    answer('ReportClaimsTypes', types);
    expect(texts('#claimstracker-wrapper .message')).toEqual([INCOMPLETE]);
    expect(controls()).toEqual([]);
  });
});

describe('the claims list', () => {
  const page = (length: number, cl_status = 'PRO') => ({
    claims_list_results: Array.from({ length }, (_, i) => ({ claim_number: `7777${i}`, cl_status })),
  });
  const rows = () => texts('.table-list-item-block');

  // The first answer is not added to the second: the list then holds 10 rows, not 11. The request
  // for the page after those ten is left open for the tests to answer or refuse.
  beforeEach(() => {
    open('ClaimsList');
    answer('ClaimsList', page(1));
    answer('ClaimsList', page(10));
  });

  test('leads back to the tracker, however many of its claims were looked at', () => {
    // Each visit to a claim and back must not pile up in the history, or going back would lead to
    // a claim instead of the tracker.
    for (let seen = 0; seen < 5; seen++) {
      controller('App').init('Claim', { bill: { bill_bill: {} } });
      controller('App').init('ClaimsList');
    }
    click('Go Back');
    expect(main.navigation.cache.currentController).toBe('ClaimsTracker');
  });

  test('resends a page three times, then says that the list is incomplete and offers no print', () => {
    // One sending and three resends make four refusals, but only one line in the console. The ten
    // rows already there stay.
    for (let sent = 0; sent < 4; sent++) lastRequest('ClaimsList').refuse();
    expect(requestsFor('ClaimsList').filter(({ fields }) => fields.claims_list_current_ctx === '10')).toHaveLength(4);
    expect(consoleLines()).toHaveLength(1);
    expect(texts('#claimslist .message')).toEqual([INCOMPLETE]);
    expect(rows()).toHaveLength(10);
    expect(texts('.claimslist-btn-reports')).toEqual([]);
  });

  test('a new search drops the pages of the one before, and keeps the chosen status', () => {
    lastRequest('ClaimStatusType').answer([
      { claim_status_type_code: 'CON(REJ)', claim_status_type_description: 'Rejected' },
    ]);
    enter({ claimstatustype: '0' });
    // Held back from the first search, to be answered only after the new one has begun.
    const earlier = lastRequest('ClaimsList');
    click('Generate Report');
    answer('ClaimsList', page(1));
    answer('ClaimsList', page(10));
    // Were these five claims let in, the filter would read 7 / 17 instead of 2 / 12, which is ten
    // processed claims and two rejected ones.
    earlier.answer(page(5, 'CON(REJ)'));
    answer('ClaimsList', page(2, 'CON(REJ)'));
    expect(rows()).toHaveLength(2);
    expect(texts('.filtered')).toEqual(['Filtered By Rejected: 2 / 12']);
  });

  test('a number that was pasted with a blank finds its claim, and none is missed before all claims are there', () => {
    const filterBy = (text: string) => {
      const box = find<HTMLInputElement>(document, '#claimslist-filter [type="search"]');
      box.value = text;
      box.dispatchEvent(new Event('input', { bubbles: true }));
    };
    filterBy('121066 ');
    // While a page is still under way, an empty list is not reported as having no match, since the
    // claim may yet arrive.
    expect([rows(), texts('#claimslist-nomatch *')]).toEqual([[], []]);
    answer('ClaimsList', {
      claims_list_results: [{ claim_number: '7777121066', Pat_firstnames: 'Ann ', Pat_Surname: 'Dube' }],
    });
    expect([rows().length, texts('#claimslist-nomatch *')]).toEqual([1, []]);
    // The first name is stored with a trailing blank, which must not keep the full name from
    // matching.
    filterBy('Ann Dube');
    expect(rows()).toHaveLength(1);
    // All claims are in by now, so the absence of a match may be stated.
    filterBy('121067');
    expect(texts('#claimslist-nomatch')).toEqual(['No Items Match The Selection.']);
  });
});
