import { beforeEach, describe, expect, test, vi } from 'vitest';
import { click, consoleLines, enter, host, texts } from '../../test/page';
import { answer, lastRequest, requestsFor } from '../../test/server';
import { find } from '../../toolkit';
import { controller } from '../../utils';
import type { Doctor } from './doctors';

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

  test.each([
    { found: { practice_number: '12345' }, posts: 0 },
    { found: { practice_id: '2', practice_number: '7' }, posts: 0 },
    { found: { practice_number: '7' }, posts: 1 },
  ])('a found doctor $found is posted $posts times', ({ found, posts }) => {
    applyFound({ ...found, practice_name: 'Dr Found' });
    expect(cb.mock.calls).toEqual([[null, { ...found, practice_name: 'Dr Found' }]]);
    expect(requestsFor('PracticeContactNew')).toHaveLength(posts);
  });

  test('a found doctor who could not be made a contact is told of', () => {
    applyFound({ practice_number: '7', practice_name: 'Dr Found' });
    lastRequest('PracticeContactNew').refuse('No.');
    expect(consoleLines()).toHaveLength(1);
  });

  test('a typed doctor is posted once', () => {
    click('Add New Doctor');
    const typed = {
      practice_doctor_first_name: 'Jo',
      practice_doctor_last_name: 'Cele',
      practice_number: '7',
      practice_hpcsa_number: 'MP7',
    };
    enter(typed, find(document, 'dialog'));
    click('Save Doctor');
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
