/*
 * Asks for confirmation before a bill is deleted, then reports the outcome.
 */
import { confirmation, outcome } from '../core/dialogs';

/**
 * The question is marked as danger, and the outcome leads on to the refresh handler.
 */
export const BillDelete = {
  content: confirmation({
    message: '%stringz_billdelete_youwanttodeletethisbill%',
    caption: '%stringz_billdelete_title%',
    tip: '%stringz_btn_delete%',
    kind: 'danger',
    click: 'BillDelete.handleDoBillDeleteUi',
    back: 'BillDelete.handleGoBack',
  }),
  contentSuccess: outcome(
    '%stringz_app_opperationsuccessful%',
    '%stringz_billdelete_billsuccessfullyremovedfrompatientaccount%',
    'BillDelete.handleRefreshApp',
  ),
};
