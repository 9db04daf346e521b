import { button } from '../core/parts';

export const PayNew = {
  contentResult: `
    <div id="paynew-result" class="notice">
      <h2>%stringz_paynew_paysuccessful%</h2>
      <p>%stringz_pay_totalpaid% <strong class="payment-figure">%tmp_pay_total%</strong></p>
      <div class="controls">${button('%stringz_app_proceed%', { tip: '%stringz_btn_proceed%', click: 'PayNew.handleGoBack' })}</div>
    </div>`,
};
