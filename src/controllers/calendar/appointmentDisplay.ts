/*
 * Flattens an appointment into the fields that the calendar's templates bind. Absent times become
 * empty texts, so that a label does not read "undefined", and the colour comes either as a style
 * or as a class.
 */
import { withoutLocation } from '../../models/accounts/reference';
import type { Appointment } from '../../models/calendar/appointments';
import { groundOf } from '../../models/calendar/colours';
import { fullNameOf } from '../accounts/people';
import { dayOf, idOf } from './periods';

/** What the grids and the dialogs show of an appointment. The appointment itself stays as it came. */
export function describeAppointment(entry: Appointment) {
  const { schedule_schedule: times, schedule_account: account, schedule_status: status } = entry;
  // The status's colour wins. If it gives no style, the class takes over: the appointment's own
  // background, or dark grey if it has none.
  const tmp_schedule_style = groundOf(status?.schedule_status_colour);
  return {
    schedule_label: fullNameOf(entry.schedule_person),
    tmp_schedule_id: idOf(entry),
    account_uuid: account?.account_uuid,
    tmp_schedule_account_uuid: withoutLocation(account?.account_uuid),
    tmp_schedule_date: dayOf(entry),
    tmp_schedule_start: times?.schedule_start_time ?? '',
    tmp_schedule_timespan: `${times?.schedule_start_time ?? ''} - ${times?.schedule_end_time ?? ''}`,
    tmp_schedule_status: status?.schedule_status_name,
    tmp_schedule_style,
    tmp_schedule_class: tmp_schedule_style ? '' : entry.schedule_background_color || 'background-color-dark-gray',
  };
}
