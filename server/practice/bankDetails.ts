import { insert } from '../frame/database';
import type { Feature } from '../frame/feature';
import { DENTAL_PRACTICE } from '../seed/practices';
import { practices } from './practices';

export const bankDetails: Feature = {
  needs: [practices],
  tables: {
    bank_details: `CREATE TABLE bank_details (
      bank_detail_id INTEGER PRIMARY KEY,
      practice_id INTEGER NOT NULL REFERENCES practices,
      bank_detail_account_name TEXT NOT NULL,
      bank_detail_account_number TEXT NOT NULL,
      bank_detail_bank_name TEXT NOT NULL,
      bank_detail_branch_code TEXT NOT NULL,
      bank_detail_branch_name TEXT,
      bank_detail_active INTEGER NOT NULL DEFAULT 1
    ) STRICT`,
  },
  seeds: {
    // The general practice starts without any, so that both states of the pane can be seen.
    bank_details(db) {
      insert(db, 'bank_details', {
        practice_id: DENTAL_PRACTICE,
        bank_detail_account_name: 'Table Bay Dental Studio',
        bank_detail_account_number: '0712345678',
        bank_detail_bank_name: 'Protea Bank',
        bank_detail_branch_code: '020909',
        bank_detail_branch_name: 'Green Point',
      });
    },
  },
};
