/*
 * Shows one diagnosis in full, with its group, chapter and coding facts, and offers to remove it
 * or go back. The two buttons act through the Diagnosis controller, and the empty message element
 * under them has its own id, so a problem can be reported without drawing the rest again.
 */
import { button, facts, goBackButton, message } from '../core/parts';

export const Diagnosis = {
  contentOptions: `
    <div id="diagnosis" class="stack">
      <h2><span class="color-orange">%diagnosis_code%</span> %diagnosis_description%</h2>
      <p class="color-grey">%diagnosis_group_name% - %diagnosis_chapter_name%</p>
      ${facts([
        ['%stringz_diagnosis_primary%', '%tmp_diagnosis_primary_tag%'],
        ['%stringz_diagnosis_pmb%', '%tmp_diagnosis_pmb_code%'],
        ['%stringz_diagnosis_gender%', '%tmp_diagnosis_gender%'],
        ['%stringz_valid_valid%', '%tmp_diagnosis_valid_letter%'],
      ])}
      <div id="diagnosis-controls" class="controls">
        ${button('%stringz_app_deleteitem%', {
          kind: 'danger',
          tip: '%stringz_btn_delete%',
          click: 'Diagnosis.handleDoRemoveItemUi',
        })}
        ${goBackButton('Diagnosis.handleDoGoBackUi')}
      </div>
      ${message('diagnosis-validation')}
    </div>`,
};
