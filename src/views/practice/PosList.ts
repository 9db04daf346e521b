/*
 * The table of practice locations with a remove control in each row, and two selects for choosing
 * a location.
 */
import { labelledSelect, removeColumn } from '../core/panes';
import { type Column, headingRow, row } from '../core/parts';
import { Image } from '../shell/Image';

const columns: Column[] = [
  { label: '%stringz_pos_location%', value: '%tmp_pos_location%', kind: 'main' },
  removeColumn(
    Image.iconRemovePng,
    'PosList.handleDoSelectPosListAction',
    '%tmp_pos_location%',
    '%tmp_pos_array_index%',
  ),
];

/**
 * selectFunctMenu has a second text for all locations, so the menu can offer no particular one.
 */
export const PosList = {
  listHeadingsTableRemove: headingRow(columns),
  listItemTableRemove: row(columns),
  selectFunct: labelledSelect('%stringz_pos_location%'),
  selectFunctMenu: labelledSelect('%stringz_pos_currentlocation%', '%stringz_pos_alllocations%'),
};
