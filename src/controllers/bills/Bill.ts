import type { Callback, Data, Rec } from '../../models';
import { withoutLocation } from '../../models/accounts/reference';
import type { StoredLine } from '../../models/bills/lines';
import { find } from '../../toolkit';
import {
  bindDataToUi,
  Controller,
  controller,
  copyOf,
  draw,
  fill,
  findOperation,
  latest,
  onThisScreen,
  orReport,
  Store,
  underOverlay,
  utils,
} from '../../utils';
import { views } from '../../views';
import { isStoredLine } from './BillItemAuditList';
import type { CopyAction } from './billCopy';
import { describeHeading } from './billHeading';
import { asStored, billSession, convertBillNewToBill, type ListRow, type StoredBill } from './storedBill';

/** Called without arguments once the heading is drawn, and with the bill and its lines once those are. */
type ViewCallback = (error?: null, bill?: StoredBill) => void;

interface View {
  el: HTMLElement;
  bill: StoredBill;
  cb?: ViewCallback;
  /** The lines show with the money that was booked against them. */
  isDetailed?: boolean;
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
    controller('App').setViewPatient({
      name: controller('Person').getPersonFullName(bill.bill_person),
      reference: withoutLocation(bill.bill_account?.account_uuid),
    });
    this.handleSetView({ el: find(el, '#bill-screen'), bill });
  }

  handleGoBack(): void {
    const { bill_account: account, bill_person: patient } = this.view?.bill ?? {};
    if (this.goBack) this.goBack();
    else if (account) controller('Account').handleOpenAccount({ account, personId: patient?.person_id });
    else controller('App').init();
  }

  handleSetView({ el, bill }: { el: HTMLElement; bill: StoredBill }, cb?: ViewCallback): void {
    this.setView({ el, bill, cb });
  }

  handleSetViewBillItems(): void {
    if (this.view) this.setViewLines(this.view, false);
  }

  handleSetViewBillItemsDetailed(): void {
    if (this.view) this.setViewLines(this.view, true);
  }

  /** The template, bound from the bill and its heading's display fields. */
  setViewModel({ view, data }: { view: string; data: StoredBill }): string {
    return bindDataToUi(view, copyOf(describeHeading(data)));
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
    const open = (bills: StoredBill[] | null) => {
      if (bills?.[0]) controller('App').init('Claim', { bill: bills[0] });
      else utils.error.setViewError(utils.stringz.get('%stringz_bill_unreadable%') ?? '');
    };
    this.getBill(Store.Bill({ bill_uuid }), underOverlay(onThisScreen(orReport(open, (error) => cb?.(error, null)))));
  }

  handleDoPrintUi(): void {
    this.handOver('ReportBillStatement', 'setViewOptionMenu');
  }

  handleDoPrintSickNoteUi(): void {
    this.handOver('ReportBillSickNote', 'handleSetViewPrint');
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

  /** Asked by `bill_uuid` or `bill_claim_uuid`, and answered as a list of one. */
  getBill(record: Rec<'Bill'>, cb: Callback<Rec<'Bill'>[]>): void {
    record.get(record, (error, answer) => cb(error, answer && [answer].flat()));
  }

  private setView(given: View): void {
    const { el, bill, cb } = given;
    const view = { ...given, bill: { ...bill, bill_uuid: bill.bill_uuid ?? bill.bill_bill?.bill_uuid } };
    this.view = view;
    draw(el, this.setViewModel({ view: fill(views.Bill.wrapper, { 'bill-content': views.Bill.content }), data: bill }));
    billSession.write(view.bill);
    this.setViewLines(view, !!view.isDetailed);
    cb?.();
  }

  /** Each drawing has an element of its own, which drops the late answer of the one before. */
  private setViewLines(view: View, isDetailed: boolean): void {
    view.isDetailed = isDetailed;
    const el = document.createElement('div');
    find(view.el, '#bill-billitem').replaceChildren(el);
    const uuid = view.bill.bill_uuid;
    const onLine = (line: StoredLine) =>
      controller('BillItemDelete').setViewLineOptions(line, () => this.reloadBill(view));
    const keep = (bill_item: StoredLine[]) => {
      view.bill = { ...view.bill, bill_item };
      billSession.write(view.bill);
      view.cb?.(null, view.bill);
    };

    if (isDetailed) {
      const billItemAuditList = { bill_item_audit_list_bill_unique_id: uuid, bill_item_audit_list_skip_lazy: true };
      controller('BillItemAuditList').handleSetView(
        { el, billItemAuditList, onDrawn: (lines) => keep(lines.filter(isStoredLine)) },
        (_, line) => isStoredLine(line) && onLine(line),
      );
      return;
    }
    const onDrawn = (lines: StoredLine[], list: HTMLElement) => {
      controller('BillItemList').setViewListTotals(list, lines);
      keep(lines);
    };
    const billItemList = { bill_item_list_bill_uuid: uuid };
    controller('BillItemList').handleSetView({ el, billItemList, onDrawn }, (_, line) => onLine(line));
  }

  private reloadBill(view: View): void {
    const query = { bill_list_bill_uuid: view.bill.bill_uuid, bill_list_current_ctx: 0, bill_list_delete: true };
    const show = (answer: Data<'BillList'> | null) => {
      const [bill] = answer?.bill_list_results ?? [];
      if (bill) this.setView({ ...view, bill });
    };
    controller('BillList').getBillList(Store.BillList(query), underOverlay(latest(view.el, orReport(show))));
  }

  private copy(action: CopyAction): void {
    if (!controller('UserPrivilege').allows('Claim', 'EDIT')) return;
    this.handleDoGoBackUi();
    this.onCopy?.(action);
  }

  /** A paper gets a copy of the bill that is on the screen. */
  private handOver(paper: string, operation: string): void {
    if (this.view?.el.isConnected) findOperation(paper, operation)?.({ bill: structuredClone(this.view.bill) });
  }
}
