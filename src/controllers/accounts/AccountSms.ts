import type { Data } from '../../models';
import type { Composite } from '../../models/accounts/account';
import { find } from '../../toolkit';
import { Controller, controller, draw, newController, orReport, whileLoading, wrapped } from '../../utils';
import { views } from '../../views';
import { referenceOf, viewedPatient } from './composite';
import { shortNameOf } from './people';

/** The SMS tab: the send form beside the account's messages. */
export class AccountSms extends Controller {
  handleSetView({ el, accountSms }: { el: HTMLElement; accountSms: Data<'AccountSms'> }, cb?: () => void): void {
    draw(el, wrapped(views.AccountSms));
    cb?.();
    setViewPanes(find(el, '#accountsms'), accountSms.account_sms_account ?? {});
  }
}

function setViewPanes(tab: HTMLElement, account: Composite, sms_message?: string): void {
  setViewForm(tab, account, sms_message);
  setViewHistory(tab, account);
}

/** With `sms_message`, even an empty one, the form is drawn for a user who is at work in the tab, and takes the focus. */
function setViewForm(tab: HTMLElement, account: Composite, sms_message?: string): void {
  const el = find(tab, '#accountsms-smsnew');
  const patient = viewedPatient(account);

  function setView(phones: Data<'Phone'>[] | null): void {
    const sms_phone_number = phones?.find((phone) => phone.phone_description === 'Cell')?.phone_number;
    if (!sms_phone_number) return draw(el, views.AccountSms.contentMissing);
    const smsNew = {
      sms_new_account_uuid: referenceOf(account),
      sms_new_person: shortNameOf(patient),
      sms_new_sms: { sms_phone_number, sms_message },
    };
    newController('SmsNew').handleSetView(
      { el, smsNew },
      {
        onAnswer: () => setViewForm(tab, account, ''),
        // Also after a failure: the message may have gone out all the same.
        onEnd: () => setViewHistory(tab, account),
      },
    );
    if (sms_message !== undefined) find(el, '#sms_message').focus();
  }

  el.replaceChildren();
  controller('PhoneNew').getAccountEntries(referenceOf(account) ?? '', whileLoading(el, orReport(setView)));
}

function setViewHistory(tab: HTMLElement, account: Composite): void {
  controller('SmsList').handleSetView(
    { el: find(tab, '#accountsms-smslist'), smsList: { sms_list_account_uuid: referenceOf(account) } },
    (_, sms) => setViewPanes(tab, account, sms.sms_message),
  );
}
