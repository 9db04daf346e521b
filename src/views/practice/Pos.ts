/*
 * The location field, limited to 100 characters, and the dialog for removing a location.
 */
import { removalDialog } from '../core/panes';
import { textField } from '../core/parts';

export const Pos = {
  form: textField('pos_location', '%stringz_pos_location%', { maxlength: '100' }),
  contentOptions: removalDialog('Pos', '%tmp_pos_location%'),
};
