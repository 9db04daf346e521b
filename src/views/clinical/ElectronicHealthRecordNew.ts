/*
 * Supplies the button that starts a new health record and the form to enter it. The form's button
 * has no click handler; the saving operation is passed to `entryForm` instead.
 */
import { button, formFoot } from '../core/parts';
import { entryForm } from './entryForm';

export const ElectronicHealthRecordNew = {
  contentControlsInit: button('%stringz_electronichealthrecordnew_newehr%', {
    click: 'ElectronicHealthRecordNew.handleDoInit',
  }),
  content: entryForm(
    '%stringz_electronichealthrecordnew_newehr%',
    'ElectronicHealthRecordNew.handleDoSaveElectronicHealthRecordNew',
    formFoot(
      'electronichealthrecordnew-validation',
      button('%stringz_electronichealthrecordnew_electronichealthrecordnew%', {
        id: 'electronichealthrecordnew-controls',
      }),
    ),
  ),
};
