/*
 * Stores error reports from the client, with the user if there is one.
 */
import { timestamp } from '../frame/clock';
import { insert } from '../frame/database';
import { type Feature, onPost } from '../frame/feature';

/** Anybody may report, so nobody may report much. */
const MAX_LENGTH = 20_000;

export const errorReports: Feature = {
  tables: [
    `CREATE TABLE error_reports (
      error_id INTEGER PRIMARY KEY,
      user_id INTEGER REFERENCES users,
      error_error TEXT NOT NULL,
      error_timestamp TEXT NOT NULL
    ) STRICT`,
  ],
  handlers: [
    onPost('Error', 'nothing', ({ error_error = '' }, { db, user }) => {
      // Longer texts are cut, not refused. A missing text is kept as an empty one, which the NOT
      // NULL column accepts.
      const report = { error_error: error_error.slice(0, MAX_LENGTH) };
      insert(db, 'error_reports', { ...report, user_id: user?.id, error_timestamp: timestamp() });
      // The sender gets back the text as it was kept, cut if need be.
      return report;
    }),
  ],
};
