/*
 * Lays out one dependent as a clickable row. The click hands over the dependent's index in an
 * array, not an id.
 */
import { row } from '../core/parts';

export const AccountDependentList = {
  listItemButton: row(
    [
      { kind: 'icon', value: '%tmp_svg_location%' },
      { kind: 'main', value: '%tmp_account_dependent_full_name%' },
      { value: '%tmp_account_dependent_id_or_dob%' },
    ],
    {
      click: 'AccountDependentList.handleDoSelectAccountDependentList',
      args: ['%tmp_account_dependent_array_index%'],
    },
  ),
};
