import type { Data } from '../../models';
import { bound, Controller, controller, workingCopy } from '../../utils';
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

  /** To the payment log, with its last filter. */
  handleGoBack(): void {
    controller('Lightbox').removeViewFullscreen();
    controller('App').init('Payment', { back: true, state: 'PaymentFilter' });
  }

  readonly handleConvertPayToPayNew = convertPayToPayNew;
}
