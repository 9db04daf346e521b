import { field } from '../core/parts';

/**
 * A bare note field of three rows, without a form around it.
 */
export const Note = {
  form: field('%stringz_reportuserlog_note%', '<textarea id="note_note" name="note_note" rows="3"></textarea>'),
};
