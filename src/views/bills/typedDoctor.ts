/*
 * Makes the practice number and surname fields for a doctor who is typed in. The prefix starts
 * both ids, so the two forms can stand on one page: 'ref_doc' gives `ref_doc_surname`.
 */
import { textField } from '../core/parts';

export const typedDoctorForm = (prefix: 'att_doc' | 'ref_doc') => `
  <div class="fields">
    ${textField(`${prefix}_practice_number`, '%stringz_refdoc_practice_number%', { inputmode: 'numeric' })}
    ${textField(`${prefix}_surname`, '%stringz_refdoc_surname%')}
  </div>`;
