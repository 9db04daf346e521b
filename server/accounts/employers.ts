/*
 * Keeps the employers of a person in one table, where a row holds both an employer and one injury
 * claim, and serves their listing, adding and editing. Posted fields pass through `checkedEntry`
 * before they are stored, and a stored row goes out through `entryFrom`, which splits it into
 * person, employer and claim. Removal only clears `employer_active`, and the one query behind the
 * list and `employerOf` leaves such rows out.
 */
import type { Data } from '../../src/models';
import { Employer, EmployerClaim } from '../../src/models/accounts/employers';
import { requiredDay, requiredName } from '../frame/checks';
import { day, daysAgo } from '../frame/clock';
import { type Database, fromRow, insert, update } from '../frame/database';
import { type Context, type Feature, onGet, onPost } from '../frame/feature';
import { Refusal } from '../frame/http';
import { readPage } from '../frame/paging';
import { demoEmployers } from '../seed/accounts';
import { accounts, demoPatient, placeOf } from './accounts';
import { personFrom } from './persons';

/**
 * The two aliases give the claim an id and an active flag of its own, for which the table has no
 * columns. New rows get higher ids, so descending order puts the newest first.
 */
const ENTRIES = `SELECT *, employer_id AS employer_claim_id, employer_active AS employer_claim_active
  FROM patient_employers JOIN persons USING (person_id) WHERE person_id = ? AND employer_active ORDER BY employer_id DESC`;

/** A person's employers, each with the claim of one injury on duty. The employer and its claim share one id. */
export const employers: Feature = {
  needs: [accounts],
  tables: [
    `CREATE TABLE patient_employers (
      employer_id INTEGER PRIMARY KEY,
      person_id INTEGER NOT NULL REFERENCES persons,
      employer_employer_name TEXT NOT NULL,
      employer_employee_number TEXT NOT NULL,
      employer_company_name TEXT NOT NULL,
      employer_company_reg_number TEXT NOT NULL,
      employer_claim_number TEXT NOT NULL,
      employer_claim_injury_date TEXT NOT NULL,
      employer_claim_injury_ref TEXT,
      employer_active INTEGER NOT NULL DEFAULT 1
    ) STRICT;
    CREATE INDEX patient_employers_by_person ON patient_employers (person_id)`,
  ],
  seed(db) {
    for (const [name, entry] of Object.entries(demoEmployers)) {
      const { person_id } = demoPatient(db, name);
      // The injury date stands after the spread, and so wins over one in the demo entry. It is
      // reckoned back from the clock instead of being fixed.
      insert(db, 'patient_employers', { person_id, ...entry, employer_claim_injury_date: day(daysAgo(160)) });
    }
  },
  handlers: [
    onGet('PatientEmployerList', 'edition', (query, context) => {
      const { person_id } = placeOf(query.patient_employer_list_person_id, context);
      const rows = readPage(context.db, ENTRIES, query.patient_employer_list_current_ctx, person_id);
      return { patient_employer_list_result: rows.map(entryFrom) };
    }),

    onPost('PatientEmployerNew', 'edition', (entry, context) => {
      const { person_id } = placeOf(entry.patient_employer_new_person?.person_id, context);
      const columns = checkedEntry(entry.patient_employer_new_employer, entry.patient_employer_new_employer_claim);
      insert(context.db, 'patient_employers', { person_id, ...columns });
    }),

    onPost('PatientEmployerEdit', 'edition', (edit, context) => {
      const { patient_employer_edit_employer: employer, patient_employer_edit_employer_claim: claim } = edit;
      // Comes before the fields are checked, so an unknown entry is answered with 404 whatever
      // else was posted.
      const employerId = storedId(employer, claim, context);
      // A removal skips the checks and touches one column. Any other edit replaces all seven
      // columns of `checkedEntry`, so it must bring every required field, and a reference that is
      // left out becomes null.
      const columns =
        edit.patient_employer_edit_active === 'false' ? { employer_active: 0 } : checkedEntry(employer, claim);
      update(context.db, 'patient_employers', employerId, columns);
    }),
  ],
};

/** The entry that an injury-on-duty bill for this person names: the newest. */
export function employerOf(db: Database, personId: number): Data<'PatientEmployer'> | undefined {
  // `get` takes the first row of the ordered query, so once an entry is removed the one before it
  // takes over.
  const row = db.prepare(ENTRIES).get(personId);
  return row ? entryFrom(row) : undefined;
}

/**
 * The row must hold the columns of `persons` and the two claim aliases besides the table's own, as
 * `ENTRIES` selects them.
 */
function entryFrom(row: unknown): Data<'PatientEmployer'> {
  return {
    patient_employer_person: personFrom(row),
    patient_employer_employer: fromRow(Employer, row),
    patient_employer_employer_claim: fromRow(EmployerClaim, row),
  };
}

/**
 * Both posted ids are compared with the same column, so the employer of entry 7 sent with the
 * claim of entry 8 finds nothing. The join ties the entry to the user's practice. A removed entry
 * is not found either, and so cannot be edited or brought back this way.
 */
function storedId(employer: Data<'Employer'> = {}, claim: Data<'EmployerClaim'> = {}, { db, practiceId }: Context) {
  const employerId = db
    .prepare<unknown[], number>(
      `SELECT employer_id FROM patient_employers JOIN persons USING (person_id)
      WHERE employer_id = ? AND employer_id = ? AND practice_id = ? AND employer_active`,
    )
    .pluck()
    .get(employer.employer_id, claim.employer_claim_id, practiceId);
  if (!employerId) throw new Refusal(404, 'There is no such employer entry.');
  return employerId;
}

/**
 * The empty defaults let a request without an employer or a claim reach the checks of the single
 * fields, instead of failing on a read from undefined. Only the injury reference may be missing or
 * blank.
 */
function checkedEntry(employer: Data<'Employer'> = {}, claim: Data<'EmployerClaim'> = {}) {
  return {
    employer_employer_name: requiredName(employer.employer_employer_name, "The employer's name"),
    employer_employee_number: requiredName(employer.employer_employee_number, 'The employee number'),
    employer_company_name: requiredName(employer.employer_company_name, "The company's name"),
    employer_company_reg_number: requiredName(employer.employer_company_reg_number, 'The registration number'),
    employer_claim_number: requiredName(claim.employer_claim_number, 'The claim number'),
    employer_claim_injury_date: requiredDay(claim.employer_claim_injury_date, 'The injury date'),
    employer_claim_injury_ref: claim.employer_claim_injury_ref?.trim() || null,
  };
}
