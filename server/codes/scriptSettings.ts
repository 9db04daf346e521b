/** Which prices a practice wants to see during capture. They change no price. */
import { declarations } from '../../src/models';
import { schemeScriptZero } from '../../src/models/codes/settings';
import { fromRow } from '../frame/database';
import { type Feature, onGet, onPost } from '../frame/feature';
import { Refusal } from '../frame/http';

/**
 * A missing row has a meaning in both tables: no SEP setting yet, or a plan that still has its
 * defaults. The keys allow one row for each practice, and one for each pair of practice and plan,
 * and the REPLACE statements below rely on them to overwrite.
 */
export const scriptSettings: Feature = {
  tables: [
    `CREATE TABLE script_sep (
      script_sep_id INTEGER PRIMARY KEY,
      practice_id INTEGER NOT NULL UNIQUE REFERENCES practices,
      script_sep_display INTEGER NOT NULL
    ) STRICT`,
    `CREATE TABLE script_zero (
      practice_id INTEGER NOT NULL REFERENCES practices,
      medical_scheme_plan_id INTEGER NOT NULL REFERENCES scheme_plans,
      script_zero_display INTEGER NOT NULL,
      script_zero_calculate INTEGER NOT NULL,
      PRIMARY KEY (practice_id, medical_scheme_plan_id)
    ) STRICT`,
  ],
  handlers: [
    onGet('PracticeScriptSep', 'dashboard', (_, { db, practiceId }) => {
      // UNIQUE on practice_id makes this one row at most; before the first save the list is empty.
      const rows = db.prepare('SELECT * FROM script_sep WHERE practice_id = ?').all(practiceId);
      return { practice_script_sep_result: rows.map((row) => fromRow(declarations.ScriptSep, row)) };
    }),

    onPost('ScriptSep', 'dashboard', ({ script_sep_display }, { db, practiceId }) => {
      // Compared with undefined, because false is a proper value and must pass.
      if (script_sep_display === undefined) throw new Refusal(422, 'The setting is required.');
      // The conflict on practice_id removes the old row, so the new one may get another
      // script_sep_id.
      const sql = 'REPLACE INTO script_sep (practice_id, script_sep_display) VALUES (?, ?)';
      // The column is an INTEGER, so true is kept as 1 and false as 0.
      db.prepare(sql).run(practiceId, Number(script_sep_display));
    }),

    // Of every plan, or of the one with that pricing number. A plan shows its prices until the practice hides them.
    onGet('PracticeScriptZero', 'dashboard', (query, { db, practiceId }) => {
      // The practice is filtered inside the subquery. In the outer WHERE it would drop the plans
      // that have no setting, and ifnull could no longer give them the default 1. An absent or
      // empty number is bound as NULL, which selects every plan.
      const rows = db
        .prepare(
          `SELECT medical_scheme_admin_id, medical_scheme_admin_name AS medical_scheme_admin,
            medical_scheme_plan_name AS medical_scheme_plan, medical_scheme_plan_med_number AS medical_scheme_med_number,
            ifnull(script_zero_display, 1) AS script_zero_display, ifnull(script_zero_calculate, 1) AS script_zero_calculate
          FROM scheme_plans JOIN scheme_admins USING (medical_scheme_admin_id)
            LEFT JOIN (SELECT * FROM script_zero WHERE practice_id = :practiceId) USING (medical_scheme_plan_id)
          WHERE :medNumber IS NULL OR medical_scheme_plan_med_number = :medNumber
          ORDER BY medical_scheme_plan_id`,
        )
        .all({ practiceId, medNumber: query.practice_script_zero_scheme_med_number || null });
      // One joined row feeds both levels: the plan's own fields, and the setting nested within
      // them.
      return {
        practice_script_zero_scheme_script_zero: rows.map((row) => ({
          ...fromRow(schemeScriptZero, row),
          medical_scheme_script_zero: fromRow(declarations.ScriptZero, row),
        })),
      };
    }),

    onPost('PracticeScriptZero', 'dashboard', ({ practice_script_zero_scheme_script_zero: rows = [] }, context) => {
      // The values go in by position, in the order of the table's columns. The plan is looked up
      // by its pricing number, so plans that share a number are set together.
      const store = context.db.prepare(
        `REPLACE INTO script_zero
        SELECT ?, medical_scheme_plan_id, ?, ? FROM scheme_plans WHERE medical_scheme_plan_med_number = ?`,
      );
      for (const { medical_scheme_med_number = '', medical_scheme_script_zero: setting } of rows) {
        // A missing setting yields two undefined flags and is refused like a half-filled one.
        const flags = [setting?.script_zero_display, setting?.script_zero_calculate];
        if (flags.includes(undefined)) throw new Refusal(422, 'Both settings of a plan are required.');
        // The SELECT finds no plan for an unknown or empty number, so nothing is inserted and
        // changes is 0.
        const { changes } = store.run(context.practiceId, ...flags.map(Number), medical_scheme_med_number);
        if (!changes) throw new Refusal(404, 'There is no such plan.');
      }
    }),
  ],
};
