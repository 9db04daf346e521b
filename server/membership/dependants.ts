/*
 * Lists, adds, edits and removes the people whom an account's scheme membership covers. A posted
 * row is used twice: without its prefix it is stored as a person, and whole it goes to cover,
 * which writes the code and the main member's flag. The person comes first, because cover needs
 * the id that storing returns. Rows are handled in the order they were posted.
 */
import type { Id } from '../../src/models';
import { accountIdOf } from '../accounts/accounts';
import { dependantRowsOf } from '../accounts/composites';
import { addNewPatient, takeOff, updatePatient } from '../accounts/people';
import { withoutPrefix } from '../accounts/persons';
import { type Context, type Feature, onGet, onPost } from '../frame/feature';
import { Refusal } from '../frame/http';
import { cover, demandDistinctCodes } from './cover';

/**
 * The people of an account as its scheme sees them. One save is several requests, in any order: a new person may bring
 * a code that another has yet to give up, so codes are compared only within a request.
 */
export const schemeDependants: Feature = {
  handlers: [
    onGet('MedicalSchemeDependentList', 'edition', (query, context) => {
      // By default people without cover are left out; include_all brings them in. The active
      // filter drops those marked inactive, so a row without any status stays.
      const { medical_scheme_dependent_list_include_all: all, medical_scheme_dependent_list_active_only: activeOnly } =
        query;
      const rows = dependantRowsOf(context.db, accountIdOf(query.medical_scheme_dependent_list_account_uuid, context))
        .filter((row) => all || row.medical_scheme_dependent_id)
        .filter((row) => !activeOnly || row.medical_scheme_dependent_person_status?.person_status_name !== 'inactive');
      return { medical_scheme_dependent_list_result: rows };
    }),

    onPost('MedicalSchemeDependentNew', ['Patient', 'EDIT'], (record, context) => {
      const accountId = accountIdOf(record.medical_scheme_dependent_new_account_uuid, context);
      const rows = record.medical_scheme_dependent_new_medical_scheme_dependent ?? [];
      demandDistinctCodes(rows);
      for (const row of rows) {
        const person = withoutPrefix('medical_scheme_dependent_', row);
        // A row without a person_id is someone new to the account; any other updates the person it
        // names.
        const store = person.person_id === undefined ? addNewPatient : updatePatient;
        cover(context.db, accountId, store(accountId, person, context), row);
      }
    }),

    onPost('MedicalSchemeDependentEdit', ['Patient', 'EDIT'], (record, context) => {
      // Only an explicit false removes. When the field is missing, the request is an edit of rows,
      // and a removal ignores any rows sent with it.
      if (record.medical_scheme_dependent_edit_active === false) {
        takeOff(personOfDependant(record.medical_scheme_dependent_edit_id, context), context);
        return;
      }
      const accountId = accountIdOf(record.medical_scheme_dependent_edit_account_uuid, context);
      const rows = record.medical_scheme_dependent_edit_medical_scheme_dependent ?? [];
      demandDistinctCodes(rows);
      for (const row of rows) {
        const personId = updatePatient(accountId, withoutPrefix('medical_scheme_dependent_', row), context);
        // The row names both a person and a dependant, and the two must belong together. Someone
        // not yet covered has no dependant id to match, and so cannot gain cover through an edit.
        if (personOfDependant(row.medical_scheme_dependent_id, context) !== personId) throw noSuchDependant();
        cover(context.db, accountId, personId, row);
      }
    }),
  ],
};

const noSuchDependant = () => new Refusal(404, 'There is no such scheme dependant.');

/**
 * An id from another practice gets the same 404 as one that does not exist.
 */
function personOfDependant(dependantId: Id | undefined, { db, practiceId }: Context): number {
  const personId = db
    .prepare<unknown[], number>(
      'SELECT person_id FROM scheme_dependents JOIN persons USING (person_id) WHERE medical_scheme_dependent_id = ? AND practice_id = ?',
    )
    .pluck()
    .get(dependantId, practiceId);
  if (!personId) throw noSuchDependant();
  return personId;
}
