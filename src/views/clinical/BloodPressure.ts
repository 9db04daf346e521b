/*
 * Builds the blood pressure entry, systolic before diastolic, with a slash between them that
 * screen readers skip.
 */
import { measured, vitalSign } from './vitalSigns';

export const BloodPressure = {
  formInput: vitalSign(
    '%stringz_bloodpressure_bloodpressure%',
    measured('blood_pressure_systolic', '%stringz_bloodpressure_systolic%'),
    '<span class="vital-sign-figure" aria-hidden="true">/</span>',
    measured('blood_pressure_diastolic', '%stringz_bloodpressure_diastolic%'),
  ),
};
