/** The one owner of the payment being captured. The form and the allocation draw it and change it; neither keeps a copy. */
import type { Data } from '../../models';
import { fromCents, inCents } from '../../models/money/rounding';
import type { PayDraft } from '../../models/payments/records';
import { revived } from '../../utils';
import { InProgress } from '../core/inProgress';
import { allocatedCents, hasAmount, type Lines } from './allocation';

export class PaymentInCapture extends InProgress<PayDraft> {
  private shown: Lines = [];

  /** Works on a copy with its kinds back: a draft may come with texts for numbers and flags. */
  constructor(payment: PayDraft = {}) {
    super(revived('PayDraft', payment));
  }

  protected get isLatest(): boolean {
    return true;
  }

  /** Does nothing: the tab's storage has the payment only as it was when its form was drawn. */
  protected mirror(): void {}

  /** Never changed in place: every change makes a new one. */
  get payment(): Readonly<PayDraft> {
    return this.current;
  }

  get total(): number {
    return fromCents(inCents(this.current.pay_new_pay?.pay_total));
  }

  /** Every line of the grid, with an amount or without. */
  get lines(): Lines {
    return this.shown;
  }

  /** The allocated and the unallocated amount follow by themselves. */
  override change(fields: PayDraft): void {
    const changed = { ...this.current, ...fields };
    const total = inCents(changed.pay_new_pay?.pay_total);
    const allocated = allocatedCents(changed.pay_new_allocate ?? []);
    const amounts = {
      pay_total: fromCents(total),
      pay_allocate: fromCents(allocated),
      pay_unallocated: fromCents(total - allocated),
    };
    super.change({ ...fields, pay_new_pay: { ...changed.pay_new_pay, ...amounts } });
  }

  changePay(fields: Pick<Data<'Pay'>, 'pay_total' | 'pay_liable'>): void {
    this.change({ pay_new_pay: { ...this.current.pay_new_pay, ...fields } });
  }

  /** The payment's lines are those of the grid that have an amount, so none is ever posted unseen. */
  showLines(lines: Lines): void {
    this.shown = lines;
    this.change({ pay_new_allocate: lines.filter(hasAmount) });
  }
}
