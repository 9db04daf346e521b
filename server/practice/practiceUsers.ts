/*
 * Lists the users of the caller's practice and lets a practice admin change one user's person and
 * privileges. Both handlers select through the same query, bound to the practice and to active
 * users, so what can't be listed can't be saved either. A save finds the user, checks the posted
 * person, writes it, and then replaces the privileges.
 */
import type { Data, Id } from '../../src/models';
import { Person } from '../../src/models/accounts/person';
import { User } from '../../src/models/shell/users';
import { addPerson, checkedPerson, updatePerson } from '../accounts/persons';
import { type Database, fromRow, update } from '../frame/database';
import { type Context, type Feature, onGet, onPost } from '../frame/feature';
import { Refusal } from '../frame/http';
import { privilegesOf, replacePrivileges } from '../shell/privileges';

interface UserRow {
  user_id: number;
  person_id: number | null;
}

/**
 * The left join keeps a user without a person, whose person_id is then null. The practice is part
 * of the join, so a person of another practice is not attached.
 */
const USERS_OF_PRACTICE = `SELECT * FROM users LEFT JOIN persons USING (person_id, practice_id)
  WHERE practice_id = ? AND user_active`;

export const practiceUsers: Feature = {
  handlers: [
    onGet('PracticeUserList', 'dashboard', (_query, { db, practiceId }) => {
      const rows = db.prepare<[number], UserRow>(`${USERS_OF_PRACTICE} ORDER BY user_id`).all(practiceId);
      return { practice_user_list_result: rows.map((row) => accountOf(db, row)) };
    }),

    // The whole account is posted, but only its person's details and its privileges' ids are taken from it.
    onPost('PracticeUser', 'practiceAdmin', ({ practice_user_user: posted = {} }, context) => {
      const user = userOfPractice(posted.user_id, context);
      // The check runs before savePerson is entered, so a refused person stops the save ahead of
      // its first write.
      savePerson(user, checkedPerson(posted.user_person), context);
      replacePrivileges(context.db, user.user_id, posted.user_privilege ?? []);
    }),
  ],
};

function accountOf(db: Database, row: UserRow) {
  return {
    ...fromRow(User, row),
    user_person: row.person_id === null ? undefined : fromRow(Person, row),
    user_privilege: privilegesOf(db, row.user_id),
  };
}

function userOfPractice(userId: Id | undefined, { db, practiceId }: Context): UserRow {
  // A missing id is bound as null, which equals nothing in SQL, so such a post ends in the 404 as
  // well.
  const user = db.prepare<unknown[], UserRow>(`${USERS_OF_PRACTICE} AND user_id = ?`).get(practiceId, userId ?? null);
  if (!user) throw new Refusal(404, 'The practice has no such user.');
  return user;
}

/**
 * The person to change is the one on the stored row, so a posted person_id doesn't choose it.
 */
function savePerson({ user_id, person_id }: UserRow, person: Data<'Person'>, { db, practiceId }: Context): void {
  if (person_id !== null) return updatePerson(db, person_id, person);
  update(db, 'users', user_id, { person_id: addPerson(db, practiceId, person) });
}
