import { type Callback, type Data, type Rec, SESSION_PRACTICE } from '../../models';
import { find, hide, show } from '../../toolkit';
import { Controller, controller, draw, newController, Store, utils, wrapped, written } from '../../utils';
import { views } from '../../views';
import { fullNameOf } from '../accounts/people';
import { openFresh } from '../core/freshEdit';
import type { UserAccount } from './PracticeUserList';

/** Where the table fills most of the window, as on a phone, the editor below it would open unseen. */
function bringIntoView(editor: HTMLElement): void {
  find(editor, '#practiceuser-user-name').focus({ preventScroll: true });
  if (editor.getBoundingClientRect().top > window.innerHeight * 0.65) editor.scrollIntoView();
}

const everybody = () => Store.PracticeUserList({ practice_user_list_practice_id: SESSION_PRACTICE });

const rightsOf = ({ user_privilege }: UserAccount) =>
  (user_privilege ?? [])
    .map(({ privilege_id }) => String(privilege_id))
    .sort()
    .join();

/** The settings pane of the practice's users: their table, and one account's person and privileges. */
export class PracticeUser extends Controller {
  cache: { el?: HTMLElement; practiceUser?: UserAccount; isSaved?: boolean } = {};
  private readonly list = newController('PracticeUserList');

  handleSetView({ el }: { el: HTMLElement }, cb?: () => void): void {
    this.cache = { el };
    draw(el, wrapped(views.PracticeUser));
    cb?.();
    this.handleSetViewPracticeUserList();
  }

  handleSetViewPracticeUserList(): void {
    const el = this.part('list');
    show(el);
    this.list.handleSetView({ el, practiceUserList: everybody() }, (_error, picked) => {
      hide(this.part('user'));
      this.readAgain(picked, (user) => this.handleSetViewPracticeUserUser(user));
    });
  }

  handleSetViewPracticeUserUser(user: UserAccount): void {
    this.cache.isSaved = false;
    this.keep(user);
    show(this.part('user'));
    hide(this.part('validation'));
    const person = user.user_person && { person_list_result: [user.user_person] };
    newController('PersonNew').handleSetViewInput({ el: this.part('user-person'), person });
    this.setViewRights(user);
    bringIntoView(this.part('user'));
  }

  /** The editor stays open after a save. For the next one the account is read again, as when it was picked. */
  handleDoUpdatePracticeUserUi(): void {
    const { practiceUser, isSaved } = this.cache;
    if (!practiceUser) return;
    if (!isSaved) return this.update(practiceUser);
    this.readAgain(practiceUser, (user) => {
      this.keep(user);
      if (rightsOf(user) === rightsOf(practiceUser)) return this.update(user);
      this.setViewRights(user);
      utils.validation.setUiError(null, null, this.part('validation'), '%stringz_practiceuser_rightschanged%');
    });
  }

  private readAgain({ user_id }: UserAccount, cb: (user: UserAccount) => void): void {
    const stored = (answer: Data<'PracticeUserList'> | null) =>
      answer?.practice_user_list_result?.find((user) => user.user_id === user_id);
    this.list.getPracticeUserList(everybody(), openFresh(this.part('user'), stored, cb));
  }

  private setViewRights({ user_privilege: privilege }: UserAccount): void {
    newController('PrivilegeNew').handleSetViewInput({ el: this.part('user-privilege'), privilege });
  }

  private update(practiceUser: UserAccount): void {
    const [form, message] = [this.part('user-person'), this.part('validation')];
    controller('PersonNew').handleDoSavePersonUiInput(form, message, (_error, person) => {
      if (!person) return;
      const { person_id } = practiceUser.user_person ?? {};
      const user_person = Store.sterilize('Person', { ...person, person_id });
      controller('PrivilegeNew').handleDoSavePrivilegeUiInput(
        this.part('user-privilege'),
        message,
        (_error, user_privilege) => this.save(practiceUser, { user_person, user_privilege }),
      );
    });
  }

  /** A failure is on the error console by the time `cb` hears of it. */
  handlePracticeUserReq(record: Rec<'PracticeUser'>, cb: Callback<Rec<'PracticeUser'>>): void {
    this.setPracticeUser(record, written({ onEnd: cb }));
  }

  private save(user: UserAccount, changes: UserAccount): void {
    const editor = this.part('user');
    this.handlePracticeUserReq(Store.PracticeUser({ practice_user_user: { ...user, ...changes } }), (error) => {
      if (error) return;
      controller('PopUp').handleSetViewLocal('%stringz_popup_accountupdated%', '');
      if (!editor.isConnected) return;
      if (this.cache.practiceUser === user) {
        this.keep({ ...user, ...changes });
        this.cache.isSaved = true;
      }
      this.handleSetViewPracticeUserList();
    });
  }

  /** Makes it the account that is being edited, and names it above the editor. */
  private keep(user: UserAccount): void {
    this.cache.practiceUser = user;
    draw(this.part('user-name'), views.PracticeUser.name, {
      tmp_name: fullNameOf(user.user_person) || '%stringz_privilege_pleaseupdateuserinfo%',
      tmp_user_name: user.user_practice_number,
    });
  }

  private part(name: string): HTMLElement {
    return find(this.cache.el ?? document, `#practiceuser-${name}`);
  }
}
