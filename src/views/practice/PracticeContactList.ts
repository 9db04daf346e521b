/*
 * Supplies the table of attending doctors, with a remove control in each row, and a labelled
 * select for choosing one.
 */
import { labelledSelect, removeColumn } from '../core/panes';
import { type Column, headingRow, row } from '../core/parts';
import { Image } from '../shell/Image';

/**
 * The row's index in the contact array is handed over with the name, so the index must still match
 * the array when the action runs.
 */
const remove = removeColumn(
  Image.iconRemovePng,
  'PracticeContactList.handleDoSelectPracticeContactListAction',
  '%tmp_practice_name%',
  '%tmp_contact_array_index%',
);

/**
 * The spread keeps the rest of the remove column, while the new value wraps its control in a span
 * whose class can differ per row.
 */
const columns: Column[] = [
  { label: '%stringz_assdoc_name%', value: '%tmp_practice_name%', kind: 'main' },
  { label: '%stringz_assdoc_practice_number%', value: '%tmp_practice_number%' },
  { label: '%stringz_assdoc_mp_number%', value: '%tmp_mp_number%' },
  { ...remove, value: `<span class="%tmp_remove_class%">${remove.value}</span>` },
];

export const PracticeContactList = {
  listHeadingsTableRemove: headingRow(columns),
  listItemTableRemove: row(columns),
  selectFunct: labelledSelect('%stringz_bill_attdoc%', null),
};
