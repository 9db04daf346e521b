/*
 * Keeps the percentages by which a practice raises or lowers the prices of a scheme's plan. Saving
 * checks each item and adds a row, and an existing row is not overwritten. The list and
 * newestAdjustment share one SQL fragment, so both see the same standing rows. Pricing uses the
 * newest of them, and switching that one off brings back the one before.
 */
import type { Data } from '../../src/models';
import { declarations } from '../../src/models';
import { MedicalSchemeAdmin, MedicalSchemePlan } from '../../src/models/membership/records';
import { fromRow, insert } from '../frame/database';
import { type Context, type Feature, onGet, onPost } from '../frame/feature';
import { Refusal } from '../frame/http';
import { deactivate } from '../frame/shortLists';

type Adjustment = Data<'TarrifAdjustment'>;

/**
 * Describes the table to the shared deactivate; add takes the table's name from here too.
 */
const ADJUSTMENTS = { table: 'tariff_adjustments', prefix: 'tarrif_adjustment', noun: 'tariff adjustment' };

/**
 * One to three digits and up to four decimals, without a sign: "7.5" passes, while "-5", "10%",
 * ".5" and an empty text do not.
 */
const PERCENTAGE = /^\d{1,3}(\.\d{1,4})?$/;

/**
 * Joined to the end of two SELECTs. The practice must be bound first, and the text must end within
 * its WHERE, because newestAdjustment goes on with AND.
 */
const STANDING = `FROM tariff_adjustments
  JOIN scheme_plans USING (medical_scheme_plan_id) JOIN scheme_admins USING (medical_scheme_admin_id)
  WHERE practice_id = ? AND tarrif_adjustment_active`;

export const tariffAdjustments: Feature = {
  tables: [
    `CREATE TABLE tariff_adjustments (
      tarrif_adjustment_id INTEGER PRIMARY KEY,
      practice_id INTEGER NOT NULL REFERENCES practices,
      medical_scheme_plan_id INTEGER NOT NULL REFERENCES scheme_plans,
      tarrif_adjustment_percent TEXT NOT NULL,
      tarrif_adjustment_increase INTEGER NOT NULL,
      tarrif_adjustment_active INTEGER NOT NULL DEFAULT 1
    ) STRICT`,
  ],
  handlers: [
    onGet('TarrifAdjustmentList', 'dashboard', (_, { db, practiceId }) => {
      const rows = db.prepare(`SELECT * ${STANDING} ORDER BY tarrif_adjustment_id DESC`).all(practiceId);
      // One joined row fills three records: the adjustment, its administrator and its plan.
      return {
        tarrif_adjustment_list_result: rows.map((row) => ({
          ...fromRow(declarations.TarrifAdjustment, row),
          tarrif_adjustment_medical_scheme_admin: fromRow(MedicalSchemeAdmin, row),
          tarrif_adjustment_medical_scheme_plan: fromRow(MedicalSchemePlan, row),
        })),
      };
    }),

    onPost('TarrifAdjustmentNew', 'dashboard', ({ tarrif_adjustment_new_item: items = [] }, context) => {
      if (!items.length) throw new Refusal(422, 'There is no tariff adjustment to save.');
      // The items are added one after another, with no transaction opened here. A refusal must
      // undo those already added, as the test expects, so that depends on whatever runs the
      // handler.
      for (const item of items) add(item, context);
    }),

    onPost('TarrifAdjustment', 'dashboard', ({ tarrif_adjustment_id, tarrif_adjustment_active }, context) => {
      deactivate(ADJUSTMENTS, { id: tarrif_adjustment_id, active: tarrif_adjustment_active }, context);
    }),
  ],
};

function add(adjustment: Adjustment, { db, practiceId }: Context): void {
  // A missing percentage becomes an empty text and fails the pattern; a missing flag counts as a
  // decrease.
  const { tarrif_adjustment_percent = '', tarrif_adjustment_increase = false } = adjustment;
  if (!PERCENTAGE.test(tarrif_adjustment_percent)) throw new Refusal(422, 'A percentage is a number, such as 7.5.');
  // A decrease of 100 would leave 100 - 100 = 0 % of the price, and more would make it negative.
  // An increase is bounded only by the pattern.
  if (!tarrif_adjustment_increase && Number(tarrif_adjustment_percent) >= 100) {
    throw new Refusal(422, 'A decrease must be less than 100 %.');
  }
  // A missing plan becomes null, which equals no id in SQL, so it ends in the same 404 as an
  // unknown one.
  const medical_scheme_plan_id = adjustment.tarrif_adjustment_medical_scheme_plan?.medical_scheme_plan_id ?? null;
  if (!db.prepare('SELECT 1 FROM scheme_plans WHERE medical_scheme_plan_id = ?').get(medical_scheme_plan_id)) {
    throw new Refusal(404, 'There is no such plan.');
  }
  const row = { medical_scheme_plan_id, tarrif_adjustment_percent, tarrif_adjustment_increase };
  insert(db, ADJUSTMENTS.table, { practice_id: practiceId, ...row });
}

/** The percentage of the practice's newest adjustment for the plan with that pricing number: negative for a decrease. */
export function newestAdjustment({ db, practiceId }: Context, medNumber: string): number {
  // The percentage is a TEXT, which SQLite turns into a number when multiplying: "2.5" as a
  // decrease gives -2.5.
  const sql = `SELECT tarrif_adjustment_percent * iif(tarrif_adjustment_increase, 1, -1) ${STANDING}
    AND medical_scheme_plan_med_number = ? ORDER BY tarrif_adjustment_id DESC`;
  // get takes the first row, which is the newest. Without one the result is 0, and tariffPrice
  // then charges 100 %.
  return db.prepare<[number, string], number>(sql).pluck().get(practiceId, medNumber) ?? 0;
}
