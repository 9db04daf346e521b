import { Account, AccountHeader } from '../accounts/account';
import { Person } from '../accounts/person';
import { BillNew, BillType } from '../bills/records';
import { count, flag, id, list, nested, repeatable, setsState, text, type Values } from '../fields';
import { status } from './records';

/** The date may have a time after it, which means nothing. The two times are HH:MM. */
const Schedule = { schedule_date: text, schedule_start_time: text, schedule_end_time: text };

const storedSchedule = { schedule_id: id, ...Schedule };

const appointment = {
  schedule_schedule: nested(storedSchedule),
  schedule_person: nested(Person),
  schedule_account: nested(AccountHeader),
  schedule_status: nested(status),
  /** The draft or the stored bill that was started from it. */
  schedule_claim: nested({ schedule_claim_cache_uuid: text, schedule_claim_bill_uuid: text }),
  /** A style class, for an appointment without a status colour. */
  schedule_background_color: text,
};

export type Appointment = Values<typeof appointment>;

export const appointments = {
  /** A span of time. Never sent. */
  Schedule,
  /** It names no view: the answer holds whatever the day, the week or the month of the start date may need. */
  PracticeCalendar: {
    practice_calendar_start_date: text,
    practice_calendar_results: list(appointment),
    practice_calendar_current_ctx: count,
    practice_calendar_account_uuid: text,
    practice_calendar_type: text,
    practice_calendar_location_id: id,
  },
  ScheduleNew: {
    meta: { ...repeatable, receipt: 'schedule_new_schedule.schedule_id' },
    /** Its first person is the patient. */
    schedule_new_account: nested(Account),
    schedule_new_date: text,
    schedule_new_start_time: text,
    schedule_new_end_time: text,
    schedule_new_schedule: nested(storedSchedule),
    schedule_new_schedule_status: id,
    schedule_new_location_id: id,
  },
  /** Carries either a status, which may be `NO_STATUS`, or `schedule_edit_active` false to delete. */
  ScheduleEdit: {
    meta: setsState('ScheduleNew'),
    schedule_edit_id: id,
    schedule_edit_status: id,
    schedule_edit_active: flag,
  },
  /** Asks for a bill to begin with. */
  ScheduleClaimNew: {
    meta: { write: 'free', receipt: 'schedule_claim_new_bill_new' } as const,
    schedule_claim_new_schedule_id: id,
    schedule_claim_new_bill_type: nested(BillType),
    schedule_claim_new_bill_new: nested(BillNew),
  },
};

export const NO_STATUS = 'false';
