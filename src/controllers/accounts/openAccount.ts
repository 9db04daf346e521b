/** The one owner of the account that is open. The account session, the page's header and the tabs follow it. */

import type { Data } from '../../models';
import type { Composite } from '../../models/accounts/account';
import { withoutLocation } from '../../models/accounts/reference';
import type { DependantRow } from '../../models/membership/records';
import { controller, Store } from '../../utils';
import { withOwnCover, withPeople } from './accountMerges';
import { asWhole, isAccountOrPatientInactive, referenceOf, viewedPatient } from './composite';
import { fullNameOf } from './people';

const HIDDEN = 'display-none';

const TABS_OF_ACTIVE_PATIENTS = [
  '%stringz_accountbill_title%',
  '%stringz_accountscript_title%',
  '%stringz_familycheck_title%',
  '%stringz_accountquote_title%',
];

/** Names the viewed patient and the account in the header. Every screen that works on an account calls it. */
export function setViewPatientOf(account: Composite): void {
  setViewPerson(viewedPatient(account), referenceOf(account));
}

export function setViewPerson(person: Data<'Person'> | undefined, reference: string | undefined): void {
  controller('App').setViewPatient({ name: fullNameOf(person), reference: withoutLocation(reference) });
}

/** Lives from one drawing of the Account screen to the next, and so beyond `el` while a bill or a record is open. */
export class OpenAccount {
  private held: Composite = {};

  constructor(
    private readonly el: HTMLElement,
    account: Composite,
    /** How many changes had been made to accounts when it was read, by `afterAccountWrites`. Unknown of a list's row. */
    private readAfter?: number,
  ) {
    this.update(withOwnCover(account));
  }

  /** A copy: whatever is done to it changes nothing that is held. */
  get account(): Composite {
    return structuredClone(this.held);
  }

  get isOnScreen(): boolean {
    return this.el.isConnected;
  }

  isKnownAfter(changes: number): boolean {
    return this.readAfter === changes;
  }

  /** As the server has just answered it. */
  renew(account: Composite, changes: number): void {
    this.readAfter = changes;
    this.update(withOwnCover(asWhole(account)));
  }

  update(account: Composite): void {
    this.held = Store.sterilize('Account', account);
    controller('Account').setAccountSession(this.held);
    if (!this.isOnScreen) return;
    setViewPatientOf(this.held);
    this.setViewTabs();
  }

  /** The people as the server has just answered them. */
  setPeople(people: DependantRow[]): void {
    this.update(withPeople(this.held, people));
  }

  setViewTabs(): void {
    const menu = controller('MenuQov');
    const inactive = isAccountOrPatientInactive(this.held);
    menu.handleToggleSubMenuQov(TABS_OF_ACTIVE_PATIENTS, inactive ? HIDDEN : null, inactive ? null : HIDDEN);
    controller('Dental').isUserDentist((isDentist) => {
      if (isDentist) menu.handleToggleSubMenuQov(['%stringz_accountelectronichealthrecord_title%'], HIDDEN);
    });
  }
}
