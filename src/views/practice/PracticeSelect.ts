/*
 * Provides the doctor picker with its dialog, read-only details and select boxes. The dialog can
 * apply the chosen doctor, open a search or start adding a new one, and each path names its own
 * PracticeSelect handler.
 */
import { labelledSelect, picker } from '../core/panes';
import { button, textField } from '../core/parts';

/**
 * Shared by the three detail fields, which display the chosen doctor and take no typing.
 */
const disabled = { disabled: true };

/**
 * The two secondary buttons are joined into one string because the picker takes them as a single
 * argument. `selectAll` differs from `select` in passing a caption for all doctors.
 */
export const PracticeSelect = {
  wrapper: picker(
    'practiceselect',
    '%stringz_doctor_choosedoctor%',
    { label: '%stringz_doctor_usedoctor%', click: 'PracticeSelect.handleDoApplyPracticeSelectUi' },
    button('%stringz_doctor_searchfordoctor%', {
      kind: 'secondary',
      click: 'PracticeSelect.handleDoPracticeSearchUi',
    }) + button('%stringz_doctor_addnewdoctor%', { kind: 'secondary', click: 'PracticeSelect.handleDoPracticeAddUi' }),
  ),
  wrapperSelect: '<div class="field"><span class="field-label">%label%</span><div id="%id%"></div></div>',
  content: `
    <div class="fields">
      ${textField('practice_name', '%stringz_assdoc_name%', disabled)}
      ${textField('practice_number', '%stringz_assdoc_practice_number%', disabled)}
      ${textField('practice_hpcsa_number', '%stringz_assdoc_mp_number%', disabled)}
    </div>`,
  select: labelledSelect('%stringz_doctor_doctor%'),
  selectAll: labelledSelect('%stringz_doctor_doctor%', '%stringz_doctor_alldoctors%'),
};
