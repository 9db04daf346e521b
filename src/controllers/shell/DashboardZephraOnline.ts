/*
 * Draws the dashboard's frame and then hands an element inside it to the account list, the memo
 * and the attention block, so the frame has to stand before the lookups by id.
 */
import { SESSION_PRACTICE } from '../../models';
import { find } from '../../toolkit';
import { Controller, controller, draw, fill, Store } from '../../utils';
import { views } from '../../views';

/** The edition's home. Each of its three blocks fetches and draws by itself. */
export class DashboardZephraOnline extends Controller {
  handleSetViewQov({ el }: { el: HTMLElement }, cb?: () => void): void {
    const { wrapperQov, contentQov } = views.DashboardZephraOnline;
    draw(el, fill(wrapperQov, { 'dashboardzephraonline-content': contentQov }));
    // Runs before the session check and before any block is started, so it tells the caller that
    // the frame stands, not that the blocks are filled.
    cb?.();

    controller('Session').validateSession();
    controller('Notification').handleSetView();
    controller('PopUp').handleSetView('schedule');

    const accountViewList = Store.AccountViewList({ account_view_list_practice_id: SESSION_PRACTICE });
    controller('AccountViewList').handleSetView(
      { el: find(el, '#qov-accountviewlist'), accountViewList },
      (_error, row) => {
        // A call without a row opens nothing.
        if (row) controller('Account').handleOpenAccount({ account: row, personId: row.person_id });
      },
    );
    controller('PracticeMemo').handleSetView({ el: find(el, '#qov-practicememo') });
    controller('PracticeRequiresAttention').handleSetView({ el: find(el, '#qov-practicerequiresattention') });
  }
}
