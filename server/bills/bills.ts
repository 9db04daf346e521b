/*
 * Declares the tables of bills and claims and fills them with demonstration rows. A claim refers
 * to its bill, and the unique index on bill_id allows one claim for each bill at most. The seed
 * therefore inserts a bill first and uses the id it gets back for the claim.
 */
import { randomUUID } from 'node:crypto';
import { accounts, demoPatient } from '../accounts/accounts';
import { day, daysAgo, timestamp } from '../frame/clock';
import { insert } from '../frame/database';
import type { Feature } from '../frame/feature';
import { demoBills } from '../seed/bills';

/**
 * Bills refer to accounts and persons, and the seed looks its patients up among them, hence the
 * need for accounts.
 */
export const bills: Feature = {
  needs: [accounts],
  tables: {
    // A private bill has the type 'account'; the other two are claimed from a scheme. A deleted bill is not active.
    bills: `CREATE TABLE bills (
      bill_id INTEGER PRIMARY KEY,
      bill_uuid TEXT NOT NULL UNIQUE,
      practice_id INTEGER NOT NULL REFERENCES practices,
      account_id INTEGER NOT NULL REFERENCES accounts,
      person_id INTEGER NOT NULL REFERENCES persons,
      pos_id INTEGER REFERENCES locations,
      bill_type_name TEXT NOT NULL CHECK (bill_type_name IN ('medical', 'account', 'wca')),
      bill_meta_dos TEXT NOT NULL,
      bill_timestamp TEXT NOT NULL,
      bill_active INTEGER NOT NULL DEFAULT 1,
      bill_archive INTEGER NOT NULL DEFAULT 0
    ) STRICT;
    CREATE INDEX bills_by_time ON bills (practice_id, bill_timestamp)`,
    // A bill as the switch holds it. Status and result are null until the scheme has answered.
    claims: `CREATE TABLE claims (
      claim_id INTEGER PRIMARY KEY,
      claim_uuid TEXT NOT NULL UNIQUE,
      bill_id INTEGER NOT NULL REFERENCES bills,
      datetime_received TEXT NOT NULL,
      cl_status TEXT,
      Claim_result TEXT
    ) STRICT;
    CREATE UNIQUE INDEX claims_by_bill ON claims (bill_id)`,
  },
  seeds: {
    bills(db) {
      for (const { patient, age, type = 'medical', claim } of demoBills) {
        // One moment serves the date of service, the capture and the claim's receipt, so with an
        // age of 3 all three fall on the same day three days ago.
        const captured = daysAgo(age);
        const bill_id = insert(db, 'bills', {
          ...demoPatient(db, patient),
          bill_uuid: randomUUID(),
          bill_type_name: type,
          bill_meta_dos: day(captured),
          bill_timestamp: timestamp(captured),
        });
        // A demonstration bill without a claim gets no row in claims at all, rather than one with
        // an empty status.
        if (claim) {
          insert(db, 'claims', { ...claim, claim_uuid: randomUUID(), bill_id, datetime_received: timestamp(captured) });
        }
      }
    },
  },
};
