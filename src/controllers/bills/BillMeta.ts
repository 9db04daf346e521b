import type { Data, Id } from '../../models';
import type { Composite } from '../../models/accounts/account';
import { find, setSelect, setSwitch, toggle } from '../../toolkit';
import {
  bound,
  Controller,
  controller,
  draw,
  fill,
  isSameId,
  latest,
  newController,
  orReport,
  Store,
  utils,
} from '../../utils';
import { typedDate } from '../../utils/Datetime';
import { views } from '../../views';
import { drawSelect } from '../core/choices';
import { contactOf, type Doctor, doctorAmong } from '../practice/doctors';
import { options as doctorSelect } from '../practice/PracticeSelect';
import { attendingDoctor } from './billHeading';
import { billInProgress, CODES, type Header } from './billInProgress';
import { doctorOf, initBillMeta, isChronic, placeFlags, placeOf, seeksDoctor } from './header';

type Location = Data<'Pos'>;

function textsOf(header: Header): Record<string, string | undefined> {
  const { bill_meta_dos, bill_meta_pos, bill_meta_ref_doc, bill_meta_pre_auth, bill_meta_lab_ref } = header;
  const bill_meta_att_doc = seeksDoctor(header) ? '' : attendingDoctor(header);
  return { bill_meta_dos, bill_meta_att_doc, bill_meta_pos, bill_meta_ref_doc, bill_meta_pre_auth, bill_meta_lab_ref };
}

function fieldsFrom(control: HTMLInputElement): Header {
  if (control.id === 'bill_meta_location') return placeFlags(control.value);
  if (control.id === 'bill_meta_is_acute') return { bill_meta_is_acute: !control.checked };
  control.value = control.id === 'bill_meta_dos' ? typedDate(control.value) : control.value.trim();
  return { [control.id]: control.value };
}

const locationFields = (location?: Location): Header => ({
  bill_meta_pos: location?.pos_location,
  bill_meta_pos_id: location?.pos_id,
});

/** The editor of the header of the bill in progress. Every change goes straight into that bill. */
export class BillMeta extends Controller {
  readonly initBillMeta = initBillMeta;
  /** `doctor` is chosen in the open dialog, in place of one who is typed in. */
  cache: { form?: HTMLElement; doctor?: Doctor } = {};

  /** The form of the capture screen, with the selects of the practice's doctors and locations. */
  handleSetViewSelect({ el, elId, account }: { el: HTMLElement; elId: string; account?: Composite }): void {
    draw(el, fill(views.BillMeta.contentMeta, { tmp_el_id: elId }));
    this.setMetaItems(el);
    // The wizard's bills are of an appointment's day or of a stored bill's, and a draft may be.
    const inProgress = billInProgress();
    utils.datetime.followToday(find(el, '#bill_meta_dos'), () => {
      const { bill } = inProgress;
      return !bill.bill_new_cache_uuid && !CODES.some((name) => bill[name]?.length);
    });
    const doctor = find(el, '#bill_meta_att_doc_input');
    this.settleDoctor(doctor, account, () => this.setViewAttDocSelect(doctor, account));
    this.setViewPosSelect(find(el, '#bill_meta_pos_input'), account);
  }

  /** The form of the wizard, in which doctor and location come from dialogs. */
  handleSetViewForm({ el }: { el: HTMLElement }): void {
    draw(el, fill(views.BillMeta.contentMetaDialogs, { tmp_el_id: 'bill_meta' }));
    this.setMetaItems(el);
    const inProgress = billInProgress();
    // Until he is found, the bill cannot be sent.
    if (!inProgress.header.bill_meta_att_doc) inProgress.changeHeader({ bill_meta_att_doc: { tmp_is_sought: true } });
    this.settleDoctor(find(el, '.bill-meta-chosen'), undefined, () => {
      find<HTMLInputElement>(el, '#bill_meta_att_doc').value = attendingDoctor(inProgress.header);
    });
    if (!inProgress.header.bill_meta_pos && !inProgress.header.bill_meta_pos_id) return;
    this.settleLocation(el, undefined, ({ pos_location = '' } = {}) => {
      find<HTMLInputElement>(el, '#bill_meta_pos').value = pos_location;
    });
  }

  handleDoUpdateBillMeta(control: HTMLInputElement): void {
    billInProgress().changeHeader(fieldsFrom(control));
  }

  handleDoShowAttDoc(): void {
    const markup = fill(views.BillMeta.contentAttDoc, { 'billmeta-attdoc': views.AttDoc.form });
    const dialog = controller('Lightbox').setViewFullscreen(bound(markup, Store.AttDoc()), null, true);
    const [listed, typed] = [find(dialog, '#billmeta-listed'), find(dialog, '.fields')];
    this.cache.doctor = undefined;
    controller('PracticeContact').handleGetListed(listed, (rows) => {
      const drawing = { ...doctorSelect, template: views.PracticeSelect.select, showLabel: true, rows };
      drawSelect(listed, drawing, (_, doctor) => {
        this.cache.doctor = doctor;
        toggle(typed, !doctor);
      });
    });
  }

  handleDoBillMetaAttDocUi(form: HTMLElement): void {
    const { doctor } = this.cache;
    if (doctor) return this.take({ bill_meta_att_doc: doctor });
    const typed = controller('AttDoc').getDataFromUi(form, find(form, '#billmeta-validation'));
    if (typed) this.take({ bill_meta_att_doc: `${typed.att_doc_practice_number} ${typed.att_doc_surname}` });
  }

  handleDoShowPos(): void {
    const el = find(controller('Lightbox').setViewFullscreen(views.BillMeta.contentPos), '#billmeta-pos');
    newController('PosSelect').handleSetView({ el }, (_, location) => location && this.handleDoBillMetaPosUi(location));
  }

  handleDoBillMetaPosUi(location: Location): void {
    this.take(locationFields(location));
  }

  handleDoShowRefDoc(): void {
    const el = find(controller('Lightbox').setViewFullscreen(views.BillMeta.contentRefDoc), '#billmeta-refdoc');
    newController('PracticeSelect').handleSetView(
      { el },
      (_, doctor) => doctor && this.handleDoBillMetaRefDocUi(doctor),
    );
  }

  handleDoBillMetaRefDocUi({ practice_number = '', practice_doctor_last_name = '' }: Doctor): void {
    this.take({ bill_meta_ref_doc: `${practice_number} ${practice_doctor_last_name}`.trim() });
  }

  handleGoBack(): void {
    controller('Lightbox').removeViewFullscreen();
  }

  private setMetaItems(form: HTMLElement): void {
    this.cache.form = form;
    const inProgress = billInProgress();
    this.setViewTexts();
    setSelect(find<HTMLSelectElement>(form, '#bill_meta_location'), placeOf(inProgress.header));
    const date = find<HTMLInputElement>(form, '#bill_meta_dos');
    utils.datetime.initDatetime(null, { staysOpen: true }, date);
    const day = form.closest('.capture')?.querySelector('.bill-day b');
    if (day)
      inProgress.watch(day, () => {
        day.textContent = inProgress.header.bill_meta_dos ?? '';
      });
    const chronic = find<HTMLInputElement>(form, '#bill_meta_is_acute');
    inProgress.watch(chronic, (bill) => setSwitch(chronic, isChronic(bill)));
  }

  setViewTexts(): void {
    for (const [name, text = ''] of Object.entries(textsOf(billInProgress().header))) {
      const input = this.cache.form?.querySelector<HTMLInputElement>(`#${name}`);
      if (input) input.value = text;
    }
  }

  /** What a dialog has answered. */
  private take(fields: Header): void {
    billInProgress().changeHeader(fields);
    this.setViewTexts();
    this.handleGoBack();
  }

  /** Shows and takes whom the header names, or else the account; without either, the practice's own doctor. */
  private setViewAttDocSelect(el: HTMLElement, account?: Composite): void {
    const inProgress = billInProgress();
    const { bill_meta_att_doc: named = '' } = inProgress.header;
    // A doctor who was typed in is a text.
    const stored = typeof named === 'string' ? { practice_name: named } : named;
    // Of the account's doctor only the id is known. If he has left, that is no doctor to post.
    const { practice_contact_id } = account?.account_doctor ?? {};
    const ofAccount = practice_contact_id && { practice_contact_id, tmp_doctor: stored };
    const val = named ? contactOf(stored) : ofAccount;
    controller('PracticeContact').handleSetViewSelect({ elId: el, val, label: true, immReturn: true }, (_, doctor) =>
      inProgress.changeHeader({ bill_meta_att_doc: doctor === stored ? named : doctor }),
    );
  }

  /** Whom the header seeks, if the practice still has him; else the account's doctor, else the practice's own. */
  private settleDoctor(el: HTMLElement, account: Composite | undefined, then: () => void): void {
    const inProgress = billInProgress();
    if (!seeksDoctor(inProgress.header)) return then();
    const { bill_meta_att_doc: named } = inProgress.header;
    const take = (doctor?: Doctor) => {
      // The user may have entered one by now.
      if (inProgress.header.bill_meta_att_doc === named) inProgress.changeHeader({ bill_meta_att_doc: doctor ?? '' });
      then();
    };
    controller('PracticeContact').handleGetListed(el, (doctors) => {
      const own = doctorOf(inProgress.header)?.practice_id;
      const takeFor = (known?: Composite | null) =>
        take(doctorAmong(doctors, own, known?.account_doctor?.practice_contact_id));
      const isListed = doctors.some(({ practice_id }) => isSameId(practice_id, own));
      if (isListed || account?.account_doctor) return takeFor(account);
      const { account_uuid } = inProgress.bill.bill_new_account ?? {};
      const onRead = orReport(takeFor, () => takeFor());
      controller('AccountFull').fetchComposite(account_uuid, undefined, latest(el, onRead));
    });
  }

  private setViewPosSelect(el: HTMLElement, account?: Composite): void {
    const inProgress = billInProgress();
    this.settleLocation(el, account?.account_location?.pos_id, (settled) =>
      controller('PracticeLocation').handleSetViewSelect(el, settled, true, (_, _value, chosen, action) => {
        if (action !== 'all') return inProgress.changeHeader(locationFields(chosen));
        const select = find<HTMLSelectElement>(el, 'select');
        setSelect(select, select.value, { notify: true });
      }),
    );
  }

  /**
   * A draft or a correction has its location with the id, and keeps it, though the practice may have removed it since.
   * A copy only names one, an appointment's bill only has the id, and a new bill takes its account's. If that is gone, it
   * takes the user bar's.
   */
  private settleLocation(el: HTMLElement, ofAccount: Id | undefined, then: (location?: Location) => void): void {
    const inProgress = billInProgress();
    const { bill_meta_pos_id: pos_id, bill_meta_pos: pos_location } = inProgress.header;
    if (pos_id && pos_location) return then({ pos_id, pos_location });
    const wanted = pos_location?.trim() ? { pos_location } : (pos_id ?? ofAccount);
    controller('PracticeLocation').handleFindListed(el, wanted, (found) => {
      // The user may have chosen one by now.
      if (inProgress.header.bill_meta_pos_id !== pos_id) return;
      inProgress.changeHeader(locationFields(found));
      then(found);
    });
  }
}
