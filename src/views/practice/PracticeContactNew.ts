/*
 * Configures the shared add dialog for a new attending doctor, with saving routed to
 * PracticeContactNew.
 */
import { addDialog } from '../core/panes';

export const PracticeContactNew = addDialog('PracticeContactNew', '%stringz_doctor_addnewdoctor%', {
  label: '%stringz_doctornew_addnewdoctor%',
  submit: 'PracticeContactNew.handleDoSavePracticeContactUi',
});
