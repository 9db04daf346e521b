/*
 * Builds the blood glucose entry from one measured value.
 */
import { measured, vitalSign } from './vitalSigns';

export const BloodGlucose = {
  formInput: vitalSign(
    '%stringz_bloodglucose_bloodglucose%',
    measured('blood_glucose_total', '%stringz_bloodglucose_total%'),
  ),
};
