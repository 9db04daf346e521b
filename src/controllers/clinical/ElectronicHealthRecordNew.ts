/*
 * Adds an entry for one person in steps that build on each other: `handleSetViewInit` keeps the
 * options and draws the control, `handleDoInit` opens the form, and the save posts what the form
 * gives. A step does nothing if the one before it has not run.
 */
import type { Data } from '../../models';
import { entryAs } from '../../models/clinical/healthRecord';
import { Controller, controller, draw, Store } from '../../utils';
import { views } from '../../views';
import { EntryForm, whileSaving } from './entryForm';

interface Options {
  el: HTMLElement;
  /** Where the form goes. */
  elInput: HTMLElement;
  /** Names the person. */
  electronicHealthRecordNew: Data<'ElectronicHealthRecordNew'>;
  onOpen(): void;
}

/** The control that adds an entry, and its form. */
export class ElectronicHealthRecordNew extends Controller {
  private opened?: Options & { onSaved(): void };
  private form?: EntryForm;

  handleSetViewInit(options: Options, onSaved: () => void): void {
    this.opened = { ...options, onSaved };
    draw(options.el, views.ElectronicHealthRecordNew.contentControlsInit);
  }

  /** Always a fresh form. */
  handleDoInit(): void {
    if (!this.opened || !controller('UserPrivilege').allows('ElectronicHealthRecord', 'ADD')) return;
    const { elInput, onOpen } = this.opened;
    // Must run before the form is drawn: the record page empties this same element here.
    onOpen();
    draw(elInput, views.ElectronicHealthRecordNew.content);
    this.form = new EntryForm(elInput);
    this.form.setViewEditable();
  }

  handleDoSaveElectronicHealthRecordNew(formEl: HTMLElement): void {
    const entry = this.form?.read();
    if (!this.opened || !entry) return;
    const { electronicHealthRecordNew, onSaved } = this.opened;
    // The options are spread last, so their person id wins over one in the entry.
    const record = Store.ElectronicHealthRecordNew({ ...entryAs('new', entry), ...electronicHealthRecordNew });
    const saved = () => {
      formEl.closest('section')?.remove();
      onSaved();
    };
    // The form is removed only once the entry is stored, so a refused one can be saved again.
    this.setElectronicHealthRecordNew(record, whileSaving(formEl, saved));
  }
}
