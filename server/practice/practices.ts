/*
 * Defines the table of practices, fills it with the demo and the small practices, and reads back
 * the caller's own row as a model record. The table holds the doctor, the address and the contact
 * details in the same row as the practice, so one select by id is enough.
 */
import type { Data } from '../../src/models';
import { Practice } from '../../src/models/practice/records';
import { daysAgo, timestamp } from '../frame/clock';
import { fromRow, insert } from '../frame/database';
import type { Caller, Feature } from '../frame/feature';
import { demoPractices, smallPractices } from '../seed/practices';

export const practices: Feature = {
  tables: [
    // The province of the address is the practice's region.
    `CREATE TABLE practices (
      practice_id INTEGER PRIMARY KEY,
      practice_name TEXT NOT NULL,
      practice_number TEXT NOT NULL UNIQUE,
      practice_hpcsa_number TEXT NOT NULL,
      practice_discipline_code TEXT NOT NULL,
      practice_account_number TEXT,
      practive_vat_number TEXT,
      practice_qtb_id TEXT,
      practice_active TEXT NOT NULL DEFAULT 'Y',
      practice_doctor_title TEXT NOT NULL DEFAULT 'DR',
      practice_doctor_initials TEXT NOT NULL,
      practice_doctor_first_name TEXT NOT NULL,
      practice_doctor_last_name TEXT NOT NULL,
      address_line_1 TEXT NOT NULL,
      address_line_2 TEXT,
      address_city TEXT NOT NULL,
      address_post_code TEXT NOT NULL,
      address_province TEXT NOT NULL,
      business_phone TEXT NOT NULL,
      cell_phone TEXT NOT NULL,
      email_address TEXT NOT NULL,
      signed_up TEXT NOT NULL
    ) STRICT`,
  ],
  seed(db) {
    for (const practice of [...demoPractices, ...smallPractices]) {
      // A higher id signed up later: practice 2 gets 420 - 30.6 = 389.4 days ago, practice 26 gets
      // 22.2. From id 28 on the figure is negative, which would be a date to come.
      insert(db, 'practices', { ...practice, signed_up: timestamp(daysAgo(420 - practice.practice_id * 15.3)) });
    }
  },
};

/**
 * The id comes from the caller and not from a query, so a handler can't ask for another practice
 * here.
 */
export function ownPractice({ db, practiceId }: Caller): Data<'Practice'> {
  return fromRow(Practice, db.prepare('SELECT * FROM practices WHERE practice_id = ?').get(practiceId));
}
