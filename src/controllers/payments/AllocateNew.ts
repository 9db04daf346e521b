import type { Callback, Data } from '../../models';
import type { PayDraft } from '../../models/payments/records';
import { find, findAll, hide, setSelect, show } from '../../toolkit';
import { controller, draw, orReport, Store, underOverlay, utils, whileLoading } from '../../utils';
import { inCents } from '../../utils/money';
import type { Check } from '../../utils/Validation';
import { views } from '../../views';
import { numberOf } from '../bills/storedBill';
import {
  allocatedCents,
  allocateInOrder,
  hasAmount,
  hasJournal,
  isFullyAllocated,
  isSameLine,
  type Lines,
  linesOf,
  type PayLine,
  withDraftAmounts,
  withFreshShares,
} from './allocation';
import type { AllocationGrid } from './allocationGrid';
import { AllocationWithoutPayment, drawAllocationForm } from './allocationWithoutPayment';
import {
  accountOf,
  claimOf,
  endDateOf,
  isAmong,
  liableOf,
  openItemsQuery,
  payerOf,
  type Scope,
  scopeOf,
  withoutOthers,
} from './outstanding';
import { drawPickers, type Picked } from './PayNewAccount';
import { metaChecks } from './paymentDetails';
import type { PaymentInCapture } from './paymentInCapture';
import { accountsMarkup } from './payRows';

const NOTHING_OPEN = '%stringz_validation_nooutstandingamountstoallocatepayment%';

/** What the user wants done with the payment. One without lines cannot be saved, but its draft can be discarded. */
export type Outcome = 'post' | 'saveLater' | 'discardOnly';

interface Step {
  el: HTMLElement;
  capture: PaymentInCapture;
  cb(error: null, outcome: Outcome): void;
  grid?: AllocationGrid;
}

const messageOf = ({ el }: Step) => find(el, '#allocatenew-validation');
const journalTypeSelectOf = ({ el }: Step) => el.querySelector<HTMLSelectElement>('#journal_type_description');

/** The step in which a payment is spread over the open lines that it pays. */
export class AllocateNew extends AllocationWithoutPayment {
  private step?: Step;

  handleSetViewInput({ el, capture }: Pick<Step, 'el' | 'capture'>, cb: Step['cb']): void {
    const step: Step = { el, capture, cb };
    this.step = step;
    drawAllocationForm(el, views.AllocateNew.contentInput);
    const { payment } = capture;
    const earlierLines = payment.pay_new_allocate ?? [];
    let readUpTo = endDateOf(payment);
    let untouched: Lines | undefined;
    controller('PayMeta').handleSetView(
      {
        el: find(el, '#allocatenew-reference'),
        payMeta: payment.pay_new_pay_meta,
        isRemittance: payerOf(payment) === 'scheme',
      },
      (_error, pay_new_pay_meta) => {
        capture.change({ pay_new_pay_meta });
        const day = endDateOf(capture.payment);
        if (!accountOf(payment) || !day || day === readUpTo) return;
        // Month and day are put right one after the other: lines that have come in between are still to be replaced.
        if (capture.lines.length && capture.lines !== untouched) return;
        readUpTo = day;
        this.setViewAllocateInput(step, earlierLines, () => {
          untouched = capture.lines;
        });
      },
    );
    this.setViewDetails({
      el: find(el, '#allocatenew-details'),
      payNew: { ...payment, pay_new_bill: claimOf(payment) },
      template: views.AllocateNew.formPaidFor,
    });

    if (accountOf(payment)) {
      this.setViewAllocateInput(step, earlierLines);
    } else {
      this.setViewAllocateInputList(step, earlierLines);
      const search = find(el, '#allocatenew-search-outstanding');
      show(search);
      search.focus();
    }
  }

  /** Whom a payment is from and what it is for; in the template for a stored one, also its date and method. */
  setViewDetails(args: { el: HTMLElement; payNew: Data<'PayNew'>; template?: string }): void {
    const { el, payNew, template = views.AllocateNew.formReference } = args;
    const { pay_new_account_uuid: several = [], pay_new_pay_meta: meta } = payNew;
    const accounts = Array.isArray(several) && several.length > 1 ? several : [accountOf(payNew)];
    const details = {
      tmp_bill_id: numberOf(payNew.pay_new_bill ?? {}),
      tmp_medical_scheme_admin_name: payNew.pay_new_medical_scheme?.medical_scheme_admin?.medical_scheme_admin_name,
      tmp_pay_accounts: accountsMarkup(accounts),
      tmp_pay_meta_dos: meta?.pay_meta_dos && utils.datetime.setFriendly(meta.pay_meta_dos),
      tmp_pay_meta_method: meta?.pay_meta_method,
    };
    draw(el, template, details);
  }

  /** For a payment without one account, which collects its lines from any claims and accounts. */
  handleDoSearchOutstandingItemsUi(): void {
    const { step } = this;
    if (!step) return;
    const dialog = controller('Lightbox').setViewFullscreen(views.AllocateNew.contentSearchOutstanding);
    drawPickers(find(dialog, '#allocatenew-edinew'), find(dialog, '#allocatenew-patientnew'), (picked) =>
      this.handleAddOutstandingItems(step, picked),
    );
    find(dialog, 'input').focus();
  }

  handleDoSaveAllocateInputUi(): void {
    this.save('post');
  }

  handleDoSaveLaterUi(): void {
    const { step } = this;
    const isEmptyDraft = step?.capture.payment.pay_new_cache_uuid && !step.capture.lines.some(hasAmount);
    if (isEmptyDraft) step.cb(null, 'discardOnly');
    else this.save('saveLater');
  }

  /** Reads the open lines of the payment's claim or account. Until they are there, the payment has none. */
  private setViewAllocateInput(step: Step, earlierLines: Lines, onLines?: () => void): void {
    const { el, capture } = step;
    const { payment } = capture;
    const host = find(el, '#allocatenew-allocate');
    const processButton = find(el, '#button-receipt-payment');
    host.replaceChildren();
    show(host, processButton);
    capture.showLines([]);
    this.setViewAllocateTotals(step);

    const isResumed = !!payment.pay_new_cache_uuid;
    const take = (open: Lines | null) => {
      if (!open?.length) {
        hide(host, processButton);
        return utils.validation.setUiError(null, null, messageOf(step), NOTHING_OPEN);
      }
      // What was said of the payment while it had no lines.
      utils.validation.removeUiError(null, null, messageOf(step));
      this.setViewAllocateInputList(
        step,
        isResumed ? withDraftAmounts(open, earlierLines) : this.allocated(step, open),
      );
      onLines?.();
    };
    this.readOpenLines(payment, scopeOf(payment), !isResumed, whileLoading(host, orReport(take)));
  }

  /**
   * The open lines. An account's may be of claims on several schemes, which only its balance tells apart: what the payer
   * does not owe is left out of the automatic allocation.
   */
  private readOpenLines(payment: PayDraft, scope: Scope, allocates: boolean, cb: Callback<Lines>): void {
    const query = Store.BillItemList(openItemsQuery(payment, scope));
    const isAutomatic = allocates && payment.pay_new_auto_allocate && payerOf(payment) === 'scheme';
    controller('BillItemList').getBillItemList(query, (error, items) => {
      const lines = items && linesOf(items);
      const isOneClaim = lines?.every((line) => line.pay_item_bill_id === lines[0]?.pay_item_bill_id);
      if (!lines || isOneClaim || !isAutomatic || 'billUuid' in scope) return cb(error, lines);
      const balance = { ...liableOf(payment, 'account'), liable_account_uuid: scope.accountUuid };
      controller('Liable').getLiable(Store.Liable(balance), (failure, answer) =>
        cb(failure, withoutOthers(lines, answer?.liable_response ?? [], payment)),
      );
    });
  }

  /** Lines that are shown already stay, with the open shares of now. */
  private handleAddOutstandingItems(step: Step, picked: Picked): void {
    const { el, capture } = step;
    const { bill, account } = picked;
    const scope = bill ? { billUuid: bill.bill_bill?.bill_uuid } : { accountUuid: account?.account_uuid };
    const end = endDateOf(capture.payment);
    utils.validation.removeUiError(null, null, messageOf(step));
    const host = find(el, '#allocatenew-allocate');
    // Every pick counts, also one that a later pick has overtaken.
    const take = (open: Lines | null) => {
      if (!host.isConnected || capture.stage !== 'open') return;
      const read = open ?? [];
      const isAskedFor = (line: PayLine) => !!open && isAmong(line, picked, end);
      const added = read.filter((line) => !capture.lines.some((shown) => isSameLine(shown, line)));
      const shown = withFreshShares(capture.lines, read, isAskedFor);
      // What has come free on the shown lines is for the user to allocate.
      this.setViewAllocateInputList(step, [...shown, ...this.allocated(step, added)]);
      if (!read.length) return utils.validation.setUiFailedLightbox(NOTHING_OPEN);
      // Who has closed the overlay may be typing an amount by now.
      if (host.contains(document.activeElement)) return;
      const rows = findAll(host, '.pay-item').slice(shown.length);
      // As many of them as there is room for, from the first on.
      for (const row of [rows.at(-1), rows[0]]) row?.scrollIntoView?.({ block: 'nearest' });
    };
    const onFailure = () => utils.validation.setUiError(null, null, messageOf(step), '%stringz_loading_failed%');
    this.readOpenLines(capture.payment, scope, true, underOverlay(orReport(take, onFailure)));
  }

  /** New lines, paid from what the shown ones leave of the total if the payment asks for that and has one. */
  private allocated({ capture }: Step, lines: Lines): Lines {
    if (!capture.payment.pay_new_auto_allocate || !capture.total) return lines;
    return allocateInOrder(lines, inCents(capture.total) - allocatedCents(capture.lines), payerOf(capture.payment));
  }

  private setViewAllocateInputList(step: Step, lines: Lines): void {
    const { el, capture } = step;
    const journalType = journalTypeSelectOf(step)?.value ?? capture.payment.pay_new_journal_type;
    const onChange = (changed: Lines) => {
      capture.showLines(changed);
      this.setViewAllocateTotals(step);
    };
    onChange(lines);
    if (!lines.length) return draw(find(el, '#allocatenew-allocate'), views.AllocateNew.contentNoLines);

    step.grid?.draw();
    step.grid ??= controller('PayItemList').setViewListEditInclJol({
      el: find(el, '#allocatenew-allocate'),
      messageEl: messageOf(step),
      lines: () => capture.lines,
      rules: () => ({
        payer: payerOf(capture.payment),
        funds: capture.total,
        checksFunds: !!accountOf(capture.payment),
      }),
      onChange,
    });
    const select = journalTypeSelectOf(step);
    if (select) setSelect(select, journalType);
  }

  private setViewAllocateTotals(step: Step): void {
    const { capture } = step;
    const hadTotal = !!capture.total;
    controller('PayTotal').setViewDetails({ el: find(step.el, '#allocatenew-totals'), capture }, () => {
      const { lines } = capture;
      if (hadTotal || !lines.length) this.setViewAllocateTotals(step);
      else this.setViewAllocateInputList(step, this.allocated(step, lines));
      utils.validation.removeUiError(null, null, lines.length ? messageOf(step) : null);
      // A lower total may leave a cell above the funds, which is then the next thing to put right.
      step.grid?.passesChecks();
    });
  }

  private save(outcome: Outcome): void {
    const { step } = this;
    if (!step || !controller('UserPrivilege').allows('Payment', 'ADD') || step.grid?.passesChecks() === false) return;
    const { capture } = step;
    const journalType = journalTypeSelectOf(step)?.value ?? 'Default';
    const needsType = capture.lines.some(hasJournal);
    const notAllocated = (fails: () => boolean): Check => ({
      fails,
      fields: ['pay_total', 'pay_unallocated'],
      key: '%stringz_validation_paynotfullyallocated%',
    });
    const passes = utils.validation.passesChecks(step.el, messageOf(step), [
      notAllocated(() => outcome === 'post' && !isFullyAllocated(capture.payment)),
      {
        fails: () => needsType && journalType === 'Default',
        fields: ['journal_type_description'],
        key: '%stringz_validation_journaltyperequired%',
      },
      notAllocated(() => !capture.lines.some(hasAmount)),
      ...metaChecks(capture.payment.pay_new_pay_meta),
    ]);
    if (!passes) return;
    capture.change({ pay_new_journal_type: needsType ? journalType : undefined });
    step.cb(null, outcome);
  }
}
