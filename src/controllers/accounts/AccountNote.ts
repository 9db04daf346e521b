import type { Data } from '../../models';
import { find } from '../../toolkit';
import { Controller, controller, draw, newController, wrapped } from '../../utils';
import { views } from '../../views';
import { referenceOf } from './composite';

/** The Notes tab: the form above the account's latest notes. */
export class AccountNote extends Controller {
  handleSetView({ el, accountNote }: { el: HTMLElement; accountNote?: Data<'AccountNote'> }, cb?: () => void): void {
    draw(el, wrapped(views.AccountNote));
    cb?.();
    const reference = referenceOf(accountNote?.account_note_account);
    const list = find(el, '#accountnote-notelist');
    const setViewList = () =>
      controller('NoteList').handleSetView({ el: list, noteList: { note_list_account_uuid: reference } });
    // Also after a failure: the note may have been stored all the same.
    newController('NoteNew').handleSetView(
      { el: find(el, '#accountnote-notenew'), noteNew: { note_new_account_uuid: reference } },
      setViewList,
    );
    setViewList();
  }
}
