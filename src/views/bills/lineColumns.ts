/** The columns from which the item list's layouts are made, for this list and for those that resemble it. */
import { type Column, moneyColumn } from '../core/parts';

export const code = (value: string): Column => ({ label: '%stringz_responseitems_code%', value, kind: 'code' });

export const description = (value: string): Column => ({
  label: '%stringz_responseitems_description%',
  value,
  kind: 'main',
});

export const DETAILS = '%tmp_bill_item_description% %tmp_bill_item_type_description%';

export const TEETH =
  '<small class="bill-item-note color-grey %tmp_bill_item_show_dental_list%">%tmp_bill_item_dental_list%</small>';

/** On paper, which has no room for their column, the diagnoses follow the name. */
export const diagnosisNote = (codes: string) =>
  `&ensp;<small class="line-diagnoses color-grey">%stringz_responseitems_icd% : ${codes}</small>`;

export const diagnosis = (value: string, className?: string): Column => ({
  label: '%stringz_responseitems_icd%',
  value,
  class: className,
});

export const qty = (value = '%bill_item_qty%'): Column => ({
  label: '%stringz_responseitems_qty%',
  value,
  kind: 'number',
});

export const price = (value: string) => moneyColumn('%stringz_responseitems_price%', value, 'bill-item-values-input');

export const dateOfService: Column = {
  label: '%stringz_bill_dos%',
  value: '%tmp_bill_item_dos%',
};

/** For the detailed view, whose dates are the days on which the line was captured and money was booked against it. */
export const datedByBooking = (columns: Column[]): Column[] =>
  columns.map((column) => (column.label === dateOfService.label ? { ...column, label: '%stringz_app_date%' } : column));

const liable = (scheme: string, patient: string) => [
  moneyColumn('%stringz_responseitems_medaidliable%', scheme, 'bill-item-scheme bill-item-values-input'),
  moneyColumn('%stringz_responseitems_patliable%', patient, 'bill-item-patient bill-item-values-input color-dark-red'),
];

/** Who is to pay a line in capture. Both always show an amount. */
export const shares = liable('%tmp_bill_item_scheme_share%', '%tmp_bill_item_patient_share%');

/** A stored line's money, or with "total" that of a totals row. */
export const storedAmounts = (of: 'bill_item' | 'total'): Column[] => [
  price(`%tmp_${of}_total%`),
  ...liable(`%tmp_${of}_scheme_liable%`, `%tmp_${of}_patient_liable%`),
  moneyColumn('%stringz_bill_totalpaid%', `%tmp_${of}_pay_total%`, 'color-success'),
  moneyColumn('%stringz_pay_totaljournal%', `%tmp_${of}_journal_total%`, 'color-success'),
];
