import { insert } from '../frame/database';
import type { Feature } from '../frame/feature';
import { DENTAL_PRACTICE, GENERAL_PRACTICE } from '../seed/practices';
import { practices } from './practices';

const demoColleagues = [
  [GENERAL_PRACTICE, 'attending', 'Pieter', 'van der Merwe', '0148821', 'MP0512377'],
  [GENERAL_PRACTICE, 'attending', 'Aisha', 'Moosa', '0149034', 'MP0634590'],
  [GENERAL_PRACTICE, null, 'Bongani', 'Sithole', '0420718', 'MP0398264'],
  [GENERAL_PRACTICE, null, 'Helen', 'Fourie', '0181562', 'MP0287741'],
  [DENTAL_PRACTICE, 'attending', 'Lerato', 'Maseko', '0549910', 'DP0102658'],
  [DENTAL_PRACTICE, null, 'Michael', 'Abrahams', '0620347', 'DP0069125'],
] as const;

export const doctors: Feature = {
  needs: [practices],
  tables: {
    // The type is 'attending', or null for a referring or assisting doctor.
    doctor_contacts: `CREATE TABLE doctor_contacts (
      practice_contact_id INTEGER PRIMARY KEY,
      practice_id INTEGER NOT NULL REFERENCES practices,
      practice_contact_type TEXT,
      practice_contact_doctor_first_name TEXT NOT NULL,
      practice_contact_doctor_last_name TEXT NOT NULL,
      practice_contact_practice_number TEXT NOT NULL,
      practice_contact_practice_hpcsa_number TEXT NOT NULL,
      practice_contact_active INTEGER NOT NULL DEFAULT 1
    ) STRICT`,
  },
  seeds: {
    doctor_contacts(db) {
      // Each practice's own doctor goes in first, so that the order of the ids puts that doctor at the top.
      const ownDoctors = db
        .prepare<[], (typeof demoColleagues)[number]>(
          `SELECT practice_id, 'attending', practice_doctor_first_name, practice_doctor_last_name,
          practice_number, practice_hpcsa_number FROM practices ORDER BY practice_id`,
        )
        .raw()
        .all();
      for (const [practice_id, type, firstName, lastName, number, mpNumber] of [...ownDoctors, ...demoColleagues]) {
        insert(db, 'doctor_contacts', {
          practice_id,
          practice_contact_type: type,
          practice_contact_doctor_first_name: firstName,
          practice_contact_doctor_last_name: lastName,
          practice_contact_practice_number: number,
          practice_contact_practice_hpcsa_number: mpNumber,
        });
      }
    },
  },
};
