import { randomUUID } from 'node:crypto';
import { accounts, demoPatient } from '../accounts/accounts';
import { daysAgo, timestamp } from '../frame/clock';
import { insert } from '../frame/database';
import type { Feature } from '../frame/feature';
import { demoDrafts } from '../seed/bills';

/** Bills, payments and prescriptions that were saved for later. A draft is never changed, only retired. */
export const drafts: Feature = {
  needs: [accounts],
  tables: {
    // The blob is the record in capture, as JSON.
    drafts: `CREATE TABLE drafts (
      cache_id INTEGER PRIMARY KEY,
      cache_uuid TEXT NOT NULL UNIQUE,
      practice_id INTEGER NOT NULL REFERENCES practices,
      account_id INTEGER REFERENCES accounts,
      person_id INTEGER REFERENCES persons,
      pos_id INTEGER REFERENCES locations,
      cache_type TEXT NOT NULL CHECK (cache_type IN ('bill', 'pay', 'script')),
      cache_blob TEXT NOT NULL CHECK (json_valid(cache_blob)),
      cache_timestamp TEXT NOT NULL,
      cache_active INTEGER NOT NULL DEFAULT 1
    ) STRICT;
    CREATE INDEX drafts_by_type ON drafts (practice_id, cache_type, cache_active)`,
  },
  seeds: {
    drafts(db) {
      for (const { patient, age, bill } of demoDrafts) {
        const ids = demoPatient(db, patient);
        insert(db, 'drafts', {
          ...ids,
          cache_uuid: randomUUID(),
          cache_type: 'bill',
          cache_blob: JSON.stringify({
            bill_new_type: { bill_type_id: 1, bill_type_name: 'medical' },
            bill_new_account: { account_id: ids.account_id },
            bill_new_account_dependent: { person_id: ids.person_id },
            ...bill,
          }),
          cache_timestamp: timestamp(daysAgo(age)),
        });
      }
    },
  },
};
