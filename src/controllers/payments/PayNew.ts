import type { Data } from '../../models';
import { bound, Controller, controller, newController, workingCopy } from '../../utils';
import { money } from '../../utils/money';
import { views } from '../../views';
import { convertPayToPayNew } from './payRows';

/** Stores a payment, and says that it is stored. */
export class PayNew extends Controller {
  readonly setPayNewSession = workingCopy('PayNew').write;

  handleSetViewResult(answer: Data<'PayNew'>): void {
    const tmp_pay_total = money(answer.pay_new_pay?.pay_total);
    const content = bound(views.PayNew.contentResult, { tmp_pay_total });
    controller('Lightbox').setViewFullscreen(content, null, true);
  }

  /**
   * To today's log, as its last filter may leave out the payment that was just stored, which would look lost. Who has
   * finished a saved one comes back to the list from which it has gone, and works off the next.
   */
  handleGoBack(): void {
    if (!controller('PaymentAdd').isResumed) newController('PaymentFilter');
    this.openLog();
  }

  /** The payment log with its last filter. Who may not see it gets the form for the next payment. */
  openLog(): void {
    controller('Lightbox').removeViewFullscreen();
    const maySeeLog = controller('UserPrivilege').holds('PaymentLog', 'VIEW');
    controller('App').init('Payment', maySeeLog ? { back: true, state: 'PaymentFilter' } : {});
  }

  readonly handleConvertPayToPayNew = convertPayToPayNew;
}
