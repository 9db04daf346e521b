import type { Data } from '../../models';
import { find, keepingFocus, toggle } from '../../toolkit';
import { bound, Controller, controller, draw, fill, readDecimal, Store, utils } from '../../utils';
import { fromCents, money, sortOutRounding } from '../../utils/money';
import type { Check } from '../../utils/Validation';
import { views } from '../../views';
import { accountOf, type Level, liableOf, outstandingCents, payerOf } from './outstanding';
import type { PaymentInCapture } from './paymentInCapture';

const DIALOG = 'paytotal-lightbox';
const FIELDS = ['pay_total_total'] as const;
const GROUPED_THOUSANDS = /^[1-9]\d{0,2}(,\d{3})+(\.\d*)?$/;

/** The total, and what the balance belongs to. Another payer asks for a balance of its own. */
const OWED_FOR = ['pay_new_pay', 'pay_new_bill', 'pay_new_account'] as const;

interface Block {
  el: HTMLElement;
  capture: PaymentInCapture;
}

const inputIn = (el: Element) => find<HTMLInputElement>(el, '[id="pay_total_total"]');
const messageIn = (el: Element) => find(el, '[id="paytotal-validation"]');

/** The total as typed, without the commas that group thousands. Any other comma stays, to be refused. */
export function typedTotal(el: Element): { pay_total_total: string } {
  const text = inputIn(el).value.trim();
  return { pay_total_total: GROUPED_THOUSANDS.test(text) ? text.replaceAll(',', '') : text };
}

const numberChecks = (typed: Data<'PayTotal'>): Check[] => [
  utils.validation.requiredCheck(typed, FIELDS),
  utils.validation.decimalCheck(typed, FIELDS),
];

export const centsCheck = (typed: Data<'PayTotal'>): Check => ({
  fails: () => utils.validation.isAnythingMoreThanTwoDecimals(typed, FIELDS),
  fields: FIELDS,
  key: '%stringz_validation_twodecimalplacesonly%',
});

/** A payment's total: its entry on the form, with the outstanding balance; and its change during the allocation. */
export class PayTotal extends Controller {
  private cache: { entry?: Block; details?: Block & { cb(): void } } = {};

  handleSetView({ el, capture }: Block): void {
    this.cache.entry = { el, capture };
    const form = fill(views.PayTotal.form, { 'paytotal-search': views.Image.iconCalculatePng });
    draw(el, form, {
      pay_total_total: capture.total && sortOutRounding(capture.total),
      tmp_patient: controller('App').getViewPatient(),
    });
    toggle(find(el, '.block-icon'), !!accountOf(capture.payment));
  }

  /** A refused entry leaves the payment's total as it was, but an emptied one leaves none. */
  handleCallbackUi(input: HTMLInputElement): void {
    if (!this.cache.entry) return;
    const { el, capture } = this.cache.entry;
    const typed = typedTotal(el);
    // The commas go once a point is typed: until then, more groups of thousands may follow.
    if (/,.*\./.test(input.value)) input.value = typed.pay_total_total;
    const passes = utils.validation.passesChecks(el, messageIn(el), [...numberChecks(typed), centsCheck(typed)]);
    if (passes || !typed.pay_total_total) capture.changePay({ pay_total: readDecimal(typed.pay_total_total) });
  }

  handleDoAddBalanceUi(): void {
    const payment = this.cache.entry?.capture.payment ?? {};
    const level = payment.pay_new_bill ? 'Claim' : 'Account';
    const side = payerOf(payment) === 'scheme' ? 'Scheme' : 'Patient';
    controller('Lightbox').setViewFullscreen(views.PayTotal[`content${level}${side}`], DIALOG);
  }

  handleDoQueryBalance(level: Level): void {
    controller('Lightbox').removeViewFullscreen(DIALOG);
    this.queryBalance(level);
  }

  /**
   * What the payer owes becomes the total, and the query's side and scope those of the allocation. Before that,
   * `settlePayer` gets the open bills, if there are any.
   */
  queryBalance(level?: Level, settlePayer?: (open?: Data<'Bill'>[]) => void): void {
    if (!this.cache.entry) return;
    const { el, capture } = this.cache.entry;
    const { payment } = capture;
    if (!accountOf(payment)) return;
    const pay_liable = liableOf(payment, level);
    const take = (answer: Data<'Liable'> | null) => {
      const pay_total = fromCents(outstandingCents(answer?.liable_response ?? [], capture.payment));
      capture.changePay({ pay_total, pay_liable });
      utils.validation.setUiPassed(el, FIELDS, messageIn(el));
      const input = inputIn(el);
      input.value = sortOutRounding(pay_total);
      if (input === document.activeElement) input.select();
      // The overlay has scrolled a phone back to the payer.
      input.scrollIntoView?.({ block: 'nearest' });
    };
    // Whoever has typed a total, or chosen another payer, has no use for this balance.
    const answer = capture.unlessChanged(el, OWED_FOR, take, () => {});
    controller('Liable').getLiable(Store.Liable(pay_liable), (error, result) => {
      settlePayer?.(result?.liable_response);
      answer(error, result);
    });
  }

  /** The total and what is unallocated of it. `cb` is called when the user has changed the total. */
  setViewDetails({ el, capture }: Block, cb: () => void): void {
    this.cache.details = { el, capture, cb };
    const shown = {
      tmp_pay_total: money(capture.total),
      tmp_pay_unallocated: money(capture.payment.pay_new_pay?.pay_unallocated),
    };
    keepingFocus(el, () => draw(el, views.PayTotal.formReferenceEdit, shown));
  }

  handleDoUpdatePayTotalUi(): void {
    const pay_total_total = sortOutRounding(this.cache.details?.capture.total);
    const content = bound(views.PayTotal.contentTotalUpdate, { pay_total_total });
    inputIn(controller('Lightbox').setViewFullscreen(content, DIALOG)).select();
  }

  handleDoUpdatePayTotal(form: HTMLElement): void {
    const typed = typedTotal(form);
    if (!utils.validation.passesChecks(form, messageIn(form), numberChecks(typed))) return;
    controller('Lightbox').removeViewFullscreen(DIALOG);
    this.cache.details?.capture.changePay({ pay_total: readDecimal(typed.pay_total_total) });
    this.cache.details?.cb();
  }
}
