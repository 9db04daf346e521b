/*
 * Composes the urine level input as a titled group with one decimal field.
 */
import { measured, vitalSign } from './vitalSigns';

export const UrineLevel = {
  formInput: vitalSign('%stringz_urinelevel_urinelevel%', measured('urine_level_total', '%stringz_urinelevel_total%')),
};
