/*
 * Drives the search forms and the palette as a user would, by typing and clicking, against a fake
 * server whose requests stay open until a test answers, refuses or times them out. The helpers at
 * the top submit a form and read back its message and marked inputs; the palette tests add their
 * own for paging, results, picks and the offsets sent. Since a test decides when a request ends,
 * it can place a late answer or a failure exactly where it wants it, for example after a newer
 * search or after the palette has been closed.
 */
import { describe, expect, test, vi } from 'vitest';
import { click, consoleLines, enter, host, storeSession, texts } from '../../test/page';
import { answer, lastRequest, requestsFor } from '../../test/server';
import { find, findAll } from '../../toolkit';
import { controller, newController, Store } from '../../utils';
import { views } from '../../views';
import { main } from './main';
import type { PaletteOptions } from './searchPalette';
import { criteriaFields, type SearchType } from './searchTypes';

const NOTHING_FOUND = 'No results found for selected search criteria.';
const FAILED = 'The search could not be completed. Please try again.';

/**
 * Types the values into the inputs with those ids, then clicks the form's submit button. Without
 * values the form is sent as it stands, which repeats the last search. `root` is needed when two
 * forms are on the page, since both use the same ids.
 */
function submit(values: Record<string, string> = {}, root: ParentNode = document): void {
  enter(values, root);
  find(root, '#search [type="submit"]').click();
}

/**
 * Gives an array, which is empty while no message is shown.
 */
const message = (root?: ParentNode) => texts('#search-validation', root);
const ids = (selector: string) => findAll(document, selector).map((el) => el.id);

/**
 * Ids and codes count up from `from`: `procedures(9, 11)` gives ids 11 to 19 and codes C11 to C19.
 * The full stop keeps `Name 1.` from being the beginning of `Name 10.`.
 */
const procedures = (count: number, from = 1) =>
  Array.from({ length: count }, (_, i) => ({
    procedure_id: from + i,
    procedure_code: `C${from + i}`,
    procedure_name: `Name ${from + i}.`,
    procedure_cost: 100,
  }));

const answerPage = (count: number, from?: number) =>
  answer('ProcedureSearch', { procedure_search_results: procedures(count, from) });

describe('the form', () => {
  test('generic: refuses blanks, and hands back a single character', () => {
    const cb = vi.fn();
    controller('Search').handleSetView({ el: host() }, cb);
    submit({ search_criteria: '  ' });
    expect([message(), ids('.border-red')]).toEqual([['All inputs are required.'], ['search_criteria']]);
    expect(cb).not.toHaveBeenCalled();

    // The same form is used again, so this also proves that the earlier message and red border are
    // removed, and that blanks around the value are trimmed.
    submit({ search_criteria: ' a ' });
    expect([message(), ids('.border-red')]).toEqual([[], []]);
    expect(cb).toHaveBeenCalledExactlyOnceWith(null, Store.Search({ search_criteria: 'a' }));
  });

  // Reads the types off the names of the views: `formPatient` gives `Patient`, while the generic
  // `form` has nothing after the prefix and drops out. A form added to the views is therefore
  // tested without a change here.
  const types = Object.keys(views.Search).flatMap((name) => name.match(/^form(.+)/)?.[1] ?? []) as SearchType[];

  test.each(types)('%s: needs an input, and hands back every one that it shows', (search_type) => {
    const cb = vi.fn();
    const el = host();
    controller('Search').handleSetView({ el, search: { search_type } }, cb);
    const inputs = ids('input');
    // Text keys stand between percent signs, so one left in the markup would be a key that was
    // never replaced.
    expect(el.innerHTML).not.toContain('%');
    submit();
    expect([message(), ids('.border-red')]).toEqual([['Input required.'], inputs]);

    const values = Object.fromEntries(inputs.map((id) => [id, `typed ${id}`]));
    submit(values);
    // The name of the offset field differs by type, so it is looked up among the type's own
    // fields. A fresh search has to carry 0 in it.
    const offset = criteriaFields(search_type).find((name) => name.endsWith('current_ctx')) ?? '';
    expect(cb.mock.calls).toMatchObject([[null, { meta: { type: `${search_type}Search` }, ...values, [offset]: 0 }]]);
  });

  test('the current location is criterion enough', () => {
    const cb = vi.fn();
    // Nothing is typed into the form. The location held by `main` goes into the record and is
    // enough to pass the check that refuses a blank one.
    main.location = '4';
    controller('Search').handleSetView({ el: host(), search: { search_type: 'Patient' } }, cb);
    submit();
    expect(cb.mock.calls).toMatchObject([[null, { patient_search_location_id: '4' }]]);
  });

  test.each([
    ['Patient', 'one that it has narrowed', `${NOTHING_FOUND} Current Location: Hatfield.`],
    ['Practice', 'no other', NOTHING_FOUND],
  ] as const)('%s: the current location is named by a search that finds nothing, %s', (type, _, text) => {
    Object.assign(main, { location: '4', locationName: 'Hatfield' });
    storeSession();
    if (type === 'Patient') controller('App').init(type);
    else controller('Search').handleSetViewType({ el: host(), elRes: host(), search: { search_type: type } }, vi.fn());
    submit();
    // The name changes while the search is under way. The message must still say Hatfield, the
    // location that was current when the search was sent.
    main.locationName = 'Brooklyn';
    answer(`${type}Search`, {});
    expect(message()).toEqual([text]);
  });

  test('a kept search refills the form and is searched at once, from its first page', () => {
    const cb = vi.fn();
    // Quotes and tags in a kept value must come back from the input just as they were, not end its
    // markup early.
    const typed = { edi_search_account_ref: '"><b>A1' };
    const state = Store.EdiSearch({ ...typed, edi_search_location_id: 9, edi_search_current_ctx: 20 });
    controller('Search').handleSetView({ el: host(), search: { search_type: 'Edi' }, state }, cb);
    // The kept offset of 20 is set back to 0, and the kept location 9 is not handed back.
    expect(cb).toHaveBeenCalledExactlyOnceWith(null, Store.EdiSearch({ ...typed, edi_search_current_ctx: 0 }));
    // The caller's own record stays as it was: the form fills in blanks on a copy.
    expect(state.edi_search_claim_number).toBeUndefined();
  });

  test('offers more information only when there is some', () => {
    const el = host();
    controller('Search').handleSetView({ el }, vi.fn());
    expect(texts('#search-info')).toEqual([]);
    controller('Search').handleSetView({ el, info: 'By "name" or <b>number</b>' }, vi.fn());
    find(el, '#search-info').click();
    expect(texts('dialog :is(h2, p)')).toEqual(['More Info', 'By "name" or <b>number</b>']);
  });

  test('of two forms, each answers its own caller and shows its own message', () => {
    const [first, second, other] = [host(), host(), vi.fn()];
    // The second form is drawn after this one, yet a search submitted here must still reach this
    // caller and show its message here.
    newController('Search').handleSetView({ el: first }, () =>
      controller('MedicineSearch').handleMedicineSearchReq({}, other),
    );
    newController('Search').handleSetView({ el: second }, other);
    submit({ search_criteria: 'x' }, first);
    answer('MedicineSearch', { medicine_search_results: [] });
    expect([message(first), message(second)]).toEqual([[NOTHING_FOUND], []]);
    expect(other).not.toHaveBeenCalled();
  });
});

describe('the palette', () => {
  // Opens a palette and searches for `x` at once, so one request is already waiting when the test
  // goes on. The callback returned is the one that receives the picks.
  function open(search_type = 'Procedure', options: PaletteOptions = {}) {
    const cb = vi.fn();
    newController('Search').handleSetViewPallet({ search: { search_type }, ...options }, cb);
    submit({ [find(document, 'input').id]: 'x' });
    return cb;
  }

  const paging = () => texts('#search-toggle button');
  const results = () => texts('#search-result [data-click] .cell-code');
  const picks = () => texts('#search-pallet .code-caption');
  // The offsets of the procedure requests so far, in the order sent. They are strings, as form
  // fields are.
  const offsets = () => requestsFor('ProcedureSearch').map(({ fields }) => fields.procedure_search_current_ctx);
  const pick = (...numbers: number[]) => {
    for (const number of numbers) click(`Name ${number}.`, find(document, '#search-result'));
  };
  const remove = (position: number) => findAll(document, '#search-pallet button')[position]?.click();

  test('pages while pages come back full, and starts again with each search', () => {
    open();
    // Ten rows are a full page, so Next is offered; the nine that follow are not, so only Previous
    // is. The new search takes the old rows away before its answer is in.
    answerPage(10);
    expect(paging()).toEqual(['Next']);
    click('Next');
    answerPage(9, 11);
    expect([paging(), results()[0]]).toEqual([['Previous'], 'C11']);
    submit();
    expect([paging(), results()]).toEqual([[], []]);
    expect(offsets()).toEqual(['0', '10', '0']);
  });

  test('there is a way back from beyond a full last page, also when it is the first', () => {
    open();
    answerPage(10);
    // The second Next asks for offset 10 again, not 20, because an empty page does not move the
    // search on. One Previous is then enough to return to 0.
    for (let i = 0; i < 2; i++) {
      click('Next');
      answerPage(0);
    }
    expect([message(), results()]).toEqual([[NOTHING_FOUND], []]);
    click('Previous');
    answerPage(10);
    expect([message(), paging(), offsets()]).toEqual([[], ['Next'], ['0', '10', '10', '0']]);
  });

  test('sends the tariff options with every page of lab codes, and no location', () => {
    // The location is set on purpose: all the fields are compared below, so a location sent along
    // would fail the test. Reading the second request proves that the options survive paging.
    main.location = '4';
    open('LabCode', { medicalSchemeMedNumber: '77', oldValue: true });
    answer('LabCodeSearch', { lab_code_search_results: procedures(10) });
    click('Next');
    expect(lastRequest('LabCodeSearch').fields).toEqual({
      lab_code_search_criteria: 'x',
      lab_code_search_medical_scheme_number: '77',
      lab_code_search_old_value: 'true',
      lab_code_search_current_ctx: '10',
    });
  });

  test.each([
    ['Medicine', { medicalSchemeMedNumber: '77', oldValue: true }],
    ['Procedure', { medicalSchemeMedNumber: null, oldValue: false }],
  ] as const)('%s with %o sends no tariff options', (type, options) => {
    open(type, options);
    // Only the criterion and the offset may be there; an option sent along would add a third
    // value.
    expect(Object.values(lastRequest(`${type}Search`).fields)).toEqual(['x', '0']);
  });

  test('ignores a double pick, keeps a repeated one, and hands back each as a row of its own', () => {
    const cb = open();
    answerPage(3);
    expect(texts('#search-controls-return')).toEqual([]);
    // The second click on row 1 follows the first directly and is ignored. The last one comes
    // after row 2 and counts, which makes three picks from two marked rows.
    pick(1, 1, 2, 1);
    expect([picks(), results().length, texts('.row-picked .cell-code')]).toEqual([['C1', 'C2', 'C1'], 3, ['C1', 'C2']]);
    click('Use Search');
    const rows = cb.mock.lastCall?.[1];
    expect(rows).toMatchObject([{ procedure_id: 1 }, { procedure_id: 2 }, { procedure_id: 1 }]);
    // The picks of the same row must be separate objects, or a caller changing one would change
    // the other too.
    expect(rows[0]).not.toBe(rows[2]);
    expect(findAll(document, 'dialog')).toEqual([]);
  });

  // Each position refers to the list as the removal before it has left it. With 1, 1, 0 the picks
  // 1, 2, 1 become 1, 1, then 1, then none.
  test.each([
    [[0], [2, 1]],
    [[2], [1, 2]],
    [[0, 0], [1]],
    [[1, 1, 0], []],
  ])('removing %j of the picks 1, 2, 1 hands back what stays on screen', (positions, left) => {
    const cb = open();
    answerPage(3);
    pick(1, 2, 1);
    positions.forEach(remove);
    expect(picks()).toEqual(left.map((id) => `C${id}`));
    click('Use Search');
    expect(cb.mock.lastCall?.[1]).toMatchObject(left.map((procedure_id) => ({ procedure_id })));
  });

  test('clearing empties the search and keeps the picks', () => {
    open();
    // A full page brings up Next, so the empty paging below shows that clearing has removed it.
    answerPage(10);
    pick(2);
    click('Clear Search');
    expect([find<HTMLInputElement>(document, 'input').value, results(), paging(), picks()]).toEqual([
      '',
      [],
      [],
      ['C2'],
    ]);
  });

  test('a late answer draws neither over a newer one nor into the next palette', () => {
    open();
    // Held back until the newer search has drawn C5; the two rows it brings then have to be
    // dropped.
    const older = lastRequest('ProcedureSearch');
    submit();
    answerPage(1, 5);
    older.answer({ procedure_search_results: procedures(2) });
    expect(results()).toEqual(['C5']);

    submit();
    controller('Lightbox').removeViewFullscreen();
    open('Medicine');
    // This request belongs to the palette just closed. Its refusal must not reach the console or
    // disturb the medicine search, which is still waiting.
    lastRequest('ProcedureSearch').refuse();
    expect([consoleLines(), findAll(document, 'dialog').length]).toEqual([[], 2]);
  });

  test.each(['refuse', 'ontimeout'] as const)(
    'a page that fails (%s) is told in the form, and the picks stay',
    (end) => {
      const cb = open();
      answerPage(10);
      click('Name 2.');
      click('Next');
      lastRequest('ProcedureSearch')[end]?.();
      // The palette is the one dialog left, so the failure neither closes it nor opens another
      // over it.
      expect([message(), ids('dialog')]).toEqual([[FAILED], ['lightbox']]);
      click('Use Search');
      expect(cb.mock.calls).toMatchObject([[null, [{ procedure_id: 2 }]]]);
    },
  );
});

test('the direct pick hands back each row picked, and does not pass a failure off as no results', () => {
  const [cb, elRes] = [vi.fn(), host()];
  controller('Search').handleSetViewType({ el: host(), elRes, search: { search_type: 'Procedure' } }, cb);
  submit({ procedure_search_criteria: 'x' });
  answerPage(2);
  click('Name 2.');
  // Searches again with the same criterion. The old rows are removed before the request goes out,
  // so a refusal leaves an empty list, and the callback keeps its single call from the first
  // search.
  submit();
  lastRequest('ProcedureSearch').refuse();
  expect([texts('[data-click]', elRes), message()]).toEqual([[], [FAILED]]);
  expect(cb.mock.calls).toMatchObject([[null, { procedure_id: 2 }]]);
});
