/*
 * These tests run the moves that replace or add a dependant, and the check made before publishing,
 * on plain rows without any screen. Rows are switched on by first name, handed to a move, and the
 * resulting merge is compared or fed into the next move. The starting merge is shared by the
 * tests, which works because marking and moving build new lists and leave it unchanged.
 */
import { expect, test } from 'vitest';
import { personRow } from '../../test/people';
import { faultOf, type Merge, type MergeRow, withImport, withUpdate } from './familyMerge';

const [ayanda, busi] = [personRow(1, 'Ayanda', '00'), personRow(2, 'Busi', '01')];
/**
 * The identity number defaults to the name, so rows with different names count as different people
 * unless a test passes a number.
 */
const found = (name: string, code: string, idNumber = name): MergeRow => ({
  medical_scheme_dependent_person_first_name: name,
  medical_scheme_dependent_person_id_number: idNumber,
  medical_scheme_dependent_code: code,
});
const start: Merge = { existing: [ayanda, busi], found: [found('Cebo', '02'), found('Dudu', '03')] };

const nameOf = (row: MergeRow) => row.medical_scheme_dependent_person_first_name;

function choose(merge: Merge | undefined, ...names: string[]): Merge {
  // A marked row is a copy, so the switch never reaches the shared rows. No merge gives empty
  // lists, and no names marks nothing.
  const mark = (row: MergeRow) =>
    names.includes(nameOf(row) ?? '') ? { ...row, medical_scheme_dependent_import: true } : row;
  return { existing: merge?.existing.map(mark) ?? [], found: merge?.found.map(mark) ?? [] };
}

const summary = (merge?: Merge) =>
  merge?.existing.map((row) =>
    [nameOf(row), row.family_check_update_person_id, row.family_check_update_medical_scheme_dependent_id]
      .join(' ')
      .trim(),
  );

test('an update names the person and the dependant whom it replaces, also by way of a row moved before', () => {
  const once = withUpdate(choose(start, 'Busi', 'Cebo'), start.existing);
  expect(summary(once)).toEqual(['Ayanda', 'Cebo 2 102']);
  expect(once?.found.map(nameOf)).toEqual(['Dudu']);
  // Cebo's row has been moved already, so the ids come from its update marks: Dudu also gets 2 and
  // 102.
  expect(summary(withUpdate(choose(once, 'Cebo', 'Dudu'), start.existing))).toEqual(['Ayanda', 'Dudu 2 102']);
});

test('an update leaves what the scheme does not name as the person has it, also after an update by mistake', () => {
  const grace = { ...busi, medical_scheme_dependent_person_middle_names: 'Grace' };
  const cebo = { ...found('Cebo', '01'), medical_scheme_dependent_person_middle_names: 'Paul' };
  const people = [ayanda, grace];
  const mistaken = withUpdate(
    choose({ existing: people, found: [cebo, found('Busisiwe', '')] }, 'Busi', 'Cebo'),
    people,
  );
  // The gaps are filled from the stored person, not from Cebo's row: hence "Grace" rather than
  // "Paul", and "01" for the empty code.
  expect(withUpdate(choose(mistaken, 'Cebo', 'Busisiwe'), people)?.existing.at(-1)).toMatchObject({
    medical_scheme_dependent_person_first_name: 'Busisiwe',
    medical_scheme_dependent_person_middle_names: 'Grace',
    medical_scheme_dependent_person_last_name: 'Dube',
    medical_scheme_dependent_code: '01',
    family_check_update_person_id: 2,
  });
});

test('an imported row is not chosen any more, so the next update cannot drop it', () => {
  const imported = withImport(choose(start, 'Busi', 'Cebo'));
  expect(summary(imported)).toEqual(['Ayanda', 'Busi', 'Cebo']);
  // Only Dudu is switched on, and an update also needs a chosen existing row.
  expect(withUpdate(choose(imported, 'Dudu'), start.existing)).toBeUndefined();
});

test.each([
  [' 01', false],
  ['05', true],
])('a row with the identity number of an existing one and the code "%s" is imported: %s', (code, imported) => {
  // Both fields are compared trimmed, so " 01" equals Busi's "01" despite the spaces, while "05"
  // makes a new person.
  const twin = found('Twin', code, `${busi.medical_scheme_dependent_person_id_number} `);
  expect(!!withImport(choose({ ...start, found: [twin] }, 'Twin'))).toBe(imported);
});

test.each([
  [start, '%stringz_validation_nodependentchangesmade%'],
  [withUpdate(choose(start, 'Ayanda', 'Cebo'), start.existing), '%stringz_validation_mainmemberequired%'],
  [withImport(choose(start, 'Cebo')), undefined],
  [withImport(choose({ ...start, found: [found('Cebo', '01')] }, 'Cebo')), '%stringz_validation_multipledepcodes%'],
])('publishing needs a moved row, a main member and a code of their own for everybody (%#)', (merge, fault) => {
  expect(faultOf(choose(merge))).toBe(fault);
});
