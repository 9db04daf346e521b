/*
 * Builds the question asked before a claim is unarchived and the message shown afterwards, whose
 * way back is BillUnarchive.handleGoBack.
 */
import { confirmation, outcome } from '../core/dialogs';

export const BillUnarchive = {
  content: confirmation({
    message: '%stringz_billunarchive_youwanttounarchivethisclaim%',
    caption: '%stringz_billunarchive_title%',
    tip: '%stringz_btn_unarchive%',
    click: 'BillUnarchive.handleDoBillUnarchiveUi',
  }),
  contentSuccess: outcome(
    '%stringz_billunarchive_responsesuccess%',
    '%stringz_billunarchive_claimhasbeenunarchived%',
    'BillUnarchive.handleGoBack',
  ),
};
