/*
 * Composes the smoker status input as a titled group holding a single yes or no switch.
 */
import { vitalSign, yesOrNo } from './vitalSigns';

export const SmokerStatus = {
  formInput: vitalSign(
    '%stringz_smokerstatus_smokerstatus%',
    yesOrNo('smoker_status_is_smoker', '%stringz_smokerstatus_is_smoker%'),
  ),
};
