/*
 * Applies the marking helpers to a small form that is rebuilt for each test, and reads the outcome
 * back from the page: which elements carry a border or an asterisk, and what the message element
 * shows. The checks passed in are stubs, so only their order and the display of their results are
 * tested.
 */
import { beforeEach, expect, it, vi } from 'vitest';
import * as marks from './marks';

const REQUIRED = '%stringz_validation_inputsrequired%';
let form: HTMLElement;
let message: HTMLElement;

beforeEach(() => {
  form = document.createElement('form');
  message = Object.assign(document.createElement('p'), { className: 'display-none' });
  form.innerHTML = `<input id="name">
    <span id="menu"><select id="title"><option>Default</option><option>Dr</option></select></span>
    <label id="switch"><input id="active" type="checkbox"></label>`;
  // This namesake comes first in the document, so a search beyond the given container would mark
  // it instead, and the form's own input would be missing from the results.
  document.body.innerHTML = '<input id="name" title="of another form">';
  document.body.append(form, message);
});

const idsOf = (selector: string) => [...form.querySelectorAll(selector)].map((element) => element.id);
/**
 * Null means that the message is hidden, while an empty text means that it is visible with nothing
 * in it.
 */
const shown = () => (message.matches('.display-none') ? null : message.textContent);

it('marks inputs, and the controls around selects and checkboxes, until they pass', () => {
  const names = ['name', 'title', 'active', 'missing'];
  marks.setUiFailed(form, names, message, REQUIRED);
  // The border goes on the element around a select or checkbox, but `aria-invalid` on the input
  // itself. A name without an input is passed over.
  expect(idsOf('.border-red')).toEqual(['name', 'menu', 'switch']);
  expect(idsOf('[aria-invalid="true"]')).toEqual(['name', 'title', 'active']);
  expect(shown()).toBe('All inputs are required.');
  marks.setUiPassed(form, names, message);
  expect([idsOf('.border-red, [aria-invalid]'), shown(), message.textContent]).toEqual([[], null, '']);
});

it('puts an error mark on the input itself', () => {
  marks.setUiError(form, ['title'], message, '%stringz_no_such%');
  // A key without a stored text still shows the message element, only empty.
  expect([idsOf('.border-red'), shown()]).toEqual([['title'], '']);
  marks.removeUiError(form, ['title'], message);
  expect([idsOf('.border-red'), shown()]).toEqual([[], null]);
});

it('stops at the first failing check, and clears everything when all pass', () => {
  const later = vi.fn(() => false);
  const run = (fails: boolean) =>
    marks.passesChecks(form, message, [
      { fails: () => false, fields: ['title'], key: '%stringz_validation_inputrequired%' },
      { fails: () => fails, fields: ['name'], key: REQUIRED },
      { fails: later, fields: ['active'], key: '%stringz_validation_inputrequired%' },
    ]);
  expect([run(true), idsOf('.border-red'), shown()]).toEqual([false, ['name'], 'All inputs are required.']);
  // The first run must not reach this check, as the one before it has failed. The second run does
  // call it, and it passes.
  expect(later).not.toHaveBeenCalled();
  expect([run(false), idsOf('.border-red'), shown()]).toEqual([true, [], null]);
});

it('has readers tell a refusal again that comes again on a click, but not at each key', () => {
  vi.useFakeTimers();
  const refuse = () => marks.passesChecks(form, message, [{ fails: () => true, fields: [], key: REQUIRED }]);
  const isHeardAfterwards = (type: string) => {
    form.addEventListener(type, refuse, { once: true });
    // The message code looks at `window.event`, which is set only while an event is being
    // dispatched, so calling `refuse` directly would not do.
    form.dispatchEvent(new UIEvent(type));
    const isTakenAway = message.ariaHidden === 'true';
    // The message is hidden from readers for 100 ms and then given back, so its state has to be
    // read both before and after the timers run.
    vi.runAllTimers();
    return isTakenAway && message.ariaHidden === null;
  };
  expect(['click', 'submit', 'input', 'focusin'].map(isHeardAfterwards)).toEqual([true, true, false, false]);
  vi.useRealTimers();
});

it('shows one required mark for each input without a value, until the marks are removed', () => {
  const marked = () =>
    [...form.querySelectorAll('.astrix:not(.display-none)')].map((mark) => mark.previousElementSibling?.id);
  function choose(value: string): void {
    for (const select of form.querySelectorAll('select')) {
      select.value = value;
      // Setting a value from code fires no event, and the asterisk is updated only on blur.
      select.dispatchEvent(new Event('blur'));
    }
  }
  marks.setUiRequired(form, ['name', 'title']);
  // The repeat must reuse the asterisk that each input already has, or `marked` would list more
  // than two entries.
  marks.setUiRequired(form, ['name', 'title']);
  expect(marked()).toEqual(['name', 'menu']);
  choose('Dr');
  expect(marked()).toEqual(['name']);
  choose('Default');
  expect(marked()).toEqual(['name', 'menu']);
  marks.removeUiRequired(form, ['name', 'title']);
  // With the blur listener gone, an unchosen select no longer brings its asterisk back.
  choose('Default');
  expect(marked()).toEqual([]);
});
