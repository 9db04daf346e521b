/*
 * Builds the dialog for adding a schedule status from the shared `addDialog`.
 */
import { addDialog } from '../core/panes';

export const ScheduleStatusNew = addDialog(
  'ScheduleStatusNew',
  '%stringz_practiceschedulestatus_addpracticeschedulestatus%',
  { label: '%stringz_schedulestatus_addnewschedulestatus%', submit: 'ScheduleStatusNew.handleDoSaveScheduleStatusUi' },
);
