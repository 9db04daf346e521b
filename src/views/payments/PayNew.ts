/*
 * The closing dialog of a new payment, showing the total paid and one button that leads back
 * through PayNew.handleGoBack.
 */
import { result } from '../core/dialogs';
import { button } from '../core/parts';

export const PayNew = {
  contentResult: result(
    '%stringz_paynew_paysuccessful%',
    '<p>%stringz_pay_totalpaid% <strong class="payment-figure">%tmp_pay_total%</strong></p>',
    [button('%stringz_app_proceed%', { tip: '%stringz_btn_proceed%', click: 'PayNew.handleGoBack' })],
    'paynew-result',
  ),
};
