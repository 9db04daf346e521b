/*
 * Fetches one page of unanswered claims, draws it sorted by timestamp, and later hides rows by a
 * filter from outside. setViewList stores the sorted claims and their element, and setViewFilter
 * relies on both, pairing claims with rows by position.
 */
import type { Rec } from '../../models';
import type { PendingClaim } from '../../models/claims/tracker';
import { find, findAll, LEFT_OUT, searchList } from '../../toolkit';
import { Controller, draw, drawList, fill, stripe, utils } from '../../utils';
import { views } from '../../views';
import { noteMore } from '../core/firstPage';
import { blockAnswer } from '../reports/chartBlock';
import { describePendingClaim } from './pendingClaims';

type Query = Rec<'ClaimsResponsePendingList'>;

/** One page of unanswered claims, newest first. */
export class ClaimsResponsePendingList extends Controller {
  private el?: HTMLElement;
  /**
   * Held in the order in which the rows are drawn. Sorting it again without redrawing would make
   * setViewFilter hide the wrong rows.
   */
  private claims: PendingClaim[] = [];

  handleSetView(
    { el, claimsResponsePendingList }: { el: HTMLElement; claimsResponsePendingList: Query },
    cb: (error: string | null, claims?: PendingClaim[], action?: 'all') => void,
  ): void {
    const { wrapper, content, contentEmpty } = views.ClaimsResponsePendingList;
    draw(el, fill(wrapper, { 'claimsresponsependinglist-content': content }));
    const list = find(el, '#claimsresponsependinglist');
    const onAnswer = ({ claims_response_pending_list_results: claims }: Query) => {
      // An empty page is a success for the caller. It never reaches setViewList, so a new
      // controller has no element and its setViewFilter returns at once.
      if (!claims?.length) {
        draw(list, contentEmpty);
        return cb(null, claims);
      }
      this.setViewList(list, claims);
      cb(null, this.claims, 'all');
    };
    this.getClaimsResponsePendingList(claimsResponsePendingList, blockAnswer(list, onAnswer, cb));
  }

  setViewList(el: HTMLElement, claims: PendingClaim[]): void {
    const { listHeadings: headings, listItem: item, contentMore } = views.ClaimsResponsePendingList;
    this.el = el;
    // The copy keeps the answer's own array out of the sort.
    this.claims = utils.sort.sortDatesData([...claims], 'claims_response_pending_timestamp', true);
    const rows = this.claims.map((claim, position) => ({
      ...describePendingClaim(claim),
      tmp_class: stripe(position),
    }));
    drawList(el, { rows, frame: views.List.listSearch, headings, item });
    noteMore(el, claims, contentMore);
  }

  /** Empties the search box. */
  setViewFilter(passes: (claim: PendingClaim) => boolean): void {
    if (!this.el) return;
    const rows = findAll(this.el, '.pending-claim');
    this.claims.forEach((claim, i) => {
      // The second argument forces the class on or off for each claim, so a new filter replaces
      // the last one instead of narrowing it.
      rows[i]?.classList.toggle(LEFT_OUT, !passes(claim));
    });
    const box = find<HTMLInputElement>(this.el, 'input');
    box.value = '';
    // Setting the value from code fires no input event, so the search has to be run by hand for
    // the emptied box to take effect.
    searchList(box);
  }
}
