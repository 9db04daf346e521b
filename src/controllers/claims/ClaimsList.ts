import type { Callback, Rec } from '../../models';
import { find, findAll, hide, leadDown, setSwitch, show, shownText, toggle } from '../../toolkit';
import { controller, draw, everyPage, fill, Store, underOverlay, wording } from '../../utils';
import { views } from '../../views';
import { answerRow, drawTable } from '../core/choices';
import { blockAnswer } from '../reports/chartBlock';
import { ChartReportScreen, type Criteria, queryOf } from '../reports/chartReportScreen';
import { filteredBy } from '../reports/reportScreen';
import { main } from '../shell/main';
import { type StatusType, statusClassOf } from './ClaimStatusTypeList';
import type { ClaimData } from './claimDisplay';
import { describeClaimRow } from './claimRow';

type Query = Rec<'ClaimsList'>;

const RESENDS = 3;
const INCOMPLETE = '%stringz_loading_failed%';

/** The id of each switch, which is also its name among the settings, and the class of the cells that it shows. */
const SWITCHED_COLUMNS = {
  claims_list_show_payments: 'tmp_paid_class',
  claims_list_show_outstanding: 'tmp_liable_class',
};

const isOn = (setting: string) => main.uiSettings[setting] !== false;

/** The claims of a period, one to a row, with what each has been paid and still owes. */
export class ClaimsList extends ChartReportScreen {
  readonly handleDoSelectClaimsList = answerRow;
  protected readonly prefix = 'claims_list';

  private requested: Partial<Criteria> = {};
  /** How many claims stand in the list. */
  private listed = 0;
  /** How many of them pass the filters. */
  private passing = 0;
  /** All claims of the search stand in the list. Before that, none can be said to pass the filters. */
  private isWhole = false;
  /** The status filter, which holds for later searches and visits too. */
  private status: StatusType | null = null;

  handleSetView({ el, claimsList }: { el: HTMLElement; claimsList?: Partial<Criteria> }, cb?: () => void): void {
    const { wrapper, content } = views.ClaimsList;
    const markup = fill(wrapper, { 'app-logo': views.Image.logoOrbentaPng, 'claimslist-content': content });
    const isFromTracker = main.navigation.cache.previousController === 'ClaimsTracker';
    this.requested = isFromTracker ? controller('ClaimsTracker').getHandOver() : (claimsList ?? {});
    this.setViewScreen(el, markup, this.requested, () => this.handleDoClaimsListUi());
    leadDown(this.textFilter, () => this.part('result'));
    for (const id of Object.keys(SWITCHED_COLUMNS)) setSwitch(find<HTMLInputElement>(el, `#${id}`), isOn(id));
    cb?.();
  }

  handleDoClaimsListView(): void {
    controller('App').init('ClaimsList');
  }

  /** Only the tracker's menu leads here. */
  handleGoBack(): void {
    controller('App').init('ClaimsTracker', { claimsTracker: { ...this.requested, ...this.filters } });
  }

  handleDoClaimsListUi(): void {
    const criteria = this.readCriteria();
    if (criteria) this.handleClaimsListReq(criteria);
  }

  /** Asks whether there is any claim, and then for all of them. */
  handleClaimsListReq(criteria: Criteria): void {
    this.requested = criteria;
    this.listed = 0;
    this.passing = 0;
    this.isWhole = false;
    this.setViewRequested(criteria);
    hide(this.part('filter'), this.part('display'));
    controller('ClaimStatusTypeList').removeViewError(this.part('nomatch'));
    this.textFilter.value = '';
    // A new element each time, which drops the late answers of the search before.
    draw(this.part('result'), views.ClaimsList.contentList);
    const el = find(this.part('result'), '#claimslist');

    const query = queryOf('claims_list', criteria);
    const onAnswer = ({ claims_list_results: sample }: Query) => {
      if (sample?.length) this.handleClaimsListPagesReq(el, Store.ClaimsList(query));
      else this.setViewOutcome(false);
    };
    const check = Store.ClaimsList({ ...query, claims_list_ctx_data: true });
    this.getClaimsList(check, underOverlay(blockAnswer(el, onAnswer)));
  }

  setViewListGrid(el: HTMLElement, claims: ClaimData[], append: boolean): void {
    const { listItemGrid: item, listHeadingsGrid: headings } = views.ClaimsList;
    const table = { rows: claims, displayOf: describeClaimRow, item, headings, append };
    const drawn = drawTable(el, table, (claim) => this.openClaim(claim));
    this.setViewColumns(drawn);
    this.listed += claims.length;
    this.setViewPassing(this.passing + this.filterRows(drawn));
  }

  handleDoUpdateViewsUi({ id, checked }: HTMLInputElement): void {
    main.uiSettings[id] = checked;
    this.setViewColumns(this.part('result'));
  }

  liveSearchClaimsUi(): void {
    this.setViewPassing(this.filterRows(this.part('result')));
  }

  handleDoEmailClaimsListUi(): void {
    this.askRecipient((recipient) => this.handleDoEmailClaimsList(recipient));
  }

  handleDoEmailClaimsList(recipient: string): void {
    this.emailReport(recipient, 'claimslist');
  }

  handleDoPrintClaimsListUi(): void {
    this.printReport();
  }

  private get textFilter(): HTMLInputElement {
    return find(this.part('filter'), 'input');
  }

  /** A number is often pasted with a blank behind it. */
  private get wantedText(): string {
    return this.textFilter.value.trim();
  }

  private openClaim(claim: ClaimData): void {
    const claimsList = this.requested;
    const reopen = () => controller('App').init('ClaimsList', { claimsList });
    controller('Claim').handleDoOpenClaimSetView(claim, (_error, bill) => {
      if (bill) reopen();
      else controller('App').init('Claims', { claims: claim, cb: reopen });
    });
  }

  private handleClaimsListPagesReq(el: HTMLElement, query: Query): void {
    const request = (offset: number, cb: Callback<Query>, resends = RESENDS) =>
      this.getClaimsList(Store.ClaimsList({ ...query, claims_list_current_ctx: offset }), (error, answer) => {
        if (answer) cb(null, answer);
        else if (resends > 0 && el.isConnected) request(offset, cb, resends - 1);
        else cb(error || wording(INCOMPLETE), null);
      });
    everyPage(el, {
      request,
      rowsOf: (answer: Query) => answer.claims_list_results,
      onPage: (claims, offset) => {
        this.setViewListGrid(el, claims, offset > 0);
        if (offset === 0) this.setViewFilters();
      },
      onDone: (total) => {
        this.isWhole = total > 0;
        this.setViewPassing(this.passing);
        this.setViewOutcome(total > 0);
      },
    });
  }

  private setViewFilters(): void {
    this.setViewHeadings(true);
    show(this.part('filter'), this.part('display'));
    const el = find(this.part('filter'), '#filter-status-output');
    const select = controller('ClaimStatusTypeList');
    const onDrawn = () => select.handleUpdateViewSelect(el, this.status);
    select.handleSetViewSelect({ el, onDrawn }, (_error, status) => {
      this.status = status;
      this.liveSearchClaimsUi();
    });
  }

  /** Shows the rows that have the chosen status and hold the typed text. Answers how many they are. */
  private filterRows(within: Element): number {
    const statusClass = this.status && statusClassOf(this.status.claim_status_type_code);
    const text = this.wantedText;
    let passing = 0;
    for (const row of findAll(within, '.table-list-item-block')) {
      const passes = (!statusClass || row.classList.contains(statusClass)) && shownText(row).includes(text);
      toggle(row, passes);
      if (passes) passing++;
    }
    return passing;
  }

  /** The headings name the filters, so that a printed part of the list is not taken for the whole. */
  private setViewPassing(passing: number): void {
    this.passing = passing;
    const text = this.wantedText;
    const filtered = filteredBy(this.status?.claim_status_type_description, text && `"${text}"`);
    this.setViewSubject({ filtered: filtered && `${filtered}: ${passing} / ${this.listed}` });
    const select = controller('ClaimStatusTypeList');
    select.removeViewError(this.part('nomatch'));
    if (this.isWhole && passing === 0) select.setViewError(this.part('nomatch'));
  }

  private setViewColumns(within: Element): void {
    for (const [setting, cellClass] of Object.entries(SWITCHED_COLUMNS)) {
      for (const cell of findAll(within, `.${cellClass}`)) toggle(cell, isOn(setting));
    }
  }
}
