/*
 * Runs BillList on a drawn page against a fake server and checks how pages are fetched, ordered,
 * filtered, selected and given up. start draws a list, which sends its first request, and serve
 * answers the newest request unless it is handed another. Outside batch mode a full page of ten
 * makes the list ask for the next by itself, so successive calls of serve walk through the pages.
 * Clicks on rows are checked through the callback, which gets the row as the server sent it.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest';
import type { Data } from '../../models';
import { click, consoleLines, host, storeSession, texts } from '../../test/page';
import { type FakeRequest, lastRequest, requestsFor } from '../../test/server';
import { find, findAll } from '../../toolkit';
import { newController } from '../../utils';
import { main } from '../shell/main';
import type { Layout } from './billListing';
import type { ListRow } from './storedBill';

/**
 * A higher id means an earlier date: bill 1 is of 2899 and bill 2 of 2898. Ascending ids are
 * therefore the order newest first.
 */
const bill = (id: number, name = 'Ann') => ({
  bill_id: id,
  bill_bill: { bill_id: id },
  bill_person: { person_first_name: name },
  bill_meta: { bill_meta_dos: `${2900 - id}-01-01` },
});
const bills = (from: number, count: number) => Array.from({ length: count }, (_, i) => bill(from + i));

/**
 * The fields of the request are echoed, so the answer names the account and offset that were asked
 * for. more comes last and can override them, as the test with token 2 does.
 */
function serve(rows: object[], more: Data<'BillList'> = {}, request: FakeRequest = lastRequest('BillList')): void {
  request.answer({ ...request.fields, bill_list_token: 1, bill_list_results: rows, ...more });
}

function start(billList: Data<'BillList'> = { bill_list_account_uuid: 'A1' }, listType: Layout = 'setViewTable') {
  const [el, cb, onRows, onSelect] = [host(), vi.fn(), vi.fn(), vi.fn()];
  const listing = newController('BillList').handleSetView({ el, billList, listType, onRows, onSelect }, cb);
  return { el, cb, onRows, onSelect, listing };
}

const rowsIn = (el: Element) => findAll(el, '.bill-row');

beforeEach(() => {
  storeSession();
  // The place matters: under 'AccountBill' a list would stop after its first page.
  main.navigation.moveTo('Account');
});

test('pages follow one another until one is not full, and a click gives the row that the server sent', () => {
  const { el, cb, onRows } = start();
  const draft = { bill_new_cache_uuid: 'd', bill_new_account: {}, bill_new_bill_meta: { bill_meta_dos: '2000-01-01' } };
  serve(bills(1, 10).reverse());
  // The draft and nine bills make a full ten, so a third page is asked for at offset 20. Only its
  // empty answer ends the reading.
  serve([draft, ...bills(11, 9)]);
  serve([]);
  expect(requestsFor('BillList').map(({ fields }) => fields.bill_list_current_ctx)).toEqual(['0', '10', '20']);
  expect(onRows.mock.calls.map(([, isDone]) => isDone)).toEqual([false, false, true]);
  rowsIn(el)[0]?.click();
  // The draft came first on its page but is dated 2000, before all the bills, so it stands last of
  // the twenty.
  rowsIn(el)[19]?.click();
  expect(cb.mock.calls).toEqual([
    [null, bill(1)],
    [null, draft],
  ]);
});

describe('the bills of a day stand as they were captured, newest first,', () => {
  const bill_meta = { bill_meta_dos: '2024-03-07' };
  const at = (hour: number) => ({
    bill_id: hour,
    bill_meta,
    bill_bill: { bill_timestamp: `2024-03-08T${hour}:00:00` },
  });
  const draft = (uuid: string) => ({ bill_new_cache_uuid: uuid, bill_new_bill_meta: bill_meta });
  // Captured after all the others but dated a day earlier. It must stand last, which shows that
  // the capture time counts only within one day.
  const yesterday = {
    bill_id: 1,
    bill_meta: { bill_meta_dos: '2024-03-06' },
    bill_bill: { bill_timestamp: '2024-03-09' },
  };

  // Drafts have no capture time to compare, so in the first case they keep their places between
  // the bills while the order around them holds.
  test.each<[string, object[], (string | number)[]]>([
    ['the newest first', [draft('a'), at(12), draft('b'), at(11), at(10), yesterday], ['a', 12, 'b', 11, 10, 1]],
    ['the oldest first', [yesterday, at(10), at(11), at(12)], [12, 11, 10, 1]],
    ['in any order', [at(11), yesterday, at(12), at(10)], [12, 11, 10, 1]],
  ])('though they come %s', (_, rows, order) => {
    const { onRows } = start();
    serve(rows);
    const [shown] = onRows.mock.lastCall ?? [];
    expect(shown.map((row: ListRow) => row.bill_new_cache_uuid ?? row.bill_id)).toEqual(order);
  });
});

test('a server that gives the first page for every offset is asked twice', () => {
  const { el, onRows } = start();
  // The second answer is full as well, which would normally lead to a third request. It brings no
  // new row, and that ends the reading.
  for (let i = 0; i < 2; i++) serve(bills(1, 10));
  expect([rowsIn(el).length, onRows.mock.lastCall?.[1], requestsFor('BillList').length]).toEqual([10, true, 2]);
});

test.each([
  ['full', 10, 1],
  ['short', 9, 0],
])('inside capture only the first page is read, and a %s one tells of more if there may be', (_, count, notes) => {
  main.navigation.moveTo('AccountBill');
  const { el } = start();
  serve(bills(1, count));
  expect(requestsFor('BillList')).toHaveLength(1);
  expect(texts('#billlist .empty', el)).toHaveLength(notes);
});

test('five retries are shared by all pages, and another practice’s answer is a failure', () => {
  const { el, cb } = start();
  for (let i = 0; i < 2; i++) lastRequest('BillList').refuse();
  serve(bills(1, 10));
  // Two retries went to the first page, so three are left for the second. That makes 3 requests
  // for page one and 4 for page two, 7 in all, and the fourth foreign answer is final.
  for (let i = 0; i < 4; i++) serve(bills(11, 1), { bill_list_token: 2 });
  expect(requestsFor('BillList')).toHaveLength(7);
  expect(cb.mock.calls).toEqual([['Invalid Tracer Token', null]]);
  expect(consoleLines()).toEqual([expect.stringContaining('Invalid Tracer Token')]);
  expect(rowsIn(el)).toHaveLength(10);
});

test.each([
  ['the first, where its note is in sight', 0, []],
  ['a later one', 1, ['Not everything could be loaded. Please try again.']],
])('a page that times out for good is told on the error console if it is %s', (_, pages, told) => {
  start();
  for (let i = 0; i < pages; i++) serve(bills(1, 10));
  // Six timeouts are the first attempt and its five retries.
  for (let i = 0; i < 6; i++) lastRequest('BillList').ontimeout?.();
  expect([consoleLines(), texts('.loading-failure').length]).toEqual([told, 1]);
});

test('a late answer for one account never reaches another’s list', () => {
  const first = start({ bill_list_account_uuid: 'A' });
  // Held before the second list starts, because lastRequest would afterwards return the request
  // for B.
  const late = lastRequest('BillList');
  first.el.remove();
  const { el, cb } = start({ bill_list_account_uuid: 'B' });
  serve([bill(1)], {}, late);
  serve([bill(2)]);
  // Every row is clicked, so a stray row of account A would show up as a further call.
  for (const row of rowsIn(el)) row.click();
  expect(cb.mock.calls).toEqual([[null, bill(2)]]);
  expect(first.onRows).not.toHaveBeenCalled();
});

test('a name filter ignores case and holds for later pages', () => {
  const { el, listing } = start();
  // Ten rows make the page full, so the second page is already awaited when the filter is set.
  serve([...bills(1, 9), bill(10, 'Themba')]);
  listing.showOnlyRowsWith('THEMBA');
  serve([bill(11), bill(12, 'themba')]);
  expect(texts('.bill-row .cell-main', el)).toEqual(['Themba', 'Themba']);
  listing.showOnlyRowsWith('');
  expect(texts('.bill-row', el)).toHaveLength(12);
});

test('the bills of an account are searched, those of later pages too, and each still opens its own', () => {
  const { el, cb } = start(undefined, 'setViewListButton');
  // The two spaces in the name, and the one that ends the search text below, must not prevent a
  // match.
  serve([...bills(1, 9), bill(10, 'Themba  Jan')]);
  const box = find<HTMLInputElement>(el, '[type="search"]');
  const search = (text: string) => {
    box.value = text;
    box.dispatchEvent(new Event('input', { bubbles: true }));
    return texts('.bill-row .cell-main', el);
  };
  expect(search('themba jan ')).toEqual([expect.stringContaining('Themba')]);
  serve([bill(11), bill(12, 'Themba Jan')]);
  expect(texts('.bill-row .cell-main', el)).toHaveLength(2);
  // Bill 12 is the second row in sight but the twelfth of the list, so a row must not be looked up
  // by its place among the matches.
  click('Themba Jan', el);
  expect(cb.mock.calls).toEqual([[null, bill(12, 'Themba Jan')]]);
  expect([search('Zodwa'), texts('.no-match', el)]).toEqual([[], ['No Items Match The Selection.']]);
  expect([search('').length, texts('.no-match', el)]).toEqual([12, []]);
});

test('in batch mode one page stands at a time, and one visited again shows its selected rows', async () => {
  const { el, cb, onSelect } = start({ bill_list_batch: true, bill_list_results_count: 25 }, 'setViewTableSelect');
  serve(bills(1, 10));
  // 25 results in pages of ten make three pages. The first one offers no Previous.
  expect(texts('#billlist-toggle button', el)).toEqual(['1', '2', '3', 'Next']);
  find(el, 'input').click();
  expect(cb).not.toHaveBeenCalled();

  click('3', find(el, '#billlist-toggle'));
  click('Next');
  // Page 3 starts at (3 - 1) * 10 = 20. Next, pressed before that page has come, leads neither on
  // to 30 nor back to 10.
  expect(lastRequest('BillList').fields.bill_list_current_ctx).toBe('20');
  serve(bills(21, 5));
  // Gives pending microtasks a turn before the page is read.
  await null;
  expect(texts('#billlist-toggle button', el)).toEqual(['Previous', '1', '2', '3']);
  expect(texts('[aria-current="true"]', el)).toEqual(['3']);
  find(el, 'input').click();
  rowsIn(el)[1]?.click();
  expect(cb.mock.calls).toEqual([[null, bill(22)]]);

  click('1', find(el, '#billlist-toggle'));
  serve(bills(1, 10));
  await null;
  // Bill 1 is still selected from the first visit. Bill 21 is selected too, but stands on another
  // page.
  expect(el.querySelectorAll(':checked')).toHaveLength(1);
  find(el, 'input').click();
  expect(onSelect).toHaveBeenLastCalledWith([bill(21)]);
});

describe('while another page is awaited, the earlier one', () => {
  // Leaves the list with page 1 drawn and the request for page 2 unanswered.
  const turn = () => {
    const list = start({ bill_list_batch: true, bill_list_results_count: 25 }, 'setViewTableSelect');
    serve(bills(1, 10));
    click('2', find(list.el, '#billlist-toggle'));
    return list;
  };

  test('stays in place, but is neither usable nor selected with all', async () => {
    const { el, listing } = turn();
    listing.selection.selectAll(true);
    expect([rowsIn(el).length, el.querySelectorAll('[inert] .bill-row').length]).toEqual([10, 10]);
    // The only rows in place belong to the page that is being left, so selecting all finds none to
    // take.
    expect(listing.selection.rows).toEqual([]);
    click('3', find(el, '#billlist-toggle'));
    serve(bills(21, 5));
    await null;
    expect([rowsIn(el).length, el.querySelectorAll('[inert]').length]).toEqual([5, 0]);
  });

  test('goes with a failure, and with an answer that has no rows', async () => {
    const failed = turn().el;
    // The first page used up no retry, so page 2 fails for good at the sixth refusal.
    for (let i = 0; i < 6; i++) lastRequest('BillList').refuse();
    // Started only after the first list has failed, so that lastRequest and serve now mean this
    // one.
    const emptied = turn().el;
    serve([]);
    await null;
    expect([failed, emptied].map((el) => rowsIn(el).length)).toEqual([0, 0]);
    expect(texts('.loading-failure', failed)).toHaveLength(1);
  });
});
