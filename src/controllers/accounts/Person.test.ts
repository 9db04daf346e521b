/*
 * Tests the person form from the drawn block to the saved person, and the helpers that name,
 * convert and tell people apart. `form` draws blocks on a new host and returns the means to read
 * the marks and to save. The clock stands at 15 June 2026 in each test, which gives the cases
 * about age and future dates fixed answers.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import type { Data } from '../../models';
import { enter, host } from '../../test/page';
import { find, findAll } from '../../toolkit';
import { controller, Store } from '../../utils';
import { toldApart } from './people';

/**
 * The quotes and angle brackets show that names survive drawing and reading unchanged. The
 * identity number begins with 850312, in step with the date of birth.
 */
const ADULT = {
  person_title: 'MRS',
  person_first_name: 'Ann "<b>"',
  person_last_name: "O'Neil",
  person_id_number: '8503120123084',
  person_dob: '1985-03-12',
};
/**
 * One empty field among these marks all four, so the tests expect the whole list even where a
 * single value is missing.
 */
const REQUIRED = ['person_title', 'person_first_name', 'person_last_name', 'person_dob'];

// Months count from 0, so 5 is June.
beforeEach(() => void vi.setSystemTime(new Date(2026, 5, 15, 12)));

function form(...person_list_result: Data<'Person'>[]) {
  const [el, message] = [host(), host()];
  controller('PersonNew').handleSetViewInput({ el, person: { person_list_result } });
  // Looks for the attribute whatever its value, so a field that passes must lose it altogether.
  const marked = () => findAll(el, '[aria-invalid]').map(({ id }) => id);
  function save() {
    const cb = vi.fn();
    controller('PersonNew').handleDoSavePersonUiInput(el, message, cb);
    // Holds the arguments of the first call, or undefined if the callback was not called.
    return cb.mock.calls[0];
  }
  return { el, message, marked, save };
}

// Each case spoils one thing in a valid adult. 2026-06-16 is one day after the clock's date. A
// person born on 2010-06-15 turns 16 on that date, so an empty identity number no longer passes.
// The made-up 2003090000000 does not fit 1985-03-12, so it is dropped, and an adult may not go
// without.
test.each([
  [{ person_title: 'Default' }, REQUIRED, 'All inputs are required.'],
  [{ person_last_name: '  ' }, REQUIRED, 'All inputs are required.'],
  [{ person_dob: '2015-3-9' }, ['person_dob'], 'Invalid input, date required.'],
  [{ person_dob: '1985-02-30' }, ['person_dob'], 'Invalid input, date required.'],
  [{ person_dob: '2026-06-16' }, ['person_dob'], 'Invalid input, previous date required.'],
  [{ person_id_number: '850230ABCDEFG' }, ['person_id_number'], 'Invalid input, RSA ID required.'],
  [{ person_id_number: '', person_dob: '2010-06-15' }, ['person_id_number'], 'Invalid input, RSA ID required.'],
  [
    { person_id_number: '2003090000000', person_dob: '1985-03-12' },
    ['person_id_number'],
    'Invalid input, RSA ID required.',
  ],
])('%o is refused until it is corrected', (change, fields, text) => {
  const { el, message, marked, save } = form(ADULT);
  enter(change);
  expect(save()).toEqual(['err', null]);
  expect([marked(), message.textContent]).toEqual([fields, text]);

  // Corrects the same form in place, to prove that earlier marks and text do not outlast a save
  // that passes.
  enter(ADULT, el);
  expect(save()).toEqual([null, Store.Person(ADULT)]);
  expect([marked(), message.textContent]).toEqual([[], '']);
});

// Born on 2010-06-16, a child is still 15 and gets 100616 followed by seven zeros. A made-up
// number for another date is replaced: 2003090000000 becomes 1903090000000 for 2019-03-09. The
// last case turns 16 on the clock's date, but its made-up number still matches the date of birth
// and stays.
test.each([
  ['2010/06/16', '', '2010-06-16', '1006160000000'],
  ['2026-06-15', '', '2026-06-15', '2606150000000'],
  ['2019-03-09', '2003090000000', '2019-03-09', '1903090000000'],
  ['2010-06-15', '1006150000000', '2010-06-15', '1006150000000'],
])('a child born %s needs no identity number but "%s"', (typed, shown, person_dob, person_id_number) => {
  const { el, save } = form({ ...ADULT, person_id_number: shown, person_dob: typed });
  expect(save()?.[1]).toMatchObject({ person_dob, person_id_number });
  // The number goes into the saved person only; the input keeps what it showed.
  expect(find<HTMLInputElement>(el, '#person_id_number').value).toBe(shown);
});

// Six digits are enough. The year falls in this century unless that date would be in the future:
// 260615 is the clock's own date and gives 2026, while 260616 gives 1926. Too few digits, or a
// month 13 as in 951340, leave the date of birth alone.
test.each([
  ['950112', '1995-01-12'],
  ['1501125009087', '2015-01-12'],
  ['260615', '2026-06-15'],
  ['260616', '1926-06-16'],
  ['000229', '2000-02-29'],
  ['9501', '1985-03-12'],
  ['951340', '1985-03-12'],
  ['', '1985-03-12'],
])('the identity number "%s" makes the date of birth %s, in its own block only', (person_id_number, dob) => {
  const { el } = form(ADULT, ADULT);
  enter({ person_id_number }, find(el, '.person + .person'));
  // Both blocks use the same ids, so an attribute selector collects the two inputs in order.
  expect(findAll<HTMLInputElement>(el, '[id="person_dob"]').map(({ value }) => value)).toEqual(['1985-03-12', dob]);
});

// A title that is not on offer is kept as stored, while `Dr` comes back as `DR`. The time is cut
// from the date, and `person_id` is absent from the result.
test.each([
  ['Pastor <i>', 'Pastor <i>'],
  ['Dr', 'DR'],
])('a person stored with the title %s and a time of birth is saved as the same person', (stored, person_title) => {
  const { save } = form({ ...ADULT, person_id: 4, person_title: stored, person_dob: '1985-03-12T00:00:00.000Z' });
  expect(save()).toEqual([null, Store.Person({ ...ADULT, person_title })]);
});

test('a blank block loses its marks, a half-filled one keeps them', () => {
  const { el, message, marked, save } = form();
  // Saving the blank form first sets the marks that the next call has to clear.
  save();
  controller('Person').getDataFromUiValPass(el, message);
  expect([marked(), message.textContent]).toEqual([[], '']);

  enter({ person_first_name: 'Ann' });
  controller('Person').getDataFromUiValPass(el, message);
  expect([marked(), message.textContent]).toEqual([REQUIRED, 'All inputs are required.']);
});

// Absent or empty parts leave no double space, and a null person gives undefined, not an empty
// string.
test.each([
  [{ person_first_name: 'Ann', person_middle_names: '', person_last_name: 'du Toit' }, 'Ann du Toit'],
  [{ person_first_name: 'Ann', person_middle_names: 'May Jo', person_last_name: 'Dube' }, 'Ann May Jo Dube'],
  [{ person_last_name: 'Dube' }, 'Dube'],
  [null, undefined],
])('the full name of %o is %s', (person, name) => {
  expect(controller('Person').getPersonFullName(person)).toBe(name);
});

/**
 * The son and the child share a date of birth, but the child's number is a made-up one: the date
 * followed by seven zeros.
 */
const [FATHER, SON, CHILD] = [
  { person_id_number: '7904125137089', person_dob: '1979-04-12T00:00:00.000Z' },
  { person_id_number: '1502170211084', person_dob: '2015-02-17' },
  { person_id_number: '1502170000000', person_dob: '2015-02-17' },
];

// A real identity number is the first choice, then the date of birth, then the bare name. When
// both have the same number it tells nothing, so both fall back to their dates.
test.each<[string, Data<'Person'>, Data<'Person'>, string[]]>([
  ['with ID numbers', FATHER, SON, ['Sipho, 7904125137089', 'Sipho, 1502170211084']],
  ['of whom one has a made-up number', FATHER, CHILD, ['Sipho, 7904125137089', 'Sipho, 2015-02-17']],
  ['of whom one has neither', FATHER, {}, ['Sipho, 7904125137089', 'Sipho']],
  [
    'with one ID number',
    { ...FATHER, person_id_number: '1502170211084' },
    SON,
    ['Sipho, 1979-04-12', 'Sipho, 2015-02-17'],
  ],
])('two people of one name %s are told apart, and others read as before', (_, one, other, texts) => {
  // The space after the second `Sipho` must not hide the match. Ann carries the son's details, yet
  // stays as she is because nobody shares her name.
  expect(toldApart(['Sipho', 'Ann', 'Sipho '], [one, SON, other])).toEqual([texts[0], 'Ann', texts[1]]);
});

// The flat rows also hold an `id` of 9 beside the `person_id` of 4, and an active flag, none of
// which may reach the converted person.
test('a dependant gives its person, and only a scheme dependant its status', () => {
  const details = { ...ADULT, person_id: 4, person_middle_names: 'May' };
  const person_status = { person_status_name: 'inactive' };
  const row = (prefix: string) =>
    Object.fromEntries(
      Object.entries({ ...details, person_status, person_active: true, id: 9 }).map(([k, v]) => [`${prefix}_${k}`, v]),
    );
  expect(controller('Person').convertAccountDependentToPerson(row('account_dependent'))).toEqual(Store.Person(details));
  expect(controller('Person').convertMedicalSchemeDependentToPerson(row('medical_scheme_dependent'))).toEqual(
    Store.Person({ ...details, person_status }),
  );
});
