/*
 * Asks before a claim is opened for editing; going back has its own handler.
 */
import { confirmation } from '../core/dialogs';

const back = 'ClaimsEdit.handleGoBack';

export const ClaimsEdit = {
  content: confirmation({
    message: '%stringz_claimsedit_youwanttoeditthisclaim%',
    caption: '%stringz_claimsedit_editclaim%',
    tip: '%stringz_btn_edit%',
    click: 'ClaimsEdit.handleDoClaimsEditUi',
    back,
  }),
};
