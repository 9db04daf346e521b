/*
 * Builds the question asked before a claim is undeleted and the message shown afterwards, whose
 * way back is BillUndelete.handleGoBack.
 */
import { confirmation, outcome } from '../core/dialogs';

export const BillUndelete = {
  content: confirmation({
    message: '%stringz_claimsundelete_youwanttoundeletethisclaim%',
    caption: '%stringz_claimsundelete_undeleteclaim%',
    tip: '%stringz_btn_undelete%',
    click: 'BillUndelete.handleDoBillUndeleteUi',
  }),
  contentSuccess: outcome(
    '%stringz_claimsundelete_responsesuccess%',
    '%stringz_claimsundelete_claimhasbeenundeleted%',
    'BillUndelete.handleGoBack',
  ),
};
