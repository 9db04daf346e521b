/** Merging the dependants whom the scheme named into those of the account. A move that cannot be made gives nothing. */
import type { MergedDependant } from '../../models/membership/familyCheck';
import { isSameId } from '../../utils';
import { isCodeRepeated, isMain } from './cover';

/** `medical_scheme_dependent_import` is true while the row's switch is on. */
export type MergeRow = MergedDependant & { medical_scheme_dependent_import?: boolean };

export interface Merge {
  existing: MergeRow[];
  found: MergeRow[];
}

const chosenOf = (rows: MergeRow[]) => rows.findLast((row) => row.medical_scheme_dependent_import === true);

/** The tables are drawn again with every switch off, so no row stays chosen. */
const unchosen = ({ medical_scheme_dependent_import: _, ...row }: MergeRow): MergeRow => row;

function move({ existing, found }: Merge, moved: MergeRow, marks: MergeRow, replaced?: MergeRow): Merge {
  return {
    existing: [...existing.filter((row) => row !== replaced), { ...moved, ...marks, family_check_import: true }].map(
      unchosen,
    ),
    found: found.filter((row) => row !== moved).map(unchosen),
  };
}

/** These are the found row's own, also where it has none: a scheme does say who the main member is. */
const OF_FOUND_ROW = [
  'medical_scheme_dependent_id',
  'medical_scheme_dependent_person_id',
  'medical_scheme_dependent_main',
];

/** What the scheme does not name, such as middle names. */
const unnamed = (person: MergeRow, found: MergeRow): MergeRow =>
  Object.fromEntries(
    Object.entries(person).filter(([name]) => !OF_FOUND_ROW.includes(name) && !Reflect.get(found, name)),
  );

/**
 * The chosen found row takes the place of the chosen existing one, and so of the stored person that one stands for.
 * `people` are those of the account, as they are stored.
 */
export function withUpdate(merge: Merge, people: readonly MergeRow[]): Merge | undefined {
  const [replaced, moved] = [chosenOf(merge.existing), chosenOf(merge.found)];
  if (!replaced || !moved) return undefined;
  const [personId, dependantId] = replaced.family_check_import
    ? [replaced.family_check_update_person_id, replaced.family_check_update_medical_scheme_dependent_id]
    : [replaced.medical_scheme_dependent_person_id, replaced.medical_scheme_dependent_id];
  const person = people.find((row) => isSameId(row.medical_scheme_dependent_person_id, personId)) ?? {};
  const marks = {
    ...unnamed(person, moved),
    family_check_update_person_id: personId,
    family_check_update_medical_scheme_dependent_id: dependantId,
  };
  return move(merge, moved, marks, replaced);
}

const IDENTIFYING = ['medical_scheme_dependent_person_id_number', 'medical_scheme_dependent_code'] as const;

const isSame = (a: MergeRow, b: MergeRow) =>
  IDENTIFYING.every((field) => (a[field] ?? '').trim() === (b[field] ?? '').trim());

/** The chosen found row joins as a new person, unless one with its identity number and its code is there. */
export function withImport(merge: Merge): Merge | undefined {
  const moved = chosenOf(merge.found);
  if (!moved || merge.existing.some((row) => isSame(row, moved))) return undefined;
  return move(merge, moved, {});
}

/** The key of the reason for which the merge cannot be published. */
export function faultOf({ existing }: Merge): string | undefined {
  if (!existing.some((row) => row.family_check_import)) return '%stringz_validation_nodependentchangesmade%';
  if (!existing.some(isMain)) return '%stringz_validation_mainmemberequired%';
  return isCodeRepeated(existing) ? '%stringz_validation_multipledepcodes%' : undefined;
}
