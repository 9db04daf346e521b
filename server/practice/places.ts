/** The location and the doctor that a posted record names. A removed one still counts: a draft may be older. */
import type { Id } from '../../src/models';
import { preparedOnce } from '../frame/database';
import type { Caller } from '../frame/feature';
import { Refusal } from '../frame/http';

function ownId(table: string, column: string, noun: string) {
  return ({ db, practiceId }: Caller, id: Id | undefined): number | undefined => {
    if (id === undefined) return undefined;
    const sql = `SELECT ${column} FROM ${table} WHERE ${column} = ? AND practice_id = ?`;
    const found = preparedOnce<number>(db, sql).pluck().get(id, practiceId);
    if (!found) throw new Refusal(404, `The practice has no such ${noun}.`);
    return found;
  };
}

export const locationIdOf = ownId('locations', 'pos_id', 'location');
export const doctorIdOf = ownId('doctor_contacts', 'practice_contact_id', 'doctor');
