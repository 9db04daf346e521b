/*
 * Builds the medicine rows of a script in several layouts: read-only, clickable, and with inputs
 * for quantity, directions or both. All of them start from the same two medicine columns and
 * continue with instruction, duration, quantity and diagnosis. The input handlers get the row's
 * array index, so that a change can be tied to its line.
 */
import { code, diagnosis, qty } from '../bills/lineColumns';
import { type Attributes, type Column, headingRow, iconButton, input, row } from '../core/parts';
import { Image } from '../shell/Image';

const INDEX = '%tmp_script_item_array_index%';
const NAME = '%tmp_script_item_name%';
const QTY = '%stringz_responseitems_qty%';
const INSTRUCTION = '%stringz_invoiceitem_instruction%';
const DURATION = '%stringz_invoiceitem_duration%';

const medicine: Column[] = [
  code('%tmp_script_item_code%'),
  {
    label: '%stringz_billitem_medicine%',
    value: `${NAME} <small>%script_item_description%</small>`,
    kind: 'main',
  },
];

/**
 * Shared by the read-only and the input layouts, so the two columns keep the same labels and
 * places.
 */
const directions = (instruction: string, duration: string): Column[] => [
  { label: INSTRUCTION, value: instruction },
  { label: DURATION, value: duration },
];

/**
 * Six columns in all, which the edit layouts must match cell for cell.
 */
const readOnly = [
  ...medicine,
  ...directions('%tmp_script_item_instruction%', '%tmp_script_item_duration%'),
  qty('%script_item_qty%'),
  diagnosis('%tmp_script_item_diagnosis%'),
];

/**
 * One handler serves several fields: the index travels in `data-arg` and the field name in
 * `data-arg2`, for example `duration`. As `extra` is spread last, it adds attributes and can also
 * replace the ones above.
 */
const infoInput = (field: string, label: string, extra: Attributes = {}) =>
  input(`script_item_${field}`, {
    'aria-label': label,
    'aria-description': NAME,
    'data-input': 'ScriptItemList.handleDoUpdateAdditionalInfo',
    'data-arg': INDEX,
    'data-arg2': field,
    ...extra,
  });

const directionInputs = directions(infoInput('instruction', INSTRUCTION), infoInput('duration', DURATION));

/**
 * Quantity edited in this layout has its own handler and passes no field name, unlike the quantity
 * in `captured`, which goes through `infoInput`.
 */
const numberInput = input('script_item_qty', {
  'aria-label': QTY,
  'aria-description': NAME,
  inputmode: 'decimal',
  'data-input': 'ScriptItemList.handleDoUpdateQty',
  'data-arg': INDEX,
});

/** Its select is drawn when there are several diagnoses to choose from. */
const diagnosisInput = diagnosis('', 'script_item_diagnosis_input');

/**
 * Expects exactly two columns in `inputs`; passing `directions('', '')` leaves them blank but in
 * place, so the quantity remains the fifth column.
 */
const edited = (inputs: Column[]) => [...medicine, ...inputs, qty(numberInput), diagnosisInput];

/**
 * Has seven columns, the six of the other layouts and a last one for removal. The quantity also
 * reports `data-change`, so leaving the field can be handled apart from typing in it.
 */
const captured: Column[] = [
  ...medicine,
  ...directionInputs,
  qty(infoInput('qty', QTY, { 'data-change': 'ScriptItemList.handleDoLeaveQty' })),
  diagnosisInput,
  {
    value: iconButton(Image.iconRemovePng, '%stringz_btn_remove%', {
      click: 'ScriptItemList.handleDoSelectDiagnosisListAction',
      args: [INDEX],
    }),
    kind: 'action',
  },
];

const line = (columns: Column[]) => row(columns, { class: 'script-item' });

/** Every layout has its columns in the same order, by which the style sheet finds them. */
export const ScriptItemList = {
  listHeadings: headingRow(readOnly),
  listItemDisabled: line(readOnly),
  listItemClickable: row(readOnly, {
    class: 'script-item',
    tip: '%stringz_btn_moreinfo%',
    click: 'ScriptItemList.handleDoSelectScriptItemList',
    args: [INDEX],
  }),
  listItemEdit: line(edited(directions('', ''))),
  listItemEditInstructions: line(edited(directionInputs)),
  listHeadingsRemove: headingRow(captured),
  listItemEditInstructionsRemove: line(captured),
};
