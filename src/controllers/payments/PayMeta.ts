/*
 * Draws the fields for a payment's reference, date and method, and reports their values to the
 * caller. Each drawn block has its own listener, found from the control that changed, so two
 * blocks on one screen do not answer for each other.
 */
import type { Data } from '../../models';
import { find, lockSelect, setSelect, suggest } from '../../toolkit';
import { Controller, draw, getDataFromUi, utils } from '../../utils';
import { views } from '../../views';
import { isMadeUp } from './paymentDetails';

type Meta = Data<'PayMeta'>;

/** The form and the allocation each have a block. */
const listeners = new WeakMap<Element, (meta: Meta) => void>();

/** A payment's reference, date and method. */
export class PayMeta extends Controller {
  /** `cb` gets the three after every change, trimmed. A remittance's method is locked. */
  handleSetView(
    { el, payMeta, isRemittance }: { el: HTMLElement; payMeta?: Meta; isRemittance: boolean },
    cb: (error: null, meta: Meta) => void,
  ): void {
    // The blanks come first, so that values in `payMeta` replace them.
    draw(el, views.PayMeta.formAll, { pay_meta_pay_uuid: '', pay_meta_dos: '', ...payMeta });
    const reference = find<HTMLInputElement>(el, '#pay_meta_pay_uuid');
    if (isMadeUp(reference.value)) suggest(reference, reference.value);
    utils.datetime.initDatetime(null, null, find(el, '#pay_meta_dos'));
    const method = find<HTMLSelectElement>(el, '#pay_meta_method');
    setSelect(method, payMeta?.pay_meta_method);
    // Must follow `setSelect`, as the test reads the chosen method. A remittance still on
    // 'Default' stays open to choice.
    lockSelect(method, isRemittance && method.value !== 'Default');
    listeners.set(find(el, '.paymeta'), (meta) => cb(null, meta));
    // Reports once straight away, so the caller has the starting values before any change. The
    // listener must be registered by then.
    this.handleCallbackUi(method);
  }

  handleCallbackUi(control: Element): void {
    const block = control.closest('.paymeta');
    const unset: Meta = { pay_meta_pay_uuid: undefined, pay_meta_dos: undefined, pay_meta_method: undefined };
    if (block) listeners.get(block)?.(getDataFromUi(block, unset));
  }
}
