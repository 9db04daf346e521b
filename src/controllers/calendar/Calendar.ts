import type { Appointment } from '../../models/calendar/appointments';
import { minuteOfDay } from '../../models/calendar/times';
import { find, keepingFocus } from '../../toolkit';
import { Controller, controller, draw, getDataFromUi, newController, Store, utils } from '../../utils';
import { views } from '../../views';
import { weekdayNames } from '../../views/calendar/DateTime';
import { areTimes, joined, type Run, type Span, spanOf } from './cells';
import { daysOf, idOf, type Period, weekdayOf } from './periods';
import type { TimeGrid } from './timeGrid';

type OnDate = (date: string) => void;
type OnStep = (direction: 1 | -1) => void;
type OnAppointment = (entry: Appointment) => void;

const { contentControlsDay, contentControlsWeek, contentControlsMonth } = views.Calendar;
const CONTROLS = { day: contentControlsDay, week: contentControlsWeek, month: contentControlsMonth };

const TIMES = ['schedule_start_time', 'schedule_end_time'] as const;

/** One drawn view: its grid with the appointments so far, its period controls and its time-span controls. */
export class Calendar extends Controller {
  private readonly dateTime = newController('DateTime');
  private schedules: Appointment[] = [];
  private grid?: { el: HTMLElement; clear(): void; paint(entries: Appointment[]): void };
  private selection?: Run;
  private onStep?: OnStep;
  private onTimespan?: (span: Span) => void;

  setViewDayMachine(el: HTMLElement, onSpan: (span: Span) => void, onAppointment: OnAppointment): void {
    draw(el, views.Calendar.contentDayMachine);
    const grid = find(el, '#calendar-dateday');
    const onCells = (run: Run) => onSpan(this.handleUpdateDateTimeSelecter(run, cells));
    const cells = this.dateTime.setViewFormTime(grid, { onCells, onAppointment });
    this.dateTime.setFocusCurrentHour();
    this.grid = {
      el: grid,
      clear: () => cells.clear(),
      paint: (entries) => this.dateTime.updateFormTime(entries),
    };
  }

  setViewWeekMachine(el: HTMLElement, date: string, onAppointment: OnAppointment): void {
    draw(el, views.Calendar.contentWeekMachine);
    const grid = find(el, '#calendar-dateweek');
    this.grid = {
      el: grid,
      clear: () => this.dateTime.setViewFormWeek(grid, date, onAppointment),
      paint: (entries) => this.dateTime.updateFormWeek(grid, entries),
    };
    this.grid.clear();
  }

  setViewMonthMachine(el: HTMLElement, date: string, onDay: OnDate): void {
    draw(el, views.Calendar.contentMonthMachine);
    const grid = find(el, '#calendar-datemonth');
    this.grid = {
      el: grid,
      clear: () => this.dateTime.setViewFormMonth(grid, date, onDay),
      paint: (entries) => this.dateTime.updateFormMonth(grid, entries),
    };
    this.grid.clear();
  }

  /** Adds appointments of the view's period to it, and what is new of those that it has. */
  handleUpdateDateTimeList(entries: readonly Appointment[]): void {
    this.setAppointments([...new Map([...this.schedules, ...entries].map((entry) => [idOf(entry), entry])).values()]);
  }

  /** The grid stands, with its selection and the focus. It is painted anew only if something else is there already. */
  setAppointments(entries: Appointment[]): void {
    const { grid, schedules: before } = this;
    const isSame = (a?: Appointment, b?: Appointment) => a === b || JSON.stringify(a) === JSON.stringify(b);
    const isLonger = before.every((entry, i) => isSame(entry, entries[i]));
    this.schedules = entries;
    if (isLonger) grid?.paint(entries.slice(before.length));
    else if (grid)
      keepingFocus(grid.el, () => {
        grid.clear();
        grid.paint(entries);
      });
  }

  /** Shows a change that has been stored. The next selection begins anew. */
  showChange(entry: Appointment, isDeleted = false): void {
    this.selection = undefined;
    this.dateTime.setViewSelection();
    if (isDeleted) this.setAppointments(this.schedules.filter((other) => idOf(other) !== idOf(entry)));
    else this.handleUpdateDateTimeList([entry]);
  }

  /** The arrows of the view before stay, so that they can be pressed in quick succession and keep the focus. */
  setViewControls(el: HTMLElement, period: Period, date: string, onStep: OnStep): void {
    this.onStep = onStep;
    if (el.dataset.period !== period) draw(el, CONTROLS[period]);
    el.dataset.period = period;
    const week = daysOf('week', date);
    const labels = { day: date, week: `${week[0]}  /  ${week.at(-1)}`, month: utils.datetime.getMonthString(date) };
    find(el, 'h2').textContent = utils.stringz.bindStringsToUi(labels[period]);
    draw(find(el, '.calendar-weekday'), period === 'day' ? (weekdayNames[weekdayOf(date)] ?? '') : '');
  }

  handleDoUpdateCalendarViewDay(direction: string): void {
    this.onStep?.(direction === '1' ? 1 : -1);
  }

  readonly handleDoUpdateCalendarViewWeek = this.handleDoUpdateCalendarViewDay;

  readonly handleDoUpdateCalendarViewMonth = this.handleDoUpdateCalendarViewDay;

  /** `onTimespan` gets each confirmed span that can be booked, from the controls that are there already, if any. */
  setViewControlsTimespan(el: HTMLElement, onTimespan: (span: Span) => void): void {
    this.onTimespan = onTimespan;
    if (el.firstElementChild) return;
    draw(el, views.Calendar.contentControlsTime);
    this.dateTime.setViewTimeRange({
      el: find(el, '#calender-timespan'),
      startTime: { time_id: 'schedule_start_time' },
      endTime: { time_id: 'schedule_end_time' },
    });
  }

  updateControlsTimespan(el: HTMLElement, span: Span): void {
    for (const name of TIMES) find<HTMLInputElement>(el, `#${name}`).value = span[name] ?? '';
    utils.validation.setUiPassed(el, TIMES, find(el, '#calender-timespan-validation'));
  }

  handleDoQueryTimespan(form: HTMLElement): void {
    if (!controller('UserPrivilege').allows('Appointment', 'ADD')) return;
    const span = getDataFromUi(form, Store.Schedule());
    const { schedule_start_time: start = '', schedule_end_time: end = '' } = span;
    const check = (fails: () => boolean, key: string) => ({ fails, fields: TIMES, key });
    const { passesChecks, requiredCheck, isTimespanOverlap } = utils.validation;
    const passes = passesChecks(form, find(form, '#calender-timespan-validation'), [
      requiredCheck(span, TIMES),
      check(() => !areTimes(span), '%stringz_validation_invalidtime%'),
      check(() => minuteOfDay(end) <= minuteOfDay(start), '%stringz_validation_endtimebeforestarttime%'),
      check(() => isTimespanOverlap(start, end, this.schedules), '%stringz_validation_timesoverlapexistingschedule%'),
    ]);
    if (passes) this.onTimespan?.(span);
  }

  /** A booked cell shows its own times. A selection neither holds one nor begins in what was booked since. */
  private handleUpdateDateTimeSelecter(run: Run, cells: TimeGrid): Span {
    this.selection = cells.isFree(run.first) ? cells.withFreeEnds(joined(this.selection, run)) : undefined;
    this.dateTime.setViewSelection(this.selection);
    return spanOf(this.selection ?? run);
  }
}
