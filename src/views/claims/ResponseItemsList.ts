/*
 * Builds the headings, lines and totals of a claim's item lists in three layouts: plain, by date
 * of service, and audit. Each layout starts from shared column arrays, a descriptive start
 * followed by the amounts, and the same arrays feed headings, lines and totals so that the cells
 * line up. A change to a start or to `money` therefore reaches several templates at once. The
 * values are placeholders, to be filled for each line or for the whole list.
 */
import {
  code,
  datedByBooking,
  dateOfService,
  description,
  diagnosis,
  diagnosisNote,
  price,
  qty,
  TEETH,
} from '../bills/lineColumns';
import { type Column, headingRow, moneyColumn, row } from '../core/parts';

/**
 * The class slot lets the remark be hidden on lines that have nothing to say.
 */
const REMARK =
  '<small class="bill-item-note color-warning %tmp_show_rejection_or_warning%">%tmp_rejection_or_warning%</small>';
const DIAGNOSIS_NOTE = diagnosisNote('%tmp_response_items_icd%');

const lineCode = code('%tmp_response_items_tariff_code%');
/**
 * Notes are joined to the description inside one cell, so adding one does not change the number of
 * columns.
 */
const named = (notes = '') => description(`%tmp_response_items_nappi_code% %tmp_item_description%${notes}`);
const icd = diagnosis('%tmp_response_items_icd_scroll%');
const quantity = qty('%quantity%');

/**
 * Both sets of placeholders must name all six amounts, so `money` can build a line or a total from
 * the same code.
 */
type Amounts = Record<'gross' | 'scheme' | 'patient' | 'era' | 'paid' | 'journal', string>;

const OF_LINE: Amounts = {
  gross: '%tmp_response_items_gross_amount%',
  scheme: '%tmp_response_items_claimed_amount%',
  patient: '%tmp_response_items_pat_liable%',
  era: '%tmp_response_items_era_amount%',
  paid: '%tmp_bill_item_pay_total_combined%',
  journal: '%tmp_bill_item_journal_total%',
};

const OF_ALL: Amounts = {
  gross: '%tmp_total_net_amount%',
  scheme: '%tmp_total_claimed_amount%',
  patient: '%tmp_total_pat_liable%',
  era: '%tmp_total_era_amount%',
  paid: '%tmp_total_pay_total_combined%',
  journal: '%tmp_total_journal_total%',
};

/** What is paid includes the remittance, which has a column of its own only where no row beneath the line shows it. */
const money = (amounts: Amounts, withEra = false): Column[] => [
  price(amounts.gross),
  moneyColumn('%stringz_responseitems_medaidliable%', amounts.scheme),
  moneyColumn('%stringz_responseitems_patliable%', amounts.patient, 'color-dark-red'),
  ...(withEra ? [moneyColumn('%stringz_responseitems_eraamount%', amounts.era)] : []),
  moneyColumn('%stringz_bill_totalpaid%', amounts.paid, 'color-success'),
  moneyColumn('%stringz_pay_totaljournal%', amounts.journal, 'color-success'),
];

/**
 * Four columns come before the amounts here and in `datedStart`, but the dated start has a date in
 * place of the diagnosis.
 */
const plainStart = [lineCode, named(REMARK + TEETH), icd, quantity];
const datedStart = (notes?: string) => [
  { ...dateOfService, value: '%tmp_response_items_dos%' },
  lineCode,
  named(notes),
  quantity,
];
/**
 * Gives ten columns: four at the start and six amounts, as the remittance is included. `dated`
 * leaves it out and has nine.
 */
const plain = [...plainStart, ...money(OF_LINE, true)];
const dated = (notes?: string) => [...datedStart(notes), ...money(OF_LINE)];

/**
 * The index is what the click handler receives. Audit lines pass their own placeholder, since they
 * are counted in a different list from the main lines.
 */
const clickable = (columns: Column[], index = '%tmp_response_items_array_index%') =>
  row(columns, {
    class: 'bill-item %tmp_line_color% %tmp_txt_bold%',
    tip: '%stringz_btn_moreinfo%',
    click: '%function%',
    args: [index],
  });

/**
 * Puts a total under each amount by keeping one cell for each column of the start. With
 * `plainStart` and six sums that makes ten cells, matching `plain`.
 */
function totals(start: Column[], sums: Column[]): string {
  // The main column carries the word for the total; the others become blanks that keep their
  // `kind`, so they still take their place in the row.
  const lead = start.map(({ kind }) =>
    kind === 'main' ? description('%stringz_bill_total%') : { kind, value: '', class: 'bill-item-blank' },
  );
  return row([...lead, ...sums], { class: 'row-totals' });
}

/**
 * The lines by date have no diagnosis column, so `listItemDos` adds the diagnosis as a note. It
 * also ends with a slot after the row, where the audit lines go, and audit lines carry that slot
 * too. `listItemNoTotal` stops after the gross amount, giving five columns.
 */
export const ResponseItemsList = {
  list: '<ul class="list bill-lines">%list-items%</ul>',

  listHeadings: headingRow(plain),
  listItem: clickable(plain),
  listItemNoTotal: clickable([...plainStart, price(OF_LINE.gross)]),
  listItemTotal: totals(plainStart, money(OF_ALL, true)),

  listHeadingsDos: headingRow(dated()),
  listItemDos: `${row(dated(DIAGNOSIS_NOTE + TEETH), { class: 'bill-item %tmp_line_color%' })}%tmp_bill_item_audit_list%`,
  listItemTotalDos: totals(datedStart(), money(OF_ALL)),

  listHeadingsAudit: headingRow(datedByBooking(dated())),
  listItemAudit: `${clickable(datedByBooking(dated(REMARK)), '%tmp_bill_item_audit_array_index%')}%tmp_bill_item_audit_list%`,
  listItemTotalAudit: totals(datedStart(), money(OF_ALL)),
};
