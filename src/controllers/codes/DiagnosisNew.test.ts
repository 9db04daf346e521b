/*
 * Checks the picker of diagnoses from typing a search to the list its caller receives, with a test
 * server whose answers are given by hand and in a chosen order. The tests cover late answers,
 * several pickers on one page, the mark of a failed check, and deletion among rows that are hard
 * to tell apart.
 */
import { expect, test } from 'vitest';
import type { DiagnosisRow } from '../../models/codes/records';
import { click, enter, host, texts } from '../../test/page';
import { answer, requestsFor } from '../../test/server';
import { findAll } from '../../toolkit';
import { newController, utils } from '../../utils';

const diagnosis = (diagnosis_id: number, diagnosis_code: string) => ({ diagnosis_id, diagnosis_code });
const [FLU, COLD] = [diagnosis(1, 'J11.1'), diagnosis(2, 'J00')];

/**
 * The callback replaces `chosen` on the returned object, so a test must read `picker.chosen` after
 * acting; a copy taken earlier would be stale.
 */
function openPicker(...chosen: DiagnosisRow[]) {
  const picker = { el: host(), chosen };
  newController('DiagnosisNew').handleSetViewInput({ el: picker.el, diagnosis: chosen }, (_error, list) => {
    picker.chosen = list ?? [];
  });
  return picker;
}

// "J1" is too short to send anything, so three entries make two requests. They are answered in
// reverse, and the late answer for "J11" must not replace J00.
test('only the answer to the newest text of three characters shows', () => {
  openPicker();
  for (const text of ['J1', 'J11', 'J00']) enter({ diagnosis_search: text });
  const [older, newer, ...more] = requestsFor('DiagnosisSearch');
  expect(more).toEqual([]);
  newer?.answer({ diagnosis_search_results: [COLD] });
  older?.answer({ diagnosis_search_results: [FLU] });
  expect(texts('.cell-code')).toEqual(['J00']);

  // Cutting the text down to "J" makes the search for "J11" outdated, so its answer shows no rows.
  for (const text of ['J11', 'J']) enter({ diagnosis_search: text });
  answer('DiagnosisSearch', { diagnosis_search_results: [FLU] });
  expect(texts('.cell-code')).toEqual([]);
});

test('a pick reaches the caller of its own picker, without display fields', () => {
  const [first, second] = [openPicker(COLD), openPicker()];
  // Typed into the first picker only; the second must stay empty although it was opened later.
  enter({ diagnosis_search: 'J11' }, first.el);
  answer('DiagnosisSearch', { diagnosis_search_results: [FLU] });
  click('J11.1');
  expect([first.chosen, second.chosen]).toEqual([[COLD, FLU], []]);
});

test('a box that was marked as empty is no longer so once a diagnosis has come', () => {
  const { el } = openPicker();
  utils.validation.setUiFailed(el, ['diagnosis_search'], null);
  // Makes sure the mark was there, as the last check would otherwise pass without proving
  // anything.
  expect(findAll(el, '[aria-invalid]')).toHaveLength(1);
  enter({ diagnosis_search: 'J11' });
  answer('DiagnosisSearch', { diagnosis_search_results: [FLU] });
  click('J11.1');
  expect(findAll(el, '[aria-invalid], .border-red')).toEqual([]);
});

// The last row is clicked, yet [COLD, FLU] remains: the first FLU went. Removing the clicked one
// would leave [FLU, COLD].
test('of two equal diagnoses, deleting takes the first', () => {
  const picker = openPicker(FLU, COLD, FLU);
  findAll(picker.el, '.row').at(-1)?.click();
  click('Delete Item');
  expect(picker.chosen).toEqual([COLD, FLU]);
});

// Both ids are undefined. If two missing ids counted as a match, the click on the second row would
// delete `flu`.
test('of diagnoses that are stored without ids, deleting takes the one that is clicked', () => {
  const [flu, cold] = [{ diagnosis_code: 'J11.1' }, { diagnosis_code: 'J00' }];
  const picker = openPicker(flu, cold);
  findAll(picker.el, '.row').at(-1)?.click();
  click('Delete Item');
  expect(picker.chosen).toEqual([flu]);
});
