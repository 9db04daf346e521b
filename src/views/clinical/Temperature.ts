/*
 * Composes the temperature input as a titled group with one decimal field.
 */
import { measured, vitalSign } from './vitalSigns';

export const Temperature = {
  formInput: vitalSign(
    '%stringz_temperature_temperature%',
    measured('temperature_total', '%stringz_temperature_total%'),
  ),
};
