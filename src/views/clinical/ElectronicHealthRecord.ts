/*
 * Holds the markup of the health record: a history list with a submenu, a slot for the chosen
 * entry, and the form that shows that entry with its buttons.
 */
import { button, formFoot } from '../core/parts';
import { entryForm } from './entryForm';

/**
 * The save button starts hidden while edit and delete are shown, so code elsewhere has to switch
 * them when editing begins. Save has no click handler of its own: the saving operation is given to
 * `entryForm` instead, so the two must stay in the same form.
 */
export const ElectronicHealthRecord = {
  content: `
    <div id="electronichealthrecord">
      <section class="card stack">
        <div class="toolbar">
          <h2 id="electronichealthrecord-list-title">%stringz_electronichealthrecord_history%</h2>
          <div id="electronichealthrecord-submenu"></div>
        </div>
        <div id="electronichealthrecord-list"></div>
      </section>
      <div id="electronichealthrecord-ehr"></div>
    </div>`,
  contentSummary: entryForm(
    '%stringz_electronichealthrecord_entry%',
    'ElectronicHealthRecord.handleDoSaveEditElectronicHealthRecordUi',
    formFoot(
      'electronichealthrecord-validation',
      button('%stringz_electronichealthrecordnew_electronichealthrecordnew%', {
        id: 'electronichealthrecord-btn-save',
        hidden: true,
      }),
      button('%stringz_electronichealthrecord_editelectronichealthrecord%', {
        id: 'electronichealthrecord-btn-edit',
        kind: 'secondary',
        click: 'ElectronicHealthRecord.handleDoEditElectronicHealthRecordUi',
      }),
      button('%stringz_electronichealthrecord_deleteelectronichealthrecord%', {
        id: 'electronichealthrecord-btn-del',
        kind: 'danger',
        click: 'ElectronicHealthRecord.handleDoDeleteElectronicHealthRecordUi',
      }),
    ),
  ),
};
