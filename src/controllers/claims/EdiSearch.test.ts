/*
 * Tests the claim search, the claim picker and the EDI log's filter through the page, with server
 * answers given by hand. Each test opens a screen on a fresh host, answers the requests that it
 * sent, and then compares messages, rows and request counts. The order of the answers is part of
 * what is tested.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { click, consoleLines, enter, host, storeSession, texts } from '../../test/page';
import { answer, lastRequest, requestsFor } from '../../test/server';
import { controller, newController } from '../../utils';

const bill = (bill_id: number) => ({ bill_id, bill_bill: { bill_id }, bill_type: { bill_type_id: 2 } });
/**
 * The default token is accepted as the session's own practice. Passing ['1', '2'] makes the answer
 * foreign, because one of its tokens differs.
 */
const found = (edi_search_results: object[], edi_search_token = ['1', '1']) => ({
  edi_search_results,
  edi_search_token,
});
const rows = () => texts('.bill-row').length;

function search(): void {
  controller('EdiSearch').handleSetView({ el: host(), ediSearch: { edi_search_claim_number: '123' } }, () => {});
}

beforeEach(() => storeSession());

test("another practice's answer is asked for again, and after three the search says that it failed", () => {
  search();
  for (let i = 0; i < 3; i++) answer('EdiSearch', found([bill(123)], ['1', '2']));
  expect([requestsFor('EdiSearch').length, rows(), consoleLines()]).toEqual([3, 0, ['Invalid Tracer Token']]);
  expect(texts('#search-validation')).toEqual(['The search could not be completed. Please try again.']);
});

// Claim 123 is searched, so 1234 must not count as a match although it begins with the same
// digits. The second search needs one request only, which makes four in all: bill 900 matches
// through `bill_edit`.
test('three answers about other claims are no result, but a corrected bill has the number that it replaced', () => {
  search();
  for (let i = 0; i < 3; i++) answer('EdiSearch', found([bill(1234)]));
  expect([texts('#search-validation'), rows()]).toEqual([['No results found for selected search criteria.'], 0]);
  search();
  answer('EdiSearch', found([{ ...bill(900), bill_edit: { bill_id: 123 } }]));
  expect([requestsFor('EdiSearch').length, rows()]).toEqual([4, 1]);
});

// '12' sends nothing, so the two requests belong to '123' and '1234'. The later one is answered
// first, and the two bills of the early answer must not replace its single row.
test('the picker searches from the third character, and lists only the answer to its latest text', () => {
  const picked = vi.fn();
  controller('EdiNew').handleSetViewInput({ el: host() }, picked);
  for (const edi_search of ['12', '123', '1234']) enter({ edi_search });
  const [early, late, ...more] = requestsFor('EdiSearch');
  late?.answer(found([bill(1234)]));
  early?.answer(found([bill(1234), bill(1235)]));
  expect([more, rows(), late?.fields]).toEqual([[], 1, { edi_search_claim_number: '1234' }]);
  click('1234');
  expect([picked.mock.calls, rows()]).toEqual([[[null, bill(1234)]], 0]);
});

// The exact comparison of the fields proves that no `bill_list_cache` is sent.
test("the picker's list of an account has no drafts", () => {
  controller('EdiNew').handleSetViewInput({ el: host() }, () => {});
  controller('EdiNew').handleDoAddMoreUi();
  enter({ edi_search_account_ref: '000101' });
  controller('Search').handleDoSearchUi();
  answer('EdiSearch', found([bill(1)]));
  expect(lastRequest('BillList').fields).toEqual({ bill_list_account_uuid: '000101', bill_list_current_ctx: '0' });
});

// The first `BillList` answer only tells whether there are drafts. If there are, the account's
// history sends a second request, which draws them.
test.each([
  ['has drafts alone', [{ bill_new_cache_uuid: 'd' }], []],
  ['was mistyped', [], ['No results found for selected search criteria.']],
])('the log also looks for drafts, if a reference %s', (_, bill_list_results, notes) => {
  const ediSearch = { edi_search_account_ref: '000101' };
  controller('EdiSearch').handleSetView({ el: host(), ediSearch, withDrafts: true }, () => {});
  answer('EdiSearch', found([]));
  answer('BillList', { bill_list_results });
  if (bill_list_results.length) answer('BillList', { bill_list_token: 1, bill_list_results });
  expect([texts('#search-validation'), rows()]).toEqual([notes, bill_list_results.length]);
});

// The count comes without a batch, so the list is fetched whole under an overlay. Its answer
// starts in 2023 instead of 2024, which marks it as another list's.
test("the log's overlay closes when the answer is to another list, which then does not look empty", () => {
  const el = host();
  const range = { edi_filter_start_date: '2024-01-01', edi_filter_end_date: '2024-01-31' };
  newController('EdiFilter').handleSetView({ el, ediFilter: range }, () => {});
  controller('EdiFilter').handleDoEdiSearchUi();
  answer('EdiFilter', { ...range, edi_filter_all: true, edi_filter_results_count: 2 });
  expect(texts('dialog')).toHaveLength(1);
  answer('BillList', { bill_list_start_date: '2023-01-01', bill_list_token: 1, bill_list_results: [bill(1)] });
  expect([texts('dialog'), texts('.loading-failure'), rows()]).toEqual([
    [],
    ['Not everything could be loaded. Please try again.'],
    0,
  ]);
});
