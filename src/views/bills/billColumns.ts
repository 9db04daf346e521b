/** The columns from which every list and paper of bills is made. They bind a row of `describeBill`. */
import { type Column, moneyColumn } from '../core/parts';

export const billColumns = {
  dateOfService: { label: '%stringz_bill_dos%', value: '%tmp_bill_dos%', kind: 'date' },
  submission: { label: '%stringz_app_submission%', value: '%tmp_bill_submission%', kind: 'stamp' },
  number: { label: '%stringz_bill_claimnumber%', value: '%tmp_bill_uuid%' },
  patient: { label: '%stringz_patient_patient%', value: '%tmp_bill_full_name%', kind: 'main' },
  account: { label: '%stringz_bill_accountref%', value: '%tmp_account_uuid%' },
  scheme: { label: '%stringz_medicalscheme_medicalscheme%', value: '%tmp_scheme_admin%', kind: 'wide' },
  schemeAndPlan: {
    label: '%stringz_medicalscheme_medicalscheme%',
    value:
      '<span class="%tmp_bill_show_scheme%">%tmp_scheme_admin% %tmp_scheme_plan%</span>' +
      '<span class="%tmp_bill_show_privateclaim%">%stringz_app_privatepatientbill%</span>',
  },
  diagnosis: { label: '%stringz_responseitems_icd%', value: '%tmp_bill_diagnosis%' },
  total: moneyColumn('%stringz_bill_total%', '%tmp_bill_total%'),
  claimed: moneyColumn('%stringz_bill_amountclaimed%', '%tmp_bill_total%'),
  schemeLiable: moneyColumn('%stringz_responseitems_medaidliable%', '%tmp_bill_scheme_liable%'),
  patientLiable: moneyColumn('%stringz_responseitems_patliable%', '%tmp_bill_patient_liable%'),
  status: { label: '%stringz_app_status%', value: '%tmp_bill_claim_status%', kind: 'wide' },
} satisfies Record<string, Column>;

/** The oldest debts first, then their sum. A row and a totals row bind the same fields. */
export const ageColumns: Column[] = [
  moneyColumn('%stringz_bill_120%', '%tmp_total_120%'),
  moneyColumn('%stringz_bill_90%', '%tmp_total_90%'),
  moneyColumn('%stringz_bill_60%', '%tmp_total_60%'),
  moneyColumn('%stringz_bill_30%', '%tmp_total_30%'),
  moneyColumn('%stringz_bill_current%', '%tmp_total_current%'),
  moneyColumn('%stringz_bill_total%', '%tmp_total_total%'),
];

/** Goes after a report's row, and takes no room without lines. */
export const LINES_BENEATH = '<li id="bill-%tmp_bill_array_index%" class="bill-row-lines">%tmp_bill_item%</li>';
