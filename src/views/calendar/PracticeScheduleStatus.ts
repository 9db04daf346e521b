/*
 * Describes the pane of schedule statuses to the shared `pane` builder: its title, the words for
 * an empty list and the button for adding one.
 */
import { pane } from '../core/panes';

export const PracticeScheduleStatus = pane({
  name: 'practiceschedulestatus',
  title: '%stringz_practiceschedulestatus_statuses%',
  empty: '%stringz_practiceschedulestatus_none%',
  add: {
    label: '%stringz_practiceschedulestatus_addpracticeschedulestatus%',
    click: 'PracticeScheduleStatus.handleDoAddPracticeScheduleStatusUi',
  },
});
