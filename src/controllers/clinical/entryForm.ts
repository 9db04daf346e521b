/*
 * Draws the inputs of a health record entry, for viewing or for editing, and gathers what they
 * hold into a new entry. The diagnoses arrive through the picker's callback and are kept in the
 * form, whereas the date and the vital signs are read from the page only when `read` runs.
 * `setViewEditable` therefore has to come before `read`, since a form drawn with `setViewSummary`
 * has no diagnoses to give. A separate function builds the callback that keeps the pane locked
 * while a write is under way.
 */
import type { Callback } from '../../models';
import type { Entry } from '../../models/clinical/healthRecord';
import { type Reading, VITAL_TYPES, VITALS } from '../../models/clinical/vitals';
import type { DiagnosisRow } from '../../models/codes/records';
import { find } from '../../toolkit';
import { controller, newController, Store, utils, written } from '../../utils';
import { vitalHosts } from '../../views/clinical/entryForm';
import { hasAllCodes } from '../core/liveSearch';

/** The inputs of one entry, new or stored. What is typed and picked stays in the form: the entry is never changed. */
export class EntryForm {
  /**
   * Starts empty for a stored entry too; only the callback in `setViewEditable` fills it, with a
   * whole new list each time.
   */
  private diagnoses: DiagnosisRow[] = [];

  /** `el` holds the hosts of `views/clinical/entryForm.ts`. */
  constructor(
    private readonly el: HTMLElement,
    private readonly entry: Entry = {},
  ) {}

  setViewSummary(): void {
    const diagnoses = this.entry.electronic_health_record_diagnosis;
    controller('DiagnosisList').setViewListDisabledHorizontalMin(this.part('icd'), diagnoses);
    this.setViewInputs(true);
  }

  setViewEditable(): void {
    const diagnosis = this.entry.electronic_health_record_diagnosis;
    newController('DiagnosisNew').handleSetViewInput(
      { el: this.part('icd'), diagnosis, skipTitle: true },
      (_, list) => {
        this.diagnoses = list ?? [];
      },
    );
    this.setViewInputs(false);
    // A stored entry keeps its own date. The condition is a function because `diagnoses` is
    // replaced with every change, so a value taken now would soon be out of date.
    if (!this.entry.electronic_health_record_meta)
      utils.datetime.followToday(find(this.part('meta'), 'input'), () => !this.diagnoses.length);
    find(this.part('icd'), 'input').focus();
  }

  /** What the form holds, with the ids of the stored entry's parts; nothing once the first failed check is on show. */
  read(): Entry | undefined {
    if (!hasAllCodes()) return undefined;
    if (!this.diagnoses.length) {
      utils.validation.setUiFailedLightbox('%stringz_validation_icd10required%');
      return undefined;
    }
    // The date and the vital signs share this one message element, so `read` stops at the first
    // check that fails.
    const message = find(this.el, '.action-bar .message');
    const meta = controller('ElectronicHealthRecordMeta').getDataFromUi(this.part('meta'), message);
    if (!meta) return undefined;
    const read: Entry = {
      electronic_health_record_diagnosis: this.diagnoses,
      electronic_health_record_meta: {
        electronic_health_record_meta_id: this.entry.electronic_health_record_meta?.electronic_health_record_meta_id,
        electronic_health_record_meta_dos: meta.electronic_health_record_meta_dos,
      },
    };
    for (const type of VITAL_TYPES) {
      const reading = controller(type).getDataFromUi(find(this.el, `#${vitalHosts[type]}`), message);
      if (!reading) return undefined;
      const { word } = VITALS[type];
      const stored: Reading | undefined = this.entry[`electronic_health_record_${word}`];
      // The id of the stored reading goes with the new values. A new entry, or one stored without
      // this reading, gives undefined here.
      reading[`${word}_id`] = stored?.[`${word}_id`];
      read[`electronic_health_record_${word}`] = Store.removeTmpsProps(reading);
    }
    return read;
  }

  private setViewInputs(disabled: boolean): void {
    const electronicHealthRecordMeta = this.entry.electronic_health_record_meta;
    controller('ElectronicHealthRecordMetaNew').handleSetView({
      el: this.part('meta'),
      electronicHealthRecordMeta,
      disabled,
    });
    for (const type of VITAL_TYPES) {
      // Null becomes undefined, because the default of `reading` in `VitalInput.handleSetView`
      // replaces only undefined; null would fail there when a flag is read.
      const reading = this.entry[`electronic_health_record_${VITALS[type].word}`] ?? undefined;
      controller(`${type}New`).handleSetView({ el: find(this.el, `#${vitalHosts[type]}`), reading, disabled });
    }
  }

  private part(name: string): HTMLElement {
    return find(this.el, `#electronichealthrecord-${name}`);
  }
}

/** The callback of a write from the pane around `el`, which is locked until it ends. */
export function whileSaving<T>(el: HTMLElement, onAnswer: (answer: T | null) => void): Callback<T> {
  return written({ el, onAnswer, locks: el.closest('#electronichealthrecord') });
}
