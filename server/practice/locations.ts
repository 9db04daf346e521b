/*
 * Keeps the list of places where a practice works, for the dashboard to read, extend and shorten.
 * Reading and adding share locationsOf, so a name is compared with exactly the active locations
 * that users see. Removal goes through deactivate.
 */
import type { Data } from '../../src/models';
import { isSameName, requiredName } from '../frame/checks';
import { insert } from '../frame/database';
import { type Context, type Feature, onGet, onPost } from '../frame/feature';
import { Refusal } from '../frame/http';
import { deactivate } from '../frame/shortLists';
import { DENTAL_PRACTICE, GENERAL_PRACTICE } from '../seed/practices';
import { practices } from './practices';

/**
 * Each pair is a practice and a location name, in the order in which the seed unpacks them.
 */
const demoLocations = [
  [GENERAL_PRACTICE, 'Brooklyn Rooms'],
  [GENERAL_PRACTICE, 'Mamelodi Clinic'],
  [GENERAL_PRACTICE, 'Moreleta Day Hospital'],
  [DENTAL_PRACTICE, 'Green Point Surgery'],
  [DENTAL_PRACTICE, 'Milnerton Rooms'],
] as const;

export const locations: Feature = {
  needs: [practices],
  tables: [
    `CREATE TABLE locations (
      pos_id INTEGER PRIMARY KEY,
      practice_id INTEGER NOT NULL REFERENCES practices,
      pos_location TEXT NOT NULL,
      pos_active INTEGER NOT NULL DEFAULT 1
    ) STRICT`,
  ],
  seed(db) {
    for (const [practice_id, pos_location] of demoLocations) insert(db, 'locations', { practice_id, pos_location });
  },
  handlers: [
    onGet('Pos', 'dashboard', (_, context) => ({ pos_result: locationsOf(context) })),

    onPost('Pos', 'dashboard', ({ pos_id, pos_active }, context) => {
      // Only the id and the active flag are passed on, so a posted pos_location never reaches the
      // table.
      deactivate({ table: 'locations', prefix: 'pos', noun: 'location' }, { id: pos_id, active: pos_active }, context);
    }),

    onPost('PosNew', 'dashboard', ({ pos_new_pos }, context) => {
      // Cleaned before the comparison, so ' annex ' is checked and stored as 'annex'.
      const pos_location = requiredName(pos_new_pos?.pos_location, "The location's name");
      // Bills and claims find their location by its name.
      if (locationsOf(context).some((other) => isSameName(other.pos_location, pos_location))) {
        throw new Refusal(409, 'The practice already has a location of that name.');
      }
      const pos_id = insert(context.db, 'locations', { practice_id: context.practiceId, pos_location });
      // The id goes back with the name because a later removal has to post it.
      return { pos_new_pos: { pos_id, pos_location } };
    }),
  ],
};

/**
 * Inactive rows are skipped, which frees a removed location's name for use again. NOCASE keeps
 * names in lower case among the others instead of after them.
 */
function locationsOf({ db, practiceId }: Context): Data<'Pos'>[] {
  return db
    .prepare<[number], Data<'Pos'>>(
      'SELECT pos_id, pos_location FROM locations WHERE practice_id = ? AND pos_active ORDER BY pos_location COLLATE NOCASE',
    )
    .all(practiceId);
}
