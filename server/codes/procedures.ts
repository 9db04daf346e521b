/*
 * Keeps procedures and lab codes in one table and answers the two searches over it with prices
 * worked out for the caller. Each handler merges its search fields with the result of rateFor into
 * one object, which searchTariff gives both to the catalogue search and to tariffPrice. Only the
 * private price is stored, so a new adjustment changes what the next search answers without
 * touching a row.
 */
import type { ProcedureRow } from '../../src/models/codes/records';
import { inCents } from '../../src/models/money/rounding';
import { isDentalDiscipline } from '../../src/models/practice/disciplines';
import type { Database } from '../frame/database';
import { type Feature, onGet } from '../frame/feature';
import { ownPractice } from '../practice/practices';
import { addCode, type CodeQuery, readCodes, SEARCH_COLUMNS, searchCodes } from './catalogue';
import { type Rate, rateFor, tariffPrice } from './prices';

interface StoredProcedure {
  procedure_id: number;
  procedure_code: string;
  procedure_name: string;
  private_cents: number;
}

/**
 * The same object selects the rows and prices them. A row of 54000 private cents under number
 * 1207, with no adjustment, costs 523.80.
 */
function searchTariff(db: Database, query: CodeQuery & Rate): ProcedureRow[] {
  // The fields are copied one by one, so that private_cents stays out of the answer.
  return searchCodes<StoredProcedure>(db, 'procedures', query).map((row) => ({
    procedure_id: row.procedure_id,
    procedure_code: row.procedure_code,
    procedure_name: row.procedure_name,
    procedure_cost: tariffPrice(row.private_cents, query),
  }));
}

export const procedures: Feature = {
  tables: [
    // Lab codes are billed as procedure lines, so they share the table and never an id.
    `CREATE TABLE procedures (
      procedure_id INTEGER PRIMARY KEY,
      tariff TEXT NOT NULL CHECK (tariff IN ('medical', 'dental', 'lab')),
      procedure_code TEXT NOT NULL UNIQUE,
      procedure_name TEXT NOT NULL,
      private_cents INTEGER NOT NULL,
      ${SEARCH_COLUMNS}
    ) STRICT`,
  ],
  seed(db) {
    // The columns are read by position. The first must be one of the three tariff names, or the
    // table's CHECK refuses the row, and a code may stand in only one of the two lists, because
    // UNIQUE covers both.
    for (const [tariff, code, text, price] of ['procedures', 'labCodes'].flatMap(readCodes)) {
      const row = { tariff, procedure_code: code, procedure_name: text, private_cents: inCents(price) };
      addCode(db, 'procedures', { code, text }, row);
    }
  },
  handlers: [
    onGet('ProcedureSearch', 'edition', (search, context) => ({
      procedure_search_results: searchTariff(context.db, {
        tariff: isDentalDiscipline(ownPractice(context).practice_discipline_code) ? 'dental' : 'medical',
        criteria: search.procedure_search_criteria,
        code: search.procedure_search_code,
        description: search.procedure_search_description,
        offset: search.procedure_search_current_ctx,
        ...rateFor(context, search.procedure_search_medical_scheme_number, search.procedure_search_old_value),
      }),
    })),
    onGet('LabCodeSearch', 'edition', (search, context) => ({
      lab_code_search_results: searchTariff(context.db, {
        tariff: 'lab',
        criteria: search.lab_code_search_criteria,
        code: search.lab_code_search_code,
        description: search.lab_code_search_description,
        offset: search.lab_code_search_current_ctx,
        ...rateFor(context, search.lab_code_search_medical_scheme_number, search.lab_code_search_old_value),
      }),
    })),
  ],
};
