/*
 * Configures the shared pane for a practice's locations, including its title, its text for an
 * empty list and its add button.
 */
import { pane } from '../core/panes';

export const PracticeLocation = pane({
  name: 'practicelocation',
  title: '%stringz_practicelocation_title%',
  empty: '%stringz_practicelocation_none%',
  add: {
    label: '%stringz_practicelocation_addpracticelocation%',
    click: 'PracticeLocation.handleDoAddPracticeLocationUi',
  },
});
