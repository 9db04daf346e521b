import { dateField, textField } from '../core/parts';

/**
 * Joins the three injury claim fields without an element around them, so the place that receives
 * them sets the layout.
 */
export const EmployerClaim = {
  form:
    textField('employer_claim_number', '%stringz_employerclaim_claimnumber%') +
    dateField('employer_claim_injury_date', '%stringz_employerclaim_injurydate%') +
    textField('employer_claim_injury_ref', '%stringz_employerclaim_injuryref%', {
      placeholder: '%stringz_app_optional%',
    }),
};
