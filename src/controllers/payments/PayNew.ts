import type { Callback, Data, Rec } from '../../models';
import { bindDataToUi, Controller, controller, utils, workingCopy } from '../../utils';
import { views } from '../../views';

/** Stores a payment, and says that it is stored. */
export class PayNew extends Controller {
  readonly setPayNewSession = workingCopy('PayNew').write;

  handleSetViewResult(answer: Data<'PayNew'>): void {
    const tmp_pay_total = utils.calculate.sortOutCurrencyRounding(answer.pay_new_pay?.pay_total);
    const content = bindDataToUi(views.PayNew.contentResult, { tmp_pay_total });
    controller('Lightbox').setViewFullscreen(content, null, true);
  }

  /** To the payment log, with its last filter. */
  handleGoBack(): void {
    controller('Lightbox').removeViewFullscreen();
    controller('App').init('Payment', { back: true, state: 'PaymentFilter' });
  }

  /** A stored payment in the shape that the details block reads. */
  handleConvertPayToPayNew(pay: Data<'Pay'>): Data<'PayNew'> {
    return {
      pay_new_id: pay.pay_id,
      pay_new_pay: pay.pay_pay,
      pay_new_medical_scheme: { medical_scheme_admin: pay.pay_medical_scheme },
      pay_new_pay_meta: pay.pay_meta,
      pay_new_account: pay.pay_account,
      pay_new_bill: { bill_bill: pay.pay_bill },
      pay_new_account_uuid: pay.pay_account_uuid,
    };
  }

  setPayNew(record: Rec<'PayNew'>, cb: Callback<Rec<'PayNew'>>): void {
    record.set(record, cb);
  }
}
