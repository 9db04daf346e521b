import { insert } from '../frame/database';
import type { Feature } from '../frame/feature';
import { DENTAL_PRACTICE, GENERAL_PRACTICE } from '../seed/practices';
import { practices } from './practices';

const demoLocations = [
  [GENERAL_PRACTICE, 'Brooklyn Rooms'],
  [GENERAL_PRACTICE, 'Mamelodi Clinic'],
  [GENERAL_PRACTICE, 'Moreleta Day Hospital'],
  [DENTAL_PRACTICE, 'Green Point Surgery'],
  [DENTAL_PRACTICE, 'Milnerton Rooms'],
] as const;

export const locations: Feature = {
  needs: [practices],
  tables: {
    locations: `CREATE TABLE locations (
      pos_id INTEGER PRIMARY KEY,
      practice_id INTEGER NOT NULL REFERENCES practices,
      pos_location TEXT NOT NULL,
      pos_active INTEGER NOT NULL DEFAULT 1
    ) STRICT`,
  },
  seeds: {
    locations(db) {
      for (const [practice_id, pos_location] of demoLocations) insert(db, 'locations', { practice_id, pos_location });
    },
  },
};
