import type { Data } from '../../models';
import type { AccountHeader } from '../../models/accounts/account';
import type { Person } from '../../models/accounts/person';
import { withoutLocation } from '../../models/accounts/reference';
import type { Values } from '../../models/fields';
import type { FlatMembership } from '../../models/membership/records';
import { find } from '../../toolkit';
import { Controller, controller, draw, newController } from '../../utils';
import { views } from '../../views';
import { viewedPatient } from '../accounts/composite';
import { numberOf } from '../bills/storedBill';

/** What money is for: a claim with its account, or an account alone. */
export interface Picked {
  bill?: Data<'Bill'>;
  account?: AccountHeader;
  patient?: Values<typeof Person>;
  scheme?: FlatMembership;
}

/** A claim picker and a patient picker. A pick closes every dialog. */
export function drawPickers(claimEl: HTMLElement, patientEl: HTMLElement, onPick: (picked: Picked) => void): void {
  newController('EdiNew').handleSetViewInput({ el: claimEl }, (_error, bill) => {
    controller('Lightbox').removeViewFullscreen();
    onPick({ bill, account: bill.bill_account, patient: bill.bill_person, scheme: bill.bill_medical_scheme });
  });
  newController('PatientNew').handleSetViewInput({ el: patientEl }, (_error, account) => {
    if (!account) return;
    controller('Lightbox').removeViewFullscreen();
    onPick({
      account: account.account_account,
      patient: viewedPatient(account),
      scheme: account.account_medical_scheme,
    });
  });
}

export class PayNewAccount extends Controller {
  /** The first pick locks both pickers: the payment is for exactly one claim or one account. */
  handleSetViewInputPlain({ el }: { el: HTMLElement }, cb: (error: null, picked: Picked) => void): void {
    draw(el, views.PayNewAccount.contentInputPlain);
    drawPickers(find(el, '#paynewaccount-edinew'), find(el, '#paynewaccount-patientnew'), (picked) => {
      controller('EdiNew').setViewPicked(numberOf(picked.bill ?? {}));
      controller('PatientNew').setViewPicked(withoutLocation(picked.account?.account_uuid));
      cb(null, picked);
    });
  }
}
