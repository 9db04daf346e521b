import { day, daysAgo } from '../frame/clock';
import { type Database, withoutWaitingForDisk } from '../frame/database';
import type { Feature } from '../frame/feature';
import { practices } from '../practice/practices';
import { smallPracticeIds } from '../seed/practices';

const ADD_USAGE = `INSERT INTO usage (practice_id, day, method, requests, bytes) VALUES (?, ?, ?, ?, ?)
  ON CONFLICT DO UPDATE SET requests = requests + excluded.requests, bytes = bytes + excluded.bytes`;

/** How many records each practice read and wrote on each day, and how many bytes went both ways for them. */
export const usage: Feature = {
  needs: [practices],
  tables: {
    usage: `CREATE TABLE usage (
      practice_id INTEGER NOT NULL REFERENCES practices,
      day TEXT NOT NULL,
      method TEXT NOT NULL CHECK (method IN ('GET', 'POST')),
      requests INTEGER NOT NULL,
      bytes INTEGER NOT NULL,
      PRIMARY KEY (practice_id, day, method)
    ) STRICT, WITHOUT ROWID`,
  },
  seeds: {
    usage(db) {
      const add = db.prepare(ADD_USAGE);
      for (let age = 0; age < 45; age++) {
        const date = day(daysAgo(age));
        for (const practiceId of smallPracticeIds) {
          const writes = 10 + ((practiceId * 37) % 90) + ((age * practiceId) % 17);
          add.run(practiceId, date, 'GET', writes * 6, writes * 6 * 2_300);
          add.run(practiceId, date, 'POST', writes, writes * 21_000);
        }
      }
    },
  },
};

export function countRequest(db: Database, practiceId: number, method: 'GET' | 'POST', bytes: number): void {
  withoutWaitingForDisk(db, () => db.prepare(ADD_USAGE).run(practiceId, day(), method, 1, bytes));
}
