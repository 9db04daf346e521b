import { button } from '../core/parts';

const payer = (label: string, word: string) =>
  button(label, { kind: 'secondary', tip: '%stringz_btn_pay%', click: 'BillPay.handleDoBillPayLiable', args: [word] });

export const BillPay = {
  contentLiable: `
    <div id="billpay" class="notice">
      <h2>%stringz_paytype_description%</h2>
      <div class="controls">
        ${payer('%stringz_paytype_medicalschemeremittance%', 'Claims')}
        ${payer('%stringz_paytype_privatepatientpayment%', 'Bill')}
      </div>
    </div>`,
};
