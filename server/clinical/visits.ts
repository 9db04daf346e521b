/** What an entry of the health record and a prescription both have: a date of service, and diagnoses. */
import { Diagnosis, type DiagnosisRow } from '../../src/models/codes/records';
import { isDay } from '../accounts/persons';
import { type Database, fromRow } from '../frame/database';
import { Refusal } from '../frame/http';

/** The forms take slashes too, and a date that was read may come back with a time. */
export function checkedDay(typed = ''): string {
  const [, year, month = '', date = ''] = /^(\d{4})[-/](\d\d?)[-/](\d\d?)(?:[T ]|$)/.exec(typed.trim()) ?? [];
  const day = `${year}-${month.padStart(2, '0')}-${date.padStart(2, '0')}`;
  if (!isDay(day)) throw new Refusal(422, 'The date of service must be a date.');
  return day;
}

/** The catalogue's own rows, in the order given. */
export function checkedDiagnoses(db: Database, posted: DiagnosisRow[] = []): DiagnosisRow[] {
  if (!posted.length) throw new Refusal(422, 'A diagnosis is required.');
  const byCode = db.prepare('SELECT * FROM diagnoses WHERE diagnosis_code = ?');
  return posted.map(({ diagnosis_code }) => {
    const row = byCode.get(diagnosis_code);
    if (!row) throw new Refusal(422, 'There is no such diagnosis.');
    return fromRow(Diagnosis, row);
  });
}
