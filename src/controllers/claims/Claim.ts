import type { Callback } from '../../models';
import { find, hide, setSwitch, show, toggle } from '../../toolkit';
import {
  awaited,
  Controller,
  controller,
  draw,
  latest,
  newController,
  orReport,
  reportProblem,
  Store,
  underOverlay,
  wrapped,
} from '../../utils';
import { views } from '../../views';
import { setViewPerson } from '../accounts/openAccount';
import { offersAnything } from '../bills/payOffer';
import { billSession, hasClaim, type StoredBill } from '../bills/storedBill';
import { main } from '../shell/main';
import { claimSession } from './Claims';
import { setViewOffers } from './claimControls';
import type { ClaimData } from './claimDisplay';
import { type Offers, offersOfBill, offersOfClaim } from './offeredActions';

type WayBack = (error: string | null, bill: StoredBill | null) => void;

/** To where the user stood before this screen. */
function wayBackToOpener(): WayBack {
  const opener = main.navigation.cache.previousController;
  return () => {
    const account = controller('Account').getOpenAccount();
    if (opener === 'EdiLog') controller('EdiLog').handleReturn();
    else if (opener === 'Account') controller('App').init('Account', { account, state: 'AccountHistory' });
    else controller('App').init();
  };
}

function orNotFound(onBill: (bill: StoredBill) => void, onMissing?: () => void) {
  return (bill: StoredBill | null) => {
    if (bill?.bill_bill) return onBill(bill);
    reportProblem('%stringz_claims_notfound%');
    onMissing?.();
  };
}

/** The screen of one stored bill, shown as a claim if it has become one. It owns what its actions act on. */
export class Claim extends Controller {
  cache: {
    el?: HTMLElement;
    cbBack?: WayBack;
    bill?: StoredBill;
    /** In the claim layout, once it has been read. Its `claims_item` follows when all lines have come. */
    claim?: ClaimData;
    /** The bill has changed on the server, and has not been read again yet. */
    isOutdated?: boolean;
  } = {};

  handleSetViewQov(
    { el, bill, cbBack }: { el: HTMLElement; bill?: StoredBill; cbBack?: WayBack },
    cb?: () => void,
  ): void {
    claimSession.clear();
    billSession.clear();
    if (!bill?.bill_bill) return controller('App').init();
    const isReturn =
      main.navigation.cache.previousController === 'Claim' &&
      bill.bill_bill.bill_uuid === this.cache.bill?.bill_bill?.bill_uuid;
    const wayBack = cbBack ?? (isReturn ? this.cache.cbBack : wayBackToOpener());
    this.cache = { el, cbBack: wayBack, bill: Store.sterilize('Bill', bill) };

    draw(el, wrapped(views.Claim));
    setViewPerson(bill.bill_person, bill.bill_account?.account_uuid);
    cb?.();
  }

  handleSetViewClaimInfo(): void {
    const { el, bill, isOutdated } = this.cache;
    if (!el || !bill) return;
    const { contentControlsClaim, contentControlsBill } = views.Claim;
    const [claimView, billView, controls] = [
      find(el, '#claim-claims'),
      find(el, '#claim-bill'),
      find(el, '#claim-controls'),
    ];
    this.cache.claim = undefined;
    claimSession.clear();
    hide(controls, find(el, '#claim-toggle'));
    toggle(claimView, hasClaim(bill));
    toggle(billView, !hasClaim(bill));
    draw(controls, hasClaim(bill) ? contentControlsClaim : contentControlsBill);
    if (isOutdated) this.setViewAfresh(hasClaim(bill) ? claimView : billView);
    else if (hasClaim(bill)) this.setViewClaim(claimView, bill);
    else this.setViewBill(billView, bill);
  }

  /** For a row of the claims list. `cb` is the way back, or hears at once that the claim has no stored bill. */
  handleDoOpenClaimSetView({ Uniqueid }: ClaimData, cb: WayBack): void {
    const open = (bills: StoredBill[] | null) => {
      if (bills?.[0]?.bill_bill) controller('App').init('Claim', { bill: bills[0], cbBack: cb });
      else cb('nothingfound', null);
    };
    const query = Store.Bill({ bill_claim_uuid: Uniqueid?.toString() });
    controller('Bill').getBill(query, awaited(open));
  }

  /** The way back from a screen that may have changed what the bill owes. */
  handleReopen(): void {
    const open = (bill: StoredBill) => controller('App').init('Claim', { bill, cbBack: this.cache.cbBack });
    this.readBillAgain(awaited(orNotFound(open)));
  }

  /** After an action, or a change to a line. The old figures and buttons go at once, whether or not the new ones can be read. */
  handleRefresh(): void {
    this.cache.isOutdated = true;
    this.handleSetViewClaimInfo();
  }

  handleGoBack(): void {
    this.cache.cbBack?.(null, this.cache.bill ?? null);
  }

  handleDoDetailedView({ checked }: HTMLInputElement): void {
    const view = controller(this.cache.claim ? 'Claims' : 'Bill');
    if (checked) view.handleSetViewBillItemsDetailed();
    else view.handleSetViewBillItems();
  }

  handleDoClaimReverseUi(): void {
    newController('ClaimsReverse').handleSetViewQov();
  }

  handleDoClaimEditUi(): void {
    newController('ClaimsEdit').handleSetViewQov();
  }

  handleDoClaimDeleteUi(): void {
    newController('ClaimsDelete').handleSetViewQov();
  }

  handleDoClaimUndeleteUi(): void {
    newController('ClaimsUndelete').handleSetViewQov();
  }

  handleDoClaimResubmitUi(): void {
    newController('ClaimsResubmit').handleSetViewQov();
  }

  handleDoBillArchiveUi(): void {
    newController('BillArchive').handleSetViewQov({ bill: this.onShow });
  }

  handleDoBillUnarchiveUi(): void {
    newController('BillUnarchive').handleSetViewQov({ bill: this.onShow });
  }

  handleDoBillDeleteUi(): void {
    newController('BillDelete').handleSetViewQov({ bill: this.onShow });
  }

  handleDoBillUndeleteUi(): void {
    newController('BillUndelete').handleSetViewQov({ bill: this.onShow });
  }

  handleDoBillPayUi(type: 'Claims' | 'Bill'): void {
    const { bill, claim } = this.cache;
    controller('BillPay').handleSetViewQov({ type, bill, claim });
  }

  handleDoClaimJournalUi(): void {
    controller('ClaimsJournal').handleSetViewQov({ bill: this.cache.bill });
  }

  handleDoClaimFinancialMovementUi(): void {
    const { claim } = this.cache;
    if (claim) controller('App').init('FinancialMovement', { financialMovement: { financial_movement_claims: claim } });
  }

  handleDoClaimRepeatUi(): void {
    const { bill, claim } = this.cache;
    if (claim) controller('ClaimsRepeat').hanldeRepeatClaim(claim);
    else if (bill) controller('BillRepeat').hanldeRepeatBill(bill);
  }

  handleDoClaimStatementUi(view: 'Claims' | 'Bill'): void {
    controller(view).handleDoPrintUi();
  }

  handleDoSickNoteUi(view: 'Claims' | 'Bill'): void {
    controller(view).handleDoPrintSickNoteUi();
  }

  handleDoOpenAccountUi(): void {
    const { bill_account: account, bill_person: patient } = this.cache.bill ?? {};
    if (account) controller('Account').handleOpenAccount({ account, personId: patient?.person_id });
  }

  /** Nothing while a claim has not been read. */
  private get onShow(): ClaimData | StoredBill | undefined {
    const { bill, claim } = this.cache;
    return bill && hasClaim(bill) ? claim : bill;
  }

  private setViewAfresh(el: HTMLElement): void {
    el.replaceChildren();
    const onBill = (bill: StoredBill) => {
      this.cache = { ...this.cache, bill, isOutdated: false };
      this.handleSetViewClaimInfo();
    };
    const onFailure = () => controller('Loading').setViewFailure(el);
    this.readBillAgain(underOverlay(latest(el, orReport(orNotFound(onBill, onFailure), onFailure))));
  }

  private setViewClaim(el: HTMLElement, bill: StoredBill): void {
    // Not the claim alone: what a payment offers is read from the bill too.
    const onChanged = () => this.handleRefresh();
    const onClaim: Callback<ClaimData> = (_error, claim) => {
      if (!claim) return;
      const offers = offersOfClaim(claim);
      if (!this.cache.claim) this.setViewControls(offers);
      this.cache.claim = claim;
      // A bill that was opened from its submission may not know by what it is asked for, paid and journalled.
      const { bill_id = bill.bill_bill?.bill_id, bill_uuid = bill.bill_bill?.bill_uuid } = claim;
      this.cache.bill = { ...bill, bill_bill: { ...bill.bill_bill, bill_id, bill_uuid } };
      this.setViewPay(offers);
    };
    const Uniqueid = bill.bill_claim?.Uniqueid || bill.bill_claim?.claim_uuid;
    newController('Claims').handleDoOpenClaimSetView({ el, Uniqueid, onChanged }, onClaim);
  }

  private setViewBill(el: HTMLElement, bill: StoredBill): void {
    newController('Bill').handleSetView({ el, bill, onChanged: () => this.handleRefresh() }, (_error, withLines) => {
      this.cache.bill = withLines ?? billSession.read() ?? bill;
      const offers = offersOfBill(bill);
      if (!withLines) this.setViewControls(offers);
      this.setViewPay(offers);
    });
  }

  /** For a view that has just been drawn, and so shows its plain lines. */
  private setViewControls(offers: Offers): void {
    const { el } = this.cache;
    if (!el) return;
    const controls = find(el, '#claim-controls');
    setViewOffers(controls, { ...offers, account: true });
    show(controls, find(el, '#claim-toggle'));
    setSwitch(find<HTMLInputElement>(el, '#claim_detailed'), false);
  }

  /** Also once the lines have come, which tell best who still owes. */
  private setViewPay({ pay }: Offers): void {
    const { el, bill, claim } = this.cache;
    if (!el || !bill) return;
    const type = claim ? 'Claims' : 'Bill';
    toggle(find(el, `#${type.toLowerCase()}_pay`), !!pay && offersAnything({ type, bill, claim }));
  }

  private readBillAgain(cb: Callback<StoredBill>): void {
    controller('Bill').getBillAgain(this.cache.bill?.bill_bill?.bill_uuid, cb);
  }
}
