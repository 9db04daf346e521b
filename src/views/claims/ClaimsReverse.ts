/*
 * Supplies the screens for reversing a claim: a question marked as dangerous, then one outcome for
 * success, failure or a pending answer.
 */
import { confirmation, outcome } from '../core/dialogs';

/**
 * Shared by the question and the three outcomes, so leaving any of them runs the same handler.
 */
const back = 'ClaimsReverse.handleGoBack';

export const ClaimsReverse = {
  content: confirmation({
    message: '%stringz_claimsreverse_question%',
    caption: '%stringz_claimsreverse_title%',
    tip: '%stringz_btn_reverse%',
    click: 'ClaimsReverse.handleDoClaimsReverseUi',
    kind: 'danger',
    back,
  }),
  contentResultSuccess: outcome('%stringz_claimsreverse_success%', '%stringz_claimsreverse_successtext%', back),
  contentResultFail: outcome('%stringz_claimsreverse_failed%', '%stringz_claimsreverse_failedtext%', back),
  contentResultPending: outcome('%stringz_claimsreverse_pending%', '%stringz_claimsreverse_pendingtext%', back),
};
