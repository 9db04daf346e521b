/*
 * Suggests the next free account code, and creates or updates an account with its people, scheme
 * cover and contacts in a single request. Both writes go in a fixed order: the account row, its
 * people, the membership, the cover of each dependant, a check of the cover as a whole, and last
 * the contacts. Later steps need the ids and rows of the earlier ones. An update first compares
 * what the form showed with what is stored, and throws before writing if they differ. A failure in
 * any step is a thrown Refusal.
 */
import { isDeepStrictEqual } from 'node:util';
import type { Data } from '../../src/models';
import { withoutLocation } from '../../src/models/accounts/reference';
import type { DependantPerson } from '../../src/models/membership/records';
import { requiredName } from '../frame/checks';
import { timestamp } from '../frame/clock';
import { insert, update } from '../frame/database';
import { type Context, type Feature, onGet, onPost } from '../frame/feature';
import { Refusal } from '../frame/http';
import { cover, demandSoundCover, storeMembership } from '../membership/cover';
import { membershipOf } from '../membership/memberships';
import { doctorIdOf, locationIdOf } from '../practice/places';
import { accountIdOfHeader, placeOf } from './accounts';
import { headerOf, peopleOf } from './composites';
import { hasContacts, replaceContacts } from './contacts';
import { addNewPatient, duplicateRefusal, updatePatient } from './people';
import { checkedPerson, tidyPerson, withoutPrefix } from './persons';

/**
 * Passed on to the helpers, so that a refusal for a duplicate says which of the two requests
 * failed.
 */
const NOT_CREATED = 'The account was not created';
const NOT_UPDATED = 'The account was not updated';
/**
 * A least width, not a limit: after 999999 comes 1000000.
 */
const CODE_LENGTH = 6;

/** Creating and updating an account: each is one request with all that the details form holds. */
export const accountDetails: Feature = {
  handlers: [
    onGet('AccountRef', 'edition', (_query, { db, practiceId }) => {
      // Removed accounts are not left out, so their numbers are not suggested again.
      const references = db
        .prepare<[number], string>('SELECT account_uuid FROM accounts WHERE practice_id = ?')
        .pluck()
        .all(practiceId);
      // Codes that are not one to nine digits are passed over. With 1@000101, 000107 and A1 the
      // highest is 107, and the answer is 000108. A practice with no such code starts at 000001.
      const highest = references
        .map((reference) => withoutLocation(reference) ?? '')
        .filter((code) => /^\d{1,9}$/.test(code))
        .reduce((max, code) => Math.max(max, Number(code)), 0);
      return { account_ref_id: String(highest + 1).padStart(CODE_LENGTH, '0') };
    }),

    onPost('PatientNew', ['Patient', 'ADD'], (record, context) => {
      const { db, practiceId } = context;
      const { patient_new_account: header, patient_new_account_dependent: rows = [] } = record;
      if (rows.length === 0) throw new Refusal(422, 'An account needs a person.');
      const pos_id = locationIdOf(context, record.patient_new_pos_id);
      // Inserted first because the people, the membership and the contacts all refer to the new
      // id.
      const accountId = insert(db, 'accounts', {
        practice_id: practiceId,
        account_uuid: freeReference(header?.account_uuid, pos_id, context),
        account_file_ref: header?.account_file_ref?.trim() || null,
        pos_id,
        practice_contact_id: doctorIdOf(context, record.patient_new_practice_contact_id),
        account_timestamp: timestamp(),
      });
      // The rows are kept together with their new ids: the scheme dependants below are matched
      // against them, and they go back in the answer.
      const added = rows.map((row) => {
        const person_id = addNewPatient(accountId, withoutPrefix('account_dependent_', row), context, NOT_CREATED);
        return { ...row, person_id, account_dependent_person_id: person_id };
      });

      // Has to come before the cover, which belongs to a membership.
      if (record.patient_new_medical_scheme)
        storeMembership(accountId, record.patient_new_medical_scheme, NOT_CREATED, context);
      for (const dependant of record.patient_new_medical_dependent ?? []) {
        // The two lists hold the same people, who have no ids yet.
        const person = checkedPerson(withoutPrefix('medical_scheme_dependent_', dependant));
        // Both sides go through checkedPerson after losing their prefixes, so that the same person
        // compares equal. The first match gives the id.
        const same = added.find((row) =>
          isDeepStrictEqual(checkedPerson(withoutPrefix('account_dependent_', row)), person),
        );
        if (!same) throw new Refusal(422, 'A scheme dependant must be one of the people of the account.');
        cover(db, accountId, same.person_id, dependant);
      }
      // Waits until all rows are in, because the rules concern the whole set. Halfway through, the
      // main member may still be to come.
      demandSoundCover(db, accountId);

      replaceContacts(db, 'phone', accountId, record.patient_new_phone);
      replaceContacts(db, 'email', accountId, record.patient_new_email);
      replaceContacts(db, 'address', accountId, record.patient_new_address);
      return {
        patient_new_id: accountId,
        patient_new_account: headerOf(db, accountId),
        patient_new_account_dependent: added,
      };
    }),

    onPost('PatientEdit', ['Patient', 'EDIT'], (record, context) => {
      const { db } = context;
      const accountId = accountIdOfHeader(record.patient_edit_account, context);
      // Must run before the first write, or it would compare the form with values that this
      // request has just stored.
      refuseIfChanged(context, accountId, record);
      update(db, 'accounts', accountId, {
        account_file_ref: record.patient_edit_account?.account_file_ref?.trim() || null,
        practice_contact_id: doctorIdOf(context, record.patient_edit_practice_contact_id),
      });
      // Without a location in the request, both the location and the reference stay as they are.
      const posId = locationIdOf(context, record.patient_edit_pos_id);
      if (posId) {
        // The code comes from the stored reference and just the location in front changes, so
        // 1@000101 moved to location 2 becomes 2@000101. The account's own id is passed so that it
        // does not clash with itself when the location is unchanged.
        const reference = freeReference(headerOf(db, accountId).account_uuid, posId, context, accountId);
        update(db, 'accounts', accountId, { pos_id: posId, account_uuid: reference });
      }
      for (const row of record.patient_edit_account_dependent ?? []) {
        updatePatient(accountId, withoutPrefix('account_dependent_', row), context);
      }

      // A new scheme wins. The shown scheme without a new one means that it was removed on the
      // form, and with neither the membership is left alone.
      if (record.patient_edit_medical_scheme_new)
        storeMembership(accountId, record.patient_edit_medical_scheme_new, NOT_UPDATED, context);
      else if (record.patient_edit_medical_scheme)
        db.prepare('DELETE FROM memberships WHERE account_id = ?').run(accountId);
      // Only their cover: after the code dialog these rows hold the names as they were before the form was edited.
      for (const dependant of record.patient_edit_medical_dependent ?? []) {
        cover(
          db,
          accountId,
          placeOf(dependant.medical_scheme_dependent_person_id, context, accountId).person_id,
          dependant,
        );
      }
      demandSoundCover(db, accountId);

      // These lists hold the contacts as they should become, while those without _new served for
      // the comparison. A list that is missing empties the stored one.
      replaceContacts(db, 'phone', accountId, record.patient_edit_phone_new);
      replaceContacts(db, 'email', accountId, record.patient_edit_email_new);
      replaceContacts(db, 'address', accountId, record.patient_edit_address_new);
      return { patient_edit_id: accountId, patient_edit_account: headerOf(db, accountId) };
    }),
  ],
};

/** What the form showed is posted along. A colleague may have changed it since. */
function refuseIfChanged({ db }: Context, accountId: number, record: Data<'PatientEdit'>): void {
  const { patient_edit_medical_scheme: scheme, patient_edit_account_dependent_orrig: people = [] } = record;
  const stored = membershipOf(db, accountId);
  // Makes the shown and the stored person comparable: an empty code counts as none, and a missing
  // main flag as false.
  const shownOf = (person: DependantPerson) => ({
    ...tidyPerson(person),
    code: person.medical_scheme_dependent_code || undefined,
    isMain: !!person.medical_scheme_dependent_main,
  });
  // The keys end up in the message, and the first that fails is the one named. The scheme is
  // compared if either form of it was posted. A new scheme on its own means that the form showed
  // none, so a plan 1 stored meanwhile gives 0 against 1 and is refused. Each shown person must
  // still be on the account with the same details and cover.
  const isSame = {
    location: headerOf(db, accountId).account_uuid === record.patient_edit_account?.account_uuid,
    'phone numbers': hasContacts(db, 'phone', accountId, record.patient_edit_phone),
    'e-mail addresses': hasContacts(db, 'email', accountId, record.patient_edit_email),
    addresses: hasContacts(db, 'address', accountId, record.patient_edit_address),
    'medical scheme':
      !(scheme ?? record.patient_edit_medical_scheme_new) ||
      (Number(scheme?.medical_scheme_plan_id ?? 0) === (stored?.medical_scheme_plan_id ?? 0) &&
        scheme?.medical_scheme_membership_code === stored?.medical_scheme_membership_code),
    person: people.every((person) =>
      peopleOf(db, accountId).some(
        (now) => now.person_id === person.person_id && isDeepStrictEqual(shownOf(person), shownOf(now)),
      ),
    ),
  };
  const changed = Object.entries(isSame).find(([, same]) => !same)?.[0];
  if (changed) {
    throw new Refusal(409, `Somebody has changed the account's ${changed} since this was opened. Open it again.`);
  }
}

/** The reference that this code has at the location. Refused if another account has it. */
function freeReference(
  given: string | undefined,
  posId: number | undefined,
  { db, practiceId }: Context,
  accountId?: number,
): string {
  // Any location in the given reference is dropped first, so the one in posId decides: 1@A7 with
  // location 2 becomes 2@A7, and without a location A7.
  const code = requiredName(withoutLocation(given), 'The account reference');
  const reference = posId ? `${posId}@${code}` : code;
  // A1 and a1 count as the same, and a removed account no longer holds its reference. For a new
  // account there is no id to leave out. IS NOT then still holds for all rows, whereas <> against
  // null would match none and let a duplicate through.
  const isTaken = db
    .prepare(
      `SELECT 1 FROM accounts
      WHERE practice_id = ? AND account_uuid = ? COLLATE NOCASE AND NOT account_removed AND account_id IS NOT ?`,
    )
    .get(practiceId, reference, accountId);
  if (isTaken) throw duplicateRefusal(accountId ? NOT_UPDATED : NOT_CREATED, 'account code');
  return reference;
}
