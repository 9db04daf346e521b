import type { Callback, Id } from '../../models';
import type { ResponseLine } from '../../models/claims/lines';
import { find } from '../../toolkit';
import {
  bound,
  Controller,
  controller,
  draw,
  latest,
  newController,
  orReport,
  Store,
  underOverlay,
  unlessGoneOn,
  wording,
  workingCopy,
  wrapped,
} from '../../utils';
import { inCents } from '../../utils/money';
import { views } from '../../views';
import { isDeletedLine } from '../bills/storedBill';
import { nextHost } from '../core/nextHost';
import { setViewOffers } from './claimControls';
import { accountRefOf, type ClaimData, describeClaim, patientNameOf } from './claimDisplay';
import { offersOfClaim } from './offeredActions';

/** The claim that was drawn last. Only its view writes it. */
export const claimSession = workingCopy('Claims');

const NOT_FOUND = '%stringz_claims_notfound%';

interface Drawing {
  el: HTMLElement;
  claims: ClaimData;
  /** Runs once a line has been changed, in place of the view's own reload. */
  onChanged?(): void;
}

interface ScreenArguments {
  el: HTMLElement;
  claims?: ClaimData;
  /** The way back. */
  cb?(): void;
}

/** One claim with the scheme's answer to its lines: inside the claim screen, or as a screen of its own. */
export class Claims extends Controller {
  private drawing?: Drawing & { cb?: Callback<ClaimData> };
  private wayBack?: () => void;

  handleSetViewQov({ el, claims, cb: wayBack }: ScreenArguments, cb?: () => void): void {
    if (!claims) return controller('App').initEarlierScreen();
    this.wayBack = wayBack;
    draw(el, views.Claims.contentScreen);
    controller('App').setViewPatient({ name: patientNameOf(claims), reference: accountRefOf(claims) });
    const controls = find(el, '#claims-controls');
    this.handleSetView({ el: find(el, '#claims-view'), claims }, (_, claim) => {
      if (claim) setViewOffers(controls, offersOfClaim(claim));
    });
    cb?.();
  }

  handleGoBack(): void {
    if (this.wayBack) this.wayBack();
    else controller('App').initEarlierScreen();
  }

  /** The way back from an action that was opened as a screen. A claim that it has changed is read again. */
  handleReopen(isChanged: boolean): void {
    const claims = claimSession.read();
    const { wayBack = () => controller('App').initEarlierScreen() } = this;
    if (isChanged) this.handleDoOpenClaim(claims?.Uniqueid, wayBack);
    else controller('App').init('Claims', { claims, cb: wayBack });
  }

  /** `cb` gets the claim at once, and again with `claims_item` when all its lines have come. */
  handleSetView(drawing: Drawing, cb?: Callback<ClaimData>): void {
    const { el, claims } = drawing;
    this.drawing = { ...drawing, cb };
    const view = wrapped(views.Claims);
    draw(el, this.setViewModel({ view, data: claims }));
    this.setClaimsSession(claims);
    this.handleSetViewBillItems();
    cb?.(null, claims);
  }

  /** Fetches the claim and draws it. One that could not be read leaves a note in its place. */
  handleDoOpenClaimSetView(
    { Uniqueid, ...drawing }: Omit<Drawing, 'claims'> & { Uniqueid?: Id },
    cb: Callback<ClaimData>,
  ): void {
    const { el } = drawing;
    const onFailure = (error: string) => {
      controller('Loading').setViewFailure(el);
      cb(error, null);
    };
    this.drawing = undefined;
    el.replaceChildren();
    const onAnswer = orReport<ClaimData>(
      (claims) => claims && this.handleSetView({ ...drawing, claims }, cb),
      onFailure,
    );
    this.fetchClaim(Uniqueid, latest(el, onAnswer));
  }

  /** Opens the claim as a screen of its own. `cb` is its way back, and also hears of a failure. */
  handleDoOpenClaim(Uniqueid: Id | undefined, cb?: (error?: string) => void): void {
    const open = (claims: ClaimData | null) => controller('App').init('Claims', { claims, cb: cb && (() => cb()) });
    this.fetchClaim(Uniqueid, unlessGoneOn(orReport(open, cb)));
  }

  handleSetViewBillItems(): void {
    const { drawing } = this;
    if (!drawing) return;
    const el = this.newPlaceForLines(drawing);
    const list = newController('ResponseItemsList');
    const onDrawn = (claims_item: ResponseLine[]) => {
      const withLines = { ...drawing.claims, claims_item };
      list.setViewListTotals(el, claims_item);
      draw(find(drawing.el, '#claims-totals'), views.Claims.totals, describeClaim(withLines));
      this.setClaimsSession(withLines);
      drawing.cb?.(null, withLines);
    };
    const responseItemsList = { response_items_list_unique_id: drawing.claims.Uniqueid };
    list.handleSetView({ el, responseItemsList, onDrawn }, (_, line) => this.setViewLineOptions(line));
  }

  handleSetViewBillItemsDetailed(): void {
    if (!this.drawing) return;
    const billItemAuditList = { bill_item_audit_list_claim_unique_id: this.drawing.claims.Uniqueid };
    newController('BillItemAuditList').handleSetView(
      { el: this.newPlaceForLines(this.drawing), billItemAuditList },
      (_, line) => this.setViewLineOptions(line),
    );
  }

  setViewModel({ view, data }: { view: string; data: ClaimData }): string {
    return bound(view, describeClaim(data));
  }

  handleDoPrintUi(): void {
    const claims = claimSession.read();
    if (claims) controller('ReportClaimsStatement').setViewOptionMenu({ claims });
  }

  handleDoPrintSickNoteUi(): void {
    const claims = claimSession.read();
    if (claims) controller('ReportClaimsSickNote').handleSetViewPrint({ claims });
  }

  handleDoEditClaimUi(): void {
    controller('App').init('ClaimsEdit');
  }

  handleDoReverseClaimUi(): void {
    controller('App').init('ClaimsReverse');
  }

  getClaimsSession(cb: Callback<ClaimData>): void {
    cb(null, claimSession.read() ?? null);
  }

  setClaimsSession(claim: ClaimData): void {
    claimSession.write(claim);
  }

  /** An answer without the claim is a failure too. */
  private fetchClaim(Uniqueid: Id | undefined, cb: Callback<ClaimData>): void {
    const onAnswer: Callback<ClaimData[]> = (error, claims) => {
      if (claims?.[0]) cb(null, claims[0]);
      else cb(error || wording(NOT_FOUND), null);
    };
    this.getClaims(Store.Claims({ Uniqueid }), underOverlay(onAnswer));
  }

  private newPlaceForLines({ el }: Drawing): HTMLElement {
    return nextHost(find(el, '#claims-responseitemslist'));
  }

  private setViewLineOptions(line: Omit<ResponseLine, 'bill_item_diagnosis'>): void {
    const { drawing } = this;
    // All that its menu does is told to the server by the line's id.
    if (!drawing || !line.bill_item_id) return;
    const reload = () => {
      if (drawing.el.isConnected) (drawing.onChanged ?? (() => this.handleReloadClaim()))();
    };
    const onAction = (_error: null, _line: unknown, action: string) => {
      if (action === 'delete era') controller('EraHideNew').handleDoHideEra(line, reload);
      else controller('BillItemDelete').handleDoLineAction(line, action, 'claims', reload);
    };
    const { contentOptionsBill, contentOptionsClaims } = views.BillItem;
    const isDeleted = isDeletedLine(line);
    const template = inCents(line.bill_item_era_total) && !isDeleted ? contentOptionsClaims : contentOptionsBill;
    const hidden = isDeleted ? '#billitem-btn-delete' : '#billitem-btn-undelete';
    const named = { bill_item_code: line.tariff_code || line.Nappi_code, bill_item_name: line.Item_description };
    controller('BillItem').setViewOptionMenu(named, onAction, template, undefined, hidden);
  }

  /** After a failure the view stays, with a note that it is not up to date. */
  private handleReloadClaim(): void {
    const { drawing } = this;
    if (!drawing) return;
    const redraw = (claims: ClaimData | null) => claims && this.handleSetView({ ...drawing, claims }, drawing.cb);
    const onFailure = () => controller('Loading').setViewFailure(drawing.el);
    this.fetchClaim(drawing.claims.Uniqueid, latest(drawing.el, orReport(redraw, onFailure)));
  }
}
