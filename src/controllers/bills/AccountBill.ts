import type { Data } from '../../models';
import type { AccountHeader, Composite } from '../../models/accounts/account';
import { find, show, showOnly } from '../../toolkit';
import {
  Controller,
  controller,
  draw,
  fill,
  listIcon,
  newController,
  orReport,
  Store,
  unlessGoneOn,
  utils,
  whileLoading,
} from '../../utils';
import { views } from '../../views';
import { viewedFor } from '../accounts/accountMerges';
import { compositeOfDraft } from '../accounts/composite';
import { readDraft } from '../core/drafts';
import { billOnPaper } from '../reports/unstoredBills';
import { type BillData, billInProgress } from './billInProgress';
import { linesOf } from './lines';
import { patientOf } from './payer';
import { passesDoctorCheck, prepared } from './submission';

interface HostArguments {
  el: HTMLElement;
  accountBill?: Data<'AccountBill'>;
  /** The bill to continue. */
  billNew?: BillData;
}

/** The screen under an account that hosts the capture of a bill. */
export class AccountBill extends Controller {
  private opened?: { el: HTMLElement; account: Composite; bill?: BillData };
  private onOpenBills?: () => void;

  handleSetViewQov({ el, accountBill, billNew }: HostArguments, cb?: () => void): void {
    const account = accountBill?.account_bill_account;
    if (!account) return controller('App').init('Patient');
    this.opened = { el, account, bill: billNew };
    draw(el, fill(views.AccountBill.wrapperQov, { 'accountbill-content': views.AccountBill.contentQov }));
    cb?.();
  }

  /** The capture is drawn once: choosing its tab again only reads its people, if it has no patient yet. */
  handleSetViewBillInfo(): void {
    if (!this.opened) return;
    const { account, bill } = this.opened;
    const el = find(this.opened.el, '#accountbill-info');
    show(el.parentElement);
    showOnly(el);
    controller('App').setViewQovDescription('BillInfo');
    if (el.childElementCount > 0) return controller('BillInfo').setViewPatient();
    newController('BillInfo').handleSetView({ el, billInfo: { bill_info_account: account, bill_info_bill: bill } });
  }

  handleSetViewReportInvoice(): void {
    const bill = this.billToPrint('ReportInvoice');
    if (!bill) return;
    controller('ReportInvoice').handleSetViewPrint({ reportInvoiceData: { report_invoice_bill: billOnPaper(bill) } });
  }

  handleSetViewReportQuote(): void {
    const bill = this.billToPrint('ReportQuote');
    if (bill) controller('ReportQuote').handleSetViewPrintUi(() => this.saveAndPrintQuote(bill));
  }

  /** Opens capture on a bill that has its account and its patient already. */
  handleOpenBill(billNew: BillData): void {
    controller('App').init('AccountBill', {
      accountBill: { account_bill_account: compositeOfDraft(billNew) },
      billNew,
    });
  }

  /** A draft holds its account as that was then. A caller who knows today's header gives it. */
  handleResumeDraft(uuid: string, account?: AccountHeader): void {
    readDraft('BillNew', uuid, (draft) =>
      this.handleOpenBill({
        ...draft,
        bill_new_account: account ?? draft.bill_new_account,
        bill_new_cache_uuid: uuid,
        bill_new_trigger_bill_type: true,
      }),
    );
  }

  /** The number of the account's bills. A click calls `onOpen`, unless there are none. */
  handleSetViewNotificationBlock({ el, accountBill }: Omit<HostArguments, 'billNew'>, onOpen: () => void): void {
    const tmp_svg_location = listIcon(views.Image.claimIcon, utils.colors.colorDarkGrey);
    const show = (answer: Data<'AccountBill'> | null) => {
      const tmp_total = Number(answer?.account_bill_result ?? 0);
      this.onOpenBills = tmp_total ? onOpen : undefined;
      draw(el, views.AccountBill.contentNotificationBlock, { tmp_total, tmp_svg_location });
    };
    this.getAccountBill(Store.AccountBill(accountBill), whileLoading(el, orReport(show)));
  }

  handleDoSelectNotificationBlock(): void {
    this.onOpenBills?.();
  }

  handleGoBack(): void {
    controller('BillInfo').handleDoSaveLaterUi();
  }

  handleGoHome(): void {
    this.handleGoBack();
  }

  /** The tabs of the papers only print: the capture stays on the screen, and its tab the current one. */
  private billToPrint(paper: 'ReportInvoice' | 'ReportQuote'): BillData | undefined {
    controller('MenuQov').markSubMenuQov('BillInfo');
    const mayPrint = controller('UserPrivilege').allows(paper, 'VIEW') && controller('BillInfo').isSettled();
    const { bill } = billInProgress();
    return mayPrint && passesDoctorCheck(bill) ? prepared(bill) : undefined;
  }

  /**
   * A quotation that could not be saved is printed without a reference, and the capture stays. So it does for a draft or
   * a correction, whose place a quotation does not take, and for a user who may not copy a quotation back into a bill.
   */
  private saveAndPrintQuote(bill: BillData): void {
    if (linesOf(bill).length === 0)
      return utils.validation.setUiFailedLightbox('%stringz_validation_billitemsrequired%');
    // Not the open account's view: a bill that is repeated from a list may be another's.
    const account = viewedFor(this.opened?.account ?? {}, patientOf(bill) ?? {});
    const mayCopyBack = controller('UserPrivilege').holds('ReportQuote', 'EDIT');
    const isLeft = mayCopyBack && !bill.bill_new_cache_uuid && !bill.bill_new_bill_edit;
    const openQuotes = unlessGoneOn(() => controller('App').init('Account', { account, state: 'AccountQuote' }));
    const print = unlessGoneOn<Data<'QuoteNew'>>((error, saved) => {
      const report_quote_bill = { ...billOnPaper(bill), bill_quote_uuid: saved?.quote_new_quote_uuid };
      controller('ReportQuote').handleSetViewPrint(
        { reportQuote: { report_quote_bill } },
        error || !isLeft ? undefined : openQuotes,
      );
    });
    const quoteNew = { quote_new_bill_blob: bill, quote_new_account_uuid: bill.bill_new_account?.account_uuid };
    controller('QuoteNew').handleSaveQuoteNew({ quoteNew }, print);
  }
}
