import type { Callback, Data } from '../../models';
import type { Composite } from '../../models/accounts/account';
import type { DependantPerson, DependantRow } from '../../models/membership/records';
import { find, focusPlace, isFocusLost } from '../../toolkit';
import { Controller, controller, draw, fill, newController, Store, utils, type WriteEnds, written } from '../../utils';
import { views } from '../../views';
import { saveFresh } from '../core/freshEdit';
import { updateBlocks } from '../membership/dependantBlocks';
import type { ActionCallback } from '../membership/MedicalSchemeDependentNew';
import { referenceOf } from './composite';
import { asAccountDependant, type DependantsSave, faultOf, PLEASE_REFRESH, planSave } from './dependantsSave';
import { convertMedicalDependentToPerson } from './people';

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
  /** Something was stored since the form was drawn, or may have been: the answer was lost. */
  mayHaveStored?: boolean;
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

/**
 * Sends them one after the other. If the first is refused, the others stay here too: nothing is stored, and the form can
 * stay as typed. `cb` hears of the first failure at the end.
 */
function sendAll(requests: Request[], opening: Opening, cb: (error: string | null) => void): void {
  const errors = new Set<string>();
  const send = ([next, ...rest]: Request[]) =>
    next?.((error) => {
      if (error) errors.add(error);
      opening.mayHaveStored ||= Store.endOf(error) !== 'refused';
      if (opening.mayHaveStored && rest.length) return send(rest);
      const [first = null, ...others] = errors;
      others.forEach(utils.error.setViewError);
      cb(first);
    });
  send(requests);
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
    if (!opening || !mayEdit() || !this.readForm(opening)) return;
    if (opening.mayHaveStored) return setViewMessage(opening, PLEASE_REFRESH);
    const { el, account, cb } = opening;
    const ends = { ...this.endsOf(opening), onAnswer: (saved: Dependant[] | null) => cb(null, saved) };
    const read = (done: Callback<DependantRow[]>) =>
      controller('MedicalSchemeDependentList').getPeople(referenceOf(account), done);
    saveFresh(read, { ...ends, locks: el }, (stored, end) => {
      updateBlocks(find(el, BLOCKS), (stored ?? []).map(convertMedicalDependentToPerson));
      // All of them are posted, also those whom the user has left alone.
      const entered = this.readForm(opening);
      const save = planSave(entered ?? [], stored ?? [], hasScheme(account));
      const fault = entered ? faultOf(save) : PLEASE_REFRESH;
      if (fault) end(fault, null);
      else sendAll(requestsOf(save, account), opening, (error) => end(error, save.existing));
    });
  }

  convertMedicalToAccountDependents(dependants: readonly Dependant[]): Data<'AccountDependent'>[] {
    return dependants.map(asAccountDependant);
  }

  /** Nothing while an input is refused, which then says so. */
  private readForm(opening: Opening): Dependant[] | undefined {
    const { el, account } = opening;
    const message = find(el, '#accountdependent-patienteditvalidation');
    let people: Dependant[] | undefined;
    setViewMessage(opening);
    controller('MedicalSchemeDependentNew').handleDoSaveDependentUiInput(
      find(el, BLOCKS),
      message,
      !hasScheme(account),
      (_error, entered) => {
        people = entered ?? undefined;
      },
    );
    return people;
  }

  private setViewPeople(opening: Opening): void {
    const { el, account } = opening;
    if (!el.isConnected) return;
    opening.mayHaveStored = false;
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
      opening.mayHaveStored = false;
      focusPlace(find(opening.el, 'h2'));
      opening.cb(null, null, true);
    };
    const end = written({ ...this.endsOf(opening), onAnswer });
    sendAll([removalOf(person)], opening, (error) => end(error, null));
  }

  private changeStatus(opening: Opening, person: DependantPerson, status: string): void {
    const record = Store.PersonStatusNew({
      person_status_new_person_id: person.person_id,
      person_status_new_status: status,
    });
    const onAnswer = () => {
      updateBlocks(find(opening.el, BLOCKS), [{ ...person, person_status: { person_status_name: status } }]);
      opening.cb(null, null, true);
    };
    controller('PersonStatusNew').handleDoPersonStatus(record, onAnswer, {
      onChanged: () => opening.onSettled?.(null),
    });
  }

  /** Where anything may have been stored, the people are read again after a failure. A refusal leaves all as typed. */
  private endsOf(opening: Opening): WriteEnds<Dependant[]> {
    return {
      el: opening.el,
      tells(error) {
        const isFault = error.startsWith('%');
        if (isFault) setViewMessage(opening, error);
        return isFault;
      },
      always: (error, saved) => opening.mayHaveStored && opening.onSettled?.(error ? null : saved),
      onEnd: (error) => {
        if (!error || !opening.mayHaveStored) return;
        this.setViewPeople(opening);
        opening.cb(error, null);
      },
    };
  }
}
