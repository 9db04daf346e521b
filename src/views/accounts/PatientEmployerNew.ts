/*
 * Builds one form from the claim fields and the employer fields, so that both are submitted
 * together.
 */
import { button, form, formFoot } from '../core/parts';

/**
 * The delete button starts hidden and has an id, so that it can be revealed when there are saved
 * details to delete.
 */
export const PatientEmployerNew = {
  wrapper: '<div id="patientemployernew-wrapper">%patientemployernew-content%</div>',
  content: form(
    'PatientEmployerNew.handleDoSavePatientEmployerNewUi',
    `<div id="patientemployernew-employerclaim" class="fields">%patientemployernew-employerclaim%</div>
    <div id="patientemployernew-employer" class="fields">%patientemployernew-employer%</div>
    ${formFoot(
      'patientemployernew-validation',
      button('%stringz_patientemployernew_saveemployerdetails%'),
      button('%stringz_patientemployernew_deleteemployerdetails%', {
        id: 'patientemployernew-delete',
        kind: 'danger',
        click: 'PatientEmployerNew.handleDoDeletePatientEmployerNewUi',
        hidden: true,
      }),
    )}`,
  ),
};
