/*
 * Draws the list's frame and gives the base class's `load` two functions: one requests the rows
 * from an offset, the other takes them out of the answer.
 */
import type { Callback, Data, Rec } from '../../models';
import { find } from '../../toolkit';
import { draw, Store, wrapped } from '../../utils';
import { views } from '../../views';
import { AdminList } from './adminList';

type EditionUser = NonNullable<Data<'UserQovList'>['user_qov_list_results']>[number];

export class UserQovList extends AdminList<EditionUser> {
  protected readonly view = views.UserQovList;
  protected readonly sortKey = 'user_qov_timestamp';

  handleSetView({ el, userQovList }: { el: HTMLElement; userQovList: Rec<'UserQovList'> }, cb?: Callback<never>): void {
    draw(el, wrapped(this.view));
    // The offset is written after the spread, so it replaces the caller's own: a record with 0 is
    // sent with 20 when 20 is asked for.
    const request = (offset: number, answered: Callback<Rec<'UserQovList'>>) =>
      this.getUserQovList(Store.UserQovList({ ...userQovList, user_qov_list_current_ctx: offset }), answered);
    this.load(find(el, '#userqovlist'), { request, rowsOf: (answer) => answer.user_qov_list_results }, cb);
  }
}
