/*
 * Builds three tables of dependants from shared columns: one to edit cover, one to choose people,
 * and one that does both. Each heading and its row come from the same array, and `list` is the
 * element around them.
 */
import type { Action } from '../../utils/registry';
import { type Attributes, type Column, headingRow, row } from '../core/parts';
import { CODE_LABEL, codeSelect, MAIN_LABEL, yesNoSwitch } from './dependantControls';

/**
 * Serves as the row's id and as the argument of its controls, so that both point to the same
 * dependant.
 */
const POSITION = '%tmp_medical_scheme_dependent_array_index%';
const NAME = '%tmp_medical_scheme_dependent_full_name%';
const CHOOSE_LABEL = '%stringz_dependent_choose%';

/**
 * Adds the person's name to the spoken label, since the same control recurs in each row and has no
 * `field` around it.
 */
const control = (label: string, change: Action<'MedicalSchemeDependentList'>): Attributes => ({
  'data-change': change,
  'data-arg': POSITION,
  'aria-label': `${label} ${NAME}`,
});

/**
 * The operation is a parameter because the table that only edits and the one that also chooses
 * call different ones.
 */
const cover = (change: Action<'MedicalSchemeDependentList'>): Column[] => [
  { label: MAIN_LABEL, value: yesNoSwitch('medical_scheme_dependent_main', control(MAIN_LABEL, change)) },
  { label: CODE_LABEL, value: codeSelect(control(CODE_LABEL, change)) },
];

const person: Column[] = [
  { label: '%stringz_person_title%', value: '%medical_scheme_dependent_person_title%', kind: 'narrow' },
  { label: '%stringz_person_full_name%', value: NAME, kind: 'main' },
  { label: '%stringz_person_id_number%', value: '%tmp_medical_scheme_dependent_id_or_dob%' },
];

/**
 * Calls the same operation as the cover controls in `selectEdit`, with the same argument, so the
 * argument alone does not tell which control changed.
 */
const choice: Column = {
  label: CHOOSE_LABEL,
  value: yesNoSwitch(
    'medical_scheme_dependent_import',
    control(CHOOSE_LABEL, 'MedicalSchemeDependentList.handleDoUpdateCodeListSelect'),
  ),
  kind: 'narrow',
};

const edit = [...cover('MedicalSchemeDependentList.handleDoUpdateCodeList'), ...person];
const selectEdit = [choice, ...cover('MedicalSchemeDependentList.handleDoUpdateCodeListSelect'), ...person];
/**
 * Main member and code are plain text here; only the choice can be changed.
 */
const select = [
  choice,
  { label: MAIN_LABEL, value: '%tmp_medical_scheme_dependent_main%' },
  { label: CODE_LABEL, value: '%medical_scheme_dependent_code%' },
  ...person,
];

export const MedicalSchemeDependentList = {
  list: '<ul class="list dependant-table">%list-items%</ul>',
  listHeadingsEdit: headingRow(edit),
  listItemTableEdit: row(edit, { id: POSITION }),
  listHeadingsSelect: headingRow(select),
  listItemTableSelect: row(select, { id: POSITION }),
  listHeadingsSelectEdit: headingRow(selectEdit),
  listItemTableSelectEdit: row(selectEdit, { id: POSITION }),
};
