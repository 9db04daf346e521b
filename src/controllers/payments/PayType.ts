/*
 * Hands on two imports from `paymentDetails`, unchanged, as read-only members of a controller.
 */
import { Controller } from '../../utils';
import { payTypeAccount, payTypeMedical } from './paymentDetails';

export class PayType extends Controller {
  readonly payTypeMedical = payTypeMedical;

  readonly payTypeAccount = payTypeAccount;
}
