/*
 * Describes a diagnosis once, as a code family, and derives the table rows, headings and pick list
 * from that description through the shared layouts. Only the chip layouts, which run horizontally,
 * are written by hand.
 */
import { codeLayouts, codeRow } from './codeRows';

/**
 * There are no figures here, so a row in the pick list has just the description and the remove
 * button.
 */
const diagnosis = {
  prefix: 'diagnosis',
  code: '%diagnosis_code%',
  name: '%diagnosis_description%',
  detail: `<span class="code-tags">
    <span class="%tmp_diagnosis_primary%">%stringz_diagnosis_primary%</span>
    <span class="%tmp_diagnosis_pmb%" title="%stringz_diagnosis_pmb%">PMB</span>
    <span class="%tmp_show_diagnosis_gender%">%tmp_diagnosis_gender%</span>
    <span data-valid="%tmp_diagnosis_valid_letter%">%tmp_diagnosis_valid%</span>
  </span>`,
};

export const DiagnosisList = {
  ...codeLayouts(diagnosis),
  listItemDisabled: codeRow(diagnosis),
  listItemDisabledMarginless: codeRow(diagnosis, 'row-marginless'),
  listHorizontal: '<ul class="picks code-chips">%list-items%</ul>',
  listItemDisabledHorizontalMin: `
    <li title="%diagnosis_description%" data-click="%function%" data-arg="%tmp_diagnosis_array_index%">
      <b>%diagnosis_code%</b> <span>%diagnosis_description%</span>
    </li>`,
};
