/*
 * Keeps which scheme plan an account belongs to and which of its people that plan covers. A lookup
 * starts from an account through membershipOf, or from a person through coverOf, which finds the
 * account and then builds on membershipOf. Billing goes through coverForBill, which settles the
 * bill type before it looks for cover. The demo rows are seeded from the people already on the
 * accounts.
 */
import type { Data } from '../../src/models';
import { accountIdOf, accounts, demoPatient } from '../accounts/accounts';
import { type Database, insert } from '../frame/database';
import { type Feature, onGet } from '../frame/feature';
import { Refusal } from '../frame/http';
import { demoMemberships } from '../seed/schemes';
import { schemes } from './schemes';

/** The ids of the two bill types. */
export const CLAIM = 1;
export const PRIVATE_BILL = 2;

/**
 * The tables keep three rules by themselves: an account has at most one membership, a person is
 * covered at most once, and a membership has at most one main member. Deleting a membership
 * deletes its dependants with it. AUTOINCREMENT keeps the id of a deleted row from being given out
 * again. The seeding looks up accounts and plans, so both needed features must have their rows
 * first.
 */
export const memberships: Feature = {
  needs: [accounts, schemes],
  tables: [
    // Rows of both tables are changed and deleted: whatever must remember a membership keeps a copy.
    `CREATE TABLE memberships (
      medical_scheme_id INTEGER PRIMARY KEY AUTOINCREMENT,
      account_id INTEGER NOT NULL UNIQUE REFERENCES accounts,
      medical_scheme_plan_id INTEGER NOT NULL REFERENCES scheme_plans,
      medical_scheme_membership_code TEXT NOT NULL
    ) STRICT`,
    // The people of the account whom the scheme covers.
    `CREATE TABLE scheme_dependents (
      medical_scheme_dependent_id INTEGER PRIMARY KEY AUTOINCREMENT,
      medical_scheme_id INTEGER NOT NULL REFERENCES memberships ON DELETE CASCADE,
      person_id INTEGER NOT NULL UNIQUE REFERENCES persons,
      medical_scheme_dependent_code TEXT NOT NULL,
      medical_scheme_dependent_main INTEGER NOT NULL DEFAULT 0
    ) STRICT;
    CREATE UNIQUE INDEX one_main_member ON scheme_dependents (medical_scheme_id) WHERE medical_scheme_dependent_main`,
  ],
  seed: addDemoMemberships,
  handlers: [
    onGet('MedicalScheme', 'edition', (query, context) => {
      const flat = membershipOf(context.db, accountIdOf(query.medical_scheme_account_uuid, context));
      if (!flat) throw new Refusal(404, 'The account has no scheme membership.');
      const { medical_scheme_admin_id, medical_scheme_plan_id, ...rest } = flat;
      // The rest still holds medical_scheme_admin and medical_scheme_plan as plain names. It must
      // be spread first, so that the objects under the same two keys replace them.
      return {
        ...rest,
        medical_scheme_admin: { medical_scheme_admin_id, medical_scheme_admin_name: flat.medical_scheme_admin },
        medical_scheme_plan: {
          medical_scheme_plan_admin_id: medical_scheme_admin_id,
          medical_scheme_plan_id,
          medical_scheme_plan_name: flat.medical_scheme_plan,
          medical_scheme_plan_med_number: flat.medical_scheme_med_number,
        },
      };
    }),
  ],
};

/** A membership in its flat form: administrator and plan are names beside their ids. */
export interface Membership {
  medical_scheme_id: number;
  medical_scheme_admin_id: number;
  medical_scheme_admin: string;
  medical_scheme_plan_id: number;
  medical_scheme_plan: string;
  medical_scheme_membership_code: string;
  /**
   * This number belongs to the plan, not to the member; the member's own is
   * medical_scheme_membership_code.
   */
  medical_scheme_med_number: string;
}

/** None for a private account. */
export function membershipOf(db: Database, accountId: number): Membership | undefined {
  // The account_id column is unique, so there is at most one row to get. The aliases turn the
  // column names of the scheme tables into the keys of Membership.
  return db
    .prepare<[number], Membership>(
      `SELECT medical_scheme_id, medical_scheme_admin_id, medical_scheme_admin_name AS medical_scheme_admin,
        medical_scheme_plan_id, medical_scheme_plan_name AS medical_scheme_plan, medical_scheme_membership_code,
        medical_scheme_plan_med_number AS medical_scheme_med_number
      FROM memberships JOIN scheme_plans USING (medical_scheme_plan_id) JOIN scheme_admins USING (medical_scheme_admin_id)
      WHERE account_id = ?`,
    )
    .get(accountId);
}

/** The membership as it covers this person, with the person's own code. None for a person without cover. */
export function coverOf(db: Database, personId: number) {
  const dependant = db
    .prepare<[number], { account_id: number; code: string }>(
      `SELECT account_id, medical_scheme_dependent_code AS code
      FROM scheme_dependents JOIN memberships USING (medical_scheme_id) WHERE person_id = ?`,
    )
    .get(personId);
  // Without a dependant row this stays undefined, and the line below passes that on.
  const membership = dependant && membershipOf(db, dependant.account_id);
  return membership && { ...membership, medical_scheme_dependent_code: dependant.code };
}

/** The cover under which a bill of this type is made: none for a private bill. Refuses a claim without any. */
export function coverForBill(db: Database, personId: number, { bill_type_id }: Data<'BillType'> = {}) {
  // A private bill is settled before any lookup, so a covered patient can be billed privately as
  // well.
  if (bill_type_id === PRIVATE_BILL) return undefined;
  // A missing bill type ends here too, since the default of an empty object leaves bill_type_id
  // undefined.
  if (bill_type_id !== CLAIM) throw new Refusal(422, 'A bill is either a claim or a private bill.');
  const cover = coverOf(db, personId);
  if (!cover) throw new Refusal(422, 'No scheme covers this patient. Bill the patient privately.');
  return cover;
}

function addDemoMemberships(db: Database): void {
  const planId = db
    .prepare<[string], number>('SELECT medical_scheme_plan_id FROM scheme_plans WHERE medical_scheme_plan_name = ?')
    .pluck();
  // The order matters: the position in this list decides a person's code and who becomes the main
  // member.
  const people = db.prepare<[number], { person_id: number; person_first_name: string }>(
    'SELECT * FROM account_dependents JOIN persons USING (person_id) WHERE account_id = ? ORDER BY account_dependent_id',
  );
  for (const [holder, { plan, number, uncovered = [] }] of Object.entries(demoMemberships)) {
    const { account_id } = demoPatient(db, holder);
    const medical_scheme_id = insert(db, 'memberships', {
      account_id,
      medical_scheme_plan_id: planId.get(plan),
      medical_scheme_membership_code: number,
    });
    // The uncovered are left out before the numbering, so the codes have no gaps. If the second of
    // three people is uncovered, the others get 00 and 01, not 00 and 02.
    const covered = people.all(account_id).filter((person) => !uncovered.includes(person.person_first_name));
    for (const [position, { person_id }] of covered.entries()) {
      insert(db, 'scheme_dependents', {
        medical_scheme_id,
        person_id,
        medical_scheme_dependent_code: `0${position}`,
        medical_scheme_dependent_main: position === 0,
      });
    }
  }
}
