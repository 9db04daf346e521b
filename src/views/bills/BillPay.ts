/*
 * Asks how a bill is being paid, with two buttons that call one handler and differ in the word
 * passed: 'Claims' or 'Bill'.
 */
import { notice } from '../core/dialogs';
import { button } from '../core/parts';

const payer = (label: string, word: string) =>
  button(label, { kind: 'secondary', tip: '%stringz_btn_pay%', click: 'BillPay.handleDoBillPayLiable', args: [word] });

export const BillPay = {
  contentLiable: notice(
    '%stringz_paytype_description%',
    '',
    [
      payer('%stringz_paytype_medicalschemeremittance%', 'Claims'),
      payer('%stringz_paytype_privatepatientpayment%', 'Bill'),
    ],
    'billpay',
  ),
};
