/*
 * Builds the question asked before a claim is resubmitted, naming one handler to go ahead and one
 * to go back.
 */
import { confirmation } from '../core/dialogs';

const back = 'ClaimsResubmit.handleGoBack';

export const ClaimsResubmit = {
  content: confirmation({
    message: '%stringz_claimsresubmit_question%',
    caption: '%stringz_claims_resubmitclaim%',
    tip: '%stringz_btn_resubmit%',
    click: 'ClaimsResubmit.handleDoClaimsResubmitUi',
    back,
  }),
};
