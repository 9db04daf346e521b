/** The table of a stored payment's or journal's lines. It binds `describeSettledLine`. */
import { code } from '../bills/lineColumns';
import { type Column, headingRow, moneyColumn, type Operation, row } from '../core/parts';

/** `shares` names the display fields of what is still owed: "liable" is blank at zero, "share" is not. */
export function settledTable(click: Operation, settled: Column, shares: 'liable' | 'share') {
  const columns: Column[] = [
    { label: '%stringz_bill_accountref%', value: '%tmp_account_uuid%' },
    { label: '%stringz_patient_patient%', value: '%tmp_person_name%' },
    { label: '%stringz_app_date%', value: '%tmp_bill_item_dos%', kind: 'date' },
    { label: '%stringz_bill_billref%', value: '%bill_item_bill_id%' },
    code('%bill_item_code%'),
    { label: '%stringz_procedure_description%', value: '%bill_item_name%', kind: 'main' },
    moneyColumn('%stringz_claims_total%', '%tmp_bill_item_total%'),
    { ...settled, class: 'color-success' },
    moneyColumn('%stringz_responseitems_medaidliable%', `%tmp_bill_item_scheme_${shares}%`),
    moneyColumn('%stringz_responseitems_patliable%', `%tmp_bill_item_patient_${shares}%`),
  ];
  return {
    listHeadingsTable: headingRow(columns),
    listItemTable: row(columns, { click, args: ['%tmp_bill_item_array_index%'], tip: '%stringz_btn_moreinfo%' }),
  };
}
