import { button, form, formFoot } from '../core/parts';

/**
 * Wraps the note field in a form; the field goes into %notenew-noteform%, and submitting calls
 * NoteNew.handleDoAddNoteNewUi.
 */
export const NoteNew = {
  wrapper: '<div id="notenew-wrapper"><div id="notenew-content">%notenew-content%</div></div>',
  content: form(
    'NoteNew.handleDoAddNoteNewUi',
    `<div id="notenew-noteform">%notenew-noteform%</div>
    ${formFoot('notenew-validation', button('%stringz_notenew_addnote%', { tip: '%stringz_btn_add%' }))}`,
    'notenew',
  ),
};
