/*
 * Holds the question and the success notice for archiving, unarchiving, deleting and undeleting a
 * bill. In each entry the confirmation's button names the handler that does the work, and
 * `contentSuccess` is the notice for when that has succeeded. Archiving and deleting also name a
 * handler for going back and one for refreshing the app afterwards; their two reversals leave both
 * out and so rely on the defaults of `confirmation` and `success`.
 */
import { confirmation, success } from './actionDialogs';

/**
 * The heading shared by archiving and deleting. The two reversals pass headings of their own.
 */
const DONE = '%stringz_app_opperationsuccessful%';

export const BillArchive = {
  content: confirmation({
    message: '%stringz_billarchive_youwanttoarchivethisbill%',
    caption: '%stringz_billarchive_title%',
    tip: '%stringz_btn_archive%',
    click: 'BillArchive.handleDoBillArchiveUi',
    back: 'BillArchive.handleGoBack',
  }),
  contentSuccess: success(
    DONE,
    '%stringz_billarchive_billsuccessfullyremovedfrompatientaccount%',
    'BillArchive.handleRefreshApp',
  ),
};

export const BillUnarchive = {
  content: confirmation({
    message: '%stringz_billunarchive_youwanttounarchivethisclaim%',
    caption: '%stringz_billunarchive_title%',
    tip: '%stringz_btn_unarchive%',
    click: 'BillUnarchive.handleDoBillUnarchiveUi',
  }),
  contentSuccess: success('%stringz_billunarchive_responsesuccess%', '%stringz_billunarchive_claimhasbeenunarchived%'),
};

/**
 * The only one of the four questions with `kind: 'danger'`; undeleting, its reversal, is asked in
 * the ordinary style.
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
  contentSuccess: success(
    DONE,
    '%stringz_billdelete_billsuccessfullyremovedfrompatientaccount%',
    'BillDelete.handleRefreshApp',
  ),
};

export const BillUndelete = {
  content: confirmation({
    message: '%stringz_claimsundelete_youwanttoundeletethisclaim%',
    caption: '%stringz_claimsundelete_undeleteclaim%',
    tip: '%stringz_btn_undelete%',
    click: 'BillUndelete.handleDoBillUndeleteUi',
  }),
  contentSuccess: success('%stringz_claimsundelete_responsesuccess%', '%stringz_claimsundelete_claimhasbeenundeleted%'),
};
