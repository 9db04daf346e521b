/*
 * Keeps one running total of requests and bytes per practice, day and method. The seed fills in a
 * made-up past for the small practices, and `countRequest` then adds live requests one at a time
 * through an upsert.
 */
import { day } from '../frame/clock';
import { type Database, withoutWaitingForDisk } from '../frame/database';
import type { Feature } from '../frame/feature';
import { practices } from '../practice/practices';
import { smallPracticeIds } from '../seed/practices';

/**
 * The primary key decides the conflict: a day's first request by a method inserts the row, and
 * later ones add `excluded`, the values just offered, to it.
 */
const ADD_USAGE = `INSERT INTO usage (practice_id, day, method, requests, bytes) VALUES (?, ?, ?, ?, ?)
  ON CONFLICT DO UPDATE SET requests = requests + excluded.requests, bytes = bytes + excluded.bytes`;

/** Fourteen months up to today, with quiet weekends. One statement, because every test's server runs it. */
const DEMO_USAGE = `WITH RECURSIVE
  ages (age) AS (SELECT 427 UNION ALL SELECT age - 1 FROM ages WHERE age > 0),
  days AS MATERIALIZED (SELECT age, date(@today, -age || ' days') AS day,
    iif(strftime('%w', @today, -age || ' days') IN ('0', '6'), 5, 1) AS quiet FROM ages),
  methods (method, share, size) AS (VALUES ('GET', 6, 2300), ('POST', 1, 21000))
INSERT INTO usage SELECT id, day, method, requests, requests * (size + id * 53 % 400) FROM (
  SELECT value AS id, day, method, size, share * (10 + value * 37 % 90 + age * value % 17) / quiet AS requests
  FROM json_each(@practices) CROSS JOIN days CROSS JOIN methods)`;

/** How many records each practice read and wrote on each day, and how many bytes went both ways for them. */
export const usage: Feature = {
  needs: [practices],
  tables: [
    `CREATE TABLE usage (
      practice_id INTEGER NOT NULL REFERENCES practices,
      day TEXT NOT NULL,
      method TEXT NOT NULL CHECK (method IN ('GET', 'POST')),
      requests INTEGER NOT NULL,
      bytes INTEGER NOT NULL,
      PRIMARY KEY (practice_id, day, method)
    ) STRICT, WITHOUT ROWID`,
  ],
  // Integer division thins the weekends: for an id of 1 at age 0, GET gives 6 * (10 + 37 + 0) =
  // 282 requests on a weekday and 282 / 5 = 56 on a Sunday.
  seed(db) {
    db.prepare(DEMO_USAGE).run({ today: day(), practices: JSON.stringify(smallPracticeIds) });
  },
};

/**
 * Call it outside any transaction, because SQLite does not let `synchronous` change within one.
 * The API does so after the post has committed.
 */
export function countRequest(db: Database, practiceId: number, method: 'GET' | 'POST', bytes: number): void {
  withoutWaitingForDisk(db, () => db.prepare(ADD_USAGE).run(practiceId, day(), method, 1, bytes));
}
