/*
 * Exercises the location selects, the picker, the user bar and the settings pane against a
 * simulated page and server. The locations are read once and then shared, so many tests count the
 * requests to tell a drawing from the kept list from a fresh read. The current location lives in
 * `main`, and the tests of the user bar and the pane check that it follows both the choice of the
 * user and the list last read. Requests stay open until a test answers them, which lets it change
 * the screen in between.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest';
import { click, consoleLines, enter, host, storeSession, texts } from '../../test/page';
import { answer, lastRequest, requestsFor } from '../../test/server';
import { find, findAll } from '../../toolkit';
import { controller, unlessGoneOn } from '../../utils';
import { selectState } from '../core/choices';
import { main } from '../shell/main';

/**
 * One id is a number and the other a text, and the tests ask for them in the other form too, so
 * ids have to match across both. The markup in the name must be shown as typed.
 */
const rooms = { pos_id: 4, pos_location: '<b>Rooms</b>' };
const clinic = { pos_id: '9', pos_location: 'Clinic' };
const answerLocations = (pos_result = [rooms, clinic]) => answer('Pos', { pos_result });
const locations = () => controller('PracticeLocation');

beforeEach(() => storeSession());

describe('the selects', () => {
  test('share one list, and each answers its own caller', () => {
    const [first, second, firstCb, secondCb] = [host(), host(), vi.fn(), vi.fn()];
    locations().handleSetViewSelect(first, 9, true, firstCb);
    answerLocations();
    locations().handleSetViewSelect(second, '...', false, secondCb);
    // The second select is drawn from the list that the first one has read, without another
    // request.
    expect(requestsFor('Pos')).toHaveLength(1);
    expect(findAll<HTMLSelectElement>(document, 'select').map((select) => select.value)).toEqual(['9', 'Default']);
    expect(texts('.field-label')).toEqual(['Location']);

    enter({ 'pos-select': '4' }, first);
    enter({ 'pos-select': 'Default' }, first);
    // The first call comes from the drawing and carries the whole list. A choice then brings the
    // select's value as text with its location, and "Default" has no location to bring.
    expect(firstCb.mock.calls).toEqual([
      [null, null, [rooms, clinic], 'all'],
      [null, '4', rooms, undefined],
      [null, 'Default', undefined, undefined],
    ]);
    // This one call is from its own drawing; the two changes in the first select do not reach it.
    expect(secondCb).toHaveBeenCalledOnce();
  });

  test.each([
    ['none', () => answerLocations([])],
    ['failed', () => lastRequest('Pos').refuse()],
  ])('after "%s" nothing is drawn, the caller can tell why, and the next select asks again', (reason, respond) => {
    const [el, cb, onMissing] = [host(), vi.fn(), vi.fn()];
    locations().handleSetViewSelect(el, '...', true, cb, onMissing);
    expect(selectState(el)).toBe('loading');
    respond();
    expect([selectState(el), onMissing.mock.calls]).toEqual([reason, [[reason]]]);
    // A failure is told in a paragraph, while an empty list leaves the element without one. The
    // ordinary callback stays silent in both cases.
    expect([texts('p', el).length, cb.mock.calls]).toEqual([reason === 'failed' ? 1 : 0, []]);
    locations().handleSetViewSelect(el, '...', true, cb);
    // Neither an empty list nor a failure is kept, so the next select has to send a second
    // request.
    expect(requestsFor('Pos')).toHaveLength(2);
  });

  test('a screen that has been left hears nothing', () => {
    const [el, cb] = [host(), vi.fn()];
    locations().handleSetViewSelect(el, '...', true, cb);
    // The element leaves the page while its request is still open, and the answer that follows
    // must be dropped.
    el.remove();
    answerLocations();
    expect(cb).not.toHaveBeenCalled();
  });

  test('several are picked once each, and Undo clears them', () => {
    const cb = vi.fn();
    locations().handleSetViewSelectMulti({ elId: host(), val: 4 }, cb);
    answerLocations();
    expect(texts('option:checked')).toEqual(['<b>Rooms</b>']);
    // The values here are positions in the list, not ids: 1 is the clinic and 0 the rooms.
    // Choosing the clinic a second time must not list it twice.
    for (const value of ['1', '0', 'Default', '1']) enter({ 'pos-select': value });
    expect(texts('#pos-output > *')).toEqual(['Clinic', '<b>Rooms</b>']);
    expect(find<HTMLSelectElement>(document, 'select').value).toBe('Default');
    enter({ 'pos-select': 'Undo' });
    // The first answer holds the clinic alone, so the preselected rooms are merely shown and
    // become a pick only when chosen.
    expect(cb.mock.calls.map(([, picks]) => picks)).toEqual([[clinic], [clinic, rooms], [clinic, rooms], []]);
  });

  test('the picker offers to apply a location only while one is chosen', () => {
    const cb = vi.fn();
    controller('PosSelect').handleSetView({ el: host() }, cb);
    answerLocations();
    enter({ posselect: '1' });
    // Going back to "Default" has to take away the button that the choice before it brought.
    enter({ posselect: 'Default' });
    expect(texts('button')).toEqual([]);
    enter({ posselect: '0' });
    expect(find<HTMLInputElement>(document, '#pos_location').value).toBe('<b>Rooms</b>');
    click('Use Location');
    expect(cb.mock.calls).toEqual([[null, rooms]]);
  });
});

describe('the user bar', () => {
  test('sets the current location and tells the listeners of this screen only', () => {
    controller('App').init('Settings');
    answerLocations();
    // Returns what `main` holds at the moment of the call, so the results also show that the
    // location is set before the listeners hear of it.
    const seen = vi.fn(() => [main.location, main.locationName]);
    main.locationCb = seen;
    controller('PosList').cache.cbSelectMenuHook = seen;
    enter({ 'pos-select': 'Default' });
    enter({ 'pos-select': '9' });
    // The same function listens in two places, so each of the two changes gives two results.
    // "Default" stands for no location and leaves both values null.
    expect(seen.mock.results.map(({ value }) => value)).toEqual([
      [null, null],
      [null, null],
      ['9', 'Clinic'],
      ['9', 'Clinic'],
    ]);

    controller('App').init('Settings');
    enter({ 'pos-select': '4' });
    // Still the four calls from before: opening a screen anew has dropped both listeners.
    expect(seen).toHaveBeenCalledTimes(4);
  });

  // An answer stays valid while the screen does not depend on what was changed. The last case
  // registers a location listener first, which makes the screen one that follows the location, and
  // the answer asked for earlier is then dropped.
  test.each([
    [1, 'the location', () => enter({ 'pos-select': '9' })],
    [1, 'the zoom', () => find(document, '#qovzoom button').click()],
    [
      0,
      'the location of a screen that follows it',
      () => {
        main.locationCb = vi.fn();
        enter({ 'pos-select': '9' });
      },
    ],
  ])('%i answer comes to whoever has changed %s meanwhile', (answers, _, change) => {
    controller('App').init('Settings');
    answerLocations();
    const onAnswer = vi.fn();
    // The wrapper has to be made before the change, as it stands for a request sent from the
    // screen as it was.
    const read = unlessGoneOn(onAnswer);
    change();
    read(null, 'answer');
    expect(onAnswer).toHaveBeenCalledTimes(answers);
  });

  test('gives up a location that a colleague has removed, whichever select reads the list again', () => {
    controller('App').init('Settings');
    answerLocations();
    enter({ 'pos-select': '4' });
    // The id 12 is not in the kept list, which makes this select read the list again. The new list
    // lacks the current location 4, so the user bar has to give it up although another select did
    // the reading.
    locations().handleSetViewSelect(host(), 12, true, vi.fn());
    answerLocations([clinic]);
    expect([main.location, texts('#userbar-meta-location option')]).toEqual([null, ['All Locations', 'Clinic']]);
  });
});

describe('the pane', () => {
  beforeEach(() => {
    controller('App').init('PracticeLocation');
    // Answers every open request for locations, as the user bar and the pane are on the page
    // together.
    for (const request of requestsFor('Pos')) request.answer({ pos_result: [rooms, clinic] });
  });

  // The position counts the buttons in the rows, so 0 is the first location. The click on "Delete
  // Item" confirms the removal.
  function remove(position: number): void {
    findAll(document, '.row button')[position]?.click();
    click('Delete Item');
  }

  // `left` is the list that the server gives after the removal, and that list decides. In the
  // second case it still holds the rooms, so location 4 stays current although its removal was
  // sent.
  test.each([
    { left: [clinic], location: null, offered: ['All Locations', 'Clinic'] },
    { left: [rooms], location: '4', offered: ['All Locations', '<b>Rooms</b>'] },
    { left: [], location: null, offered: [] },
  ])('what is removed is neither offered nor current: $offered', ({ left, location, offered }) => {
    enter({ 'pos-select': '4' });
    remove(0);
    expect(lastRequest('Pos').fields).toEqual({ pos_id: '4', pos_active: 'false' });
    // The confirmation has closed by now, and just the loading dialog is open while the removal is
    // under way.
    expect(findAll(document, 'dialog').map(({ id }) => id)).toEqual(['loading']);
    answer('Pos', {});
    answerLocations(left);
    expect([main.location, texts('option'), locations().cache.posResult]).toEqual([location, offered, left]);
    expect(texts('.empty')).toHaveLength(left.length ? 0 : 1);
  });

  test('a refused removal is told, and the list is loaded again', () => {
    remove(1);
    lastRequest('Pos').refuse('In use.');
    // There is an answer to give here because the refusal has led to a new request; both locations
    // are then listed as before.
    answerLocations();
    expect(consoleLines()).toEqual([expect.stringContaining('In use.')]);
    expect(texts('.row:not(.row-heading)')).toEqual(['<b>Rooms</b>', 'Clinic']);
  });

  test('a name is required, and a refused one does not reload the list', () => {
    click('Add Location');
    // Blanks alone count as an empty name, and no request is sent for them.
    enter({ pos_location: '  ' });
    click('Save Location');
    expect(texts('#posnew-validation')).toEqual(['All inputs are required.']);
    expect(requestsFor('PosNew')).toEqual([]);

    const reads = requestsFor('Pos').length;
    enter({ pos_location: 'Annex' });
    click('Save Location');
    expect(lastRequest('PosNew').fields).toEqual({ 'pos_new_pos[pos_location]': 'Annex' });
    lastRequest('PosNew').refuse('Taken.');
    expect(consoleLines()).toEqual([expect.stringContaining('Taken.')]);
    // The refusal closes the dialog, and the count of reads is the same as before the save.
    expect([findAll(document, 'dialog'), requestsFor('Pos').length]).toEqual([[], reads]);
  });
});
