/*
 * Stores and serves a person's health record entries, each as one table row with the date of
 * service, the diagnoses and the readings. Writes go through `columnsOf`, which checks an entry
 * and flattens it into columns; reads turn rows back into nested entries with `entryOf`, or into a
 * single kind of reading with `historyOf` for the charts. `VITALS` drives both directions, so its
 * field names must match the table's columns. A deletion only clears `entry_active`, and both row
 * queries skip such rows.
 */
import type { Id } from '../../src/models';
import { type Entry, entryAs, entryIn } from '../../src/models/clinical/healthRecord';
import { type Reading, readings, VITAL_TYPES, VITALS, type VitalType } from '../../src/models/clinical/vitals';
import { accounts, demoPatient, placeOf } from '../accounts/accounts';
import { diagnoses } from '../codes/diagnoses';
import { demand } from '../frame/access';
import { type Database, fromRow, insert, update } from '../frame/database';
import { type Caller, type Feature, onGet, onPost } from '../frame/feature';
import { Refusal } from '../frame/http';
import { demoEntries } from '../seed/clinical';
import { checkedDiagnoses, dayOfService } from './visits';

const MAY_VIEW = ['AccountElectronicHealthRecord', 'VIEW'] as const;

/**
 * Names just the columns that are used by name here. `SELECT *` brings the readings as well, and
 * `readingOf` picks them out by kind.
 */
interface EntryRow {
  entry_id: number;
  person_id: number;
  dos: string;
  diagnoses: string;
}

export const healthRecords: Feature = {
  needs: [accounts, diagnoses],
  tables: [
    // An entry has one reading of each kind, so its id is theirs too. The diagnoses are their rows, as JSON.
    `CREATE TABLE health_entries (
      entry_id INTEGER PRIMARY KEY,
      person_id INTEGER NOT NULL REFERENCES persons,
      dos TEXT NOT NULL,
      diagnoses TEXT NOT NULL,
      blood_pressure_systolic TEXT NOT NULL,
      blood_pressure_diastolic TEXT NOT NULL,
      bmi_weight TEXT NOT NULL,
      bmi_height TEXT NOT NULL,
      temperature_total TEXT NOT NULL,
      blood_glucose_total TEXT NOT NULL,
      urine_level_total TEXT NOT NULL,
      smoker_status_is_smoker INTEGER NOT NULL,
      pregnancy_status_is_pregnant INTEGER NOT NULL,
      entry_active INTEGER NOT NULL DEFAULT 1
    ) STRICT;
    CREATE INDEX health_entries_by_person ON health_entries (person_id, dos)`,
  ],
  // Demo entries pass the same checks as posted ones, so the persons and the diagnosis catalogue
  // must be filled before this runs.
  seed(db) {
    for (const [firstName, entry] of demoEntries()) addEntry(db, demoPatient(db, firstName).person_id, entry);
  },
  handlers: [
    onGet('ElectronicHealthRecordList', MAY_VIEW, (query, context) => ({
      electronic_health_record_list_result: rowsOf(query.electronic_health_record_list_person_id, context)
        .map(entryOf)
        .reverse(),
    })),

    onPost('ElectronicHealthRecordNew', ['ElectronicHealthRecord', 'ADD'], (record, context) => {
      // The person id comes from `placeOf` and not straight from the request, so the lookup has to
      // succeed before anything is stored.
      const { person_id } = placeOf(record.electronic_health_record_new_person_id, context);
      return { electronic_health_record_new_id: addEntry(context.db, person_id, entryIn(record)) };
    }),

    onPost('ElectronicHealthRecordEdit', MAY_VIEW, (record, context) => {
      // Only an explicit false deletes. With the flag missing or true the request is an edit and
      // must carry a whole entry.
      const removes = record.electronic_health_record_edit_active === false;
      // The right needed depends on what the request asks, so it is demanded here, on top of the
      // view right of the route. Coming before the lookup, it refuses a caller without the right
      // in the same way whether or not the entry exists.
      demand(context.user, ['ElectronicHealthRecord', removes ? 'DELETE' : 'EDIT']);
      const row = standingRow(record.electronic_health_record_edit_id, context);
      // An edit replaces the date, the diagnoses and all readings at once. A reading left out is
      // refused and does not keep its old value, and a flag left out becomes 0. The person is not
      // among these columns, so an entry cannot move to someone else.
      const columns = removes ? { entry_active: 0 } : columnsOf(context.db, entryIn(record));
      update(context.db, 'health_entries', row.entry_id, columns);
      // Laying the new columns over the old row gives the row as it now stands, without reading it
      // again.
      return removes ? {} : entryAs('edit', entryOf({ ...row, ...columns }));
    }),

    onGet('ChartBloodPressure', MAY_VIEW, (query, context) => ({
      chart_blood_pressure_res: historyOf('BloodPressure', query.chart_blood_pressure_person_id, context),
    })),
    onGet('ChartBmi', MAY_VIEW, (query, context) => ({
      chart_bmi_res: historyOf('Bmi', query.chart_bmi_person_id, context),
    })),
    onGet('ChartBloodGlucose', MAY_VIEW, (query, context) => ({
      chart_blood_glucose_res: historyOf('BloodGlucose', query.chart_blood_glucose_person_id, context),
    })),
    onGet('ChartUrineLevel', MAY_VIEW, (query, context) => ({
      chart_urine_level_res: historyOf('UrineLevel', query.chart_urine_level_person_id, context),
    })),
  ],
};

/** Refuses an entry that is not whole. */
function columnsOf(db: Database, entry: Entry): Record<string, string | number> {
  // The date is checked first, then the diagnoses, then the readings. The first failure throws, so
  // neither an insert nor an update happens with half an entry.
  const columns: Record<string, string | number> = {
    dos: dayOfService(entry.electronic_health_record_meta?.electronic_health_record_meta_dos),
    diagnoses: JSON.stringify(checkedDiagnoses(db, entry.electronic_health_record_diagnosis)),
  };
  for (const { word, measured, flags } of Object.values(VITALS)) {
    // A missing kind of reading counts as an empty one: its flags become 0, while its measured
    // fields are refused below.
    const reading: Reading = entry[`electronic_health_record_${word}`] ?? {};
    for (const flag of flags) columns[flag] = reading[flag] ? 1 : 0;
    for (const field of measured) {
      // Apart from trimming, the text stays as typed: " 72,5 " is stored as "72,5". A blank
      // becomes the empty string and is refused, but "0" is a string with content, so a level of
      // zero passes.
      columns[field] = reading[field]?.trim() ?? '';
      if (!columns[field]) throw new Refusal(422, 'Every vital sign needs its reading.');
    }
  }
  return columns;
}

function addEntry(db: Database, person_id: number, entry: Entry): number {
  return insert(db, 'health_entries', { person_id, ...columnsOf(db, entry) });
}

/** Oldest first. */
function rowsOf(personId: Id | undefined, context: Caller): EntryRow[] {
  // Dates are compared as text, which is right only while `dos` is stored as year, month and day
  // with leading zeros. The id settles the order within one day: the entry added later comes last
  // here, and first in the list, which reverses these rows.
  return context.db
    .prepare<[number], EntryRow>(
      'SELECT * FROM health_entries WHERE person_id = ? AND entry_active ORDER BY dos, entry_id',
    )
    .all(placeOf(personId, context).person_id);
}

/**
 * A deleted entry, one of another practice and an unknown id all give the same 404, so an entry
 * cannot be edited or deleted again once it is removed.
 */
function standingRow(entryId: Id | undefined, context: Caller): EntryRow {
  const row = context.db
    .prepare<unknown[], EntryRow>(
      `SELECT health_entries.* FROM health_entries JOIN persons USING (person_id)
      WHERE entry_id = ? AND practice_id = ? AND entry_active`,
    )
    .get(entryId, context.practiceId);
  if (!row) throw new Refusal(404, 'There is no such clinical record.');
  // Called for its refusal alone; the place it returns is not needed.
  placeOf(row.person_id, context);
  return row;
}

/**
 * Names the fields after the word of the kind. For Bmi, entry 7 of 2024-01-05 gives `bmi_id` 7 and
 * `bmi_timestamp` 2024-01-05T00:00:00, beside the measured values.
 */
function readingOf(type: VitalType, row: EntryRow): Reading {
  const { word } = VITALS[type];
  return {
    ...fromRow(readings[type], row),
    [`${word}_person_id`]: row.person_id,
    [`${word}_id`]: row.entry_id,
    [`${word}_timestamp`]: `${row.dos}T00:00:00`,
  };
}

function historyOf(type: VitalType, personId: Id | undefined, context: Caller): Reading[] {
  return rowsOf(personId, context).map((row) => readingOf(type, row));
}

/**
 * Reverses `columnsOf` and adds the ids. The diagnoses are the catalogue's rows as they were when
 * the entry was last saved, so a later change to the catalogue does not show in them.
 */
function entryOf(row: EntryRow): Entry {
  const { entry_id, person_id, dos } = row;
  return {
    electronic_health_record: { electronic_health_record_id: entry_id, electronic_health_record_person_id: person_id },
    electronic_health_record_diagnosis: JSON.parse(row.diagnoses),
    electronic_health_record_meta: {
      electronic_health_record_meta_id: entry_id,
      electronic_health_record_meta_dos: `${dos}T00:00:00`,
    },
    ...Object.fromEntries(
      VITAL_TYPES.map((type) => [`electronic_health_record_${VITALS[type].word}`, readingOf(type, row)]),
    ),
  };
}
