/*
 * Fills the diagnosis catalogue from its data file, searches it and finds single rows by code.
 * Seeding goes through `addCode`, which also writes the two search columns that `searchCodes`
 * matches against. Both ways of reading pass their rows through `fromRow`, so callers get the same
 * shape from either.
 */
import { Diagnosis, type DiagnosisRow } from '../../src/models/codes/records';
import { type Database, fromRow, preparedOnce } from '../frame/database';
import { type Feature, onGet } from '../frame/feature';
import { addCode, readCodes, SEARCH_COLUMNS, searchCodes } from './catalogue';

export const diagnoses: Feature = {
  tables: [
    `CREATE TABLE diagnoses (
      diagnosis_id INTEGER PRIMARY KEY,
      diagnosis_code TEXT NOT NULL UNIQUE,
      diagnosis_description TEXT NOT NULL,
      diagnosis_pmb_code TEXT NOT NULL DEFAULT '',
      diagnosis_valid INTEGER NOT NULL,
      diagnosis_gender TEXT NOT NULL DEFAULT '' CHECK (diagnosis_gender IN ('', 'M', 'F')),
      diagnosis_active INTEGER NOT NULL DEFAULT 1,
      diagnosis_group_name TEXT NOT NULL,
      diagnosis_chapter_name TEXT NOT NULL,
      ${SEARCH_COLUMNS}
    ) STRICT`,
  ],
  seed(db) {
    // The names go by position: `readCodes` puts the values of the heading before those of the
    // line. A line that ends early leaves the last names undefined, so a code without a mark
    // counts as valid.
    for (const [chapter, group, code, text, gender, pmbCode, mark] of readCodes('diagnoses')) {
      const row = {
        diagnosis_code: code,
        diagnosis_description: text,
        diagnosis_pmb_code: pmbCode,
        diagnosis_valid: mark !== 'invalid',
        diagnosis_gender: gender,
        diagnosis_group_name: group,
        diagnosis_chapter_name: chapter,
      };
      addCode(db, 'diagnoses', { code, text }, row);
    }
  },
  handlers: [
    onGet('DiagnosisSearch', 'edition', (search, { db }) => {
      // The offset is where the page begins among the sorted matches.
      const rows = searchCodes(db, 'diagnoses', {
        criteria: search.diagnosis_search_criteria,
        code: search.diagnosis_search_icd,
        description: search.diagnosis_search_description,
        offset: search.diagnosis_search_current_ctx,
      });
      return { diagnosis_search_results: rows.map((row) => fromRow(Diagnosis, row)) };
    }),
  ],
};

/** The catalogue's own row, if it has the code. */
export function diagnosisOf(db: Database, code: string | undefined): DiagnosisRow | undefined {
  // The code must match exactly, dot included: "J029" finds J02.9 in a search but nothing here.
  const row = preparedOnce(db, 'SELECT * FROM diagnoses WHERE diagnosis_code = ?').get(code);
  return row ? fromRow(Diagnosis, row) : undefined;
}
