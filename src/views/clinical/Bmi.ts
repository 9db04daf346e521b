/*
 * Builds the entry of weight and height, and a second form that repeats those inputs and adds the
 * computed figure.
 */
import { measured, vitalSign } from './vitalSigns';

const inputs = measured('bmi_weight', '%stringz_bmi_weight%') + measured('bmi_height', '%stringz_bmi_height%');

export const Bmi = {
  formInput: vitalSign('%stringz_bmi_bmi%', inputs),
  formOutput: vitalSign(
    '%stringz_bmi_bmi%',
    inputs,
    '<span id="bmi-output" class="vital-sign-figure">( %stringz_bmi_bmie% : %tmp_bmi_bmi% )</span>',
  ),
};
