/*
 * Draws a list of contacts as a table with removal buttons, as a select, or as a select from which
 * several are picked. The drawing is left to shared helpers; the code here supplies the texts,
 * decides who may be removed and passes the choice to the caller. A single select is remembered
 * together with the rows it was drawn from, and `getChosen` later uses these to turn the selected
 * position back into a contact.
 */
import { setSelect } from '../../toolkit';
import { Controller, controller, shownIf, wording } from '../../utils';
import { views } from '../../views';
import { answerRow, answerSelect, drawMultiSelect, drawSelect, drawTable } from '../core/choices';
import type { RemovalCallback } from '../core/panes';
import { type DoctorContact, isOwnDoctor } from './doctors';

interface ContactList {
  el: HTMLElement;
  practiceContactListResults: DoctorContact[];
  /**
   * Undefined means that no preselection was asked for, null that the contact asked for is not in
   * the list.
   */
  chosen?: DoctorContact | null;
}

interface ContactSelect extends ContactList {
  label?: boolean;
  isFilter?: boolean;
}

/**
 * `handler` names a class and one of its fields as text, so renaming either means changing it here
 * too.
 */
const options = {
  id: 'practiceContact-select',
  handler: 'PracticeContactList.handleDoSelectPracticeContactListSelect',
  textOf: (contact: DoctorContact) => contact.tmp_practice_name ?? wording('%stringz_app_nolongerlisted%'),
} as const;

/**
 * Kept by element and not in the controller's cache, so a select goes on reading its own rows
 * after another list has been loaded. The weak keys let the rows go with their element.
 */
const contactsOfSelect = new WeakMap<Element, DoctorContact[]>();

/** The first doctor stays, and so does every doctor who bills under the practice's own number. */
function isRemovable(contact: DoctorContact, position: number): boolean {
  // Without an employer in the session this is undefined, and then a contact with a number can be
  // removed at any position but the first.
  const ownNumber = controller('Session').getEmployer()?.employer_practice_number;
  return position > 0 && contact.practice_contact_practice_number !== ownNumber;
}

/** The ways in which attending doctors are listed: a table, a select and a select of several. */
export class PracticeContactList extends Controller {
  readonly handleDoSelectPracticeContactListAction = answerRow;
  readonly handleDoSelectPracticeContactListSelect = answerSelect;

  setViewTable({ el, practiceContactListResults: rows }: ContactList, cb: RemovalCallback<DoctorContact>): void {
    const { listItemTableRemove: item, listHeadingsTableRemove: headings } = views.PracticeContactList;
    const displayOf = (contact: DoctorContact, i: number) => ({
      tmp_contact_array_index: i,
      tmp_remove_class: shownIf(isRemovable(contact, i)),
      tmp_practice_number: contact.practice_contact_practice_number,
      tmp_mp_number: contact.practice_contact_practice_hpcsa_number,
      tmp_practice_name: contact.tmp_practice_name,
    });
    drawTable(el, { rows, item, headings, displayOf }, (row) =>
      controller('PracticeContact').setViewOptionMenu(row, cb),
    );
  }

  setViewSelect(
    { el, practiceContactListResults: rows, chosen, label, isFilter }: ContactSelect,
    cb: (error: null, contact: DoctorContact) => void,
  ): void {
    const template = views.PracticeContactList.selectFunct;
    const textOf = (contact: DoctorContact) =>
      isFilter && isOwnDoctor(contact) ? wording('%stringz_doctor_alldoctors%') : options.textOf(contact);
    const drawing = { ...options, textOf, template, rows, chosen, showLabel: label };
    const select = drawSelect(el, drawing, (_, contact) => contact && cb(null, contact));
    // The options must stand in the order of `rows`, because `getChosen` uses the selected index
    // as a position in them.
    contactsOfSelect.set(select, rows);
  }

  setViewSelectMulti(
    { el, practiceContactListResults: rows, chosen, initSession }: ContactList & { initSession?: boolean },
    cb: (error: null, picks: DoctorContact[]) => void,
  ): void {
    const drawing = { ...options, rows, chosen, label: '%stringz_bill_attdoc%', outputId: 'practice-contact-output' };
    const select = drawMultiSelect(el, drawing, (picks) => cb(null, picks));
    // A preselection takes precedence, even one that was not found: the own doctor is then not
    // picked as well.
    if (chosen !== undefined) return;
    for (const [position, contact] of rows.entries()) {
      // Each own doctor is picked with a notification, so two of them call `cb` twice, first with
      // one pick and then with both.
      if (initSession && isOwnDoctor(contact)) setSelect(select, position, { notify: true });
    }
  }

  /** The contact that the single select inside `el` shows. */
  getChosen(el: Element | null): DoctorContact | undefined {
    const select = el?.querySelector<HTMLSelectElement>(`[id="${options.id}"]`);
    // With nothing selected the index is -1 and gives undefined. So does a select of several,
    // whose rows are not recorded.
    return select ? contactsOfSelect.get(select)?.[select.selectedIndex] : undefined;
  }
}
