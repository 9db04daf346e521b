import type { Callback, Data } from '../../models';
import type { NestedMembership } from '../../models/membership/records';
import { find, focusPlace, focusSelected, hide, scrollToTop, show } from '../../toolkit';
import {
  Controller,
  controller,
  draw,
  fill,
  latest,
  newController,
  orReport,
  readDecimal,
  revived,
  Store,
  shownIf,
  staysAsTyped,
  utils,
  written,
} from '../../utils';
import type { Check } from '../../utils/Validation';
import { views } from '../../views';
import { setViewPerson } from '../accounts/openAccount';
import { discardDraft, type Resumed, retirement, storeDraft } from '../core/drafts';
import { main } from '../shell/main';
import type { Outcome } from './AllocateNew';
import { postedLines } from './allocation';
import { accountOf, claimOf, isOwedBy, liableOf, payerOf, schemesOwing } from './outstanding';
import type { Picked } from './PayNewAccount';
import { centsCheck, typedTotal } from './PayTotal';
import { metaChecks, newPayMeta, payTypeAccount, payTypeMedical, usualMethod } from './paymentDetails';
import { PaymentInCapture } from './paymentInCapture';

/**
 * What the total's entry refuses is refused here too, or the last one that it took would be allocated. Money for several
 * accounts may be captured before its total is known.
 */
function totalChecks(form: Element, hasAccount: boolean): Check[] {
  const typed = typedTotal(form);
  const { pay_total_total: text } = typed;
  const fields = ['pay_total_total'] as const;
  if (!hasAccount) return text ? [utils.validation.decimalCheck(typed, fields), centsCheck(typed)] : [];
  return [
    { fails: () => !text, fields, key: '%stringz_validation_inputrequired%' },
    { fails: () => !readDecimal(text), fields, key: '%stringz_validation_numberrequired%' },
    centsCheck(typed),
  ];
}

/** The capture of one payment: its form, then its allocation, then its end as a posted payment or as a draft. */
export class PaymentAdd extends Controller {
  private capture = new PaymentInCapture();
  private el: HTMLElement = document.createElement('div');
  private cb?: Callback<Data<'PayNew'>>;

  /** A payment that brings its amounts, as a draft or a bill's does, starts at the allocation. `cb` gets the stored one. */
  handleSetView(
    { el, paymentAdd }: { el: HTMLElement; paymentAdd?: Data<'PaymentAdd'> },
    cb: Callback<Data<'PayNew'>>,
  ): void {
    this.capture = new PaymentInCapture(paymentAdd?.payment_add_payment);
    this.el = el;
    this.cb = cb;
    draw(el, views.PaymentAdd.contentAll);
    this.capture.lockOnceSent(find(el, '#paymentadd-pay'), find(el, '#paymentadd-allocate'));
    const { pay_new_pay, pay_new_bill } = this.capture.payment;
    if (pay_new_pay) {
      find(el, '#paymentadd-pay').remove();
      this.setViewPatient(pay_new_bill?.bill_person);
      this.handleSetViewAllocateNew();
      // A bill brings a payment of today, a draft one of the day on which it was saved.
      if (!this.isResumed) utils.datetime.followToday(find(el, '#pay_meta_dos'), staysAsTyped(el));
    } else this.setViewForm();
  }

  get isResumed(): boolean {
    return !!this.resumedFrom.uuid;
  }

  /** From the allocation back to the form, if that is where the user came from. Tells whether it was. */
  returnToForm(): boolean {
    const [form, allocation] = [this.el.querySelector('#paymentadd-pay'), find(this.el, '#paymentadd-allocate')];
    if (!form || !allocation.firstChild) return false;
    allocation.replaceChildren();
    show(form);
    // The allocation may have changed any of these.
    this.setViewPayMeta();
    this.setViewPayTotal();
    if (!accountOf(this.capture.payment)) this.setViewPickers();
    controller('App').setViewQovDescription('PaymentAdd');
    return true;
  }

  handleDoAllocateUi(): void {
    this.allocate(false);
  }

  handleDoAutoAllocateUi(): void {
    this.allocate(true);
  }

  handleSaveForLater(): void {
    const { capture } = this;
    controller('Lightbox').removeViewFullscreen();
    if (capture.stage !== 'open') return;
    const draft = {
      cache_new_type: 'pay',
      cache_new_blob: revived('PayDraft', { ...capture.payment, pay_new_bill: claimOf(capture.payment) }),
      cache_new_account_uuid: accountOf(capture.payment),
      cache_new_location_id: capture.payment.pay_new_location_id,
    };
    storeDraft(capture, draft, { replaces: this.resumedFrom, leave: () => this.handleGoBack() });
  }

  handleSaveForLaterBack(): void {
    // Not before the answer, or the log could still list the draft.
    discardDraft(this.discardedDraft, written({ el: this.el, onAnswer: () => this.handleGoBack() }));
  }

  /** To the log, unless the user has not waited for the answer and is at other work. */
  handleGoBack(): void {
    if (this.el.isConnected) controller('PayNew').openLog();
  }

  private get resumedFrom(): Resumed {
    return { uuid: this.capture.payment.pay_new_cache_uuid };
  }

  /** The draft of a resumed payment, which goes with it for a user who may edit payments. */
  private get discardedDraft(): Resumed {
    return controller('UserPrivilege').holds('Payment', 'EDIT') ? this.resumedFrom : {};
  }

  private get isRemittance(): boolean {
    return payerOf(this.capture.payment) === 'scheme';
  }

  private setViewForm(): void {
    this.capture.change({ pay_new_type: payTypeAccount(), pay_new_pay_meta: newPayMeta(false) });
    controller('PayNew').setPayNewSession(this.capture.payment);
    this.setViewPayMeta();
    this.setViewPayTotal();
    this.setViewPickers();
    const el = find(this.el, '#paymentadd-payscheme');
    newController('PayNewMedical').handleSetViewInputPlain({ el }, (_error, scheme) => this.takePayer(scheme));
  }

  private setViewPickers(): void {
    const el = find(this.el, '#paymentadd-payaccount');
    controller('PayNewAccount').handleSetViewInputPlain({ el }, (_error, picked) => this.takePick(picked));
  }

  private setViewPayMeta(payMeta = this.capture.payment.pay_new_pay_meta): void {
    const { capture, isRemittance } = this;
    const el = find(this.el, '#paymentadd-paymeta');
    controller('PayMeta').handleSetView({ el, payMeta, isRemittance }, (_error, pay_new_pay_meta) =>
      capture.change({ pay_new_pay_meta }),
    );
    utils.datetime.followToday(find(el, '#pay_meta_dos'), () => !capture.total && !accountOf(capture.payment));
  }

  private setViewPayTotal(): void {
    controller('PayTotal').handleSetView({ el: find(this.el, '#paymentadd-paytotal'), capture: this.capture });
  }

  private setViewPatient(patient: Picked['patient']): void {
    const reference = accountOf(this.capture.payment);
    if (reference) setViewPerson(patient, reference);
  }

  private takePayer(scheme: NestedMembership | null): void {
    // A list of schemes that fails says "private" too, perhaps long after the user has gone on to the allocation.
    if (!scheme && !this.isRemittance) return;
    this.capture.change({
      pay_new_medical_scheme: scheme ?? undefined,
      pay_new_type: scheme ? payTypeMedical() : payTypeAccount(),
      // These are what the payer before this one owes.
      pay_new_allocate: [],
      pay_new_journal_type: undefined,
    });
    this.startTotalAfresh();
    controller('PayTotal').queryBalance();
  }

  private takePick({ bill, account, patient, scheme }: Picked): void {
    const { capture } = this;
    const { pay_new_medical_scheme: chosen } = capture.payment;
    capture.change({ pay_new_bill: bill, pay_new_account: account });
    const { medical_scheme_admin_id, medical_scheme_admin: medical_scheme_admin_name } = scheme ?? {};
    const settlePayer = (isRight?: boolean, open: Data<'Bill'>[] = []) => {
      if (!medical_scheme_admin_name) return;
      const offered = [medical_scheme_admin_name, ...schemesOwing(open)];
      if (!controller('PayNewMedical').setViewPayerChoices(offered, isRight)) return;
      const medical_scheme_admin = { medical_scheme_admin_id, medical_scheme_admin_name };
      capture.change({ pay_new_medical_scheme: { medical_scheme_admin } });
    };
    // A family's former scheme still pays the claims of its time: what is open tells whether there are any.
    if (bill || !chosen) settlePayer(false);
    if (!bill && !chosen && medical_scheme_admin_name) {
      const query = Store.Liable({ ...liableOf(capture.payment), liable_type: 1, liable_end_date: undefined });
      const offer = (answer: Data<'Liable'> | null) => settlePayer(true, answer?.liable_response);
      controller('Liable').getLiable(query, latest(this.el, orReport(offer)));
    }
    this.setViewPatient(patient);
    this.startTotalAfresh();
    // The balance may stay out. What is typed then must not come before the 0: that would pay ten times as much.
    focusSelected(find(this.el, '#pay_total_total'));
    controller('PayTotal').queryBalance(undefined, (open) => {
      if (bill || !chosen || !this.el.isConnected) return;
      // Whoever has closed the overlay may have chosen anew, or be at the allocation, which names the payer.
      const isSettled =
        capture.payment.pay_new_medical_scheme !== chosen || !!find(this.el, '#paymentadd-allocate').firstChild;
      // Nothing open tells nothing either: the date may be a slip, which is put right at the allocation.
      settlePayer(isSettled || (open?.length ? open.some((claim) => isOwedBy(claim, chosen)) : undefined), open);
    });
  }

  /** Side and scope follow the payer and the pick at once: the balance query may go unanswered. */
  private startTotalAfresh(): void {
    const { capture } = this;
    capture.changePay({ pay_total: 0, pay_liable: liableOf(capture.payment) });
    this.setViewPayMeta({ ...capture.payment.pay_new_pay_meta, pay_meta_method: usualMethod(this.isRemittance) });
    this.setViewPayTotal();
  }

  private allocate(pay_new_auto_allocate: boolean): void {
    const { capture } = this;
    if (!controller('UserPrivilege').allows('Payment', 'ADD')) return;
    const form = find(this.el, '#paymentadd-pay');
    const hasAccount = !!accountOf(capture.payment);
    const checks = [...metaChecks(capture.payment.pay_new_pay_meta), ...totalChecks(form, hasAccount)];
    if (!utils.validation.passesChecks(form, find(form, '#paymentadd-paytypevalidation'), checks)) return;
    capture.change({ pay_new_auto_allocate });
    if (!hasAccount) capture.changePay({ pay_liable: { liable_type: liableOf(capture.payment).liable_type } });
    hide(form);
    this.handleSetViewAllocateNew();
  }

  private handleSetViewAllocateNew(): void {
    const el = find(this.el, '#paymentadd-allocate');
    controller('App').setViewQovDescription('AllocateNew');
    scrollToTop();
    focusPlace(this.el);
    newController('AllocateNew').handleSetViewInput({ el, capture: this.capture }, (_error, outcome) => {
      this.capture.change({ pay_new_location_id: main.location ?? undefined });
      if (outcome === 'post') this.handlePayNewReq();
      else this.setViewLeaving(outcome);
    });
  }

  private setViewLeaving(outcome: Outcome): void {
    const { contentBack, contentSave } = views.PaymentAdd;
    const markup = fill(contentBack, {
      save: outcome === 'saveLater' ? contentSave : '',
      'show-draft-warning': shownIf(this.discardedDraft.uuid),
    });
    controller('Lightbox').setViewFullscreen(markup);
  }

  /** Unless it ends stored, the payment stays as it is, and so does its draft. */
  private handlePayNewReq(): void {
    const { capture } = this;
    if (capture.stage !== 'open') return;
    const { payment } = capture;
    const retire = retirement(this.resumedFrom);
    const ends = written<Data<'PayNew'>>({
      el: this.el,
      onAnswer: (answer) => this.cb?.(null, { ...answer, pay_new_pay: answer?.pay_new_pay ?? payment.pay_new_pay }),
      always(error) {
        capture.moveTo(error ? 'open' : 'stored');
        if (!error) retire();
      },
    });
    const record = Store.PayNew({
      ...payment,
      pay_new_bill: claimOf(payment),
      pay_new_allocate: postedLines(payment.pay_new_allocate ?? []),
    });
    // Locked once the overlay is open, so that the focus can return to where it was.
    capture.moveTo('sending');
    controller('PayNew').setPayNew(record, ends);
  }
}
