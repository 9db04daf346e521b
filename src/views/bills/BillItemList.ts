/*
 * Builds the heading, line and total templates for the lists of bill lines: read-only, dated,
 * audit, switchable and editable. A list starts as an array of columns, and the same array or
 * function feeds headingRow and the row builders, which keeps headings and cells aligned. Total
 * rows repeat that order with blank cells where nothing is summed, so a column added to an array
 * needs its counterpart there. Text between percent signs stays in the result as placeholders. The
 * constants are evaluated from top to bottom at load, so columns must be defined above the arrays
 * that use them.
 */
import type { Action } from '../../utils/registry';
import { type Attributes, type Column, headingRow, iconButton, input, row, switchInput } from '../core/parts';
import { Image } from '../shell/Image';
import {
  code,
  DETAILS,
  datedByBooking,
  dateOfService,
  description,
  diagnosis,
  diagnosisNote,
  price,
  qty,
  shares,
  storedAmounts,
  TEETH,
} from './lineColumns';

/**
 * Tells a handler which line was meant. Audit rows and modifier groups pass placeholders of their
 * own instead.
 */
const INDEX = '%tmp_bill_item_array_index%';
const SPOKEN = '%tmp_bill_item_spoken%';
const NAME = `%bill_item_name% ${DETAILS}`;

const line = (columns: Column[]) => row(columns, { class: 'bill-item %tmp_line_color%' });

/**
 * The operation is itself a placeholder, so it is decided when the row is filled in. The index can
 * be replaced because audit rows take theirs from another placeholder.
 */
const clickable = (columns: Column[], index = INDEX) =>
  row(columns, {
    class: 'bill-item %tmp_line_color% %tmp_txt_bold%',
    tip: '%stringz_btn_moreinfo%',
    click: '%function%',
    args: [index],
  });

/** The columns' room without their content. */
const blank = (...columns: Column[]): Column[] =>
  columns.map((column) => ({ kind: column.kind, value: '', class: `${column.class ?? ''} bill-item-blank` }));

/**
 * Stands in the description column of the total rows, so the word appears beneath the line names.
 */
const total = description('%stringz_bill_total%');
const totals = (columns: Column[]) => row(columns, { class: 'row-totals' });

// Read-only lines

const outputCode = code('%bill_item_code%');
/**
 * Kept apart from output because the total row has to blank exactly these two columns, diagnosis
 * and quantity.
 */
const outputDetails = [diagnosis('%tmp_bill_item_diagnosis_scroll%'), qty()];
const output = [outputCode, description(`%tmp_bill_item_name% ${DETAILS}${TEETH}`), ...outputDetails];
const stored = [...output, ...storedAmounts('bill_item')];

const datedStart = [dateOfService, code('%tmp_bill_item_code_dos%')];
/**
 * Notes go inside the description cell, so the number of columns is the same with or without them:
 * the headings pass none, the bill's lines pass the diagnosis and the teeth.
 */
const dated = (notes = '') => [
  ...datedStart,
  description(`%tmp_bill_item_name_dos% ${DETAILS}${notes}`),
  qty(),
  ...storedAmounts('bill_item'),
];
/**
 * Follows dated column by column: blanks for date and code, the total label, a blank for quantity,
 * then the amounts built for 'total' rather than 'bill_item'.
 */
const datedTotals = totals([...blank(...datedStart), total, ...blank(qty()), ...storedAmounts('total')]);
const DIAGNOSIS_NOTE = diagnosisNote('%tmp_bill_item_diagnosis%');

const lineCode = code('%tmp_bill_item_code%');
/**
 * The slice drops the stored code so that lineCode, with its different placeholder, can take its
 * place; description, diagnosis and quantity remain. This relies on outputCode being first in
 * output.
 */
const review = [lineCode, ...output.slice(1), price('%tmp_bill_item_value%'), ...shares];

// Lines with a switch

const lineSwitch = switchInput('bill_item_select', ['N', 'Y'], {
  'aria-label': '%bill_item_code% %bill_item_name%',
  'data-change': 'BillItemList.handleDoSelectBillItemListSelect',
  'data-arg': INDEX,
  '%tmp_bill_item_checked%': true,
  '%tmp_bill_item_disabled%': true,
});
/**
 * These columns are rendered with line, not clickable, so the switch carries the row's only
 * operation.
 */
const switched: Column[] = [
  { value: lineSwitch, kind: 'action' },
  lineCode,
  description(NAME + TEETH),
  qty(),
  price('%tmp_bill_item_value%'),
  ...shares,
];

// Editable lines

const lineInput = (field: string, label: string, handler: Action<'BillItemList'>, extra: Attributes) =>
  input(`bill_item_${field}`, {
    'aria-label': label,
    'aria-description': SPOKEN,
    'data-input': handler,
    'data-arg': INDEX,
    ...extra,
  });

/**
 * The field name is used twice: 'duration' gives the input bill_item_duration and also goes into
 * data-arg2, which tells the shared handler what to update. Extra is spread last, so it can
 * replace the defaults.
 */
const infoInput = (field: string, label: string, extra: Attributes = {}) =>
  lineInput(field, label, 'BillItemList.handleDoUpdateAdditionalInfo', {
    'data-arg2': field,
    placeholder: label,
    ...extra,
  });

const qtyInput = lineInput('qty', '%stringz_responseitems_qty%', 'BillItemList.handleDoUpdateQty', {
  inputmode: 'decimal',
});
/**
 * Has two handlers: data-input for each edit while typing, data-change for when the edited value
 * is committed. The disabled placeholder stands where an attribute name belongs, so the text
 * filled in decides whether the price is locked.
 */
const valueInput = lineInput('value', '%stringz_responseitems_price%', 'BillItemList.handleDoUpdateValue', {
  inputmode: 'decimal',
  'data-change': 'BillItemList.handleDoLeaveValue',
  '%tmp_bill_item_disabled_value%': true,
});
const displayInput = infoInput('display', '%stringz_responseitems_description%', { title: '%bill_item_name%' });

/**
 * Reports to the same handler as the inputs of infoInput, and therefore has to name its field,
 * is_acute, in data-arg2.
 */
const chronicSwitch = switchInput('bill_item_is_acute', ['%stringz_bill_acute%', '%stringz_bill_chronic%'], {
  'aria-label': '%stringz_bill_chronic%',
  'aria-description': SPOKEN,
  'data-change': 'BillItemList.handleDoUpdateAdditionalInfo',
  'data-arg': INDEX,
  'data-arg2': 'is_acute',
  '%tmp_bill_item_checked%': true,
});

/**
 * Extra content lands inside the same span as the two inputs; removable lines use this to add the
 * chronic switch.
 */
const instructions = (more = '') => `
  <span class="bill-item-instructions">
    ${infoInput('instruction', '%stringz_invoiceitem_instruction%')}
    ${infoInput('duration', '%stringz_invoiceitem_duration%', { inputmode: 'numeric' })}
    ${more}
  </span>`;

/** Every editable row has this cell. It shows when the bill has several diagnoses to choose from. */
const diagnosisInput = (more = '') =>
  diagnosis(`<span class="bill_item_diagnosis_input"></span>${more}`, '%tmp_bill_item_show_diagnosis_input%');

/**
 * The argument is passed in because a plain line is removed by its own index and a modifier group
 * by another placeholder.
 */
const removal = (click: Action<'BillItemList'>, argument: string): Column => ({
  value: iconButton(Image.iconRemovePng, '%stringz_btn_remove%', {
    click,
    args: [argument],
  }),
  kind: 'action',
});

const figures = [qty(qtyInput), price(valueInput), ...shares];
const removeLine = removal('BillItemList.handleDoSelectDiagnosisListAction', INDEX);
const editable = (name: string) => [lineCode, description(name), diagnosisInput(), ...figures];
/**
 * Differs from editable in two ways: the diagnosis cell also lists the diagnoses in a note, and a
 * remove button ends the row. The column order must stay in step with summary.
 */
const captured = (name: string) => [
  lineCode,
  description(name),
  diagnosisInput('<small class="bill-item-note bill-item-diagnosis-list">%tmp_bill_item_diagnosis%</small>'),
  ...figures,
  removeLine,
];
/**
 * Keeps the columns that have a kind. It takes out the diagnosis only as long as that column has
 * no kind and its neighbours do, so giving the diagnosis a kind would bring it back into the
 * headings.
 */
const withoutDiagnosis = (columns: Column[]) => columns.filter(({ kind }) => kind);

/**
 * Mirrors captured: blank code, name, blank diagnosis and quantity, then price, shares and the
 * remove column. Value and last are passed in so that a modifier group can supply real cells and
 * the total row blank ones without changing the order.
 */
const summary = (name: Column, value: Column[], last: Column[]) => [
  ...blank(lineCode),
  name,
  ...blank(diagnosisInput(), qty()),
  ...value,
  ...shares,
  ...last,
];

/**
 * Headings, lines and totals have to be combined in matching sets, since their columns differ: the
 * Remove entries have one column more than the plain editable ones. In the dated and audit entries
 * the placeholder for the audit list follows the row instead of standing inside it, so audit
 * entries come after their line and are not part of its click area.
 */
export const BillItemList = {
  wrapper: '<div id="billitemlist-wrapper"><div id="billitemlist-content">%billitemlist-content%</div></div>',
  content: '<div id="billitemlist"></div>',
  list: '<ul class="list bill-lines">%list-items%</ul>',
  scroll: '<span class="bill-item-scroll">%lines%</span>',

  listHeadingsOutput: headingRow(stored),
  listItemOutput: clickable(stored),
  listItemOutputNoTotal: clickable([...output, price('%tmp_bill_item_total%')]),
  listItemOutputTotal: totals([...blank(outputCode), total, ...blank(...outputDetails), ...storedAmounts('total')]),

  listHeadingsOutputDos: headingRow(dated()),
  listItemOutputDos: `${line(dated(DIAGNOSIS_NOTE + TEETH))}%tmp_bill_item_audit_list%`,
  listItemOutputTotalDos: datedTotals,

  listHeadingsAudit: headingRow(datedByBooking(dated())),
  listItemAudit: `${clickable(datedByBooking(dated()), '%tmp_bill_item_audit_array_index%')}%tmp_bill_item_audit_list%`,
  listItemOutputTotalAudit: datedTotals,

  listHeadingsDisabled: headingRow(review),
  listItemDisabled: clickable(review),
  listItemDisabledTotal: totals([...blank(lineCode), total, ...blank(...outputDetails, price('')), ...shares]),

  listHeadingsSelect: headingRow(switched),
  listItemSelect: line(switched),

  listHeadings: headingRow(withoutDiagnosis(editable(''))),
  listHeadingsDiagnosis: headingRow(editable('')),
  listItemEdit: line(editable(NAME + TEETH)),
  listItemEditInstructions: line(editable(NAME + instructions())),

  listHeadingsRemove: headingRow(withoutDiagnosis(captured(''))),
  listHeadingsDiagnosisRemove: headingRow(captured('')),
  listItemEditRemove: line(captured(displayInput + TEETH)),
  listItemEditRemoveMat: line(captured(NAME)),
  listItemEditInstructionsRemove: line(captured(NAME + instructions(chronicSwitch))),
  listItemEditRemoveModGroup: row(
    summary(
      description('%bill_item_name% ( %tmp_bill_item_modifier% )'),
      [price(input('bill_item_value', { 'aria-label': '%stringz_responseitems_price%', disabled: true }))],
      [removal('BillItemList.handleRemoveModifierGroupUi', '%tmp_mod_bill_item_array_index%')],
    ),
    { class: 'modifier %tmp_bill_item_class%' },
  ),
  listItemEditRemoveTotal: totals(summary(total, blank(price('')), blank(removeLine))),
};
