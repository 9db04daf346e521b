/*
 * Holds the schemes with their plans, seeds both from the demo data, and lists them for the
 * dashboard. The lists read the tables directly and mark their rows as active with a constant,
 * since no column stores that. A scheme's habit is read through habitOf by code that imitates how
 * the scheme behaves.
 */
import { MedicalSchemeAdmin, MedicalSchemePlan } from '../../src/models/membership/records';
import { type Database, fromRow, insert, preparedOnce } from '../frame/database';
import { type Feature, onGet } from '../frame/feature';
import { demoSchemes, type SchemeHabit } from '../seed/schemes';

/** How long the slow scheme takes over anything. */
export const SLOW_ANSWER_MS = 60_000;

/** The medical schemes and their plans, the same for every practice. */
export const schemes: Feature = {
  tables: [
    // The habit says how the pretended scheme differs from one that answers at once.
    `CREATE TABLE scheme_admins (
      medical_scheme_admin_id INTEGER PRIMARY KEY,
      medical_scheme_admin_name TEXT NOT NULL,
      habit TEXT CHECK (habit IN ('slow', 'unreachable', 'remits'))
    ) STRICT`,
    `CREATE TABLE scheme_plans (
      medical_scheme_plan_id INTEGER PRIMARY KEY,
      medical_scheme_admin_id INTEGER NOT NULL REFERENCES scheme_admins,
      medical_scheme_plan_name TEXT NOT NULL,
      medical_scheme_plan_med_number TEXT NOT NULL UNIQUE
    ) STRICT`,
  ],
  seed(db) {
    for (const { name, habit, plans } of demoSchemes) {
      // The scheme goes in first, because its plans refer to the new id. A scheme without a habit
      // passes the CHECK, as SQL lets NULL through.
      const medical_scheme_admin_id = insert(db, 'scheme_admins', { medical_scheme_admin_name: name, habit });
      // The plans are keyed by name with their number as the value. That number must be unique
      // across the schemes, not just within one.
      for (const [medical_scheme_plan_name, medical_scheme_plan_med_number] of Object.entries(plans)) {
        insert(db, 'scheme_plans', {
          medical_scheme_admin_id,
          medical_scheme_plan_name,
          medical_scheme_plan_med_number,
        });
      }
    }
  },
  handlers: [
    onGet('MedicalSchemeAdmin', 'dashboard', (_, { db }) =>
      db
        .prepare('SELECT *, 1 AS medical_scheme_admin_active FROM scheme_admins ORDER BY medical_scheme_admin_name')
        .all()
        .map((row) => fromRow(MedicalSchemeAdmin, row)),
    ),
    onGet('MedicalSchemePlan', 'dashboard', (query, { db }) =>
      db
        .prepare(
          `SELECT *, medical_scheme_admin_id AS medical_scheme_plan_admin_id, 1 AS medical_scheme_plan_active
          FROM scheme_plans WHERE medical_scheme_admin_id = ? ORDER BY medical_scheme_plan_id`,
        )
        .all(query.medical_scheme_plan_admin_id)
        .map((row) => fromRow(MedicalSchemePlan, row)),
    ),
  ],
};

/**
 * Null means a scheme without a habit, undefined that no scheme has this id. A comparison with one
 * habit, such as 'slow', treats both as ordinary.
 */
export function habitOf(db: Database, adminId: number): SchemeHabit | null | undefined {
  return preparedOnce<SchemeHabit | null>(db, 'SELECT habit FROM scheme_admins WHERE medical_scheme_admin_id = ?')
    .pluck()
    .get(adminId);
}
