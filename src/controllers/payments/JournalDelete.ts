/*
 * Fills in what `Deletion` needs to delete a journal: the right, the question, the success text
 * and the request. The button's handler starts `confirm`, and `post` sends the uuid it is given.
 */
import type { Callback } from '../../models';
import { Store } from '../../utils';
import { views } from '../../views';
import { Deletion } from './deletion';

export class JournalDelete extends Deletion {
  protected readonly right = ['JournalDelete', 'DO'] as const;
  protected readonly question = views.JournalDelete.content;
  protected readonly success = views.JournalDelete.contentResultSuccess;

  handleDoJournalDeleteUi(): void {
    this.confirm();
  }

  protected post(uuid: string, cb: Callback<object>): void {
    this.setJournalDelete(Store.JournalDelete({ journal_delete_journal_uuid: uuid }), cb);
  }
}
