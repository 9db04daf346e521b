import type { Data } from '../../models';
import { find, lockSelect, setSelect } from '../../toolkit';
import { bindDataToUi, Controller, draw, getDataFromUi, utils } from '../../utils';
import type { Check } from '../../utils/Validation';
import { views } from '../../views';

type Meta = Data<'PayMeta'>;

const FIELDS = ['pay_meta_method', 'pay_meta_dos', 'pay_meta_pay_uuid'] as const;

/** The form and the allocation each have a block. */
const listeners = new WeakMap<Element, (meta: Meta) => void>();

/** A new reference, today, and the method that the payer is most likely to use. */
export function newPayMeta(isRemittance: boolean): Meta {
  return {
    pay_meta_pay_uuid: utils.uuid.generateTenDigUuid(),
    pay_meta_dos: utils.datetime.today(),
    pay_meta_method: usualMethod(isRemittance),
  };
}

export const usualMethod = (isRemittance: boolean) =>
  utils.stringz.get(isRemittance ? '%stringz_paymethod_electronicpayment%' : '%stringz_paymethod_cash%');

export const metaChecks = (meta: Meta = {}): Check[] => [
  { ...utils.validation.requiredCheck(meta, FIELDS), key: '%stringz_validation_inputrequired%' },
  {
    // It is posted as typed, so it must be a day in the server's form.
    fails: () => utils.datetime.setFriendly(meta.pay_meta_dos) !== meta.pay_meta_dos,
    fields: ['pay_meta_dos'],
    key: '%stringz_validation_invalidinputdaterequired%',
  },
];

/** A payment's reference, date and method. */
export class PayMeta extends Controller {
  /** `cb` gets the three after every change, trimmed. A remittance's method is locked. */
  handleSetView(
    { el, payMeta, isRemittance }: { el: HTMLElement; payMeta?: Meta; isRemittance: boolean },
    cb: (error: null, meta: Meta) => void,
  ): void {
    draw(el, bindDataToUi(views.PayMeta.formAll, { pay_meta_pay_uuid: '', pay_meta_dos: '', ...payMeta }));
    utils.datetime.initDatetime(null, null, find(el, '#pay_meta_dos'));
    const method = find<HTMLSelectElement>(el, '#pay_meta_method');
    setSelect(method, payMeta?.pay_meta_method);
    lockSelect(method, isRemittance && method.value !== 'Default');
    listeners.set(find(el, '.paymeta'), (meta) => cb(null, meta));
    this.handleCallbackUi(method);
  }

  handleCallbackUi(control: Element): void {
    const block = control.closest('.paymeta');
    const unset: Meta = { pay_meta_pay_uuid: undefined, pay_meta_dos: undefined, pay_meta_method: undefined };
    if (block) listeners.get(block)?.(getDataFromUi(block, unset));
  }
}
