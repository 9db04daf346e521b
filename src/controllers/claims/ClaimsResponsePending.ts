/*
 * Draws the screen of unanswered claims and feeds its filter. Opening it checks the employer's
 * permission, draws the frame and lets ClaimsResponsePendingList fetch the claims, starting from
 * context 0. Filtering sends nothing to the server: the typed fields are read and checked here,
 * and the list gets a predicate to apply to the claims it already holds.
 */
import { find, show } from '../../toolkit';
import { Controller, controller, draw, getDataFromUi, newController, Store, utils, wrapped } from '../../utils';
import { typedDate } from '../../utils/Datetime';
import { views } from '../../views';
import { type PendingFilter, passesPendingFilter } from './pendingClaims';

const CONTROLS = '#claimsresponsepending-controls';
const DATES = ['start_date', 'end_date'] as const;

/** The unanswered claims of all practices. It names their patients, so it is for the service's staff alone. */
export class ClaimsResponsePending extends Controller {
  handleSetView({ el }: { el: HTMLElement }, cb?: () => void): void {
    // A missing employer or permission record counts as a refusal, and the return comes before the
    // list is drawn or requested.
    if (!controller('Session').getEmployer()?.employer_app_permission?.app_permission_is_qov_king) {
      return controller('App').handleSetView({ Controller: 'InsufficientPrivileges' });
    }
    draw(el, wrapped(views.ClaimsResponsePending));
    const controls = find(el, CONTROLS);
    newController('ClaimsResponsePendingList').handleSetView(
      {
        el: find(el, '#claimsresponsepending-claimsresponsependinglist'),
        claimsResponsePendingList: Store.ClaimsResponsePendingList({ claims_response_pending_list_current_ctx: 0 }),
      },
      () => show(controls),
    );
    cb?.();
    utils.datetime.initDatetime();
  }

  handleDoFilterList(): void {
    const controls = find(document, CONTROLS);
    const message = find(controls, '.message');
    const empty = { start_date: '', end_date: '', practice_number: '', bill_state: '' };
    const filter: PendingFilter = getDataFromUi(controls, empty);
    for (const name of DATES) filter[name] = typedDate(filter[name] ?? '');
    // An empty date is no error, it just does not filter. With an unreadable start and a good end,
    // unread is ['start_date'], the start is blanked and the list is still filtered by the end.
    const unread = DATES.filter((name) => filter[name] && !utils.datetime.isWholeDate(filter[name]));
    for (const name of unread) filter[name] = '';

    const { removeUiError, setUiError } = utils.validation;
    // Marks of the previous attempt go first, so a date that has since been corrected does not
    // stay marked.
    removeUiError(controls, DATES, message);
    if (unread.length) setUiError(controls, unread, message, '%stringz_validation_invalidinputdaterequired%');
    controller('ClaimsResponsePendingList').setViewFilter((claim) => passesPendingFilter(claim, filter));
  }
}
