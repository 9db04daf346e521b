/*
 * The payment's reference, date and method fields, which report edits to one handler.
 */
import { type Attributes, dateField, field, option, select, textField } from '../core/parts';

const METHODS = ['cash', 'debitcard', 'creditcard', 'eft', 'electronicpayment', 'debitorder', 'cheque'];
/**
 * The name completes the text key: eft gives %stringz_paymethod_eft%.
 */
const methods = METHODS.map((method) => option(`%stringz_paymethod_${method}%`)).join('');

/**
 * Bound to both input and change, the handler can run more than once for one edit.
 */
const reports: Attributes = { 'data-change': 'PayMeta.handleCallbackUi', 'data-input': 'PayMeta.handleCallbackUi' };

export const PayMeta = {
  formAll: `
    <div class="paymeta payment-fields">
      ${textField('pay_meta_pay_uuid', '%stringz_payment_paymentref%', reports)}
      ${dateField('pay_meta_dos', '%stringz_payment_paymentdate%', reports)}
      ${field('%stringz_payment_paymentmethod%', select('pay_meta_method', methods, reports))}
    </div>`,
};
