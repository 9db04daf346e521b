/*
 * Draws the details form of an account, filled from a stored one or empty for a new one, and turns
 * a save into a server request. What the handlers need later is kept in one `cache` record, which
 * each drawing replaces. For a stored account the people arrive separately, through the patient
 * select, and an update is refused until they are there. An update then passes the form's
 * validation, the check for codes used twice and, where codes are needed, the dialog that asks for
 * them. Once it is stored, the cached account and contacts move on, so that the next save starts
 * from them.
 */
import { type Callback, type Data, type Rec, SESSION_PRACTICE } from '../../models';
import type { Composite } from '../../models/accounts/account';
import { withoutLocation } from '../../models/accounts/reference';
import type { DependantRow } from '../../models/membership/records';
import { find, focusBeside, show, suggest } from '../../toolkit';
import { bound, Controller, controller, draw, fill, isSameId, latest, Store, utils, written } from '../../utils';
import { views } from '../../views';
import { CODE } from '../membership/cover';
import { main } from '../shell/main';
import { AccountForm, type OfAccount } from './accountForm';
import { withDetails, withPeople } from './accountMerges';
import {
  type Contacts,
  compositeOfUpdate,
  createdAccount,
  createRequest,
  faultOfNew,
  faultOfUpdate,
  isCodeOfAnother,
  nextReference,
  peopleNeedingCodes,
  refusalIn,
  updateRequest,
} from './accountRequests';
import { isAccountInactive, referenceOf, viewedPatient } from './composite';

interface InfoArguments {
  el: HTMLElement;
  /** Without it, the form is that of a new account. */
  accountInfo?: Data<'AccountInfo'>;
  /** Of the form in which this one's person was chosen, or of one that was saved. */
  before?: OfAccount;
  /** Hears of the account's people once they are read. */
  onPeople?(people: DependantRow[]): void;
  /** Hears of a save that was stored, also once the user has gone on. `cb` hears of it while the form is shown. */
  onStored?(saved: Composite): void;
  /** Hears that another of them was chosen. */
  onPerson?(row: DependantRow, people: DependantRow[], before: OfAccount): void;
}

/**
 * The state of one drawing of the form. `account` is absent for a new account. `people` is absent
 * until the patient select has answered, and an update tests just that before it goes on.
 */
interface Drawn {
  form: AccountForm;
  account?: Composite;
  people?: DependantRow[];
  /** As they were saved from this form, which was left standing. */
  contacts?: Contacts;
  /** The people as the code dialog left them, and the code that the form had then. */
  coded?: DependantRow[];
  code?: string;
  cb: Callback<Composite>;
  onStored?: InfoArguments['onStored'];
}

const SCHEME_ACCOUNT = '1';

/**
 * The template is put together first and bound afterwards, so the account's values apply to the
 * whole of it, inserted parts included. Whether there is an account decides both the controls and
 * the handler that the save button calls.
 */
function markupOf(account?: Composite): string {
  const { wrapper, contentControlsAdd, contentControlsUpdate } = views.AccountInfo;
  const { formInput, contentRefFilingInput, contentRefAccountLocInput } = views.Account;
  const template = fill(wrapper, {
    'accountinfo-save': account ? 'AccountInfo.handleDoUpdateAccountInfoUi' : 'AccountInfo.handleDoAddAccountInfoUi',
    'accountinfo-controls': account ? contentControlsUpdate : contentControlsAdd,
    'accountinfo-content-acc': account ? contentRefAccountLocInput : '',
    'accountinfo-content-file': account
      ? contentRefFilingInput
      : fill(formInput, { function: 'AccountInfo.handleDoSelectAccountType' }),
  });
  return bound(template, {
    tmp_account_uuid: withoutLocation(referenceOf(account)),
    tmp_account_file_ref: account?.account_account?.account_file_ref,
    tmp_account_location: account?.account_location?.pos_location,
    tmp_dependant_hint: utils.stringz.get('%stringz_accountinfo_dependanthint%'),
  });
}

/** The details form: of the open account, or of a new one. It answers with the account as it was saved. */
export class AccountInfo extends Controller {
  private cache?: Drawn;

  handleSetView(args: InfoArguments, cb: Callback<Composite>): void {
    const account = args.accountInfo?.account_info_account;
    draw(args.el, markupOf(account));
    const form = new AccountForm(args.el, account);
    // Must be set before the calls below: the status line and the type selection both find the
    // form through the cache, and without it they would change nothing.
    this.cache = { form, account, cb, onStored: args.onStored };
    form.setViewBlocks(args.before);
    // A new account has no patient, status, people or age analysis to show, so its drawing ends
    // here.
    if (!account) return this.setViewNew(form);
    form.updatePatient(account);
    this.setViewAccountStatus(form, account);
    this.setViewPatientSelect(this.cache, args);
    controller('ReportAgeAnalysisAccount').handleSetView({
      el: form.part('accountinfo-reportageanalysisaccount'),
      reference: referenceOf(account),
    });
  }

  handleDoSelectAccountType(select: HTMLSelectElement): void {
    this.cache?.form.setViewType(select.value === SCHEME_ACCOUNT);
  }

  /**
   * AccountNew checks the account block first and answers with a null header if it fails. Only
   * then are the other details read. If either step gives nothing, no request is built and the
   * form stays as it is.
   */
  handleDoAddAccountInfoUi(): void {
    if (!this.cache || !controller('UserPrivilege').allows('Patient', 'ADD')) return;
    const { form, cb } = this.cache;
    controller('AccountNew').handleDoSaveAccountUiInput(...form.block('account'), (_error, header) => {
      const details = header && form.read(header, faultOfNew);
      if (!details) return;
      const request = createRequest(details);
      const ends = written<Rec<'PatientNew'>>({
        locks: form.el,
        el: form.el,
        // The caller gets an account made of the request and the server's answer together, not of
        // what the form holds by then.
        onAnswer: (answer) => cb(null, form.withLocationName(createdAccount(request, answer))),
        tells: (error) => this.setViewRefusal(refusalIn(error)),
      });
      controller('PatientNew').handlePatientNewReq(request, ends);
    });
  }

  handleDoUpdateAccountInfoUi(): void {
    const drawn = this.cache;
    if (!drawn?.account || !controller('UserPrivilege').allows('Patient', 'EDIT')) return;
    // The last save's success must not stand beside this one's refusal.
    controller('PopUp').handleSetViewLocalRemove();
    const { form, account, people } = drawn;
    const account_file_ref = form.part<HTMLInputElement>('account_file_ref').value.trim();
    // The header of an update has the filing reference alone. Unlike the save of a new account,
    // this one does not go through AccountNew, as the account keeps its reference.
    const details = form.read({ account_file_ref }, faultOfUpdate);
    if (!details) return;
    // Neither the check for codes used twice nor the search for people who need a code can be made
    // without the people. So the user is told to wait.
    if (!people) return form.refuse('%stringz_dependent_waitforload%');
    if (isCodeOfAnother(details, people)) return form.refuse('%stringz_validation_multipledepcodes%', [CODE]);

    // After a save that left the form standing, its contacts are the ones to compare with. Before
    // that, they are the ones that the form holds as stored.
    const request = updateRequest(details, account, drawn.contacts ?? form.storedContacts());
    // What the dialog left after an earlier attempt is handed in again, with the form's code of
    // that time. No result means that no code has to be asked for, and the request goes out
    // directly.
    const medicalSchemeDependent = peopleNeedingCodes(request, drawn.coded ?? people, drawn.code);
    if (!medicalSchemeDependent) return this.update(drawn, request, details);
    drawn.coded = medicalSchemeDependent;
    drawn.code = details.people[0]?.[CODE];
    // The callback is given no result. The same array goes to the dialog, the cache and the
    // request, so what the dialog changes in its rows reaches the other two.
    controller('MedicalSchemeDependent').handleSetViewDependentCodeUpdate({ medicalSchemeDependent }, () =>
      this.update(drawn, { ...request, patient_edit_medical_dependent: medicalSchemeDependent }, details),
    );
  }

  /**
   * Sends the update. `saved` is made from the request before it goes out, so typing that goes on
   * meanwhile does not get into what the callers are told was stored.
   */
  private update(drawn: Drawn, request: Data<'PatientEdit'>, contacts: Contacts): void {
    const { form, account = {}, cb, onStored } = drawn;
    const saved = form.withLocationName(compositeOfUpdate(request));
    controller('PatientEdit').handlePatientEditReq(request, {
      form: form.el,
      // Separate from `onAnswer` because a stored save counts even when the user has left the
      // form. The results are written to `drawn` and not to `this.cache`, which may belong to
      // another drawing by then.
      always(error) {
        if (error) return;
        onStored?.(saved);
        // What was typed since is saved on top of this.
        drawn.account = withDetails(account, saved);
        drawn.contacts = contacts;
      },
      onAnswer() {
        form.endSave();
        cb(null, saved);
      },
    });
  }

  setViewAccountUuidFail(): void {
    if (!this.cache) return;
    const input = this.cache.form.part<HTMLInputElement>('account_uuid');
    // This leads into it.
    controller('AccountNew').handleSetViewDuplicateAccountUuid(...this.cache.form.block('account'));
    // Replaces the refused reference with the one that follows it, worked out from the input's
    // present text.
    suggest(input, nextReference(input.value));
  }

  /** The server does not say which of the people it has already, so all of them are marked. */
  setViewPersonIddFail(): void {
    for (const block of this.cache?.form.personBlocks() ?? [])
      controller('Person').handleSetViewDuplicateRsaIdCode(...block);
  }

  setViewPersonDetailsFail(): void {
    for (const block of this.cache?.form.personBlocks() ?? [])
      controller('Person').handleSetViewDuplicateDetails(...block);
  }

  setViewMembershipCodeFail(): void {
    if (!this.cache) return;
    controller('MedicalSchemeDependentNew').handleSetViewDuplicateMembershipCode(...this.cache.form.block('scheme'));
  }

  handleDoRemoveUi(): void {
    if (!controller('UserPrivilege').allows('AccountRemoveNew', 'DO')) return;
    // Read once, before the question is asked. The account that gets closed is then the one that
    // was removed, even if another form has been drawn in between.
    const account_remove_new_account_uuid = referenceOf(this.cache?.account);
    controller('AccountRemoveNew').handleDoAccountRemoveUi(
      Store.AccountRemoveNew({ account_remove_new_account_uuid }),
      () => controller('App').init(),
      { onChanged: () => controller('Account').closeAccount(account_remove_new_account_uuid) },
    );
  }

  handleDoInactiveUi(): void {
    this.changeStatus('inactive');
  }

  handleDoReactiveUi(): void {
    this.changeStatus('reactive');
  }

  /**
   * Both status buttons end here. AccountStatusNew also builds the key of its question from the
   * status word, so a further status needs a text of its own there.
   */
  private changeStatus(account_status_new_status: string): void {
    if (!controller('UserPrivilege').allows('AccountStatusNew', 'DO')) return;
    const account_status_new_account_uuid = referenceOf(this.cache?.account);
    const record = Store.AccountStatusNew({ account_status_new_account_uuid, account_status_new_status });
    controller('AccountStatusNew').handleDoAccountStatusUi(
      record,
      () => controller('Account').handleHardRefreshAccount(),
      { el: this.cache?.form.el },
    );
  }

  private setViewNew(form: AccountForm): void {
    const [type, input] = [form.part<HTMLSelectElement>('account_type'), form.part<HTMLInputElement>('account_uuid')];
    // Brings the blocks into line with the type that the select starts with, since no change event
    // has come from the user yet.
    this.handleDoSelectAccountType(type);
    type.focus();
    const query = Store.AccountRef({
      account_ref_practice_id: SESSION_PRACTICE,
      account_ref_location_id: main.location ?? undefined,
    });
    controller('AccountRef').getAccountRef(
      query,
      latest(input, (_error, answer) => {
        // The answer may come after the user has begun to type a reference, and must not overwrite
        // it.
        if (!input.value) suggest(input, answer?.account_ref_id ?? '');
      }),
    );
  }

  /** Marks what was refused. Tells whether there is anything to mark. */
  private setViewRefusal(refusal: ReturnType<typeof refusalIn>): boolean {
    // Any refusal other than the three named here is marked as a duplicate membership code. A new
    // kind from `refusalIn` therefore needs its own branch before the last one.
    if (refusal === 'person id') this.setViewPersonIddFail();
    else if (refusal === 'person details') this.setViewPersonDetailsFail();
    else if (refusal === 'account code') this.setViewAccountUuidFail();
    else if (refusal) this.setViewMembershipCodeFail();
    return !!refusal;
  }

  private setViewPatientSelect(drawn: Drawn, { before, onPeople, onPerson }: InfoArguments): void {
    // The select's callback outlasts the drawing, and must not hold the form before.
    const isStepping = before?.isStepping;
    const el = drawn.form.part('accountinfo-patientchange');
    const personId = viewedPatient(drawn.account)?.person_id;
    const medicalSchemeDependentEdit = {
      medical_scheme_dependent_edit_account_uuid: referenceOf(drawn.account),
      medical_scheme_dependent_edit_person_id: personId,
    };
    const select = { el, showLabel: true, medicalSchemeDependentEdit };
    controller('MedicalSchemeDependentEdit').handleSetViewSelect(select, (_error, row, people) => {
      if (!row) return;
      // Another person was chosen: the caller takes over with the form that is being left, and
      // nothing below runs. Without an `onPerson` the arguments are not evaluated either, so
      // `leave` is not called.
      if (!isSameId(row.medical_scheme_dependent_person_id, personId)) {
        return onPerson?.(row, drawn.people ?? [], drawn.form.leave());
      }
      const status = row.medical_scheme_dependent_person_status;
      // An inactive person's status takes the place of the account's, as both are written to the
      // same line.
      if (status?.person_status_name === 'inactive') {
        this.setViewStatus('%stringz_personstatus_title%', status.person_status_stringz_key);
      }
      if (!people) return;
      // Focus moves only when this form follows another one and a heading still has it. A user who
      // has already gone into a field is not pulled out of it.
      if (isStepping !== undefined && document.activeElement?.matches('h1')) {
        const chosenIn = find<HTMLSelectElement>(el, 'select');
        if (isStepping) chosenIn.focus();
        else focusBeside(chosenIn);
      }
      // From here on an update can go through. The account takes in the people as well, and the
      // patient, first drawn from the account alone, is drawn again from the fuller one.
      drawn.people = people;
      drawn.account = withPeople(drawn.account ?? {}, people);
      drawn.form.updatePatient(drawn.account);
      onPeople?.(people);
    });
  }

  /**
   * An active account gets the controls for deleting and inactivating. An inactive one gets the
   * status line instead, and the control for reactivating only if the employer's permission has
   * `app_permission_is_qov_admin` set.
   */
  private setViewAccountStatus(form: AccountForm, account: Composite): void {
    if (!isAccountInactive(account)) {
      return show(form.part('accountinfo-controlsdelete'), form.part('accountinfo-controlsinactive'));
    }
    const permission = controller('Session').getEmployer()?.employer_app_permission;
    if (permission?.app_permission_is_qov_admin) show(form.part('accountinfo-controlsreactive'));
    this.setViewStatus('%stringz_accountstatus_title%', account.account_status?.account_status_stringz_key);
  }

  /**
   * If the lookup of the status finds no text, the line falls back to the general one for inactive
   * accounts.
   */
  private setViewStatus(titleKey: string, statusKey = ''): void {
    const line = this.cache?.form.part('accountinfo-accountstatus');
    const status = utils.stringz.get(statusKey) ?? utils.stringz.get('%stringz_accountstatus_inactive%');
    line?.replaceChildren(`${utils.stringz.get(titleKey)} : ${status}`);
    show(line);
  }
}
