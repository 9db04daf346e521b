/*
 * Keeps a person's list of entries and the one open entry in step. Choosing a row draws its
 * summary, editing turns a freshly read copy of it into a form, and a stored change redraws the
 * summary and the list. `handleSetView` has to run first, since it sets the root element and the
 * person that the other methods use. Edit, save and delete all work on `summary`, which holds the
 * open entry together with its form.
 */
import type { Data, Id } from '../../models';
import { type Entry, entryAs, entryIn, idOfEntry } from '../../models/clinical/healthRecord';
import { find, hide, show, toggle } from '../../toolkit';
import { Controller, controller, draw, isSameId, newController, Store, utils } from '../../utils';
import { views } from '../../views';
import { openFresh } from '../core/freshEdit';
import { EntryForm, whileSaving } from './entryForm';

/** One person's entries, and beside them the one that is open. Each drawing is an object of its own. */
export class ElectronicHealthRecord extends Controller {
  /**
   * Outside the page until `handleSetView` puts the real root here, so `isConnected` is false
   * before that.
   */
  private el: HTMLElement = document.createElement('div');
  private personId?: Id;
  private onUpdate?: () => void;
  /**
   * Entry and form are replaced together. Undefined while nothing is open, and also while a new
   * entry is being typed.
   */
  private summary?: { entry: Entry; form: EntryForm };

  /** `onUpdate` is called after every addition, change and deletion that is stored while the person is on show. */
  handleSetView(
    { el, electronicHealthRecord }: { el: HTMLElement; electronicHealthRecord: Data<'ElectronicHealthRecord'> },
    onUpdate: () => void,
  ): void {
    draw(el, views.ElectronicHealthRecord.content);
    this.el = find(el, '#electronichealthrecord');
    this.personId = electronicHealthRecord.electronic_health_record_person_id;
    this.onUpdate = onUpdate;
    const adding = {
      el: this.part('submenu'),
      elInput: this.part('ehr'),
      electronicHealthRecordNew: { electronic_health_record_new_person_id: this.personId },
      // The form for a new entry is drawn into the same element as the summary. Without this, edit
      // and delete would still act on an entry that is no longer on show.
      onOpen: () => this.closeSummary(),
    };
    newController('ElectronicHealthRecordNew').handleSetViewInit(adding, () => this.setViewRefresh());
    this.setViewList();
  }

  handleDoEditElectronicHealthRecordUi(): void {
    if (!controller('UserPrivilege').allows('ElectronicHealthRecord', 'EDIT')) return;
    // Taken at the click and then looked up in the newly read list, so that the form starts from
    // the stored values and not from those drawn earlier.
    const id = idOfEntry(this.summary?.entry);
    const query = Store.ElectronicHealthRecordList({
      electronic_health_record_list_person_id: this.personId,
      electronic_health_record_list_current_ctx: 0,
    });
    const shownEntry = (answer: Data<'ElectronicHealthRecordList'> | null) =>
      answer?.electronic_health_record_list_result?.find((entry) => isSameId(idOfEntry(entry), id));
    const setViewEditable = (entry: Entry) => {
      // Has to come before the buttons are switched and the form is opened: it redraws the markup
      // that holds them and makes a new `EntryForm`.
      this.setViewSummary(entry);
      hide(this.part('btn-edit'), this.part('btn-del'));
      show(this.part('btn-save'));
      this.summary?.form.setViewEditable();
    };
    controller('ElectronicHealthRecordList').getElectronicHealthRecordList(
      query,
      openFresh(setViewEditable, shownEntry),
    );
  }

  handleDoSaveEditElectronicHealthRecordUi(): void {
    const { summary } = this;
    const edited = summary?.form.read();
    if (!summary || !edited) return;
    const record = Store.ElectronicHealthRecordEdit({
      ...entryAs('edit', edited),
      electronic_health_record_edit_id: idOfEntry(summary.entry),
    });
    const onSaved = (answer: object | null) => {
      const { electronic_health_record } = summary.entry;
      // Merged part by part, the later one winning: a part in the answer replaces the typed one
      // whole. The record's own part is taken from the opened entry, so the id stays the same for
      // the next edit. A null answer counts as an empty one.
      const stored = entryIn(Store.sterilize('ElectronicHealthRecordEdit', answer ?? {}));
      this.setViewSummary({ ...edited, ...stored, electronic_health_record });
      this.setViewRefresh();
    };
    controller('ElectronicHealthRecordEdit').setElectronicHealthRecordEdit(record, whileSaving(this.el, onSaved));
  }

  /**
   * This only asks. The lightbox gets the method that deletes as a text, so renaming that method
   * means changing the text too.
   */
  handleDoDeleteElectronicHealthRecordUi(): void {
    if (!controller('UserPrivilege').allows('ElectronicHealthRecord', 'DELETE')) return;
    utils.validation.setUiSureLightbox(
      '%stringz_electronichealthrecord_youwanttoremove%',
      'ElectronicHealthRecord.handleDoDeleteElectronicHealthRecord',
    );
  }

  handleDoDeleteElectronicHealthRecord(): void {
    controller('Lightbox').removeViewFullscreen();
    const { summary } = this;
    if (!summary) return;
    // Deleting is an edit that sends the id and sets the entry inactive, without its readings.
    const record = Store.ElectronicHealthRecordEdit({
      electronic_health_record_edit_id: idOfEntry(summary.entry),
      electronic_health_record_edit_active: false,
    });
    const onDeleted = () => {
      // Closed before the refresh, which would otherwise mark the deleted entry and put the focus
      // on its Edit button.
      this.closeSummary();
      this.setViewRefresh();
    };
    controller('ElectronicHealthRecordEdit').setElectronicHealthRecordEdit(record, whileSaving(this.el, onDeleted));
  }

  private setViewSummary(entry: Entry): void {
    const el = this.part('ehr');
    draw(el, views.ElectronicHealthRecord.contentSummary);
    this.summary = { entry, form: new EntryForm(el, entry) };
    this.summary.form.setViewSummary();
  }

  private closeSummary(): void {
    // Cleared before `markOpenEntry`, which then has no id and so takes the mark off the list.
    this.summary = undefined;
    this.part('ehr').replaceChildren();
    this.markOpenEntry();
  }

  private setViewRefresh(): void {
    this.onUpdate?.();
    this.setViewList();
    // The button that was pressed is gone after the redraw, so the focus goes to Edit if an entry
    // is open, and otherwise to the first button.
    (this.el.querySelector<HTMLElement>('#electronichealthrecord-btn-edit') ?? find(this.el, 'button')).focus();
  }

  private setViewList(): void {
    const list = {
      el: this.part('list'),
      electronicHealthRecordList: { electronic_health_record_list_person_id: this.personId },
      onLoaded: (count: number) => {
        toggle(this.part('list-title'), count > 0);
        // Newly drawn rows carry no mark, so the open entry is marked again after each load.
        this.markOpenEntry();
      },
    };
    newController('ElectronicHealthRecordList').handleSetView(list, (entry) => {
      this.setViewSummary(entry);
      this.markOpenEntry();
      // On a narrow screen it stands below the whole list.
      this.part('ehr').scrollIntoView?.({ block: 'nearest' });
    });
  }

  private markOpenEntry(): void {
    // The list is looked up by name. A late answer for a view that has left the page must not mark
    // rows in the list that stands there now.
    if (this.el.isConnected) controller('ElectronicHealthRecordList').setViewCurrent(idOfEntry(this.summary?.entry));
  }

  private part(name: string): HTMLElement {
    return find(this.el, `#electronichealthrecord-${name}`);
  }
}
