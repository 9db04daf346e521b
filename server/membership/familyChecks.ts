/*
 * Plays the part of a medical scheme that is asked whom a membership covers. FamilyCheckNew works
 * out the answer at once and stores it as JSON with a due time; the two reading handlers pass it
 * through answerOf, which holds it back until then. FamilyCheckEdit takes the merged rows, stores
 * the person of each one, updates the cover where a row calls for it, and at the end demands that
 * the account's cover as a whole is sound.
 */
import { randomUUID } from 'node:crypto';
import type { Data } from '../../src/models';
import { withPrefix } from '../../src/models/fields';
import { type MergedDependant, REJECTED } from '../../src/models/membership/familyCheck';
import { accountIdOf, accountIdOfHeader, placeOf } from '../accounts/accounts';
import { isCovered, peopleOf } from '../accounts/composites';
import { addPatient, updatePatient } from '../accounts/people';
import { checkedPerson, withoutPrefix } from '../accounts/persons';
import { timestamp } from '../frame/clock';
import { type Database, insert } from '../frame/database';
import { type Context, type Feature, onGet, onPost } from '../frame/feature';
import { Refusal } from '../frame/http';
import { familyAnswers } from '../seed/schemes';
import { cover, demandSoundCover } from './cover';
import { type Membership, membershipOf } from './memberships';
import { habitOf, SLOW_ANSWER_MS } from './schemes';

const ANSWER_MS = 3_000;

interface Answer {
  Claim_result: string;
  Warning: string[];
  found: Data<'MedicalSchemeDependent'>[];
}

/**
 * The columns that the handlers read from a row of family_checks. The due time is compared with
 * Date.now(), and answer is the JSON text of an Answer.
 */
interface Check {
  family_check_id: number;
  family_check_timestamp: string;
  due: number;
  answer: string;
}

/** Asks the pretended scheme whom a membership covers, and takes the merged list back onto the account. */
export const familyChecks: Feature = {
  tables: [
    // The answer is JSON. It is made with the check, and held back until it is due, in milliseconds since 1970.
    `CREATE TABLE family_checks (
      family_check_id INTEGER PRIMARY KEY,
      family_check_uuid TEXT NOT NULL UNIQUE,
      account_id INTEGER NOT NULL REFERENCES accounts,
      family_check_timestamp TEXT NOT NULL,
      due INTEGER NOT NULL,
      answer TEXT NOT NULL
    ) STRICT`,
  ],
  handlers: [
    onPost('FamilyCheckNew', ['FamilyCheck', 'DO'], (record, context) => {
      const { db } = context;
      const account_id = accountIdOfHeader(record.family_check_new_account?.account_account, context);
      const membership = membershipOf(db, account_id);
      if (!membership) throw new Refusal(409, 'The account has no scheme membership.');
      const isSlow = habitOf(db, membership.medical_scheme_admin_id) === 'slow';
      const family_check_uuid = randomUUID();
      // The answer is fixed here, so later changes to the account's people do not alter what this
      // check reports. With a habit of 'slow' it falls due 60,000 ms from now, otherwise after
      // 3,000 ms.
      const family_check_new_id = insert(db, 'family_checks', {
        family_check_uuid,
        account_id,
        family_check_timestamp: timestamp(),
        due: Date.now() + (isSlow ? SLOW_ANSWER_MS : ANSWER_MS),
        answer: JSON.stringify(askScheme(db, account_id, membership)),
      });
      return { family_check_new_id, family_check_new_res_uuid: family_check_uuid };
    }),

    onGet('FamilyCheck', 'edition', (query, { db, practiceId }) => {
      // The join brings in practice_id, so a check of another practice gets the same 404 as an
      // unknown uuid.
      const check = db
        .prepare<unknown[], Check>(
          'SELECT * FROM family_checks JOIN accounts USING (account_id) WHERE family_check_uuid = ? AND practice_id = ?',
        )
        .get(query.family_check_uuid, practiceId);
      if (!check) throw noSuchCheck();
      const { found, ...verdict } = answerOf(check);
      return { ...verdict, family_check_deps: found };
    }),

    onGet('FamilyCheckList', 'edition', (query, context) => {
      const rows = context.db
        .prepare<[number], Check>('SELECT * FROM family_checks WHERE account_id = ? ORDER BY family_check_id DESC')
        .all(accountIdOf(query.family_check_list_account_uuid, context))
        .map((check) => {
          // A check that is not yet due is listed too, with its id and timestamp but without
          // people or warnings.
          const { found, ...verdict } = answerOf(check);
          const { family_check_id, family_check_timestamp } = check;
          return { family_check_id, family_check_timestamp, ...verdict, response_items: found };
        });
      return { family_check_list_result: rows };
    }),

    onPost('FamilyCheckEdit', ['Patient', 'EDIT'], (record, context) => {
      const { db } = context;
      const accountId = accountIdOfHeader(record.family_check_edit_account?.account_account, context);
      const checkId = record.family_check_edit_family_check_id;
      // The check must belong to the account that is being edited. Its stored answer is not read
      // here: the rows are taken as they were sent, whether or not the answer is due.
      if (
        !db.prepare('SELECT 1 FROM family_checks WHERE family_check_id = ? AND account_id = ?').get(checkId, accountId)
      )
        throw noSuchCheck();
      for (const row of record.family_check_edit_dependent ?? []) {
        const personId = storePerson(accountId, row, context);
        // A missing code counts as none, just like a blank one or 'Default'.
        const hasCode = !['', 'Default'].includes(row.medical_scheme_dependent_code ?? '');
        // A person is left without cover only if the row has no code, no dependant id and no main
        // flag. With 'Default' and an existing id, the row still goes to cover.
        const staysUncovered = !hasCode && !row.medical_scheme_dependent_id && !row.medical_scheme_dependent_main;
        if (!staysUncovered) cover(db, accountId, personId, row);
      }
      // This has to wait for the last row. When two people swap 00 and 01, they share a code after
      // the first row, and a check inside the loop would refuse a sound list.
      demandSoundCover(db, accountId);
    }),
  ],
};

const noSuchCheck = () => new Refusal(404, 'There is no such family check.');

function answerOf({ due, answer }: Check): Answer {
  // At exactly the due time the answer is given. Before that, the same shape comes back empty, so
  // the handlers need no case of their own for waiting.
  return Date.now() < due ? { Claim_result: '', Warning: [], found: [] } : JSON.parse(answer);
}

/**
 * A scheme knows the people whom the account says it covers, unless the demonstration has another answer. It knows them
 * without their middle names.
 */
function askScheme(db: Database, accountId: number, membership: Membership): Answer {
  // A membership code without an entry gives an empty object, and so the ordinary answer.
  const { rejection, newcomer } = familyAnswers[membership.medical_scheme_membership_code] ?? {};
  // A rejection goes first and names nobody, even if a newcomer is set for the same code.
  if (rejection) return { Claim_result: REJECTED, Warning: [rejection], found: [] };
  const known = peopleOf(db, accountId).filter(isCovered);
  // The newcomer is compared by ID number. Once published onto the account with that number and
  // covered, the person is among the known already and is not listed twice.
  if (newcomer && !known.some((person) => person.person_id_number === newcomer.person_id_number)) known.push(newcomer);
  const found = known.map((person) => ({
    ...withPrefix('medical_scheme_dependent_', { ...checkedPerson(person), person_middle_names: undefined }),
    medical_scheme_dependent_code: person.medical_scheme_dependent_code,
    medical_scheme_dependent_main: Boolean(person.medical_scheme_dependent_main),
  }));
  return { Claim_result: 'Processed', Warning: [], found };
}

/** A row of the scheme's replaces a person or adds one; any other names a person who stays as they are. */
function storePerson(accountId: number, row: MergedDependant, context: Context): number {
  const person = withoutPrefix('medical_scheme_dependent_', row);
  const person_id = row.family_check_update_person_id;
  // Only the person's id counts in such a row: an edited name in it is not stored, and
  // family_check_update_person_id is ignored.
  if (!row.family_check_import) return placeOf(person.person_id, context, accountId).person_id;
  return person_id
    ? updatePatient(accountId, { ...person, person_id }, context)
    : addPatient(accountId, person, context);
}
