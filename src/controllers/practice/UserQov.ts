/*
 * Draws the pane's frame, has a new `UserQovList` fill the holder inside it from offset 0, and
 * calls `cb` without waiting for that list's answer.
 */
import { find } from '../../toolkit';
import { Controller, draw, newController, Store, wrapped } from '../../utils';
import { views } from '../../views';

/** The practices that have signed up for the edition. */
export class UserQov extends Controller {
  handleSetView({ el }: { el: HTMLElement }, cb?: () => void): void {
    draw(el, wrapped(views.UserQov));
    newController('UserQovList').handleSetView({
      el: find(el, '#userqov-userqovlist'),
      userQovList: Store.UserQovList({ user_qov_list_current_ctx: 0 }),
    });
    cb?.();
  }
}
