/*
 * Combines the generic pane for a practice's attending doctors with the dialog that confirms a
 * doctor's removal. `contentOptions` follows the spread, so it would win over a pane key of that
 * name.
 */
import { pane, removalDialog } from '../core/panes';

export const PracticeContact = {
  ...pane({
    name: 'practicecontact',
    title: '%stringz_practicecontact_attendingdoctors%',
    empty: '%stringz_practicecontact_none%',
    add: { label: '%stringz_practicecontact_addattdoc%', click: 'PracticeContact.handleDoAddPracticeContactUi' },
  }),
  contentOptions: removalDialog('PracticeContact', '%tmp_practice_name%', '%tmp_practice_number%'),
};
