/*
 * Answers the login form. One pair of practice number and password, taken from the settings, ends
 * the visit's session; other input is checked against the active users. A match starts a session,
 * adds a row to login_log and returns the user's record, while a mismatch returns an empty object.
 * The seed fills the same log with forty past logins.
 */
import { daysAgo, timestamp } from '../frame/clock';
import { insert } from '../frame/database';
import { type Feature, onPost } from '../frame/feature';
import { practices } from '../practice/practices';
import { smallPracticeIds } from '../seed/practices';
import { matchesPassword } from './passwords';
import { endSession, startSession } from './sessions';
import { userRecord } from './users';

interface Credentials {
  user_id: number;
  practice_id: number;
  password_hash: string;
}

export const login: Feature = {
  needs: [practices],
  tables: [
    `CREATE TABLE login_log (
      login_log_id INTEGER PRIMARY KEY,
      practice_id INTEGER NOT NULL REFERENCES practices,
      login_log_timestamp TEXT NOT NULL
    ) STRICT`,
  ],
  seed(db) {
    // Counts down so that ids rise with time: age 40 is 5.48 days ago, age 1 about 3.3 hours.
    for (let age = 40; age > 0; age--) {
      // The remainder stays below length - 1, so the last small practice gets no seeded login.
      const practice_id = smallPracticeIds[(age * age) % (smallPracticeIds.length - 1)];
      insert(db, 'login_log', { practice_id, login_log_timestamp: timestamp(daysAgo(age * 0.137)) });
    }
  },
  handlers: [
    // A wrong login is no failure of the request: it is answered with a user that has no id.
    onPost('Login', 'nothing', ({ login_practice_number: name = '', login_password: password = '' }, visit) => {
      const { db, settings } = visit;
      if (name === settings.logout.practiceNumber && password === settings.logout.password) {
        endSession(visit);
        return {};
      }

      const found = db
        .prepare<[string], Credentials>(
          'SELECT user_id, practice_id, password_hash FROM users WHERE user_practice_number = ? AND user_active',
        )
        .get(name);
      if (!found || !matchesPassword(password, found.password_hash)) return {};

      const { user_id, practice_id } = found;
      startSession(visit, user_id);
      insert(db, 'login_log', { practice_id, login_log_timestamp: timestamp() });
      return userRecord(db, user_id);
    }),
  ],
};
