/** Themba's pressure and sugar come down over two years. Nokuthula was seen once, and Ayanda has no entries. */
import type { Entry } from '../../src/models/clinical/healthRecord';
import { day, daysAgo } from '../frame/clock';

/** Days ago, diagnoses, pressure, kg, °C, glucose, urine level. */
type Visit = [number, string, `${number}/${number}`, number, number, number, number];

/**
 * Keyed by first name, with the height given once because it holds for the person's whole list.
 * Visits run from the oldest to the newest, and demoEntries keeps that order. Diagnosis codes are
 * parted by one space, since entryOf splits on it; a double space would add an empty code.
 */
const visits: Record<string, { height: number; seen: Visit[] }> = {
  Themba: {
    height: 178,
    seen: [
      [725, 'I10', '168/104', 98, 36.7, 7.9, 34],
      [690, 'I10', '162/100', 97.5, 36.6, 8.4, 36],
      [630, 'I10 E11.9', '156/98', 97, 36.8, 11.2, 58],
      [580, 'I10 E11.9', '150/96', 95, 36.5, 9.8, 49],
      [520, 'J06.9', '152/94', 94.5, 38.2, 10.1, 44],
      [465, 'I10 E11.9', '146/92', 93, 36.6, 8.6, 37],
      [405, 'I10 E11.9 E78.0', '144/90', 92, 36.7, 8.1, 31],
      [350, 'M54.5', '148/93', 92.5, 36.4, 8.3, 30],
      [290, 'I10 E11.9', '140/88', 90, 36.6, 7.4, 26],
      [235, 'I10 E11.9', '138/88', 89, 36.8, 7.1, 22],
      [175, 'J06.9', '141/89', 88.5, 37.9, 7.6, 24],
      [120, 'I10 E11.9', '134/86', 87, 36.5, 6.8, 19],
      [65, 'I10 E11.9', '132/84', 86.5, 36.6, 6.5, 16],
      [12, 'I10 E11.9', '128/82', 85, 36.7, 6.2, 14],
    ],
  },
  Nokuthula: { height: 165, seen: [[40, 'J30.4', '118/76', 64, 36.6, 4.9, 8]] },
};

/**
 * Flattens the table into one pair per visit, so a name comes back as often as it has visits: 14
 * pairs for Themba and 1 for Nokuthula, 15 in all. Somebody without a key in the table yields no
 * pair. Dates are worked out during the call, from each visit's age.
 */
export function demoEntries(): [firstName: string, entry: Entry][] {
  return Object.entries(visits).flatMap(([firstName, { height, seen }]) =>
    seen.map((visit): [string, Entry] => [firstName, entryOf(visit, height)]),
  );
}

/**
 * Takes the visit apart by position. Weight, temperature, glucose and urine are all plain numbers,
 * so the compiler would not notice two of them swapped. Measurements leave as strings: the visit
 * of 630 days ago gives the codes I10 and E11.9, the pressures '156' and '98', and the weight
 * '97'.
 */
function entryOf([age, codes, pressure, weight, temperature, glucose, urine]: Visit, height: number): Entry {
  const [blood_pressure_systolic, blood_pressure_diastolic] = pressure.split('/');
  return {
    electronic_health_record_diagnosis: codes.split(' ').map((diagnosis_code) => ({ diagnosis_code })),
    electronic_health_record_meta: { electronic_health_record_meta_dos: day(daysAgo(age)) },
    electronic_health_record_blood_pressure: { blood_pressure_systolic, blood_pressure_diastolic },
    electronic_health_record_bmi: { bmi_weight: String(weight), bmi_height: String(height) },
    electronic_health_record_temperature: { temperature_total: String(temperature) },
    electronic_health_record_blood_glucose: { blood_glucose_total: String(glucose) },
    electronic_health_record_urine_level: { urine_level_total: String(urine) },
  };
}

/**
 * Themba's two scripts have the ages of two of his visits, 175 and 12 days, and name the codes
 * diagnosed there, so a change to one table should be matched in the other.
 */
export interface DemoScript {
  patient: string;
  /** In days. */
  age: number;
  /**
   * Goes with the durations below: the acute scripts run for 3 or 5 days, the others for 3 or 6
   * months.
   */
  acute: boolean;
  medicines: [name: string, diagnosis: string, instruction: string, duration: string][];
}

/** A member, a member's child and a private patient. */
export const demoScripts: DemoScript[] = [
  {
    patient: 'Themba',
    age: 175,
    acute: true,
    medicines: [['Paracetamol 500 mg', 'J06.9', 'Two tablets every six hours', '3 days']],
  },
  {
    patient: 'Themba',
    age: 12,
    acute: false,
    medicines: [
      ['Enalapril 10 mg', 'I10', 'One tablet every morning', '6 months'],
      ['Metformin 850 mg', 'E11.9', 'One tablet twice a day with meals', '6 months'],
    ],
  },
  {
    patient: 'Ayanda',
    age: 95,
    acute: true,
    medicines: [['Amoxicillin 250 mg/5 ml', 'H66.9', '10 ml three times a day', '5 days']],
  },
  {
    patient: 'Ayanda',
    age: 30,
    acute: false,
    medicines: [['Salbutamol 100 mcg', 'J45.9', 'Two puffs when short of breath', '6 months']],
  },
  {
    patient: 'Imraan',
    age: 60,
    acute: false,
    medicines: [['Cetirizine 10 mg', 'J30.4', 'One tablet at night', '3 months']],
  },
  {
    patient: 'Imraan',
    age: 21,
    acute: true,
    medicines: [['Ibuprofen 400 mg', 'M54.5', 'One tablet three times a day after meals', '5 days']],
  },
];
