/*
 * Renders schedule statuses as a table from which they can be removed, as a legend and as a
 * labelled select. Table and legend show the same coloured chip, so a change to it reaches both.
 */
import { labelledSelect, removeColumn } from '../core/panes';
import { type Column, headingRow, row } from '../core/parts';
import { Image } from '../shell/Image';

const chip = '<span class="status-chip" style="%tmp_schedule_status_ground%">%tmp_schedule_status_name%</span>';

/**
 * The remove button passes the row's array index and not an id, so the list must be rendered anew
 * after a removal for the indexes to stay right.
 */
const columns: Column[] = [
  { label: '%stringz_app_status%', value: chip, kind: 'main' },
  removeColumn(
    Image.iconRemovePng,
    'ScheduleStatusList.handleDoSelectScheduleStatusListAction',
    '%tmp_schedule_status_name%',
    '%tmp_schedule_status_array_index%',
  ),
];

export const ScheduleStatusList = {
  listHeadingsTableRemove: headingRow(columns),
  listItemTableRemove: row(columns),
  listOutput: '<ul class="status-legend" aria-label="%stringz_practiceschedulestatus_statuses%">%list-items%</ul>',
  listItemOutput: `<li>${chip}</li>`,
  selectFunct: labelledSelect('%stringz_app_status%'),
};
