/*
 * The dialog for adding a location, submitted to PosNew.handleDoSavePosUi.
 */
import { addDialog } from '../core/panes';

export const PosNew = addDialog('PosNew', '%stringz_practicelocation_addpracticelocation%', {
  label: '%stringz_pos_addnewpos%',
  submit: 'PosNew.handleDoSavePosUi',
});
