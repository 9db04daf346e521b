import type { Data, Id } from '../../src/models';
import { AccountDependent } from '../../src/models/accounts/dependants';
import { withPrefix } from '../../src/models/fields';
import { fromRow, insert } from '../frame/database';
import { type Context, type Feature, onGet, onPost } from '../frame/feature';
import { Refusal } from '../frame/http';
import { accountIdOf, placeOf } from './accounts';
import { peopleOf } from './composites';
import { addPerson, checkedPerson, updatePerson, withoutPrefix } from './persons';

/** What a child without an identity number is given: the date of birth and zeros. Twins share it. */
const PLACEHOLDER = /^\d{6}0{7}$/;

/** The people of an account, whatever their cover. */
export const people: Feature = {
  handlers: [
    onGet('AccountDependentList', 'edition', (query, context) => {
      const rows = context.db
        .prepare<[number], object>(
          'SELECT * FROM account_dependents JOIN persons USING (person_id) WHERE account_id = ? ORDER BY account_dependent_id',
        )
        .all(accountIdOf(query.account_dependent_list_account_uuid, context))
        .map((row) =>
          fromRow(AccountDependent, {
            ...row,
            ...withPrefix('account_dependent_', row),
            account_dependent_active: true,
          }),
        );
      return { account_dependent_list_result: rows };
    }),

    onPost('AccountDependentNew', ['Patient', 'EDIT'], (record, context) => {
      const accountId = accountIdOf(record.account_dependent_new_account_uuid, context);
      for (const row of record.account_dependent_new_account_dependent ?? []) {
        addNewPatient(accountId, withoutPrefix('account_dependent_', row), context);
      }
    }),

    onPost('AccountDependentEdit', ['Patient', 'EDIT'], (record, context) => {
      if (record.account_dependent_edit_active === false) takeOff(record.account_dependent_edit_id, context);
      else {
        const accountId = accountIdOf(record.account_dependent_edit_account_uuid, context);
        // A row that is not active has moved to the scheme, by a request of its own. It stays on the account.
        for (const row of record.account_dependent_edit_account_dependent ?? []) {
          updatePatient(accountId, withoutPrefix('account_dependent_', row), context);
        }
      }
    }),
  ],
};

/**
 * The client finds the reason by its position, and so `failure` must keep its length where it reads one.
 * Elsewhere its console heads the failure with the text, if that is a whole sentence.
 */
export function duplicateRefusal(failure: string, reason: string): Refusal {
  return new Refusal(409, `${failure}: the system already has the same ${reason}.`);
}

/** Gives the new person's id. */
export function addPatient(account_id: number, posted: Data<'Person'>, { db, practiceId }: Context): number {
  const person_id = addPerson(db, practiceId, checkedPerson(posted));
  insert(db, 'account_dependents', { account_id, person_id });
  return person_id;
}

/** As `addPatient`, but refuses somebody who is a patient of the practice already. Its staff do not count. */
export function addNewPatient(
  accountId: number,
  posted: Data<'Person'>,
  context: Context,
  failure = 'The person was not added',
): number {
  const person = checkedPerson(posted);
  const exists = (condition: string) =>
    context.db
      .prepare(
        `SELECT 1 FROM persons JOIN account_dependents USING (person_id) JOIN accounts USING (account_id)
        WHERE accounts.practice_id = ? AND NOT account_removed AND ${condition}`,
      )
      .get(context.practiceId, person);

  if (!PLACEHOLDER.test(person.person_id_number ?? '') && exists('person_id_number = @person_id_number')) {
    throw duplicateRefusal(failure, 'person id');
  }
  const details = ['person_title', 'person_first_name', 'person_middle_names', 'person_last_name', 'person_dob'];
  if (exists(details.map((column) => `${column} IS @${column} COLLATE NOCASE`).join(' AND '))) {
    throw duplicateRefusal(failure, 'person details');
  }
  return addPatient(accountId, person, context);
}

/** Stores the details of a person of this account, and gives the id. */
export function updatePatient(accountId: number, posted: Data<'Person'>, context: Context): number {
  const { person_id } = placeOf(posted.person_id, context, accountId);
  updatePerson(context.db, person_id, checkedPerson(posted));
  return person_id;
}

/** Takes a person off their account and its membership. Even a deleted bill prevents it, since it can be restored. */
export function takeOff(personId: Id | undefined, context: Context): void {
  const { db } = context;
  const { account_id, person_id } = placeOf(personId, context);
  const others = peopleOf(db, account_id).filter((person) => person.person_id !== person_id);
  if (
    db.prepare('SELECT 1 FROM scheme_dependents WHERE person_id = ? AND medical_scheme_dependent_main').get(person_id)
  ) {
    throw new Refusal(409, 'The main member cannot be removed.');
  }
  if (others.length === 0) throw new Refusal(409, 'The only person of an account cannot be removed.');
  if (db.prepare('SELECT 1 FROM bills WHERE person_id = ?').get(person_id)) {
    throw new Refusal(409, 'A person who has bills cannot be removed.');
  }
  for (const table of ['scheme_dependents', 'account_views', 'account_dependents']) {
    db.prepare(`DELETE FROM ${table} WHERE person_id = ?`).run(person_id);
  }
}
