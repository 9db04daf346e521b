import { config } from '../../config';
import type { Rec } from '../../models';
import type { PendingClaim } from '../../models/claims/tracker';
import { find, findAll, toggle } from '../../toolkit';
import { Controller, draw, drawList, fill, stripe, utils } from '../../utils';
import { views } from '../../views';
import { noteMore } from '../core/firstPage';
import { blockAnswer } from '../reports/chartBlock';
import { describePendingClaim } from './pendingClaims';

type Query = Rec<'ClaimsResponsePendingList'>;

/** One page of unanswered claims, newest first. A row shows if it passes the filter and holds the search box's text. */
export class ClaimsResponsePendingList extends Controller {
  private el?: HTMLElement;
  private claims: PendingClaim[] = [];
  private passes = (_claim: PendingClaim) => true;

  handleSetView(
    { el, claimsResponsePendingList }: { el: HTMLElement; claimsResponsePendingList: Query },
    cb: (error: string | null, claims?: PendingClaim[], action?: 'all') => void,
  ): void {
    const { wrapper, content, contentEmpty } = views.ClaimsResponsePendingList;
    draw(el, fill(wrapper, { 'claimsresponsependinglist-content': content }));
    const list = find(el, '#claimsresponsependinglist');
    const onAnswer = ({ claims_response_pending_list_results: claims }: Query) => {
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
    const { listFrame: frame, listHeadings: headings, listItem: item, contentMore } = views.ClaimsResponsePendingList;
    this.el = el;
    this.claims = utils.sort.sortDatesData([...claims], 'claims_response_pending_timestamp', true);
    const rows = this.claims.map((claim, position) => ({
      ...describePendingClaim(claim),
      tmp_class: stripe(position),
    }));
    drawList(el, { rows, frame, headings, item });
    noteMore(el, claims, contentMore);
  }

  /** Empties the search box. */
  setViewFilter(passes: (claim: PendingClaim) => boolean): void {
    if (!this.el) return;
    this.passes = passes;
    const box = find<HTMLInputElement>(this.el, 'input');
    box.value = '';
    this.handleDoSearchUi(box);
  }

  handleDoSearchUi({ value }: HTMLInputElement): void {
    if (!this.el) return;
    const text = value.trim().toLowerCase();
    const rows = findAll(this.el, '.pending-claim');
    const shown = this.claims.map(
      (claim, i) => this.passes(claim) && !!rows[i]?.textContent.toLowerCase().includes(text),
    );
    for (const [i, isShown] of shown.entries()) toggle(rows[i], isShown);
    // After a full page, a claim that is not shown may match.
    toggle(find(this.el, '.empty'), !shown.includes(true) && shown.length < config.MAX_DATA);
  }
}
