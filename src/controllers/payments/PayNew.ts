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

  handleGoBack(): void {
    this.leaveForLog(true);
  }

  /**
   * The log comes back with its last filter. That may leave out a payment which was just stored, and so looks lost: the
   * log then begins anew, with today. Who may not see it gets the form for the next payment.
   */
  leaveForLog(hasStored: boolean): void {
    controller('Lightbox').removeViewFullscreen();
    if (hasStored) newController('PaymentFilter');
    const maySeeLog = controller('UserPrivilege').holds('PaymentLog', 'VIEW');
    controller('App').init('Payment', maySeeLog ? { back: true, state: 'PaymentFilter' } : {});
  }

  readonly handleConvertPayToPayNew = convertPayToPayNew;
}
