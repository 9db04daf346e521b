import type { Data } from '../../models';
import { Controller, controller, newController, Store } from '../../utils';

/** Starts a journal against a stored bill, once its type has been chosen. */
export class ClaimsJournal extends Controller {
  handleSetViewQov({ bill }: { bill?: Data<'Bill'> }): void {
    if (!bill || !controller('UserPrivilege').allows('Journal', 'ADD')) return;
    newController('JournalType').setViewTypeInput((_error, type) => {
      const journal = Store.Journal({ journal_type: type ?? undefined, journal_bill: bill });
      controller('App').init('Journal', { journal });
    });
  }
}
