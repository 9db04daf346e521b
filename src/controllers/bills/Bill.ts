import type { Callback, Id, Rec } from '../../models';
import type { StoredLine } from '../../models/bills/lines';
import { find } from '../../toolkit';
import {
  awaited,
  bound,
  Controller,
  controller,
  draw,
  isSameId,
  latest,
  orReport,
  reportProblem,
  Store,
  underOverlay,
  wrapped,
} from '../../utils';
import { views } from '../../views';
import { setViewPerson } from '../accounts/openAccount';
import { setViewOffers } from '../claims/claimControls';
import { offersOfBill } from '../claims/offeredActions';
import { findRow, type Pages } from '../core/freshEdit';
import { nextHost } from '../core/nextHost';
import { isStoredLine } from './BillItemAuditList';
import type { CopyAction } from './billCopy';
import { describeHeading } from './billHeading';
import { asStored, billSession, convertBillNewToBill, type ListRow, type StoredBill } from './storedBill';

/** Called without arguments once the heading is drawn, and with the bill and its lines once those are. */
type ViewCallback = (error?: null, bill?: StoredBill) => void;

interface View {
  el: HTMLElement;
  bill: StoredBill;
  /** Runs once a line has been changed, in place of the view's own reload. */
  onChanged?(): void;
  cb?: ViewCallback;
}

const newPlaceForLines = (view: View) => nextHost(find(view.el, '#bill-billitem'));

/** The callback of a read that opens the claim screen. `cb` hears only of a failure. */
function claimAnswer(cb?: Callback<never>): Callback<StoredBill> {
  const open = (bill: StoredBill | null) => {
    if (bill) controller('App').init('Claim', { bill });
    else reportProblem('%stringz_bill_unreadable%');
  };
  return awaited(open, (error) => cb?.(error, null));
}

/** One stored bill: its heading and its lines, inside the claim screen or as a screen of its own. */
export class Bill extends Controller {
  readonly convertBillNewToBill = convertBillNewToBill;
  private view?: View;
  private goBack?: () => void;
  private onCopy?: (action: CopyAction) => void;

  /** `cb` among the arguments is the way back. */
  handleSetViewQov({ el, bill, cb }: { el: HTMLElement; bill?: StoredBill; cb?(): void }): void {
    if (!bill) return controller('App').init();
    this.goBack = cb;
    draw(el, views.Bill.contentScreen);
    setViewPerson(bill.bill_person, bill.bill_account?.account_uuid);
    setViewOffers(find(el, '#bill-controls'), offersOfBill(bill));
    this.handleSetView({ el: find(el, '#bill-screen'), bill });
  }

  handleGoBack(): void {
    const { bill_account: account, bill_person: patient } = this.view?.bill ?? {};
    if (this.goBack) this.goBack();
    else if (account) controller('Account').handleOpenAccount({ account, personId: patient?.person_id });
    else controller('App').init();
  }

  /** The way back from an action that was opened as a screen. A bill that it has changed may be a claim by now. */
  handleReopen(isChanged: boolean): void {
    const bill = billSession.read();
    if (isChanged && bill?.bill_uuid)
      this.getBillAgain(
        bill.bill_uuid,
        claimAnswer(() => this.handleGoBack()),
      );
    else controller('App').init('Bill', { bill, cb: this.goBack });
  }

  handleSetView({ el, bill, onChanged }: Omit<View, 'cb'>, cb?: ViewCallback): void {
    this.view = { el, cb, onChanged, bill: { ...bill, bill_uuid: bill.bill_uuid ?? bill.bill_bill?.bill_uuid } };
    draw(el, this.setViewModel({ view: wrapped(views.Bill), data: bill }));
    billSession.write(this.view.bill);
    this.handleSetViewBillItems();
    cb?.();
  }

  handleSetViewBillItems(): void {
    const { view } = this;
    if (!view) return;
    const onDrawn = (bill_item: StoredLine[], list: HTMLElement) => {
      controller('BillItemList').setViewListTotals(list, bill_item);
      view.bill = { ...view.bill, bill_item };
      billSession.write(view.bill);
      view.cb?.(null, view.bill);
    };
    const billItemList = { bill_item_list_bill_uuid: view.bill.bill_uuid };
    controller('BillItemList').handleSetView({ el: newPlaceForLines(view), billItemList, onDrawn }, (_, line) =>
      this.setViewLineOptions(view, line),
    );
  }

  handleSetViewBillItemsDetailed(): void {
    const { view } = this;
    if (!view) return;
    const billItemAuditList = {
      bill_item_audit_list_bill_unique_id: view.bill.bill_uuid,
      bill_item_audit_list_skip_lazy: true,
    };
    controller('BillItemAuditList').handleSetView({ el: newPlaceForLines(view), billItemAuditList }, (_, line) => {
      if (isStoredLine(line)) this.setViewLineOptions(view, line);
    });
  }

  /** The template, bound from the bill and its heading's display fields. */
  setViewModel({ view, data }: { view: string; data: StoredBill }): string {
    return bound(view, describeHeading(data));
  }

  /** Offers to copy a stored bill or a draft. */
  setViewOptionMenu(row: ListRow, onCopy: (action: CopyAction) => void): void {
    this.onCopy = onCopy;
    controller('Lightbox').setViewFullscreen(
      this.setViewModel({ view: views.Bill.contentOptions, data: asStored(row) }),
    );
  }

  handleDoCopyHeaderUi(): void {
    this.copy('copy header');
  }

  handleDoCopyFullClaimUi(): void {
    this.copy('copy');
  }

  handleDoGoBackUi(): void {
    controller('Lightbox').removeViewFullscreen();
  }

  /** Opens the claim screen for a bill of which only the uuid is known. `cb` hears only of a failure. */
  handleDoOpenBill(bill_uuid: string, cb?: Callback<never>): void {
    const answer = claimAnswer(cb);
    this.getBill(Store.Bill({ bill_uuid }), (error, bills) => answer(error, bills?.[0] ?? null));
  }

  handleDoPrintUi(): void {
    if (this.view?.el.isConnected) controller('ReportBillStatement').setViewOptionMenu({ bill: this.view.bill });
  }

  handleDoPrintSickNoteUi(): void {
    if (this.view?.el.isConnected) controller('ReportBillSickNote').handleSetViewPrint({ bill: this.view.bill });
  }

  handleDoDeleteUi(): void {
    controller('App').init('BillDelete');
  }

  handleDoResubmitUi(): void {
    controller('App').init('ClaimsResubmit');
  }

  /** Answers at once, with the bill that was shown last or with nothing. */
  getBillSession(cb: Callback<StoredBill>): void {
    cb(null, billSession.read() ?? null);
  }

  /** For a bill that has just been changed: `getBill` need not know one that is deleted or archived. */
  getBillAgain(bill_list_bill_uuid: string | undefined, cb: Callback<StoredBill>): void {
    const query = Store.BillList({ bill_list_bill_uuid, bill_list_current_ctx: 0, bill_list_delete: true });
    controller('BillList').getBillList(query, (error, answer) => cb(error, answer?.bill_list_results?.[0] ?? null));
  }

  /** The account's bill with that number, or nothing. */
  getBillOf(bill_list_account_uuid: string | undefined, number: Id | undefined, cb: Callback<StoredBill>): void {
    const list: Pages<Rec<'BillList'>, StoredBill> = {
      request: (bill_list_current_ctx, done) =>
        controller('BillList').getBillList(Store.BillList({ bill_list_account_uuid, bill_list_current_ctx }), done),
      rowsOf: (answer) => answer.bill_list_results,
    };
    findRow(list, (bill) => isSameId(bill.bill_bill?.bill_id, number), cb);
  }

  private setViewLineOptions(view: View, line: StoredLine): void {
    controller('BillItemDelete').setViewLineOptions(line, view.onChanged ?? (() => this.reloadBill(view)));
  }

  private reloadBill(view: View): void {
    const show = (bill: StoredBill | null) => {
      if (bill) this.handleSetView({ el: view.el, bill }, view.cb);
    };
    const onFailure = () => controller('Loading').setViewFailure(view.el);
    this.getBillAgain(view.bill.bill_uuid, underOverlay(latest(view.el, orReport(show, onFailure))));
  }

  private copy(action: CopyAction): void {
    if (!controller('UserPrivilege').allows('Claim', 'EDIT')) return;
    this.handleDoGoBackUi();
    this.onCopy?.(action);
  }
}
