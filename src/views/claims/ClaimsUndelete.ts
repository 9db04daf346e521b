/*
 * Supplies the question asked before a deleted claim is restored, and the outcome shown on
 * success. Both use the same go-back handler, and no failure screen is defined here.
 */
import { confirmation, outcome } from '../core/dialogs';

const back = 'ClaimsUndelete.handleGoBack';

export const ClaimsUndelete = {
  content: confirmation({
    message: '%stringz_claimsundelete_youwanttoundeletethisclaim%',
    caption: '%stringz_claimsundelete_undeleteclaim%',
    tip: '%stringz_btn_undelete%',
    click: 'ClaimsUndelete.handleDoClaimsUndeleteUi',
    back,
  }),
  contentResultSuccess: outcome(
    '%stringz_claimsundelete_responsesuccess%',
    '%stringz_claimsundelete_claimhasbeenundeleted%',
    back,
  ),
};
