import type { Data } from '../../models';
import { Controller } from '../../utils';

export class PayType extends Controller {
  /** A scheme's remittance. */
  payTypeMedical(): Data<'PayType'> {
    return { pay_type_id: 1, pay_type_name: 'medical' };
  }

  /** A payment by or for the patient. */
  payTypeAccount(): Data<'PayType'> {
    return { pay_type_id: 2, pay_type_name: 'private' };
  }
}
