/*
 * Defines the rows for adjustments by scheme plan, either as clickable text or as inputs for
 * editing. Both forms identify their adjustment by its array index.
 */
import { type Column, headingRow, row, switchInput, textField } from '../core/parts';

const position = '%tmp_tarrif_adjustment_array_index%';

const plan: Column = {
  label: '%stringz_tarrif_plan%',
  value: '%medical_scheme_plan_name% <small class="color-grey">%medical_scheme_admin_name%</small>',
  kind: 'main',
};

/**
 * The percent sign is written as an entity because a bare one beside a placeholder could be taken
 * for a delimiter. A value of 10 is displayed as 10%.
 */
const stored: Column[] = [
  plan,
  { label: '%stringz_tarrif_percent%', value: '%tarrif_adjustment_percent%&#37;', kind: 'number' },
  { label: '%stringz_tarrif_direction%', value: '%tmp_tarrif_adjustment_increase%' },
];

const direction = switchInput('tarrif_adjustment_increase', ['&minus;', '+'], {
  'aria-label': '%stringz_tarrif_increase%',
});

/**
 * The edit row has the index as its id, while the stored row passes it as the click argument. Both
 * must refer to the same list order.
 */
export const TarrifAdjustmentList = {
  listHeadings: headingRow(stored),
  listItemDisabled: row(stored, { click: '%function%', args: [position] }),
  listItemEdit: row(
    [
      plan,
      { value: textField('tarrif_adjustment_percent', '%stringz_tarrif_percent%', { inputmode: 'decimal' }) },
      {
        value: `<span class="captioned-switch">%stringz_tarrif_decrease% ${direction} %stringz_tarrif_increase%</span>`,
      },
    ],
    { id: position, class: 'adjustment-edit' },
  ),
};
