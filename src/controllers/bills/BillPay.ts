/*
 * Turns the bill on show into a payment by the scheme or the patient. When one side owes, the
 * payment screen opens at once; when both do, the dialog's answer comes back through
 * `handleDoBillPayLiable`. Both ways check the privilege first.
 */
import { Controller, controller } from '../../utils';
import { views } from '../../views';
import type { Side } from './billFigures';
import { offerFor, paymentFor, type Shown } from './payOffer';

/** Starts the payment of the bill on the claim screen. It asks who pays when both sides still owe. */
export class BillPay extends Controller {
  /**
   * Kept for the dialog's answer, which brings a choice but no bill.
   */
  private shown?: Shown;

  handleSetViewQov({ type = 'Bill', bill, claim }: Partial<Shown>): void {
    if (!bill || !this.mayPay()) return;
    this.shown = { type, bill, claim };
    const offer = offerFor(this.shown);
    if (!('scheme' in offer)) this.pay('patient');
    else if (!('patient' in offer)) this.pay('scheme');
    else controller('Lightbox').setViewFullscreen(views.BillPay.contentLiable);
  }

  handleDoBillPayLiable(choice: string): void {
    if (this.mayPay()) this.pay(choice === 'Claims' ? 'scheme' : 'patient');
  }

  /**
   * Closes the dialog even if the answer is no.
   */
  private mayPay(): boolean {
    controller('Lightbox').removeViewFullscreen();
    return controller('UserPrivilege').allows('Payment', 'ADD');
  }

  /**
   * Works the offer out anew from `shown`. An offer of `{ patient: 0 }` gets this far and ends
   * here without a payment.
   */
  private pay(side: Side): void {
    if (!this.shown) return;
    const { bill } = this.shown;
    const amount = offerFor(this.shown)[side] ?? 0;
    if (amount <= 0) return;
    const stateCtx = {
      payment_add_payment: paymentFor(bill, side, amount),
      payment_add_multi: true,
      pay_new_account: bill.bill_account,
      pay_new_bill: bill,
    };
    controller('App').init('Payment', { state: 'PaymentAdd', stateCtx });
  }
}
