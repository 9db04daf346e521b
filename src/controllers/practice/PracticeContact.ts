import { type Callback, SESSION_PRACTICE } from '../../models';
import { resolveTarget, type Target } from '../../toolkit';
import { bound, controller, newController, Store, wording, wrapped } from '../../utils';
import { views } from '../../views';
import { drawFromKept, type OnMissing, type Preselection } from '../core/choices';
import { openPane, RemovalDialog } from '../core/panes';
import {
  convertPracticeContactToPractice,
  convertPracticeToEmployerPractice,
  type Doctor,
  type DoctorContact,
  isOwnDoctor,
  named,
  ownFirst,
  upper,
} from './doctors';

interface DoctorSelect {
  elId: Target;
  val?: Preselection<DoctorContact>;
  label?: boolean;
  /** The practice's own doctor, whom `handleGetSelectDoctor` does not give, reads "All Doctors". */
  isFilter?: boolean;
  /** A group practice may have no doctor of its own, and gets an option "All Doctors". So it does with `isFilter`. */
  offersAll?: boolean;
  /** Also answer right after drawing, with the doctor of `val` or else the first. */
  immReturn?: boolean;
  multi?: boolean;
  /** With `multi`: the practice's own doctor starts out picked. */
  initSession?: boolean;
}

type Answer<T> = (error: null, answer: T) => void;

/** Of several, or answered at once, the contacts come as doctors. */
type Answered<S extends DoctorSelect> = S extends { multi: true }
  ? Doctor[]
  : S extends { immReturn: true }
    ? Doctor
    : DoctorContact;

const ATTENDING = 'attending';

/** The settings pane of attending doctors, and the doctor select of every screen. */
export class PracticeContact extends RemovalDialog<DoctorContact> {
  cache: { practiceContactResult: DoctorContact[]; practiceContactMultiCache: DoctorContact[]; reload?: () => void } = {
    practiceContactResult: [],
    practiceContactMultiCache: [],
  };

  handleSetView({ el }: { el: HTMLElement }, cb?: () => void): void {
    this.cache.reload = openPane<DoctorContact>(
      el,
      {
        markup: wrapped(views.PracticeContact),
        fetch: (done) => {
          this.cache.practiceContactResult = [];
          this.fetchAttending(done);
        },
        setViewTable: (el, practiceContactListResults, done) =>
          controller('PracticeContactList').setViewTable({ el, practiceContactListResults }, done),
        remove: ({ practice_contact_id }, done) =>
          this.setPracticeContact(Store.PracticeContact({ practice_contact_id, practice_contact_active: false }), done),
      },
      cb,
    );
  }

  handleDoAddPracticeContactUi(): void {
    const practiceContactNew = Store.PracticeContactNew({ practice_contact_new_type: ATTENDING });
    newController('PracticeContactNew').handleSetView({ practiceContactNew }, () => this.cache.reload?.());
  }

  protected getViewOptions({ tmp_practice_name, practice_contact_practice_number }: DoctorContact): string {
    const display = { tmp_practice_name, tmp_practice_number: practice_contact_practice_number };
    return bound(views.PracticeContact.contentOptions, display);
  }

  handleSetViewSelect<const S extends DoctorSelect>(
    { elId, multi, immReturn, offersAll, ...args }: S,
    cb: Answer<Answered<S>>,
    onMissing?: OnMissing,
  ): void {
    const answer = cb as Answer<unknown>;
    const convert = convertPracticeContactToPractice;
    const report = (contact: DoctorContact) => answer(null, immReturn ? convert(contact) : contact);
    const reportAll = (contacts: DoctorContact[]) => answer(null, contacts.map(convert));
    if (multi) this.cache.practiceContactMultiCache = [];

    this.withAttending(elId, args.val, onMissing, (el, listed, chosen) => {
      const isGroup = (offersAll || args.isFilter) && !listed.some(isOwnDoctor);
      const contacts = isGroup ? [{ tmp_practice_name: wording('%stringz_doctor_alldoctors%') }, ...listed] : listed;
      const lists = controller('PracticeContactList');
      const list = { ...args, el, practiceContactListResults: contacts, chosen };
      if (multi) {
        lists.setViewSelectMulti(list, (_, picks) => {
          controller('PracticeContact').cache.practiceContactMultiCache = picks;
          reportAll(picks);
        });
      } else lists.setViewSelect(list, (_, contact) => report(contact));

      const first = chosen === undefined ? contacts[0] : chosen;
      if (!immReturn || !first) return;
      if (multi) reportAll([first]);
      else report(first);
    });
  }

  /**
   * The practice's doctors as they are now, its own first: a colleague may just have removed one. If they cannot be read
   * again, those known before will do.
   */
  handleGetListed(target: Target, cb: (doctors: Doctor[]) => void): void {
    const answer = (contacts: DoctorContact[]) => cb(contacts.map(convertPracticeContactToPractice));
    const onMissing: OnMissing = (reason) => {
      const { practiceContactResult: known } = this.cache;
      if (reason === 'none' || known.length) answer(known);
    };
    this.withAttending(target, null, onMissing, (_el, contacts) => answer(contacts), []);
  }

  /** The contact that the select inside `target` shows; nothing for "All Doctors", or without a select. */
  handleGetSelectDoctor(target: Target, cb: Answer<DoctorContact | null>): void {
    const contact = controller('PracticeContactList').getChosen(resolveTarget(target));
    cb(null, contact?.practice_contact_id && !isOwnDoctor(contact) ? contact : null);
  }

  /** The picks of the select of several, the practice's own doctor with the id "SELF"; nothing without a pick. */
  handleGetSelectDoctorMulti(_target: Target, cb: Answer<DoctorContact[] | null>): void {
    const own = controller('Session').getEmployer();
    const ownLastName = upper(own?.employer_practice_last_name || own?.employer_practice_doctor_last_name);
    const picks = this.cache.practiceContactMultiCache.map((pick) => {
      const isSelf = isOwnDoctor(pick) && upper(pick.practice_contact_doctor_last_name) === ownLastName;
      return isSelf ? { ...pick, practice_contact_id: 'SELF' } : pick;
    });
    cb(null, picks.length ? picks : null);
  }

  readonly convertPracticeContactToPractice = convertPracticeContactToPractice;

  readonly convertPracticeToEmployerPractice = convertPracticeToEmployerPractice;

  /** Of the type "attending" the rows are doctor contacts; without a type they are all contacts, as doctors. */
  fetchContacts(practice_contact_type: string | undefined, cb: Callback<(DoctorContact & Doctor)[]>): void {
    const query = Store.PracticeContact({ practice_contact_practice: SESSION_PRACTICE, practice_contact_type });
    this.getPracticeContact(query, (error, answer) =>
      cb(error, error ? null : (answer?.practice_contact_result ?? [])),
    );
  }

  private fetchAttending(cb: Callback<DoctorContact[]>): void {
    this.fetchContacts(ATTENDING, (error, contacts) => cb(error, contacts && ownFirst(contacts).map(named)));
  }

  private withAttending(
    target: Target,
    val: Preselection<DoctorContact>,
    onMissing: OnMissing | undefined,
    setView: (el: HTMLElement, contacts: DoctorContact[], chosen?: DoctorContact | null) => void,
    kept = this.cache.practiceContactResult,
  ): void {
    const fetch = (cb: Callback<DoctorContact[]>) =>
      this.fetchAttending((error, contacts) => {
        if (contacts) this.cache.practiceContactResult = contacts;
        cb(error, contacts);
      });
    const idOf = (contact: DoctorContact) => contact.practice_contact_id;
    drawFromKept(target, { kept, fetch, val, idOf }, setView, onMissing);
  }
}
