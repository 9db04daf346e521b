/*
 * Drives the doctor picker and the plain doctor select through the page, with the test answering
 * as the server. The picker's tests share one callback mock, cleared before each, and start from a
 * picker whose two contacts have arrived. Helpers walk through the register search and the entry
 * form; the tests then check what the callback got, what was posted and which dialogs are left.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest';
import { click, consoleLines, enter, host, texts } from '../../test/page';
import { answer, lastRequest, requestsFor } from '../../test/server';
import { find } from '../../toolkit';
import { controller } from '../../utils';
import type { Doctor } from './doctors';

/**
 * These numbers have leading zeros and the ids are numeric, so matching '12345' or the id '2'
 * shows that such differences are disregarded.
 */
const nel = { practice_id: 1, practice_name: 'Dr Nel', practice_number: '0012345', practice_hpcsa_number: 'MP1' };
const tau = { practice_id: 2, practice_name: 'Dr Tau', practice_number: '0054321', practice_hpcsa_number: 'MP2' };
const answerContacts = () => answer('PracticeContact', { practice_contact_result: [nel, tau] });

test.each([
  ['PracticeSelect', 'PracticeContact'],
  ['PosSelect', 'Pos'],
] as const)('the picker %s says so if its list does not come in time', (picker, type) => {
  const el = host();
  controller(picker).handleSetView({ el }, () => {});
  lastRequest(type).ontimeout?.();
  expect(texts('p', el)).toEqual([expect.stringContaining('Not everything could be loaded')]);
});

describe('the picker', () => {
  const cb = vi.fn();
  beforeEach(() => {
    cb.mockClear();
    controller('PracticeSelect').handleSetView({ el: host() }, cb);
    answerContacts();
  });

  function applyFound(doctor: Doctor): void {
    click('Search For Doctor');
    enter({ practice_search_doctor_name: 'Found' });
    find<HTMLFormElement>(document, 'dialog form').requestSubmit();
    answer('PracticeSearch', { practice_search_results: [doctor] });
    click('Dr Found');
    click('Use Doctor');
  }

  // '12345' is Nel's '0012345', and the id '2' is Tau's although the number 7 is not, so neither
  // is posted. The 7 without an id matches no contact and is added once. The callback gets the
  // doctor in all three cases.
  test.each([
    { found: { practice_number: '12345' }, posts: 0 },
    { found: { practice_id: '2', practice_number: '7' }, posts: 0 },
    { found: { practice_number: '7' }, posts: 1 },
  ])('a found doctor $found is posted $posts times', ({ found, posts }) => {
    applyFound({ ...found, practice_name: 'Dr Found' });
    expect(cb.mock.calls).toEqual([[null, { ...found, practice_name: 'Dr Found' }]]);
    expect(requestsFor('PracticeContactNew')).toHaveLength(posts);
  });

  const typed = {
    practice_doctor_first_name: 'Jo',
    practice_doctor_last_name: 'Cele',
    practice_number: '7',
    practice_hpcsa_number: 'MP7',
  };

  function addTyped(): void {
    click('Add New Doctor');
    // Limits the entry to the last dialog, as another one may already be open beneath it.
    enter(typed, find(document, 'dialog:last-of-type'));
    click('Save Doctor');
  }

  // The 'Modifiers' dialog counts as one. A found doctor's search dialog has closed at the pick,
  // which leaves 1; the form of a typed doctor stays open after the refusal, which makes 2.
  test.each<[string, 'PracticeContactNew' | 'PracticeContact', dialogs: number, () => void]>([
    ['found', 'PracticeContactNew', 1, () => applyFound({ practice_number: '7', practice_name: 'Dr Found' })],
    ['typed', 'PracticeContactNew', 2, addTyped],
    ['known', 'PracticeContact', 1, () => controller('PracticeSelect').handleSetView({ el: host() }, cb)],
  ])('a refusal of a %s doctor is told, and leaves the dialogs open, which hold other work', (_, type, count, act) => {
    controller('Lightbox').setViewFullscreen('<p>Modifiers</p>');
    act();
    lastRequest(type).refuse('No.');
    expect([consoleLines().length, texts('dialog').length]).toEqual([1, count]);
  });

  test.each([() => answer('PracticeContactNew', {}), () => lastRequest('PracticeContactNew').refuse()])(
    'a doctor whose adding ends late does not replace one who was chosen since',
    (end) => {
      // The form is closed while its request is still pending, and Tau, at position 1, is chosen.
      // Neither an answer nor a refusal may then change what 'Use Doctor' returns.
      addTyped();
      controller('Lightbox').removeViewFullscreen();
      enter({ practiceselect: '1' });
      end();
      click('Use Doctor');
      expect(cb.mock.calls).toEqual([[null, tau]]);
    },
  );

  test('a typed doctor is posted once', () => {
    addTyped();
    // The form's own post has made the doctor a contact, so 'Use Doctor' must not add a second
    // one.
    answer('PracticeContactNew', {});
    click('Use Doctor');
    expect(cb.mock.calls).toEqual([[null, { ...typed, practice_name: 'Jo Cele', practice_doctor_initials: 'J' }]]);
    expect(requestsFor('PracticeContactNew')).toHaveLength(1);
  });

  test('a search that is closed leaves nothing chosen', () => {
    enter({ practiceselect: '1' });
    click('Search For Doctor');
    find(document, '.close-cross').click();
    expect(texts('button')).not.toContain('Use Doctor');
    expect(find<HTMLSelectElement>(document, 'select').value).toBe('Default');
  });
});

// `updateVal` wins over `initFirst`: position 1 gives Tau although the first was asked for too.
// With no doctor chosen, the answer is the whole list.
test.each([
  { choice: {}, first: [nel, tau] },
  { choice: { initFirst: true }, first: nel },
  { choice: { initFirst: true, updateVal: 1 }, first: tau },
])('the plain select with $choice answers at once, and at each change', ({ choice, first }) => {
  const cb = vi.fn();
  controller('PracticeSelect').handleSetViewSelect({ el: host(), autoReturn: true, ...choice }, cb);
  answerContacts();
  enter({ practiceselect: 'Default' });
  expect(cb.mock.calls.map(([, answered]) => answered)).toEqual([first, [nel, tau]]);
});
