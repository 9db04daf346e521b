/*
 * Defines the users table, seeds one demonstration user for each role, and offers lookups and a
 * check that other features share. A user logs in with user_practice_number, which is UNIQUE, so
 * demoLogins must give each role a different one. The seed needs the practices in place, as users
 * refer to them.
 */
import type { Data, Id } from '../../src/models';
import { User } from '../../src/models/shell/users';
import { addPerson } from '../accounts/persons';
import { daysAgo, timestamp } from '../frame/clock';
import { type Database, fromRow, insert } from '../frame/database';
import type { Context, Feature } from '../frame/feature';
import { Refusal } from '../frame/http';
import { practices } from '../practice/practices';
import { type DemoRole, demoLogins } from '../seed/logins';
import { DENTAL_PRACTICE, GENERAL_PRACTICE } from '../seed/practices';
import { DEMO_COST, hashPassword } from './passwords';

/**
 * The flags are left out where they do not hold, and person where the user is linked to no person.
 */
interface DemoUser {
  practiceId: number;
  admin?: boolean;
  top?: boolean;
  person?: [title: string, firstName: string, lastName: string, idNumber: string, dob: string];
}

/**
 * The Record type makes the compiler ask for an entry whenever a role is added. The noPrivileges
 * user has no flag here, and the seed of the privileges grants it nothing.
 */
const demoUsers: Record<DemoRole, DemoUser> = {
  admin: {
    practiceId: GENERAL_PRACTICE,
    admin: true,
    person: ['DR', 'Thandiwe', 'Mokoena', '7803140123084', '1978-03-14'],
  },
  reception: { practiceId: GENERAL_PRACTICE, person: ['MRS', 'Elmarie', 'van Wyk', '8609220456081', '1986-09-22'] },
  noPrivileges: { practiceId: GENERAL_PRACTICE },
  top: { practiceId: GENERAL_PRACTICE, top: true, person: ['MR', 'Sibusiso', 'Zulu', '8211055789080', '1982-11-05'] },
  otherPractice: {
    practiceId: DENTAL_PRACTICE,
    admin: true,
    person: ['DR', 'Ravi', 'Naidoo', '7506305234089', '1975-06-30'],
  },
};

export const users: Feature = {
  needs: [practices],
  tables: [
    `CREATE TABLE users (
      user_id INTEGER PRIMARY KEY,
      practice_id INTEGER NOT NULL REFERENCES practices,
      person_id INTEGER REFERENCES persons,
      user_practice_number TEXT NOT NULL UNIQUE,
      password_hash TEXT NOT NULL,
      user_timestamp TEXT NOT NULL,
      user_active INTEGER NOT NULL DEFAULT 1,
      user_admin INTEGER NOT NULL DEFAULT 0,
      app_permission_is_qov_king INTEGER NOT NULL DEFAULT 0,
      app_permission_is_qov_admin INTEGER NOT NULL DEFAULT 0
    ) STRICT`,
  ],
  seed(db, { demoPassword }) {
    // Object.entries widens the role to a plain string, hence the cast where the login is looked
    // up.
    for (const [role, { practiceId, admin, top, person }] of Object.entries(demoUsers)) {
      // The password is hashed anew for each user, so the stored values differ by their salts
      // although the password is the same. Either flag also sets app_permission_is_qov_admin,
      // which gives it to admin, top and otherPractice.
      insert(db, 'users', {
        practice_id: practiceId,
        person_id: person && addDemoPerson(db, practiceId, person),
        user_practice_number: demoLogins[role as DemoRole],
        password_hash: hashPassword(demoPassword, DEMO_COST),
        user_timestamp: timestamp(daysAgo(400)),
        user_admin: admin,
        app_permission_is_qov_king: top,
        app_permission_is_qov_admin: admin || top,
      });
    }
  },
};

function addDemoPerson(db: Database, practiceId: number, person: NonNullable<DemoUser['person']>): number {
  // The order must follow the tuple in DemoUser. All five are strings, so two swapped names would
  // compile and put, say, the birth date into the id number.
  const [person_title, person_first_name, person_last_name, person_id_number, person_dob] = person;
  return addPerson(db, practiceId, { person_title, person_first_name, person_last_name, person_id_number, person_dob });
}

export function demoUserId(db: Database, role: DemoRole): number {
  // A login that is not in the table gives undefined and so NaN, not an error; the users must be
  // seeded before this is called.
  return Number(db.prepare('SELECT user_id FROM users WHERE user_practice_number = ?').pluck().get(demoLogins[role]));
}

export function userRecord(db: Database, userId: number): Data<'User'> {
  return fromRow(User, db.prepare('SELECT * FROM users WHERE user_id = ?').get(userId));
}

/** For queries that name a user, and may name only the caller. */
export function demandOwnUser(asked: Id | undefined, { user }: Context): void {
  // A query that names nobody passes, and its handler goes on with the caller. For user 7, a
  // missing id and 7 are accepted, and 8 is refused.
  if (asked !== undefined && asked !== user.id) throw new Refusal(403, 'You may only ask about your own user.');
}
