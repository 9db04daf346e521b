/** The seven vital signs. Measured values are texts: they are kept as they were typed. */
import { flag, id, text, type Values } from '../fields';

export const readings = {
  BloodPressure: {
    blood_pressure_person_id: id,
    blood_pressure_id: id,
    blood_pressure_systolic: text,
    blood_pressure_diastolic: text,
    blood_pressure_timestamp: text,
  },
  Bmi: { bmi_person_id: id, bmi_id: id, bmi_weight: text, bmi_height: text, bmi_timestamp: text },
  Temperature: { temperature_person_id: id, temperature_id: id, temperature_total: text, temperature_timestamp: text },
  BloodGlucose: {
    blood_glucose_person_id: id,
    blood_glucose_id: id,
    blood_glucose_total: text,
    blood_glucose_timestamp: text,
  },
  UrineLevel: { urine_level_person_id: id, urine_level_id: id, urine_level_total: text, urine_level_timestamp: text },
  SmokerStatus: {
    smoker_status_person_id: id,
    smoker_status_id: id,
    smoker_status_is_smoker: flag,
    smoker_status_timestamp: text,
  },
  PregnancyStatus: {
    pregnancy_status_person_id: id,
    pregnancy_status_id: id,
    pregnancy_status_is_pregnant: flag,
    pregnancy_status_timestamp: text,
  },
};

type Readings = typeof readings;

export type VitalType = keyof Readings;

/** A reading of any of the kinds. */
export type Reading = Values<
  Readings['BloodPressure'] &
    Readings['Bmi'] &
    Readings['Temperature'] &
    Readings['BloodGlucose'] &
    Readings['UrineLevel'] &
    Readings['SmokerStatus'] &
    Readings['PregnancyStatus']
>;

/** `word` begins the reading's fields, and ends the name under which an entry holds it. */
export const VITALS = {
  BloodPressure: {
    word: 'blood_pressure',
    measured: ['blood_pressure_systolic', 'blood_pressure_diastolic'],
    flags: [],
  },
  Bmi: { word: 'bmi', measured: ['bmi_weight', 'bmi_height'], flags: [] },
  Temperature: { word: 'temperature', measured: ['temperature_total'], flags: [] },
  BloodGlucose: { word: 'blood_glucose', measured: ['blood_glucose_total'], flags: [] },
  UrineLevel: { word: 'urine_level', measured: ['urine_level_total'], flags: [] },
  SmokerStatus: { word: 'smoker_status', measured: [], flags: ['smoker_status_is_smoker'] },
  PregnancyStatus: { word: 'pregnancy_status', measured: [], flags: ['pregnancy_status_is_pregnant'] },
} as const;

/** In the order in which a form shows and checks them. */
export const VITAL_TYPES = [
  'BloodPressure',
  'Bmi',
  'Temperature',
  'BloodGlucose',
  'UrineLevel',
  'SmokerStatus',
  'PregnancyStatus',
] as const satisfies VitalType[];
