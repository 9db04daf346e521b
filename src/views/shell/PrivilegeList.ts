/*
 * Describes the privilege table once, as columns from which both the heading row and the item row
 * are built, so headings and cells stay in step.
 */
import { type Column, headingRow, row, switchInput } from '../core/parts';

/**
 * Used by the switch and by its label's for attribute, which must match for a click on the text to
 * work the switch.
 */
const switchId = 'privilege_active_%privilege_id%';

const columns: Column[] = [
  {
    label: '%stringz_privilege_active%',
    kind: 'action',
    value: switchInput(switchId, ['N', 'Y'], {
      'data-change': '%function%',
      'data-arg': '%tmp_privilege_array_index%',
    }),
  },
  { label: '%stringz_privilege_privilege%', value: `<label for="${switchId}">%tmp_privilege_string_key%</label>` },
];

export const PrivilegeList = {
  listHeadingsTable: headingRow(columns),
  listItemTable: row(columns, { id: '%tmp_privilege_array_index%' }),
};
