import type { Callback, Data, Rec } from '../../models';
import { find } from '../../toolkit';
import { bindDataToUi, Controller, controller, draw, fill, Store, wrapped, written } from '../../utils';
import { views } from '../../views';

/** The form that sends a text message. */
export class SmsNew extends Controller {
  private cache?: { smsNew: Data<'SmsNew'>; cb: Callback<Rec<'SmsNew'>> };

  /** The form shows the number and message of `smsNew`. `cb` hears of every post. */
  handleSetView({ el, smsNew }: { el: HTMLElement; smsNew: Data<'SmsNew'> }, cb: Callback<Rec<'SmsNew'>>): void {
    this.cache = { smsNew, cb };
    const content = fill(views.SmsNew.content, { 'smsnew-smsform': views.Sms.form });
    draw(el, bindDataToUi(wrapped(views.SmsNew, content), Store.Sms(smsNew.sms_new_sms)));
  }

  handleDoAddSmsNewUi(form: HTMLElement): void {
    const sms = controller('Sms').getDataFromUi(find(form, '#smsnew-smsform'), find(form, '#smsnew-validation'));
    if (sms) this.handleDoAddSmsNewReq(sms);
  }

  handleDoAddSmsNewReq(sms: Data<'Sms'>): void {
    if (!this.cache) return;
    const { smsNew, cb } = this.cache;
    this.setSmsNew(Store.SmsNew({ ...smsNew, sms_new_sms: sms }), written({ isQuiet: true, onEnd: cb }));
  }

  setSmsNew(record: Rec<'SmsNew'>, cb: Callback<Rec<'SmsNew'>>): void {
    record.set(record, cb);
  }
}
