/** Medicines and materials: two catalogues of one shape, each under its own field prefix. */

import { declarations } from '../../src/models';
import { fromCents, inCents } from '../../src/models/money/rounding';
import { type Database, fromRow } from '../frame/database';
import { type Feature, onGet } from '../frame/feature';
import { addCode, type CodeQuery, readCodes, SEARCH_COLUMNS, searchCodes } from './catalogue';
import { retailPrice } from './prices';

/**
 * Each name is a prefix for columns and, with an "s", the name of a table and of a code list. A
 * new kind gets its table and its seed from here, but its search handler has to be written by
 * hand.
 */
const KINDS = ['medicine', 'material'] as const;

type Kind = (typeof KINDS)[number];

/**
 * The kind goes straight into the SQL text. It can only be one of the fixed names above, as no
 * request supplies it.
 */
const tableOf = (kind: Kind) => `CREATE TABLE ${kind}s (
  ${kind}_id INTEGER PRIMARY KEY,
  ${kind}_code TEXT NOT NULL UNIQUE,
  ${kind}_name TEXT NOT NULL,
  ${kind}_description TEXT NOT NULL,
  ${kind}_volume INTEGER NOT NULL,
  ${kind}_type_code TEXT NOT NULL,
  ${kind}_type_description TEXT NOT NULL,
  cost_cents INTEGER NOT NULL,
  ${SEARCH_COLUMNS}
) STRICT`;

function addCodes(db: Database, kind: Kind): void {
  // The columns are read by position, the type's code and description before those of the product.
  for (const [typeCode, type, code, name, description, volume, cost] of readCodes(`${kind}s`)) {
    // These keys must match the column names that tableOf builds from the same kind.
    const row = {
      [`${kind}_code`]: code,
      [`${kind}_name`]: name,
      [`${kind}_description`]: description,
      [`${kind}_volume`]: volume,
      [`${kind}_type_code`]: typeCode,
      [`${kind}_type_description`]: type,
      cost_cents: inCents(cost),
    };
    // Form and type join the name in the searched text, so "susp" narrows ibuprofen to the
    // suspension.
    addCode(db, `${kind}s`, { code, text: `${name} ${description} ${type}` }, row);
  }
}

/** The prices are those of one unit, not of the pack. */
function searchProducts(db: Database, kind: Kind, query: CodeQuery): object[] {
  // The rows hold the table's other columns too, though the type names just the one needed here.
  // At 118 cents the cost is 1.18; 130 % of it is 153.4, rounded to 153 cents, so the retail price
  // is 1.53.
  return searchCodes<{ cost_cents: number }>(db, `${kind}s`, query).map((row) => ({
    ...row,
    [`${kind}_cost`]: fromCents(row.cost_cents),
    [`${kind}_retail`]: retailPrice(row.cost_cents),
  }));
}

export const products: Feature = {
  tables: KINDS.map(tableOf),
  seed(db) {
    for (const kind of KINDS) addCodes(db, kind);
  },
  handlers: [
    onGet('MedicineSearch', 'edition', (search, { db }) => {
      const rows = searchProducts(db, 'medicine', {
        criteria: search.medicine_search_criteria,
        code: search.medicine_search_code,
        description: search.medicine_search_description,
        offset: search.medicine_search_current_ctx,
      });
      // The declaration decides which fields are answered, so cost_cents does not reach the
      // client.
      return { medicine_search_results: rows.map((row) => fromRow(declarations.Medicine, row)) };
    }),
    onGet('MaterialSearch', 'edition', (search, { db }) => {
      const rows = searchProducts(db, 'material', {
        criteria: search.material_search_criteria,
        code: search.material_search_code,
        description: search.material_search_description,
        offset: search.material_search_current_ctx,
      });
      return { material_search_results: rows.map((row) => fromRow(declarations.Material, row)) };
    }),
  ],
};
