/** What an entry of the health record and a prescription both have: a date of service, and diagnoses. */

import type { DiagnosisRow } from '../../src/models/codes/records';
import { diagnosisOf } from '../codes/diagnoses';
import { requiredDay } from '../frame/checks';
import type { Database } from '../frame/database';
import { Refusal } from '../frame/http';

export const dayOfService = (typed: string | undefined) => requiredDay(typed, 'The date of service');

/** The catalogue's own rows, in the order given. */
export function checkedDiagnoses(db: Database, posted: DiagnosisRow[] = []): DiagnosisRow[] {
  if (!posted.length) throw new Refusal(422, 'A diagnosis is required.');
  return posted.map(({ diagnosis_code }) => {
    const row = diagnosisOf(db, diagnosis_code);
    if (!row) throw new Refusal(422, 'There is no such diagnosis.');
    return row;
  });
}
