/** Three months of appointments. Every date is a number of days from the first start. */
import { timeOfMinute } from '../../src/models/calendar/times';

export interface DemoAppointment {
  /** A first name of the demonstration accounts. The appointment is at the account's location. */
  patient: string;
  inDays: number;
  start: string;
  end: string;
  status?: string;
}

/** The appointments that tests name. With them, today has one of every status and one without. */
export const namedAppointments = {
  /** Of the bill `paidToday`. */
  billed: { patient: 'Megan', inDays: 0, start: '08:00', end: '08:29', status: 'With the doctor' },
  tenMinutes: { patient: 'Jacobus', inDays: 0, start: '09:00', end: '09:09', status: 'Arrived' },
  withoutGap: { patient: 'Zodwa', inDays: 0, start: '09:10', end: '09:39', status: 'Confirmed' },
  child: { patient: 'Ayanda', inDays: 0, start: '10:00', end: '10:19' },
  missed: { patient: 'Vusi', inDays: 0, start: '11:00', end: '11:39', status: 'Did not arrive' },
  /** At the second location, and for a patient whom no scheme covers. */
  uncovered: { patient: 'Dorah', inDays: 0, start: '12:00', end: '12:29', status: 'Confirmed' },
  /** Of the draft `sendLater`. */
  drafted: { patient: 'Themba', inDays: -2, start: '09:00', end: '09:29', status: 'With the doctor' },
  dental: { patient: 'Shireen', inDays: 0, start: '09:00', end: '09:49', status: 'In the chair' },
} satisfies Record<string, DemoAppointment>;

const BUSY_DAY = { inDays: 1, count: 25 };

/** These days have no appointments but the named ones and those of the busy day. */
const SET_APART = { from: -2, to: 2 };

const AT_THE_ROOMS = 'Nokuthula Mandla Annelie Sizwe Palesa Ephraim Nandi Thandeka Gladys Lindiwe Themba'.split(' ');
const AT_THE_CLINIC = ['Lerato', 'Solomon', 'Kabelo'];
const PAST_STATUSES = ['With the doctor', 'With the doctor', 'Arrived', 'Did not arrive', undefined];
const COMING_STATUSES = ['Confirmed', undefined, 'Confirmed'];

/** So many visits of twenty minutes, one in every `minutes`. */
function visits(
  inDays: number,
  patients: string[],
  { count, hour, minutes }: Record<'count' | 'hour' | 'minutes', number>,
) {
  const statuses = inDays < 0 ? PAST_STATUSES : COMING_STATUSES;
  return Array.from({ length: count }, (_, visit): DemoAppointment => {
    const [turn, start] = [Math.abs(inDays) * 2 + visit, hour * 60 + visit * minutes];
    return {
      patient: patients[turn % patients.length] ?? '',
      inDays,
      start: timeOfMinute(start),
      end: timeOfMinute(start + 19),
      status: statuses[turn % statuses.length],
    };
  });
}

/** The busy day, and the working days from the month before to the month after. */
export function routineAppointments(today: Date): DemoAppointment[] {
  const all = visits(BUSY_DAY.inDays, AT_THE_ROOMS, { count: BUSY_DAY.count, hour: 8, minutes: 20 });
  const [year, month] = [today.getFullYear(), today.getMonth()];
  for (let inDays = -62; inDays <= 62; inDays++) {
    const date = new Date(year, month, today.getDate() + inDays);
    const isInMonths = date >= new Date(year, month - 1) && date < new Date(year, month + 2);
    const weekday = date.getDay();
    if (!isInMonths || weekday === 0 || weekday === 6 || (inDays >= SET_APART.from && inDays <= SET_APART.to)) continue;
    all.push(...visits(inDays, AT_THE_ROOMS, { count: 1 + (date.getDate() % 4), hour: 8, minutes: 50 }));
    if (weekday % 2 === 0) all.push(...visits(inDays, AT_THE_CLINIC, { count: 2, hour: 12, minutes: 30 }));
  }
  return all;
}
