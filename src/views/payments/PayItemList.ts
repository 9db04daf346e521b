/*
 * Builds the tables in which money is allocated to open lines, and those that show lines already
 * paid. Three editable layouts exist: plain payment, payment with journal, and movement between
 * scheme and patient. Each takes headings and rows from the same column order, and cell supplies
 * the amount inputs with their handlers.
 */
import { code, description } from '../bills/lineColumns';
import { type Column, headingRow, input, moneyColumn, row } from '../core/parts';
import { journalTypeSelect } from './journalTypes';
import { settledTable } from './settledLines';

const SCHEME = '%stringz_responseitems_medaidliable%';
const PATIENT = '%stringz_responseitems_patliable%';

const dos: Column = { label: '%stringz_bill_dos%', value: '%tmp_pay_item_timestamp%', kind: 'date' };
const patient: Column = { label: '%stringz_patient_patient%', value: '%tmp_pay_item_person_name%' };
/**
 * The show placeholder sits in the class list, so its value decides whether the dental note is
 * visible.
 */
const item = description(`%pay_item_code% - %tmp_pay_item_description%
  <small class="bill-item-note color-grey %tmp_pay_item_show_dental_list%">%tmp_pay_item_dental_list%</small>`);

/**
 * Identifies the line being paid. Movement leaves out the account and claim columns and so lists
 * its own.
 */
const whichLine: Column[] = [
  dos,
  { label: '%stringz_bill_accountref%', value: '%tmp_pay_item_account_uuid%', kind: 'code' },
  { label: '%stringz_bill_claimnumber%', value: '%tmp_pay_item_bill_id%', kind: 'code' },
  patient,
  item,
];

/**
 * The spans give each share an element of its own, apart from the cell around it.
 */
const shares = [
  moneyColumn(SCHEME, '<span id="pay_item_scheme_liable">%tmp_pay_item_scheme_liable%</span>'),
  moneyColumn(PATIENT, '<span id="pay_item_patient_liable">%tmp_pay_item_patient_liable%</span>'),
];

/**
 * With fillsItself false the focus handler is left undefined, so entering the cell does not ask
 * for an automatic amount.
 */
function cell(field: string, label: string, { fillsItself = true } = {}): Column {
  // One set of handlers serves all cells: data-arg tells the row and data-arg2 the field, for
  // example pay_item_total_journal. The description names date, patient and line, since the label
  // is the same in each row.
  const control = input(field, {
    'aria-label': label,
    'aria-description': '%tmp_pay_item_timestamp% %tmp_pay_item_person_name% %tmp_pay_item_spoken%',
    inputmode: 'decimal',
    'data-input': 'PayItemList.handleDoUpdateTotal',
    'data-blur': 'PayItemList.handleDoLeaveCell',
    'data-focus': fillsItself ? 'PayItemList.handleDoUpdateAutoAllocate' : undefined,
    'data-arg': '%tmp_pay_item_array_index%',
    'data-arg2': field,
  });
  return moneyColumn(label, control);
}

const amounts = [...whichLine, cell('pay_item_total', '%stringz_pay_allocate%'), ...shares];

/**
 * The journal column is a parameter because heading and row differ there: a type select above, an
 * amount input below.
 */
const withJournal = (journal: Column) => [
  ...whichLine,
  cell('pay_item_total', '%stringz_pay_payment%'),
  journal,
  ...shares,
];
/**
 * The select stands in the heading, so one type is chosen for the list and not per line.
 */
const journalType = journalTypeSelect(
  { 'aria-label': '%stringz_journal_journaltype%' },
  '%stringz_journal_journaltype%',
);

const movement = [
  dos,
  patient,
  item,
  ...shares,
  cell('pay_item_total_scheme', `%stringz_app_new% ${SCHEME}`, { fillsItself: false }),
  cell('pay_item_total_patient', `%stringz_app_new% ${PATIENT}`, { fillsItself: false }),
];

const editable = (columns: Column[]) => row(columns, { class: 'pay-item' });

/**
 * The settledTable spread adds listHeadingsTable and listItemTable for stored lines. In
 * listItemOutputNoTotal the patient column keeps its label but takes its value from the first and
 * last name fields.
 */
export const PayItemList = {
  list: '<ul class="list allocation">%list-items%</ul>',
  listHeadings: headingRow(amounts),
  listItemEdit: editable(amounts),
  listHeadingsPayJol: headingRow(withJournal(moneyColumn(journalType, ''))),
  listItemEditPayJol: editable(withJournal(cell('pay_item_total_journal', '%stringz_pay_journal%'))),
  listHeadingsMovement: headingRow(movement),
  listItemEditMovement: editable(movement),
  ...settledTable(
    'PayItemList.handleDoSelectPayItemList',
    moneyColumn('%stringz_pay_payment%', '%tmp_bill_item_pay_total%'),
    'liable',
  ),
  listItemOutputNoTotal: row([
    code('%pay_item_code%'),
    description('%pay_item_name% %tmp_pay_item_description% %tmp_pay_item_type_description%'),
    { ...patient, value: '%pay_item_person_first_name% %pay_item_person_last_name%' },
    moneyColumn('%stringz_pay_payment%', '%tmp_currency_symbol% %pay_item_total%'),
  ]),
};
