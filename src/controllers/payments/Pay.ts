/*
 * Shows one stored payment: first the frame with its header and patient, then the details step,
 * which PayInfo draws. handleSetViewQov must run first, as it fills the `cache` that the step and
 * the way back read from.
 */
import type { PayRow } from '../../models/payments/stored';
import { find, show, showOnly } from '../../toolkit';
import { Controller, controller, draw, newController, shownIf, workingCopy, wrapped } from '../../utils';
import { views } from '../../views';
import { fullNameOf, idOrDobOf } from '../accounts/people';
import { main } from '../shell/main';
import { accountsOf, describePayHeader } from './payRows';

/** The screen of one stored payment. */
export class Pay extends Controller {
  /** `cameFrom` is the tab of the payments screen on which the payment was picked. */
  cache: { el?: HTMLElement; pay?: PayRow; cameFrom?: string | null } = {};

  handleSetViewQov({ el, pay }: { el: HTMLElement; pay?: PayRow }, cb?: () => void): void {
    if (!pay) return controller('App').initEarlierScreen();
    // Read on opening and kept, because the navigation's current tab may be another one by the
    // time the user goes back.
    this.cache = { el, pay, cameFrom: main.navigation.cache.currentSubController };
    const person = pay.pay_person;
    const name = fullNameOf(person);
    const header = {
      ...describePayHeader(pay),
      tmp_pay_show_person: shownIf(name),
      tmp_pay_full_name: name,
      tmp_pay_id_or_dob: person && idOrDobOf(person),
    };
    draw(el, wrapped(views.Pay), header);
    // A payment without a person's name passes null, so that no name is handed over for it.
    controller('App').setViewPatient(name ? { name, reference: accountsOf(pay) } : null);
    workingCopy('Pay').write(pay);
    cb?.();
  }

  handleSetViewPayInfo(): void {
    const { el, pay } = this.cache;
    // Without an element no payment has been opened here, and there is nothing to show.
    if (!el) return;
    const step = find(el, '#pay-info');
    show(find(el, '#pay'));
    showOnly(step);
    newController('PayInfo').handleSetView({ el: step, payInfo: { pay_info_pay: pay } });
  }

  handleGoBack(): void {
    // The kept tab is used only for someone who came from the payments screen. Others get their
    // earlier screen.
    if (main.navigation.cache.previousController !== 'Payment') controller('App').initEarlierScreen();
    else controller('App').init('Payment', { back: true, state: this.cache.cameFrom });
  }
}
