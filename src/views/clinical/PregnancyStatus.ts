/*
 * Builds the pregnancy entry as a single yes-or-no question.
 */
import { vitalSign, yesOrNo } from './vitalSigns';

export const PregnancyStatus = {
  formInput: vitalSign(
    '%stringz_pregnancystatus_pregnancystatus%',
    yesOrNo('pregnancy_status_is_pregnant', '%stringz_pregnancystatus_is_pregnant%'),
  ),
};
