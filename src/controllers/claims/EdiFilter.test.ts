/*
 * Tests the filter of the EDI log through the page, with server answers supplied by hand. openLog
 * opens the log, with or without a preset, and answers its requests in turn; the tests then read
 * the selects, the rows, the notes and the fields of the last request. They cover how a preset
 * locks the selects, what ends it, and which note an empty selection gets.
 */
import { beforeEach, expect, test } from 'vitest';
import { enter, storeSession, texts } from '../../test/page';
import { answer, lastRequest } from '../../test/server';
import { findAll } from '../../toolkit';
import { controller, Store } from '../../utils';
import { main } from '../shell/main';
import type { Filter } from './logRows';

/** What its selects ask for is answered last. */
function openLog(count: number, ediFilter?: Filter): void {
  controller('App').init('EdiLog', ediFilter && { ediFilter: Store.EdiFilter(ediFilter) });
  answer('PracticeContact', { practice_contact_result: [{ practice_contact_id: 1 }] });
  const search = lastRequest('EdiFilter');
  search.answer({ ...search.fields, edi_filter_results_count: count });
  // The page holds at most 10 bills while the count may be higher: a count of 11 still lists 10
  // rows, which leaves one off the page.
  const bill_list_results = Array.from({ length: Math.min(count, 10) }, (_, i) => ({ bill_id: i + 1 }));
  const list = lastRequest('BillList');
  list.answer({ ...list.fields, bill_list_token: 1, bill_list_results });
  lastRequest('MedicalSchemeAdmin').answer([{ medical_scheme_admin_id: 1, medical_scheme_admin_name: 'Marula' }]);
  lastRequest('ClaimStatusType').answer([
    { claim_status_type_code: 'PRO', claim_status_type_description: 'Processed' },
    { claim_status_type_code: 'REJ', claim_status_type_description: 'Rejected' },
  ]);
}

const selects = () => findAll<HTMLSelectElement>(document, '#edifilter select');
/**
 * Index 0 is the unset choice. It gives an empty array, which flatMap drops, so only selects with
 * a real choice are named.
 */
const chosen = () =>
  selects().flatMap(({ selectedIndex, selectedOptions }) => (selectedIndex ? selectedOptions[0]?.text : []));
/**
 * The :disabled selector also matches a select that is locked through its fieldset, which the
 * select's own disabled property would not show.
 */
const unlocked = () => selects().filter((select) => !select.matches(':disabled')).length;

beforeEach(() => storeSession());

test.each<[Filter, string]>([
  [{ edi_filter_state: 'responsepending' }, 'Response Pending'],
  [{ edi_filter_state: 'incomplete' }, 'Incomplete'],
  [{ edi_filter_state: 'sendlater' }, 'Send Later'],
  [{ edi_filter_status: 'rejected' }, 'Rejected'],
])('with the preset %o every select is locked, until the log is opened without it', (preset, name) => {
  openLog(2, preset);
  expect([selects().length, chosen(), unlocked()]).toEqual([4, [name], 0]);
  // Leaving and opening the log again shows that neither the lock nor the choice outlives the
  // preset.
  controller('EdiLog').handleGoBack();
  openLog(2);
  expect([selects().length, chosen(), unlocked()]).toEqual([4, [], 4]);
});

test('a preset lists what the dashboard has counted, at every location', () => {
  // A location is set so that its absence from the first request is due to the preset. The later
  // search by dates sends '3' again.
  main.location = '3';
  const asked = () => lastRequest('EdiFilter').fields.edi_filter_location_id;
  openLog(2, { edi_filter_status: 'rejected' });
  expect(asked()).toBeUndefined();
  enter({ edi_filter_start_date: '2024-03-01', edi_filter_end_date: '2024-03-07' });
  controller('EdiFilter').handleDoEdiSearchUi();
  expect(asked()).toBe('3');
});

test('a search for other days ends the preset', () => {
  openLog(2, { edi_filter_state: 'sendlater' });
  enter({ edi_filter_start_date: '2024-03-01', edi_filter_end_date: '2024-03-07' });
  controller('EdiFilter').handleDoEdiSearchUi();
  expect([chosen(), unlocked()]).toEqual([[], 4]);
});

// The two counts lie on either side of the page size: 10 bills all stand on the page, so nothing
// matches, while with 11 a match may be on the next.
test.each([
  [10, 'No Items Match The Selection.'],
  [11, 'There May Be More. Filters Apply To The Rows Of This Page Only.'],
])('of %i bills, of which none on show passes the filter, it says "%s"', (count, note) => {
  openLog(count);
  expect(texts('#edifilter > p')).toEqual([]);
  // The rows carry nothing but a bill_id, so none of them is in this state and the filter empties
  // the page.
  enter({ edifilter_filter_state: 'Send Later' });
  expect([texts('.bill-row'), texts('#edifilter > p')]).toEqual([[], [note]]);
});
