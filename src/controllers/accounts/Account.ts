import type { Callback } from '../../models';
import type { AccountHeader, Composite } from '../../models/accounts/account';
import type { DependantPerson, DependantRow } from '../../models/membership/records';
import { find, showOnly } from '../../toolkit';
import {
  awaited,
  type Controllers,
  controller,
  draw,
  fill,
  isSameId,
  newController,
  orReport,
  Store,
  staysHere,
  underOverlay,
  utils,
  whileLoading,
  wording,
} from '../../utils';
import { afterAccountWrites } from '../../utils/writeGuard';
import { views } from '../../views';
import { accountSteps } from '../../views/accounts/Account';
import { copyOfBill } from '../bills/billCopy';
import { main } from '../shell/main';
import { openBillsOf } from './accountBills';
import type { OfAccount } from './accountForm';
import { hasViewedPatient, viewedFor, withDetails, withPerson, withSavedPeople } from './accountMerges';
import { AccountOperations, accountSession, openAnswer } from './accountOperations';
import { asWhole, referenceOf, viewedPatient } from './composite';
import { OpenAccount } from './openAccount';
import { quotedBill } from './savedQuotes';

type Step = keyof typeof accountSteps;

interface AccountArguments {
  el: HTMLElement;
  /** A composite, or a header. */
  account?: Composite | null;
  /** The step to show in place of the details. */
  state?: string | null;
}

const REMEMBERED_STEP_DELAY_MS = 100;

/** `read` for what posts the account, `known` for what shows its details. */
type Need = 'read' | 'known';

/** The other steps need only its reference. */
const NEEDS: Partial<Record<Step, Need>> = {
  AccountInfo: 'read',
  AccountDependent: 'read',
  FamilyCheck: 'read',
  ReportAccountStatement: 'known',
  AccountSms: 'known',
};

/** Go Back would lead into work that is finished. */
const LEFT_FOR_GOOD = ['AccountBill', 'AccountScript', 'Claim', 'Journal', 'JournalAdd'];

const isStep = (name?: string | null): name is Step => !!name && Object.hasOwn(accountSteps, name);

/**
 * The screen of one account, viewed for one of its people. A tab is one operation: it draws its step with `openStep`,
 * or hands `getOpenAccount()` to a screen of its own.
 */
export class Account extends AccountOperations {
  private cache: {
    el?: HTMLElement;
    open?: OpenAccount;
    state?: Step;
    step?: Step;
    /** Of the details form in which the patient was chosen, or saved. */
    ofAccount?: OfAccount;
    /** The person for whom it is viewed has been taken off the account. */
    lostPatient?: true;
    /** Remembers from one opening of its tab to the next whose documents were uploaded. */
    documents?: Controllers['Document'];
  } = {};

  /** A copy of the account that was drawn last, with every change since. It outlasts the screen. */
  getOpenAccount(): Composite | undefined {
    return this.cache.open?.account;
  }

  handleSetViewQov({ el, account, state }: AccountArguments, cb?: () => void): void {
    const reference = referenceOf(account) ?? account?.account_uuid;
    if (!account || !reference) return controller('App').init('Patient');
    this.cache = { el, state: isStep(state) && state !== 'AccountInfo' ? state : undefined };
    const patient = viewedPatient(account);
    if (account.account_account && account.account_status && patient?.person_id) return this.setView(el, account, cb);

    // Saving a part of an account would clear the rest.
    afterAccountWrites(reference, (changes) => {
      const onWhole = (whole: Composite | null) => {
        if (!el.isConnected) return;
        if (!whole) return controller('Loading').setViewFailure(el);
        this.setView(el, asWhole(whole), cb, changes);
        controller('MenuQov').handleInitFirstSubMenuQov();
      };
      const answer = underOverlay(orReport(onWhole, () => onWhole(null)));
      controller('AccountFull').fetchComposite(reference, patient?.person_id, answer);
    });
  }

  handleSetViewAccountInfo(): void {
    const { open, state } = this.cache;
    open?.setViewTabs();
    if (open && state) return this.setViewRememberedStep(open, state);
    this.openStep('AccountInfo', (el, account, open) => {
      const accountInfo = Store.AccountInfo({ account_info_account: account });
      const onPeople = (people: DependantRow[]) => open.setPeople(people);
      const onPerson = (row: DependantRow, people: DependantRow[], ofAccount: OfAccount) => {
        open.update(withPerson(open.account, row, people));
        this.reopenAccount();
        this.cache.ofAccount = ofAccount;
      };
      const onStored = (saved: Composite) => {
        if (this.isHeld(open)) open.update(withDetails(open.account, saved));
      };
      const { ofAccount: before } = this.cache;
      this.cache.ofAccount = undefined;
      const info = { el, accountInfo, before, onPeople, onPerson, onStored };
      newController('AccountInfo').handleSetView(info, () => {
        this.reopenAccount();
        this.cache.ofAccount = before;
        controller('PopUp').handleSetViewLocal('%stringz_popup_accountupdated%');
      });
      const bills = {
        el: find(el, '#accountinfo-bills'),
        accountBill: { account_bill_account_uuid: referenceOf(account) },
      };
      newController('AccountBill').handleSetViewNotificationBlock(bills, () =>
        openBillsOf(account, () => this.reopenAccount()),
      );
    });
  }

  handleSetViewAccountDependent(): void {
    this.openStep('AccountDependent', (el, account, open) => {
      const accountDependent = { account_dependent_account: account };
      const onSettled = (saved: DependantRow[] | null) => this.mergePeople(open, saved);
      newController('AccountDependent').handleSetView({ el, accountDependent, onSettled }, (error, saved) => {
        if (!error) controller('PopUp').handleSetViewLocal('%stringz_popup_dependentupdated%');
        if (saved && this.cache.step === 'AccountDependent') this.handleSetViewAccountDependent();
      });
    });
  }

  handleSetViewFamilyCheck(): void {
    this.openStep('FamilyCheck', (el, account) =>
      newController('FamilyCheck').handleSetView({ el, familyCheck: { family_check_account: account } }, () =>
        this.handleHardRefreshAccount(),
      ),
    );
  }

  handleSetViewAccountBill(): void {
    this.leaveWith('read', (account) =>
      controller('App').init('AccountBill', { accountBill: { account_bill_account: account } }),
    );
  }

  handleSetViewAccountHistory(): void {
    this.openStep('AccountHistory', (el, account) =>
      newController('AccountHistory').handleSetView(
        { el, accountHistory: { account_history_account: account } },
        (_, row) => {
          const draft = row.bill_new_cache_uuid;
          if (draft) controller('AccountBill').handleResumeDraft(draft, account.account_account);
          else controller('App').init('Claim', { bill: row });
        },
      ),
    );
  }

  handleSetViewReportAccountStatement(): void {
    this.openStep('ReportAccountStatement', (el, account) =>
      newController('ReportAccountStatement').handleSetView({ el, account }),
    );
  }

  handleSetViewAccountScript(): void {
    this.leaveWith('read', (account) =>
      controller('App').init('AccountScript', { accountScript: { account_script_account: account } }),
    );
  }

  handleSetViewAccountElectronicHealthRecord(): void {
    this.leaveWith('known', (account) => {
      const accountElectronicHealthRecord = {
        account_electronic_health_record_account: account,
        account_electronic_health_record_dependent: viewedPatient(account),
      };
      controller('App').init('AccountElectronicHealthRecord', { accountElectronicHealthRecord });
    });
  }

  handleSetViewDocument(): void {
    this.openStep('Document', (el, account) => {
      this.cache.documents ??= newController('Document');
      this.cache.documents.handleSetView({ el, document: { document_account: account } }, (_, row) =>
        utils.url.openApart(row.document_location),
      );
    });
  }

  handleSetViewAccountNote(): void {
    this.openStep('AccountNote', (el, account) =>
      controller('AccountNote').handleSetView({ el, accountNote: { account_note_account: account } }),
    );
  }

  handleSetViewAccountQuote(): void {
    this.openStep('AccountQuote', (el, account) =>
      controller('AccountQuote').handleSetView({ el, accountQuote: { account_quote_account: account } }, (_, quote) => {
        const quoted = quotedBill(quote, account.account_account);
        if (!quoted) return;
        this.leaveWith('read', (account_bill_account) =>
          controller('App').init('AccountBill', { accountBill: { account_bill_account }, billNew: copyOfBill(quoted) }),
        );
      }),
    );
  }

  handleSetViewAccountEmployer(): void {
    this.openStep('AccountEmployer', (el, account) => {
      const accountEmployer = { account_employer_account: account, account_employer_person: viewedPatient(account) };
      controller('AccountEmployer').handleSetView({ el, accountEmployer });
    });
  }

  handleSetViewAccountSms(): void {
    if (!controller('UserPrivilege').allows('AccountSms', 'VIEW'))
      return controller('MenuQov').markSubMenuQov(this.cache.step);
    this.openStep('AccountSms', (el, account) =>
      controller('AccountSms').handleSetView({ el, accountSms: { account_sms_account: account } }),
    );
  }

  handleGoBack(): void {
    const { step } = this.cache;
    if (step && step !== 'AccountInfo') controller('MenuQov').handleInitFirstSubMenuQov();
    else if (LEFT_FOR_GOOD.includes(main.navigation.cache.previousController ?? '')) controller('App').init('Patient');
    else controller('App').initEarlierScreen();
  }

  /** Whoever was chosen on one of the account's screens stays so on the next. */
  handleViewFor(account: Composite, person: DependantPerson): void {
    const { open } = this.cache;
    if (!open || !this.holds(account.account_account)) return;
    if (isSameId(viewedPatient(open.account)?.person_id, person.person_id)) return;
    open.update(viewedFor(open.account, person));
    this.cache.lostPatient = undefined;
    this.cache.documents = undefined;
  }

  reopenAccount(): void {
    controller('App').init('Account', { account: this.getOpenAccount() });
  }

  /** A search matches parts, so only a row with the very reference is this account. It may be on a later page. */
  handleHardRefreshAccount(): void {
    const account = this.getOpenAccount();
    const reference = referenceOf(account);
    if (!reference) return;
    const personId = viewedPatient(account)?.person_id;
    const opening = openAnswer();
    const search = Store.PatientSearch({ patient_search_account_uuid: reference });
    controller('PatientSearch').getPatientSearch(search, (error, answer) => {
      const rows = answer?.patient_search_results?.filter((row) => referenceOf(row) === reference) ?? [];
      const found = rows.find((row) => isSameId(viewedPatient(row)?.person_id, personId)) ?? rows[0];
      if (error || found) opening(error, found ?? null);
      else controller('AccountFull').fetchComposite(reference, personId, opening);
    });
  }

  /** After the account was removed: no screen may go back to it. */
  closeAccount(account_uuid?: string): void {
    if (!this.holds({ account_uuid })) return;
    this.cache = {};
    accountSession.clear();
  }

  /** Neither an earlier opening is, nor anything of a user who has logged out: all controllers are new then. */
  private isHeld(open: OpenAccount): boolean {
    return open === controller('Account').cache.open;
  }

  /** A save may have changed the reference since, with the location: the id stays. */
  private holds({ account_id, account_uuid }: AccountHeader = {}): boolean {
    const held = this.getOpenAccount()?.account_account;
    return isSameId(account_id, held?.account_id) || (!!account_uuid && account_uuid === held?.account_uuid);
  }

  private setView(el: HTMLElement, account: Composite, cb?: () => void, readAfter?: number): void {
    draw(el, fill(views.Account.wrapperQov, { 'account-content': views.Account.contentQov }));
    this.cache.open = new OpenAccount(el, account, readAfter);
    cb?.();
    if (this.cache.state) return;
    const opening = Store.AccountViewNew({
      account_view_new_account_uuid: referenceOf(account),
      account_view_new_person_id: viewedPatient(account)?.person_id,
    });
    controller('AccountViewNew').setAccountViewNew(opening, () => {});
  }

  private setViewRememberedStep(open: OpenAccount, state: Step): void {
    this.cache.state = undefined;
    controller('MenuQov').markSubMenuQov(state);
    setTimeout(() => {
      if (open.isOnScreen && !this.cache.step) this[`handleSetView${state}`]();
    }, REMEMBERED_STEP_DELAY_MS);
  }

  /** The regions are drawn anew for each step, which drops the late answers of the step before. */
  private openStep(step: Step, drawStep: (el: HTMLElement, account: Composite, open: OpenAccount) => void): void {
    const { el, open, lostPatient } = this.cache;
    if (!el || !open?.isOnScreen) return;
    if (lostPatient) return this.openForAnother(open);
    this.cache.step = step;
    draw(find(el, '#account-content'), views.Account.contentQov);
    const region = find(el, `#${accountSteps[step]}`);
    showOnly(region);
    controller('MenuQov').markSubMenuQov(step);
    controller('App').setViewQovDescription(step);
    const setView = () => drawStep(region, open.account, open);
    if (!NEEDS[step]) return setView();
    this.bringUpToDate(open, NEEDS[step], whileLoading(region, orReport(setView)));
  }

  private leaveWith(need: Need, goOn: (account: Composite) => void): void {
    const { open, step, lostPatient } = this.cache;
    if (!open) return;
    if (lostPatient) return this.openForAnother(open);
    // The chosen tab is the current one once its screen has opened.
    controller('MenuQov').markSubMenuQov(step);
    const answer = awaited(() => goOn(open.account));
    this.bringUpToDate(open, need, answer);
  }

  /** What only shows the account reads it again if a write may have changed it since. */
  private bringUpToDate(open: OpenAccount, need: Need | undefined, cb: Callback<Composite>): void {
    afterAccountWrites(referenceOf(open.account) ?? '', (changes) => {
      if (need !== 'read' && open.isKnownAfter(changes)) return cb(null, null);
      const [reference, personId] = [referenceOf(open.account), viewedPatient(open.account)?.person_id];
      controller('AccountFull').fetchComposite(reference, personId, (error, read) => {
        // Without the patient it answers another person of the account.
        const isThere = isSameId(viewedPatient(read)?.person_id, personId);
        const isStillViewed = isSameId(viewedPatient(open.account)?.person_id, personId);
        if (read && isThere && isStillViewed && this.isHeld(open)) open.renew(read, changes);
        cb(error ?? (isThere ? null : wording('%stringz_app_recordgone%')), read);
      });
    });
  }

  private openForAnother({ account }: OpenAccount): void {
    this.handleOpenAccount({ account: account.account_account });
  }

  /** After a save, a removal or a status change. One that failed may still have changed some of the people. */
  private mergePeople(open: OpenAccount, saved: DependantRow[] | null): void {
    if (!this.isHeld(open)) return;
    if (saved) open.update(withSavedPeople(open.account, saved));
    this.readPeople(open);
  }

  private readPeople(open: OpenAccount): void {
    const isHere = staysHere();
    const onPeople = orReport<DependantRow[]>((people) => {
      if (!people || !this.isHeld(open)) return;
      if (hasViewedPatient(open.account, people)) return open.setPeople(people);
      // Go Back may lead to the account from elsewhere.
      const [first] = people;
      if (first && !open.isOnScreen) return open.update(withPerson(open.account, first, people));
      // Whoever has gone on comes to it with the next tab.
      this.cache.lostPatient = true;
      if (this.cache.step === 'AccountDependent' && isHere()) this.openForAnother(open);
    });
    controller('MedicalSchemeDependentList').getPeople(referenceOf(open.account) ?? '', onPeople);
  }
}
