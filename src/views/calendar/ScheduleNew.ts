/*
 * Holds the form that books a new appointment. Date and times are disabled fields that only show
 * what was picked before, while the patient and the status are put into empty hosts. The status
 * field and the save button start hidden and must be revealed before the form can be completed.
 * Browsers leave disabled inputs out of submitted form data, so their values have to be read from
 * the fields themselves.
 */
import { button, form, goBackButton, textField } from '../core/parts';

export const ScheduleNew = {
  wrapper: `
    <div id="schedulenew-wrapper" class="stack">
      <h2>%stringz_accountschedulenew_title%</h2>
      %schedulenew-content%
    </div>`,
  contentInput: form(
    'ScheduleNew.handleDoSaveSchedule',
    `<div id="schedulenew" class="fields">
      ${textField('schedule_new_date', '%stringz_schedule_date%', { disabled: true })}
      ${textField('schedule_new_start_time', '%stringz_datetime_starttime%', { disabled: true })}
      ${textField('schedule_new_end_time', '%stringz_datetime_endtime%', { disabled: true })}
    </div>
    <div id="schedulenew-patient"></div>
    <div id="schedulenew-schedulestatus" class="field display-none">
      <span class="field-label">%stringz_app_status%</span>
      <div id="schedulenew-schedulestatus-input"></div>
    </div>
    <div class="controls">
      ${button('%stringz_schedulenew_save%', { id: 'schedulenew-btn-save', tip: '%stringz_btn_save%', hidden: true })}
      ${goBackButton('ScheduleNew.handleDoGoBackUi')}
    </div>`,
  ),
};
