import type { Callback } from '../../models';
import type { NestedMembership } from '../../models/membership/records';
import { find, setSelect } from '../../toolkit';
import { Controller, controller, draw } from '../../utils';
import { views } from '../../views';

/** Who pays: a scheme's administrator, or the patient. */
export class PayNewMedical extends Controller {
  private cache: { picker?: HTMLElement } = {};

  /** `cb` gets every choice, and nothing for the private one. */
  handleSetViewInputPlain({ el }: { el: HTMLElement }, cb: Callback<NestedMembership>): void {
    draw(el, views.PayNewMedical.contentInputPlain);
    this.cache.picker = find(el, '#paynewmedical-medicalscheme');
    controller('MedicalScheme').handleSetViewSelecterInputAdminPrivate(this.cache.picker, null, true, cb);
  }

  /**
   * Leaves the private option and the named administrators to choose from, the account's own first. Where a scheme is
   * chosen, that one is shown in its place, without counting as a choice: tells whether it is. A choice that is right
   * stays; where that is not known, it can be made again.
   */
  setViewPayerChoices(names: string[], isRight?: boolean): boolean {
    const select = this.cache.picker?.querySelector('select');
    const schemes = [...(select?.options ?? [])].filter(({ value }) => value !== 'Default');
    const [name = ''] = names;
    const own = schemes.find(({ text }) => text === name) ?? schemes.find(({ text }) => text.includes(name));
    const replacesChoice = !isRight && !!select && !!own && select.value !== 'Default';
    if (replacesChoice) setSelect(select, own.value);
    if (isRight === undefined) return replacesChoice;
    for (const option of schemes) {
      option.hidden = option.disabled = !option.selected && !names.some((named) => option.text.includes(named));
    }
    return replacesChoice;
  }
}
