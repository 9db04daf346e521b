/*
 * Declares the fields of a patient's consultations and translates between the names they have when
 * listed and when sent. One table, `content`, is spread under three prefixes, so a listed entry, a
 * new one and an edited one hold the same parts. `entryAs` turns a listed entry into the fields of
 * a request, and `entryIn` turns a request or its answer back into an entry. Both work by
 * rewriting field names alone, so a part added to `content` needs no change in either, as long as
 * the prefixes keep their form.
 */
import { Account } from '../accounts/account';
import { Diagnosis } from '../codes/records';
import { count, flag, id, list, nested, setsState, text, type Values, withPrefix } from '../fields';
import { DependantPerson } from '../membership/records';
import { readings } from './vitals';

/**
 * The entry's own id sits in this header and not beside the content, which is why `idOfEntry` has
 * to reach into it.
 */
const ElectronicHealthRecord = { electronic_health_record_id: id, electronic_health_record_person_id: id };

const ElectronicHealthRecordMeta = {
  electronic_health_record_meta_person_id: id,
  electronic_health_record_meta_id: id,
  /** May come back with a time after a "T". */
  electronic_health_record_meta_dos: text,
};

/** What an entry holds, under the prefix of the record that carries it. */
const content = {
  diagnosis: list(Diagnosis),
  meta: nested(ElectronicHealthRecordMeta),
  blood_pressure: nested(readings.BloodPressure),
  bmi: nested(readings.Bmi),
  temperature: nested(readings.Temperature),
  blood_glucose: nested(readings.BloodGlucose),
  urine_level: nested(readings.UrineLevel),
  smoker_status: nested(readings.SmokerStatus),
  pregnancy_status: nested(readings.PregnancyStatus),
};

/** One consultation, as the list answers it. */
const Entry = {
  electronic_health_record: nested(ElectronicHealthRecord),
  ...withPrefix('electronic_health_record_', content),
};

/**
 * Shares its name with the table above: in a type position it is this type, while `name in Entry`
 * below tests the table's keys.
 */
export type Entry = Values<typeof Entry>;

/**
 * Undefined when there is no entry or the entry has no header, as with one rebuilt by `entryIn`
 * from a new or edit request.
 */
export const idOfEntry = (entry?: Entry) => entry?.electronic_health_record?.electronic_health_record_id;

/** An entry's content under the names that the request which adds or changes it gives the fields. */
export function entryAs(kind: 'new' | 'edit', entry: Entry): object {
  // The header has no counterpart in either request, so it is left out and the caller must supply
  // the id or person id itself. For 'edit', `electronic_health_record_bmi` becomes
  // `electronic_health_record_edit_bmi`; the values are passed on as they are, not copied.
  const content = Object.entries(entry).filter(([name]) => name !== 'electronic_health_record');
  return Object.fromEntries(content.map(([name, value]) => [name.replace('_record_', `_record_${kind}_`), value]));
}

/** The entry that such a request, or its answer, holds. */
export function entryIn(record: object): Entry {
  // The marker has to go before the filter, which knows only the listed names.
  // `electronic_health_record_edit_bmi` becomes `electronic_health_record_bmi` and stays, while
  // `electronic_health_record_edit_id` becomes `electronic_health_record_id`, which an entry does
  // not have, and is dropped.
  const fields = Object.entries(record).map(([name, value]) => [name.replace(/_(new|edit)_/, '_'), value]);
  return Object.fromEntries(fields.filter(([name]) => name in Entry));
}

/**
 * The spread of `readings` makes each vital sign a record of its own as well as a part of an
 * entry. The chart records list readings of a single kind and are keyed by the person.
 */
export const healthRecord = {
  ...readings,
  AccountElectronicHealthRecord: {
    account_electronic_health_record_account: nested(Account),
    account_electronic_health_record_dependent: nested(DependantPerson),
  },
  ElectronicHealthRecord,
  ElectronicHealthRecordMeta,
  ElectronicHealthRecordMetaNew: {
    electronic_health_record_meta_new_person_id: id,
    electronic_health_record_meta_new_dos: text,
  },
  ElectronicHealthRecordList: {
    meta: { key: ['electronic_health_record_list_person_id'] },
    electronic_health_record_list_person_id: id,
    electronic_health_record_list_result: list(Entry),
    electronic_health_record_list_current_ctx: count,
  },
  ElectronicHealthRecordNew: {
    electronic_health_record_new_id: id,
    electronic_health_record_new_person_id: id,
    ...withPrefix('electronic_health_record_new_', content),
  },
  /** Either a removal (the id, and active false) or the whole entry, which the answer gives back. */
  ElectronicHealthRecordEdit: {
    meta: setsState('ElectronicHealthRecordNew'),
    electronic_health_record_edit_id: id,
    electronic_health_record_edit_active: flag,
    ...withPrefix('electronic_health_record_edit_', content),
  },
  ElectronicHealthRecordDashboard: {
    electronic_health_record_dashboard_id: id,
    electronic_health_record_dashboard_person_id: id,
  },
  ChartBloodPressure: {
    meta: { key: ['chart_blood_pressure_person_id'] },
    chart_blood_pressure_person_id: id,
    chart_blood_pressure_res: list(readings.BloodPressure),
  },
  ChartBmi: { meta: { key: ['chart_bmi_person_id'] }, chart_bmi_person_id: id, chart_bmi_res: list(readings.Bmi) },
  ChartBloodGlucose: {
    meta: { key: ['chart_blood_glucose_person_id'] },
    chart_blood_glucose_person_id: id,
    chart_blood_glucose_res: list(readings.BloodGlucose),
  },
  ChartUrineLevel: {
    meta: { key: ['chart_urine_level_person_id'] },
    chart_urine_level_person_id: id,
    chart_urine_level_res: list(readings.UrineLevel),
  },
};
