/*
 * Keeps the catalogue of privileges and the table of which user holds which. The seed writes the
 * catalogue first, because the grants are selected from it. Later, privilegesOf reads a user's
 * grants and replacePrivileges rewrites them, while the handlers list the catalogue and tell
 * callers what they hold themselves.
 */
import type { Data } from '../../src/models';
import { type Database, insert } from '../frame/database';
import { type Feature, onGet } from '../frame/feature';
import { Refusal } from '../frame/http';
import { privilegeCatalogue, receptionPrivileges } from '../seed/privileges';
import { demandOwnUser, demoUserId, users } from './users';

const labelKey = (word: string) => `%stringz_privilege_${word}%`;

export const privileges: Feature = {
  needs: [users],
  tables: [
    `CREATE TABLE privileges (
      privilege_id INTEGER PRIMARY KEY,
      privilege_name TEXT NOT NULL,
      privilege_action TEXT NOT NULL,
      privilege_string_key TEXT NOT NULL UNIQUE,
      UNIQUE (privilege_name, privilege_action)
    ) STRICT`,
    `CREATE TABLE user_privileges (
      user_id INTEGER NOT NULL REFERENCES users,
      privilege_id INTEGER NOT NULL REFERENCES privileges,
      PRIMARY KEY (user_id, privilege_id)
    ) STRICT, WITHOUT ROWID`,
  ],
  seed(db) {
    for (const [word, [privilege_name, privilege_action]] of Object.entries(privilegeCatalogue)) {
      insert(db, 'privileges', { privilege_name, privilege_action, privilege_string_key: labelKey(word) });
    }
    // The user id is a constant in the SELECT, so one run inserts a grant for each row of the
    // catalogue.
    const grantAll = db.prepare('INSERT INTO user_privileges SELECT ?, privilege_id FROM privileges');
    for (const role of ['admin', 'top', 'otherPractice'] as const) grantAll.run(demoUserId(db, role));
    // The source property is the SQL text of the statement above, here narrowed to one privilege.
    // A word that is not in the catalogue would insert nothing and raise no error.
    const grant = db.prepare(`${grantAll.source} WHERE privilege_string_key = ?`);
    for (const word of receptionPrivileges) grant.run(demoUserId(db, 'reception'), labelKey(word));
  },
  handlers: [
    onGet('PrivilegeList', 'dashboard', (_query, { db }) => ({
      privilege_list_result: db.prepare<[], Data<'Privilege'>>('SELECT * FROM privileges ORDER BY privilege_id').all(),
    })),
    onGet('UserPrivilege', 'login', ({ user_privilege_user_id }, context) => {
      demandOwnUser(user_privilege_user_id, context);
      const { user } = context;
      return {
        user_privilege_user_id: user.id,
        user_privilege_admin: user.isPracticeAdmin,
        user_privilege_privilege: user.privileges,
      };
    }),
  ],
};

/**
 * A row in user_privileges means that the privilege is held, so each result is marked active.
 */
export function privilegesOf(db: Database, userId: number): Data<'Privilege'>[] {
  return db
    .prepare<[number], Data<'Privilege'>>(
      'SELECT privileges.* FROM user_privileges JOIN privileges USING (privilege_id) WHERE user_id = ? ORDER BY privilege_id',
    )
    .all(userId)
    .map((privilege) => ({ ...privilege, privilege_active: true }));
}

/** Leaves the user with exactly these entries of the catalogue. Only their ids count. */
export function replacePrivileges(db: Database, userId: number, granted: Data<'Privilege'>[]): void {
  // Clearing first drops whatever is not in the new list; an empty list leaves the user without
  // privileges.
  db.prepare('DELETE FROM user_privileges WHERE user_id = ?').run(userId);
  // REPLACE lets the same id come twice: the second run rewrites the row and still reports one
  // change, where a plain INSERT would break the primary key.
  const grant = db.prepare(
    'REPLACE INTO user_privileges SELECT ?, privilege_id FROM privileges WHERE privilege_id = ?',
  );
  // A missing id becomes null, which equals no privilege_id, so nothing is inserted and the
  // request is refused like one with an unknown id.
  for (const { privilege_id = null } of granted) {
    if (grant.run(userId, privilege_id).changes === 0) throw new Refusal(400, 'There is no such privilege.');
  }
}
