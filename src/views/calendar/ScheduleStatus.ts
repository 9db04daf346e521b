/*
 * Gives the fields of a schedule status, a name of up to 100 characters and a host for the colour
 * choice, and the dialog for removing one.
 */
import { removalDialog } from '../core/panes';
import { textField } from '../core/parts';

export const ScheduleStatus = {
  form: `
    ${textField('schedule_status_name', '%stringz_schedulestatus_name%', { maxlength: '100' })}
    <div class="field">
      <span class="field-label">%stringz_schedulestatus_colour%</span>
      <div id="schedule_colour_ui"></div>
    </div>`,
  contentOptions: removalDialog('ScheduleStatus', '%tmp_schedule_status_name%'),
};
