/*
 * Renders an appointment in the forms that the calendar needs: a full description, a person's
 * label, a bare time, a block in a grid and a day's total. All but the total take their colour
 * from the same two placeholders for class and style. The clickable forms name a handler in
 * `DateTime` and pass it an index or a date.
 */
import { facts } from '../core/parts';

/** In the colour of the appointment's status. */
const coloured = (className: string) => `class="${className} %tmp_schedule_class%" style="%tmp_schedule_style%"`;

/**
 * Supplies what the short forms leave out: the label of a person shows no time, and a block shows
 * no status.
 */
const tip = 'title="%schedule_label%, %tmp_schedule_date%, %tmp_schedule_timespan% %tmp_schedule_status%"';

/**
 * A block carries two keys: `data-line` holds the appointment's id, while the handler receives its
 * index, which must still fit the list it was rendered from. The bold element in `contentTotal` is
 * empty until the count is put in.
 */
export const Schedule = {
  content: `
    <h2>%schedule_label%</h2>
    ${facts([
      ['%stringz_schedule_date%', '%tmp_schedule_date%'],
      ['%stringz_schedule_time%', '%tmp_schedule_timespan%'],
      ['%stringz_patient_accountnumber%', '%tmp_schedule_account_uuid%'],
      ['%stringz_app_status%', `<span ${coloured('status-chip')}>%tmp_schedule_status%</span>`],
    ])}`,
  contentPerson: `<button type="button" data-line="%tmp_schedule_id%" ${coloured('schedule-label')} ${tip}>
    <span class="schedule-person">%schedule_label%</span> <span class="schedule-status">%tmp_schedule_status%</span>
  </button>`,
  contentTime: `<span ${coloured('schedule-time')}>%tmp_schedule_timespan%</span>`,
  contentBlock: `<li data-start="%tmp_schedule_start%">
    <button type="button" data-line="%tmp_schedule_id%" ${coloured('schedule-block')} ${tip}
      data-click="DateTime.handleDoSelectSchedule" data-arg="%tmp_schedule_index%">
      <span class="schedule-time">%tmp_schedule_timespan%</span>
      <span class="schedule-person">%schedule_label%</span>
      <span class="schedule-account">%account_uuid%</span>
    </button>
  </li>`,
  contentTotal: `<button type="button" class="schedule-total" title="%tmp_date%"
    data-click="DateTime.handleDoSelectDay" data-arg="%tmp_date%"><b></b> <span>%stringz_app_scheduled%</span></button>`,
};
