import type { Callback, Data } from '../../models';
import type { Composite } from '../../models/accounts/account';
import type { DependantPerson } from '../../models/membership/records';
import { find, focusPlace, isFocusLost } from '../../toolkit';
import { Controller, controller, draw, fill, newController, Store, utils, type WriteEnds, written } from '../../utils';
import { views } from '../../views';
import type { ActionCallback } from '../membership/MedicalSchemeDependentNew';
import { referenceOf } from './composite';
import { asAccountDependant, type DependantsSave, faultOf, planSave } from './dependantsSave';

type Dependant = Data<'MedicalSchemeDependent'>;

/**
 * Hears of every change made on this screen once the server has answered: a save with the people who were there before
 * it, a removal or a change of status with `perPerson`. A failure is on the error console by then.
 */
type PeopleCallback = (error: string | null, saved: Dependant[] | null, perPerson?: true) => void;

interface Arguments {
  el: HTMLElement;
  accountDependent: Data<'AccountDependent'>;
  /** Hears of each end, wherever the user is by then. Even what has failed may have changed some of the people. */
  onSettled?(saved: Dependant[] | null): void;
}

interface Opening {
  el: HTMLElement;
  account: Composite;
  cb: PeopleCallback;
  onSettled?: Arguments['onSettled'];
  saveStarted?: boolean;
}

type Request = (cb: Callback<unknown>) => void;

const BLOCKS = '#accountdependent-patientedit';

const hasScheme = (account: Composite) => !!account.account_medical_scheme;

/** Every attempt begins with this. The last one's success must not stand beside this one's refusal or failure. */
function setViewMessage({ el }: Opening, key?: string): void {
  controller('PopUp').handleSetViewLocalRemove();
  const message = find(el, '#accountdependent-validation');
  if (!key) return utils.validation.setUiPassed(null, null, message);
  utils.validation.setUiFailed(null, null, message, key);
  // It stands below all the people, and may be about the first.
  message.scrollIntoView?.({ block: 'center' });
}

const mayEdit = () => controller('UserPrivilege').allows('Patient', 'EDIT');

function postSchemeEdit(fields: Data<'MedicalSchemeDependentEdit'>): Request {
  const record = Store.MedicalSchemeDependentEdit(fields);
  return (cb) => controller('MedicalSchemeDependentEdit').setMedicalSchemeDependentEdit(record, cb);
}

function postAccountEdit(fields: Data<'AccountDependentEdit'>): Request {
  return (cb) => controller('AccountDependentEdit').setAccountDependentEdit(Store.AccountDependentEdit(fields), cb);
}

function removalOf({ medical_scheme_dependent_id: dependantId, person_id }: DependantPerson): Request {
  return dependantId
    ? postSchemeEdit({ medical_scheme_dependent_edit_id: dependantId, medical_scheme_dependent_edit_active: false })
    : postAccountEdit({ account_dependent_edit_id: person_id, account_dependent_edit_active: false });
}

/** One request for each new person, then one for each list of updates. */
function requestsOf(save: DependantsSave, account: Composite): Request[] {
  const accountUuid = referenceOf(account);
  const requests: Request[] = [];
  for (const dependant of save.schemeCreate) {
    const record = Store.MedicalSchemeDependentNew({
      medical_scheme_dependent_new_account_uuid: accountUuid,
      medical_scheme_dependent_new_medical_scheme: account.account_medical_scheme,
      medical_scheme_dependent_new_medical_scheme_dependent: [dependant],
    });
    requests.push((cb) => controller('MedicalSchemeDependentNew').setMedicalSchemeDependentNew(record, cb));
  }
  for (const dependant of save.accountCreate) {
    const record = Store.AccountDependentNew({
      account_dependent_new_account_uuid: accountUuid,
      account_dependent_new_account_dependent: [dependant],
    });
    requests.push((cb) => controller('AccountDependentNew').setAccountDependentNew(record, cb));
  }
  if (save.schemeUpdate.length) {
    requests.push(
      postSchemeEdit({
        medical_scheme_dependent_edit_account_uuid: accountUuid,
        medical_scheme_dependent_edit_medical_scheme_dependent: save.schemeUpdate,
      }),
    );
  }
  if (save.accountUpdate.length) {
    requests.push(
      postAccountEdit({
        account_dependent_edit_account_uuid: accountUuid,
        account_dependent_edit_account_dependent: save.accountUpdate,
      }),
    );
  }
  return requests;
}

/** Sends them side by side, as one write. Its end comes after the last answer, with the first failure. */
function sendAll(requests: Request[], ends: WriteEnds<null>): void {
  const [errors, finish] = [new Set<string>(), written(ends)];
  let waiting = requests.length;
  const settle: Callback<unknown> = (error) => {
    if (error) errors.add(error);
    if (--waiting > 0) return;
    const [first = null, ...others] = errors;
    others.forEach(utils.error.setViewError);
    finish(first, null);
  };
  for (const request of requests) request(settle);
}

/** The Dependants tab: all the people of an account in one form. */
export class AccountDependent extends Controller {
  private cache?: Opening;

  handleSetView({ el, accountDependent, onSettled }: Arguments, cb: PeopleCallback): void {
    const account = accountDependent.account_dependent_account ?? {};
    const { wrapper, contentControlsUpdate } = views.AccountDependent;
    const tmp_scheme_class = hasScheme(account) ? '' : 'without-scheme';
    draw(el, fill(wrapper, { 'accountdependent-controls': contentControlsUpdate, tmp_scheme_class }));
    this.cache = { el: find(el, '#accountdependent'), account, cb, onSettled };
    this.setViewPeople(this.cache);
  }

  handleDoUpdateAccountDependentUi(): void {
    const opening = this.cache;
    if (!opening || !mayEdit()) return;
    const editor = controller('MedicalSchemeDependentEdit');
    this.readPeople(opening, () => {
      // All of them are posted, also those whom the user has left alone.
      const onPeople = () => this.readPeople(opening, (entered) => this.save(opening, entered));
      editor.bringUpToDate(find(opening.el, BLOCKS), referenceOf(opening.account), onPeople);
    });
  }

  convertMedicalToAccountDependents(dependants: readonly Dependant[]): Data<'AccountDependent'>[] {
    return dependants.map(asAccountDependant);
  }

  private readPeople(opening: Opening, cb: (entered: Dependant[]) => void): void {
    const { el, account } = opening;
    const message = find(el, '#accountdependent-patienteditvalidation');
    setViewMessage(opening);
    controller('MedicalSchemeDependentNew').handleDoSaveDependentUiInput(
      find(el, BLOCKS),
      message,
      !hasScheme(account),
      (_error, entered) => entered && cb(entered),
    );
  }

  private setViewPeople(opening: Opening): void {
    const { el, account } = opening;
    if (!el.isConnected) return;
    opening.saveStarted = false;
    const medicalSchemeDependentEdit = {
      medical_scheme_dependent_edit_account_uuid: referenceOf(account),
    };
    const onAction: ActionCallback = (refusal, person, action) => {
      setViewMessage(opening, refusal ?? undefined);
      if (refusal) return;
      if (action === 'delete') this.remove(opening, person);
      else this.changeStatus(opening, person, action);
    };
    newController('MedicalSchemeDependentEdit').handleSetViewInput(
      { el: find(el, BLOCKS), medicalSchemeDependentEdit, remove: true },
      onAction,
    );
    if (isFocusLost()) focusPlace(find(el, 'h2'));
  }

  private remove(opening: Opening, person: DependantPerson): void {
    if (!mayEdit()) return;
    const blocks = controller('MedicalSchemeDependentNew');
    const onAnswer = () => {
      blocks.removePerson(person);
      focusPlace(find(opening.el, 'h2'));
      opening.cb(null, null, true);
    };
    sendAll([removalOf(person)], { ...this.endsOf(opening), onAnswer });
  }

  private changeStatus(opening: Opening, { person_id }: DependantPerson, status: string): void {
    const record = Store.PersonStatusNew({ person_status_new_person_id: person_id, person_status_new_status: status });
    controller('PersonStatusNew').handleDoPersonStatus(record, () => opening.cb(null, null, true), {
      onChanged: () => opening.onSettled?.(null),
    });
  }

  private save(opening: Opening, entered: Dependant[]): void {
    const { account, cb } = opening;
    const save = planSave(entered, controller('MedicalSchemeDependentEdit').cache.medicalDependent, hasScheme(account));
    const fault = faultOf(save) ?? (opening.saveStarted ? '%stringz_validation_pleaserefresh%' : undefined);
    if (fault) return setViewMessage(opening, fault);
    opening.saveStarted = true;
    // Somebody's new id is known only once the people are read again, and before that no second save can be made.
    const isOnlyOnce = save.schemeCreate.length + save.accountCreate.length > 0;
    const { onEnd, ...ends } = this.endsOf(opening, save.existing);
    sendAll(requestsOf(save, account), {
      ...ends,
      form: opening.el,
      locks: isOnlyOnce ? opening.el : null,
      onAnswer: () => cb(null, save.existing),
      onEnd(error, answer) {
        opening.saveStarted = isOnlyOnce;
        onEnd?.(error, answer);
      },
    });
  }

  /** After a failure the people are read again. */
  private endsOf(opening: Opening, saved: Dependant[] | null = null): WriteEnds<null> {
    return {
      el: opening.el,
      always: (error) => opening.onSettled?.(error ? null : saved),
      onEnd: (error) => {
        if (!error) return;
        this.setViewPeople(opening);
        opening.cb(error, null);
      },
    };
  }
}
