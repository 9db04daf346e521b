/*
 * Runs bulk submission against a faked server and clock, from the checks before the first request
 * to the callback at the end. The bills are checked together first; then each goes out in its own
 * request, the next one after the last has been answered or lost and a pause has passed. The tests
 * step the timers by hand to see what is sent when, and also cover prices that need the scheme's
 * setting, a closed dialog and an ended session.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { click, consoleLines, storeSession, texts } from '../../test/page';
import { answer, lastRequest, requestsFor } from '../../test/server';
import { find } from '../../toolkit';
import { controller, Store } from '../../utils';

/**
 * Two lines, the first worth 10 and the second `bill_item_value`, so that passing 0 gives a bill
 * with one free line.
 */
const draft = (bill_new_cache_uuid: string, bill_item_value = 10) => ({
  bill_new_cache_uuid,
  bill_new_bill_meta: { bill_meta_dos: '2020-01-01' },
  bill_new_diagnosis: [{ diagnosis_code: 'J06.9' }],
  bill_new_procedure: [10, bill_item_value].map((value) => ({
    bill_item_qty: 1,
    bill_item_value: value,
    bill_item_cost: value,
  })),
});

function run(...bulk_submit_bill: object[]) {
  const cb = vi.fn();
  controller('BulkSubmit').handleBulkSubmitSync({ bulkSubmit: { bulk_submit_bill } }, cb);
  return cb;
}

/**
 * Counts the requests so far, answered ones included.
 */
const sent = () => requestsFor('BulkSubmit').length;

beforeEach(() => {
  storeSession();
  // The pause between two bills is a timer, which the tests move on themselves.
  vi.useFakeTimers();
});

test('one bill that fails its checks stops all of them, and is named by its patient', () => {
  const patient = { person_first_name: 'Zanele', person_last_name: 'Khumalo' };
  const claim = { ...draft('b', 0), bill_new_type: { bill_type_id: 1 } };
  const cb = run(draft('a'), { ...claim, bill_new_account_dependent: patient });
  // Even the draft that passes is held back, and the callback hears of it once.
  expect([sent(), cb.mock.calls]).toEqual([0, [['ui validation', null]]]);
  expect(texts('dialog').join()).toContain('Zanele Khumalo: Claim Item Cannot Be Of A Zero Value.');
});

test('a private bill may have a free line, but must come to something', () => {
  const bill = { ...draft('a', 0), bill_new_type: { bill_type_id: 2 } };
  run(bill);
  expect(sent()).toBe(1);
  // Without its first line the bill is left with the free one, so its total falls from 10 to 0.
  // The count stays at the 1 of the run before.
  run({ ...bill, bill_new_procedure: bill.bill_new_procedure.slice(1) });
  expect([sent(), texts('dialog').join()]).toEqual([
    1,
    expect.stringContaining('Claim Cannot Be Of A Zero Total Value.'),
  ]);
});

test('bills go one at a time and spaced, and a lost answer does not look like a refusal', () => {
  const cb = run(draft('a'), draft('b'), draft('c'));
  lastRequest('BulkSubmit').refuse('<b>No cover</b> - see the scheme');
  // The pause is 300 milliseconds: at 299 the second bill is still waiting, and one more sends it.
  vi.advanceTimersByTime(299);
  expect(sent()).toBe(1);
  vi.advanceTimersByTime(1);
  // The connection fails, so nobody knows whether the server stored the bill. The run goes on to
  // the third all the same.
  lastRequest('BulkSubmit').onerror?.();
  vi.runAllTimers();
  // The way out is not offered while the third bill still waits for its answer.
  expect(texts('#bulksubmit-controls')).toEqual([]);
  answer('BulkSubmit', {});
  // The refusal's tags are shown as plain text, not as markup, and what follows the dash is left
  // off.
  expect(texts('.output')).toEqual([
    '<b>No cover</b>',
    expect.stringContaining('It is not known whether this was stored.'),
    'Sent, Server Is Processing',
  ]);
  // The callback waits for this click and gets the record with the bills as they were passed in.
  click('Go Back');
  expect(cb.mock.calls).toEqual([[null, { bulk_submit_bill: [draft('a'), draft('b'), draft('c')] }]]);
});

// The draft holds a price of 300 beside a retail price of 45.90. If the scheme's row says true,
// the 300 stays; if false, the retail price replaces it. If the setting cannot be read, nothing is
// posted.
test.each<[display: boolean | undefined, value: string | undefined, outcome: string]>([
  [true, '300', 'Sending To Server'],
  [false, '45.90', 'Sending To Server'],
  [undefined, undefined, 'Not everything could be loaded. Please try again.'],
])(
  'a price typed before script zero came goes out as a resumed draft would (%s)',
  (script_zero_display, value, outcome) => {
    const pills = { bill_item_type: 'medicine', bill_item_retail: 45.9, bill_item_value: 300, bill_item_qty: 1 };
    const bill_new_medical_scheme = { medical_scheme_med_number: '22' };
    run({ ...draft('a'), bill_new_type: { bill_type_id: 1 }, bill_new_medical_scheme, bill_new_medicine: [pills] });
    const row = { medical_scheme_med_number: '22', medical_scheme_script_zero: { script_zero_display } };
    if (script_zero_display === undefined) lastRequest('PracticeScriptZero').refuse();
    else answer('PracticeScriptZero', { practice_script_zero_scheme_script_zero: [row] });
    const posted = requestsFor('BulkSubmit')[0]?.fields;
    expect(posted?.['bulk_submit_bill[0][bill_new_medicine][0][bill_item_value]']).toBe(value);
    expect(texts('.output')).toEqual([outcome]);
  },
);

// The draft already carries its script zero setting, even though it is 'false', so the setting is
// not asked for and the bill goes at once.
test('a draft whose pages have shown every price goes out as it is', () => {
  const pills = { bill_item_type: 'medicine', bill_item_retail: 45.9, bill_item_value: 300, bill_item_qty: 1 };
  run({ ...draft('a'), bill_new_script_zero: 'false', bill_new_medicine: [pills] });
  expect([requestsFor('PracticeScriptZero'), sent()]).toEqual([[], 1]);
});

// With the dialog gone, the refusal of the second bill has nowhere to be shown but the console.
// The callback still comes once, with null in place of the record.
test('a run that was closed goes on, tells a refusal on the error console, and ends without its record', () => {
  const cb = run(draft('a'), draft('b'));
  find(document, '.close-cross').click();
  answer('BulkSubmit', {});
  vi.runAllTimers();
  expect(controller('BulkSubmit').isSending).toBe(true);
  lastRequest('BulkSubmit').refuse();
  expect([consoleLines().length, cb.mock.calls, controller('BulkSubmit').isSending]).toEqual([
    1,
    [[null, null]],
    false,
  ]);
});

// The second bill was due after the pause, but all timers have run and the count is still 1.
test('a run stops with its session', () => {
  run(draft('a'), draft('b'));
  answer('BulkSubmit', {});
  Store.killSession();
  vi.runAllTimers();
  expect(sent()).toBe(1);
});
