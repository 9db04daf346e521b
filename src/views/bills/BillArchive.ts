/*
 * Asks for confirmation before a bill is archived, then reports the outcome.
 */
import { confirmation, outcome } from '../core/dialogs';

/**
 * The outcome's button calls the refresh handler rather than the go-back handler of the question.
 */
export const BillArchive = {
  content: confirmation({
    message: '%stringz_billarchive_youwanttoarchivethisbill%',
    caption: '%stringz_billarchive_title%',
    tip: '%stringz_btn_archive%',
    click: 'BillArchive.handleDoBillArchiveUi',
    back: 'BillArchive.handleGoBack',
  }),
  contentSuccess: outcome(
    '%stringz_app_opperationsuccessful%',
    '%stringz_billarchive_billsuccessfullyremovedfrompatientaccount%',
    'BillArchive.handleRefreshApp',
  ),
};
