/*
 * Gives the journal's texts to deletionDialogs, which builds the confirmation and the success
 * message.
 */
import { deletionDialogs } from './deletion';

export const JournalDelete = deletionDialogs('JournalDelete', {
  question: '%stringz_journaldelete_youwanttodeletethisjournal%',
  caption: '%stringz_journal_deletejournal%',
  done: '%stringz_journaldelete_journalsuccessfullyremovedfrompatientaccount%',
});
