/** The columns of every list of patients that were found. */
import { badge, type Column } from '../core/parts';

/**
 * The badge is part of every row's markup; the class put in for %tmp_display_inactive% decides
 * whether it shows.
 */
const inactive = `<span class="%tmp_display_inactive%">${badge('%stringz_accountstatus_inactive%', 'color-dark-red')}</span>`;

/**
 * With satisfies, each entry is checked as a Column while the object keeps its exact keys, so a
 * list that picks a misspelt column fails to compile.
 */
export const patientColumns = {
  icon: { value: '%tmp_svg_location%', kind: 'icon' },
  name: { label: '%stringz_patient_patient%', value: `%tmp_account_dependent_full_name% ${inactive}`, kind: 'main' },
  idNumber: { label: '%stringz_person_id_number%', value: '%tmp_person_id_number%', kind: 'wide' },
  reference: { label: '%stringz_account_accountref%', value: '%tmp_account_uuid%' },
  filingRef: { label: '%stringz_patient_accountfilingref%', value: '%tmp_account_file_ref%' },
  scheme: {
    label: '%stringz_medicalscheme_medicalscheme%',
    value: '<span class="%tmp_display_medical_scheme%">%tmp_medical_scheme%</span>',
    kind: 'wide',
  },
} satisfies Record<string, Column>;
