import { notice } from '../core/dialogs';
import { button, goBackButton } from '../core/parts';

const result = (wayOn: string) =>
  notice(
    '%stringz_paynew_paysuccessful%',
    '<p>%stringz_pay_totalpaid% <strong class="payment-figure">%tmp_pay_total%</strong></p>',
    [wayOn],
    'paynew-result',
  );

export const PayNew = {
  contentResult: result(
    button('%stringz_app_proceed%', { tip: '%stringz_btn_proceed%', click: 'PayNew.handleGoBack' }),
  ),
  /** For a user who did not wait for the answer, and must not be led away from other work. */
  contentResultElsewhere: result(goBackButton()),
};
