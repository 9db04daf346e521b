/*
 * Draws the text message form, checks it through the `Sms` controller and sends the result.
 * `handleSetView` must come first, as the request takes its other fields and its callbacks from
 * the cache.
 */
import type { Data, Rec } from '../../models';
import { find } from '../../toolkit';
import { Controller, controller, draw, fill, Store, type WriteEnds, wrapped, written } from '../../utils';
import { views } from '../../views';

type Ends = Pick<WriteEnds<Rec<'SmsNew'>>, 'onAnswer' | 'onEnd'>;

/** The form that sends a text message. */
export class SmsNew extends Controller {
  private cache?: { el: HTMLElement; smsNew: Data<'SmsNew'>; ends: Ends };

  /** The form shows the number and message of `smsNew`. */
  handleSetView({ el, smsNew }: { el: HTMLElement; smsNew: Data<'SmsNew'> }, ends: Ends): void {
    this.cache = { el, smsNew, ends };
    const content = fill(views.SmsNew.content, { 'smsnew-smsform': views.Sms.form });
    draw(el, wrapped(views.SmsNew, content), Store.Sms(smsNew.sms_new_sms));
  }

  handleDoAddSmsNewUi(form: HTMLElement): void {
    const sms = controller('Sms').getDataFromUi(find(form, '#smsnew-smsform'), find(form, '#smsnew-validation'));
    // A refused form sends nothing.
    if (sms) this.handleDoAddSmsNewReq(sms);
  }

  handleDoAddSmsNewReq(sms: Data<'Sms'>): void {
    // Also guards direct calls, which bypass the form and its checks.
    if (!this.cache) return;
    const { el, smsNew, ends } = this.cache;
    // The given message replaces the one the form was opened with, while the other fields of
    // `smsNew` go along unchanged.
    this.setSmsNew(Store.SmsNew({ ...smsNew, sms_new_sms: sms }), written({ form: el, isQuiet: true, ...ends }));
  }
}
