/*
 * Asks before a claim is deleted and reports the success.
 */
import { confirmation, outcome } from '../core/dialogs';

/**
 * Serves both the way out of the question and the button after success, so the handler has to cope
 * with a claim that is already gone.
 */
const back = 'ClaimsDelete.handleGoBack';

export const ClaimsDelete = {
  content: confirmation({
    message: '%stringz_claimsdelete_youwanttodeletethisclaim%',
    caption: '%stringz_claimsdelete_deleteclaim%',
    tip: '%stringz_btn_delete%',
    click: 'ClaimsDelete.handleDoClaimsDeleteUi',
    kind: 'danger',
    back,
  }),
  contentResultSuccess: outcome(
    '%stringz_claimsdelete_responsesuccess%',
    '%stringz_claimsdelete_claimhasbeendeleted%',
    back,
  ),
};
