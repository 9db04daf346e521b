import type { Callback } from '../../models';
import { find, setSelect } from '../../toolkit';
import {
  bound,
  controller,
  draw,
  earlierFailureTeller,
  escapeText,
  fill,
  isSameId,
  newController,
  orReport,
  Store,
  whileLoading,
  written,
} from '../../utils';
import { views } from '../../views';
import { answerSelect, drawSelect } from '../core/choices';
import { PreviewPicker } from '../core/pickers';
import type { Doctor } from './doctors';

interface PlainSelect {
  el: HTMLElement;
  /** The id of the select's holder. */
  id?: string;
  /** A text, or its key. */
  label?: string;
  initFirst?: boolean;
  /** The position of the doctor to choose. */
  updateVal?: number | string;
  autoReturn?: boolean;
}

export const options = {
  id: 'practiceselect',
  handler: 'PracticeSelect.handleDoSelectPracticeUi',
  textOf: (doctor: Doctor) => doctor.practice_name,
} as const;

const isSameDoctor = (a: Doctor, b: Doctor) =>
  isSameId(a.practice_id, b.practice_id) || isSameId(a.practice_number, b.practice_number);

/**
 * Through a new `PracticeContact`, so that the attending-doctor selects drawn after this ask the server again. A failure
 * leaves the dialogs open: the picker stands among other work.
 */
function withContacts(el: HTMLElement, setView: (doctors: Doctor[]) => void): void {
  const answer = orReport<Doctor[]>((doctors) => setView(doctors ?? []), undefined, earlierFailureTeller());
  newController('PracticeContact').fetchContacts(undefined, whileLoading(el, answer));
}

/** The picker of any doctor, referring or assisting: from the practice's contacts, from the register, or typed in. */
export class PracticeSelect extends PreviewPicker<Doctor> {
  cache: { contactPractice: Doctor[]; select?: HTMLSelectElement } = { contactPractice: [] };

  readonly handleDoSelectPracticeUi = answerSelect;

  handleSetView({ el }: { el: HTMLElement }, cb: Callback<Doctor>): void {
    withContacts(el, (rows) => {
      const drawing = { ...options, template: views.PracticeSelect.select, rows };
      const select = drawSelect(this.open(el, views.PracticeSelect.wrapper, cb), drawing, (_, doctor) =>
        this.choose(doctor),
      );
      this.cache = { contactPractice: [...rows], select };
    });
  }

  /** With `autoReturn`, `cb` gets the chosen doctor, or all of them: right after drawing, and at each change. */
  handleSetViewSelect(
    { el, id = 'practiceselect-select', label, initFirst, updateVal, autoReturn }: PlainSelect,
    cb: Callback<Doctor | Doctor[]>,
  ): void {
    withContacts(el, (rows) => {
      draw(el, fill(views.PracticeSelect.wrapperSelect, { label: escapeText(label), id }));
      const drawing = { ...options, template: views.PracticeSelect.selectAll, rows };
      const select = drawSelect(
        find(el, `[id="${id}"]`),
        drawing,
        (_, doctor) => autoReturn && cb(null, doctor ?? rows),
      );
      setSelect(select, updateVal ?? (initFirst ? 0 : 'Default'), { notify: true });
    });
  }

  handleDoPracticeSearchUi(): void {
    this.clearChoice();
    newController('PracticeSearch').handleSetView({}, (_, doctor) => this.choose(doctor));
  }

  handleDoPracticeAddUi(): void {
    this.clearChoice();
    const added: Doctor = {};
    this.chosen = added;
    newController('PracticeContactNew').handleSetView({}, (_, doctor) => {
      if (!doctor) return;
      // The form has made the doctor a contact already.
      this.cache.contactPractice.push(doctor);
      // A late answer does not replace another choice.
      if (this.chosen === added) this.choose(doctor);
    });
  }

  handleDoApplyPracticeSelectUi(): void {
    const doctor = this.chosen;
    if (doctor && !this.cache.contactPractice.some((contact) => isSameDoctor(contact, doctor))) this.addContact(doctor);
    this.apply();
  }

  protected getViewPreview(doctor: Doctor): string {
    return bound(views.PracticeSelect.content, Store.Practice(doctor));
  }

  /** The caller does not wait for it: a doctor from the register can be used without being a contact. */
  private addContact(doctor: Doctor): void {
    this.cache.contactPractice.push(doctor);
    const record = Store.PracticeContactNew({ practice_contact_new_practice: doctor });
    controller('PracticeContactNew').setPracticeContactNew(record, written({ isQuiet: true, keepsDialogs: true }));
  }

  private clearChoice(): void {
    if (this.cache.select) setSelect(this.cache.select, 'Default', { notify: true });
  }
}
