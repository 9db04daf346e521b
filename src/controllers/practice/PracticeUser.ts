/*
 * Shows the practice's accounts in a table and edits one of them below it. A picked row is not
 * edited as listed: the list is read again, and the editor opens on the fresh account. Saving
 * passes through the person form and the privilege form, then reads the account once more and
 * writes only if its rights are still those that were shown. `cache.practiceUser` is the account
 * under edit; it is compared by reference, so that a late answer does not replace one opened
 * since.
 */
import { type Callback, type Rec, SESSION_PRACTICE } from '../../models';
import { find, hide, show } from '../../toolkit';
import { Controller, controller, draw, newController, Store, utils, type WriteEnds, wrapped } from '../../utils';
import { views } from '../../views';
import { fullNameOf } from '../accounts/people';
import { openFresh, saveFresh } from '../core/freshEdit';
import type { UserAccount } from './PracticeUserList';

/** Where the table fills most of the window, as on a phone, the editor below it would open unseen. */
function bringIntoView(editor: HTMLElement): void {
  // The focus must not scroll by itself, so that the next line alone decides whether the page
  // moves.
  find(editor, '#practiceuser-user-name').focus({ preventScroll: true });
  // In a window 1000 pixels high, an editor that starts at 700 is scrolled to, and one that starts
  // at 600 stays put.
  if (editor.getBoundingClientRect().top > window.innerHeight * 0.65) editor.scrollIntoView();
}

const everybody = () => Store.PracticeUserList({ practice_user_list_practice_id: SESSION_PRACTICE });

/**
 * Serves both as the message and as the value by which `tells` recognises this refusal.
 */
const RIGHTS_CHANGED = '%stringz_practiceuser_rightschanged%';

/**
 * Makes the rights comparable as one text, whatever their order or the type of their ids: 9 and
 * '12' give '12,9' either way round. A missing list equals an empty one. Only ids count, so a
 * changed privilege name goes unnoticed.
 */
const rightsOf = ({ user_privilege }: UserAccount) =>
  (user_privilege ?? [])
    .map(({ privilege_id }) => String(privilege_id))
    .sort()
    .join();

/** The settings pane of the practice's users: their table, and one account's person and privileges. */
export class PracticeUser extends Controller {
  cache: { el?: HTMLElement; practiceUser?: UserAccount } = {};
  /**
   * One instance is kept for as long as this controller, because it remembers the picked row
   * between draws.
   */
  private readonly list = newController('PracticeUserList');

  handleSetView({ el }: { el: HTMLElement }, cb?: () => void): void {
    // Also forgets the account edited before, so an update does nothing until another is opened.
    this.cache = { el };
    draw(el, wrapped(views.PracticeUser));
    cb?.();
    this.handleSetViewPracticeUserList();
  }

  handleSetViewPracticeUserList(): void {
    const el = this.part('list');
    show(el);
    this.list.handleSetView({ el, practiceUserList: everybody() }, (_error, picked) => {
      // Hidden before the read, so that an account that fails to load does not leave the previous
      // one open for editing.
      hide(this.part('user'));
      const open = openFresh<UserAccount>((user) => this.handleSetViewPracticeUserUser(user));
      this.readAgain(picked, open);
    });
  }

  handleSetViewPracticeUserUser(user: UserAccount): void {
    this.keep(user);
    show(this.part('user'));
    hide(this.part('validation'));
    const person = user.user_person && { person_list_result: [user.user_person] };
    newController('PersonNew').handleSetViewInput({ el: this.part('user-person'), person });
    this.setViewRights(user);
    // Comes last, since the editor has to be visible and filled before it can take the focus and
    // be measured.
    bringIntoView(this.part('user'));
  }

  handleDoUpdatePracticeUserUi(): void {
    const { practiceUser } = this.cache;
    if (!practiceUser) return;
    const message = this.part('validation');
    // Both forms write to the same message element. Without a person the chain ends here, and
    // nothing is read or sent.
    controller('PersonNew').handleDoSavePersonUiInput(this.part('user-person'), message, (_error, person) => {
      if (!person) return;
      controller('PrivilegeNew').handleDoSavePrivilegeUiInput(this.part('user-privilege'), message, (_, rights) =>
        this.save(practiceUser, person, rights),
      );
    });
  }

  readonly handlePracticeUserReq = this.setPracticeUser;

  private readAgain({ user_id }: UserAccount, cb: Callback<UserAccount>): void {
    this.list.getPracticeUserList(everybody(), (error, answer) =>
      cb(error, answer?.practice_user_list_result?.find((user) => user.user_id === user_id) ?? null),
    );
  }

  private setViewRights({ user_privilege: privilege }: UserAccount): void {
    newController('PrivilegeNew').handleSetViewInput({ el: this.part('user-privilege'), privilege });
  }

  private save(shown: UserAccount, person: Rec<'Person'>, user_privilege: UserAccount['user_privilege']): void {
    const editor = this.part('user');
    // Before the end, another account may be opened in the editor, or another pane in its place.
    const keep = (user: UserAccount) => editor.isConnected && this.cache.practiceUser === shown && this.keep(user);
    const ends: WriteEnds<Rec<'PracticeUser'>> = {
      // The form itself: another account's takes its place.
      el: find(this.part('user-person'), '*'),
      patient: fullNameOf(person),
      always: (error) => !error && editor.isConnected && this.handleSetViewPracticeUserList(),
      onAnswer: () => controller('PopUp').handleSetViewLocal('%stringz_popup_accountupdated%', ''),
      tells: (error) => {
        if (error !== RIGHTS_CHANGED || !this.cache.practiceUser) return false;
        // The cached account is used because `keep(stored)` has put the newly read rights there.
        // The person form is not drawn again, so what was typed in it stays.
        this.setViewRights(this.cache.practiceUser);
        utils.validation.setUiError(null, null, this.part('validation'), RIGHTS_CHANGED);
        return true;
      },
    };
    const read = (cb: Callback<UserAccount>) => this.readAgain(shown, cb);
    saveFresh(read, { ...ends, locks: editor }, (stored, end) => {
      if (!stored) return end('%stringz_app_recordgone%', null);
      // If 12 was shown and the server now has none, writing would bring 12 back. Keeping the
      // stored account makes the next save compare with the rights that the user has now seen.
      if (rightsOf(stored) !== rightsOf(shown)) {
        keep(stored);
        return end(RIGHTS_CHANGED, null);
      }
      // The id comes from the account just read, not from the form: the form of a first save has
      // none, and the server may have given one since.
      const user_person = Store.sterilize('Person', { ...person, person_id: stored.user_person?.person_id });
      // Starts from the stored account, so that members not edited here, such as `user_admin`,
      // keep a colleague's change.
      const saved = { ...stored, user_person, user_privilege };
      this.handlePracticeUserReq(Store.PracticeUser({ practice_user_user: saved }), (error, answer) => {
        // Without this, the next save would compare the server's new rights with the old ones, and
        // take the user's own change for somebody else's.
        if (!error) keep(saved);
        end(error, answer);
      });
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
