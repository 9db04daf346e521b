/*
 * Checks the diagnosis lists, the selects inside bill lines and the option menu by drawing them on
 * a page and clicking or typing as a user would. The main concern is that a callback gets the
 * right row or line, and that views drawn side by side do not disturb each other.
 */
import { expect, test, vi } from 'vitest';
import type { DiagnosisRow } from '../../models/codes/records';
import { click, enter, host, texts } from '../../test/page';
import { find } from '../../toolkit';
import { controller, newController } from '../../utils';

/**
 * Functions rather than constants, so each call gives a fresh object and a test can tell one row
 * from an equal one.
 */
const flu = (): DiagnosisRow => ({ diagnosis_id: 3, diagnosis_code: 'J11.1', diagnosis_description: 'Influenza' });
const gout = (): DiagnosisRow => ({ diagnosis_id: 8, diagnosis_code: 'M10.9', diagnosis_description: 'Gout' });

/** The cell of a bill line, in which its select stands. */
function cellOfLine(index: number): HTMLElement {
  // The select reports `data-arg` of this `li` as its line.
  const el = host();
  el.innerHTML = `<li data-arg="${index}"><span></span></li>`;
  return find(el, 'span');
}

// Only the boolean true counts as valid, so the text "true" is marked Invalid. A gender other than
// "M" is marked Female, and an empty one gets no mark.
test.each([
  [{ diagnosis_valid: true, diagnosis_primary: true, diagnosis_gender: 'M' }, ['Primary', 'Male', 'Valid']],
  [{ diagnosis_valid: 'true', diagnosis_pmb_code: '904D', diagnosis_gender: 'X' }, ['PMB', 'Female', 'Invalid']],
  [{ diagnosis_valid: false, diagnosis_gender: '' }, ['Invalid']],
])('%o is marked %j', (row, marks) => {
  controller('DiagnosisList').setViewResult({ el: host(), data: [row as DiagnosisRow] });
  expect(texts('.code-tags > *')).toEqual(marks);
});

// The second list is drawn after the first, so a callback shared between lists would send the
// click on Influenza to `found`. The click on the summary must add no call to `chosen`.
test('each list on a screen answers its own caller with its own rows, and one without a caller does not answer', () => {
  const [chosen, found, summary, row] = [vi.fn(), vi.fn(), host(), flu()];
  newController('DiagnosisList').setViewListDisabledHorizontalMin(host(), [row], false, chosen);
  newController('DiagnosisList').setViewTable({ el: host(), diagnosisListResults: [gout()] }, found);
  controller('DiagnosisList').setViewListDisabled(summary, [gout()], true);
  click('Influenza');
  find(summary, 'li').click();
  expect(chosen).toHaveBeenCalledOnce();
  // `toBe` asks for the very object that was passed in, not a copy with display fields.
  expect(chosen.mock.lastCall?.[1]).toBe(row);
  expect(found).not.toHaveBeenCalled();
});

// "..." matches no row's id, so it falls back to "Default" just as undefined does. The line comes
// back as the number 2, though the attribute holds a text.
test.each([
  [8, 'M10.9'],
  ['...', 'Default'],
  [undefined, 'Default'],
])('a select preset to %j shows %s, and reports a change with its line', (value, shown) => {
  const cb = vi.fn();
  controller('DiagnosisList').setViewSelect(cellOfLine(2), [flu(), gout()], 'pick', value, cb);
  const select = find<HTMLSelectElement>(document, '#pick');
  expect(select.value === 'Default' ? select.value : select.options[select.selectedIndex]?.text).toBe(shown);
  enter({ pick: '3' });
  expect(cb.mock.calls).toEqual([[2, '3']]);
});

// The preset of 3 has no effect. Of the three entries "Default" is not reported, which leaves two
// calls, and "Undo" is passed on like an id.
test('the multi select reports one choice at a time and returns to "Default"', () => {
  const cb = vi.fn();
  controller('DiagnosisList').setViewSelectMulti(cellOfLine(0), [flu(), gout()], 'pick', 3, cb);
  for (const pick of ['Default', '8', 'Undo']) enter({ pick });
  expect(cb.mock.calls).toEqual([
    [0, '8'],
    [0, 'Undo'],
  ]);
  expect(find<HTMLSelectElement>(document, '#pick').value).toBe('Default');
});

test.each([
  ['Delete Item', 1],
  ['Go Back', 0],
])('the option menu describes the diagnosis, and "%s" closes only it', (control, calls) => {
  const cb = vi.fn();
  const row = { ...flu(), diagnosis_primary: false, diagnosis_pmb_code: '904D', diagnosis_valid: true };
  // Another lightbox is opened first, to show that closing the menu leaves it standing.
  controller('Lightbox').setViewFullscreen('<h2>Health record</h2>');
  controller('Diagnosis').setViewOptionMenu(row, cb);
  expect(texts('#diagnosis :is(h2, p, dd)')).toEqual(['J11.1 Influenza', '-', '', '904D', '', 'Y']);
  click(control);
  // With 1 call this expects one set of arguments, with 0 an empty list.
  expect(cb.mock.calls).toEqual(Array(calls).fill([null, row, 'delete']));
  // The flag is still false: the display fields went into a copy, not into the row.
  expect([texts('h2'), row.diagnosis_primary]).toEqual([['Health record'], false]);
});
