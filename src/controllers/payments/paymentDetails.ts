/** A payment's type, reference, date and method. Data in, data out. */

import type { Data } from '../../models';
import { utils } from '../../utils';
import type { Check } from '../../utils/Validation';

type Meta = Data<'PayMeta'>;

const FIELDS = ['pay_meta_method', 'pay_meta_dos', 'pay_meta_pay_uuid'] as const;

/** A scheme's remittance. */
export function payTypeMedical(): Data<'PayType'> {
  return { pay_type_id: 1, pay_type_name: 'medical' };
}

/** A payment by or for the patient. */
export function payTypeAccount(): Data<'PayType'> {
  return { pay_type_id: 2, pay_type_name: 'private' };
}

/** Whether the reference is the client's own. One of figures alone may be a bank's, or a phone number. */
export const isMadeUp = (reference: string): boolean => /^(?=.*[a-f])[\da-f]{10}$/.test(reference);

function makeReference(): string {
  const reference = utils.uuid.generateTenDigUuid();
  return isMadeUp(reference) ? reference : makeReference();
}

/** A new reference, today, and the method that the payer is most likely to use. */
export function newPayMeta(isRemittance: boolean): Meta {
  return {
    pay_meta_pay_uuid: makeReference(),
    pay_meta_dos: utils.datetime.today(),
    pay_meta_method: usualMethod(isRemittance),
  };
}

export const usualMethod = (isRemittance: boolean) =>
  utils.stringz.get(isRemittance ? '%stringz_paymethod_electronicpayment%' : '%stringz_paymethod_cash%');

export const metaChecks = (meta: Meta = {}): Check[] => [
  { ...utils.validation.requiredCheck(meta, FIELDS), key: '%stringz_validation_inputrequired%' },
  utils.validation.dateCheck(meta, ['pay_meta_dos']),
];
