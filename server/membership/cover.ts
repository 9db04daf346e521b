/** What the details form, the dependants and the family check all write: the membership, and whom it covers. */
import type { Data } from '../../src/models';
import type { NestedMembership } from '../../src/models/membership/records';
import { isCovered, peopleOf } from '../accounts/composites';
import { duplicateRefusal } from '../accounts/people';
import { requiredName } from '../frame/checks';
import type { Database } from '../frame/database';
import type { Context } from '../frame/feature';
import { Refusal } from '../frame/http';
import { membershipOf } from './memberships';

/** Gives the account this membership. One that it had is changed, and goes on covering its people. */
export function storeMembership(
  accountId: number,
  posted: NestedMembership,
  failure: string,
  { db, practiceId }: Context,
): void {
  const planId = db
    .prepare(
      'SELECT medical_scheme_plan_id FROM scheme_plans WHERE medical_scheme_plan_id = ? AND medical_scheme_admin_id = ?',
    )
    .pluck()
    .get(posted.medical_scheme_plan?.medical_scheme_plan_id, posted.medical_scheme_admin?.medical_scheme_admin_id);
  if (!planId) throw new Refusal(404, 'The scheme has no such plan.');
  const number = requiredName(posted.medical_scheme_membership_code, 'The membership number');
  const isTaken = db
    .prepare(
      `SELECT 1 FROM memberships JOIN accounts USING (account_id)
      WHERE practice_id = ? AND NOT account_removed AND account_id != ? AND medical_scheme_membership_code = ? COLLATE NOCASE`,
    )
    .get(practiceId, accountId, number);
  if (isTaken) throw duplicateRefusal(failure, 'membership code');
  db.prepare(
    `INSERT INTO memberships (account_id, medical_scheme_plan_id, medical_scheme_membership_code) VALUES (?, @planId, @number)
    ON CONFLICT DO UPDATE SET medical_scheme_plan_id = @planId, medical_scheme_membership_code = @number`,
  ).run(accountId, { planId, number });
}

/**
 * Covers a person of the account under the row's code. The main member's flag is only ever taken over, never given up:
 * so there is one main member, in whatever order the requests of a save arrive and whichever of them fails.
 */
export function cover(db: Database, accountId: number, personId: number, row: Data<'MedicalSchemeDependent'>): void {
  const membershipId = membershipOf(db, accountId)?.medical_scheme_id;
  if (!membershipId) throw new Refusal(409, 'The account has no scheme membership.');
  const code = row.medical_scheme_dependent_code?.trim() ?? '';
  if (!/^\d\d$/.test(code)) throw new Refusal(422, 'A scheme dependant needs a code of two digits.');
  db.prepare(
    `INSERT INTO scheme_dependents (medical_scheme_id, person_id, medical_scheme_dependent_code) VALUES (?, ?, @code)
    ON CONFLICT DO UPDATE SET medical_scheme_dependent_code = @code`,
  ).run(membershipId, personId, { code });
  if (!row.medical_scheme_dependent_main) return;
  db.prepare('UPDATE scheme_dependents SET medical_scheme_dependent_main = 0 WHERE medical_scheme_id = ?').run(
    membershipId,
  );
  db.prepare('UPDATE scheme_dependents SET medical_scheme_dependent_main = 1 WHERE person_id = ?').run(personId);
}

export function demandDistinctCodes(rows: Data<'MedicalSchemeDependent'>[]): void {
  const codes = new Set(rows.map((row) => row.medical_scheme_dependent_code));
  if (codes.size < rows.length) throw new Refusal(409, 'There are multiple dependants with the same dependant code.');
}

/** For the end of a request that leaves the membership as it is meant to stay. */
export function demandSoundCover(db: Database, accountId: number): void {
  const covered = peopleOf(db, accountId).filter(isCovered);
  demandDistinctCodes(covered);
  if (membershipOf(db, accountId) && !covered.some((person) => person.medical_scheme_dependent_main)) {
    throw new Refusal(422, 'A membership needs a main member.');
  }
}
