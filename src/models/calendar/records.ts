import { count, flag, id, list, nested, setsState, text } from '../fields';

export const status = {
  schedule_status_id: id,
  schedule_status_practice_number: text,
  schedule_status_name: text,
  /** Pass it through `groundOf` on its way into a style attribute. */
  schedule_status_colour: text,
  schedule_status_active: flag,
};

export const calendar = {
  /** One input of a date range: its label key, its value and its element id. Never sent. */
  Date: { date_stringz: text, date_val: text, date_id: text },
  /** The same for a time range. */
  Time: { time_stringz: text, time_val: text, time_id: text },

  ScheduleStatus: { meta: setsState('ScheduleStatusNew'), ...status, schedule_status_result: list(status) },
  ScheduleStatusList: {
    schedule_status_list_practice_number: text,
    schedule_status_list_current_ctx: count,
    schedule_status_list_result: list(status),
  },
  ScheduleStatusNew: {
    schedule_status_new_name: text,
    schedule_status_new_colour: text,
    schedule_status_new_schedule_status: nested(status),
  },
  /** Never sent. */
  PracticeScheduleStatus: {
    practice_schedule_status_id: id,
    practice_schedule_status_schedulestatus: text,
    practice_schedule_status_active: flag,
  },
};
