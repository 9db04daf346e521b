/*
 * Tabulates a patient's employers with claim number and injury date; a click passes on the row's
 * index.
 */
import { type Column, headingRow, row } from '../core/parts';

/**
 * The company cell holds two lines, the name and below it the registration number in grey, so the
 * number has no heading of its own.
 */
const columns: Column[] = [
  { label: '%stringz_patient_patient%', value: '%tmp_person_full_name%' },
  { label: '%stringz_employer_employer%', value: '%employer_employer_name%' },
  {
    label: '%stringz_employer_companyname%',
    value: '%employer_company_name%<br><span class="color-grey">%employer_company_reg_number%</span>',
    kind: 'main',
  },
  { label: '%stringz_employerclaim_claimnumber%', value: '%employer_claim_number%' },
  { label: '%stringz_employerclaim_injurydate%', value: '%tmp_injury_date%' },
];

export const PatientEmployerList = {
  listHeadingsTable: headingRow(columns),
  listItemTable: row(columns, {
    click: 'PatientEmployerList.handleDoSelectPatientEmployerList',
    args: ['%tmp_patient_employer_array_index%'],
  }),
};
