import type { Data } from '../../models';
import type { Appointment } from '../../models/calendar/appointments';
import { find, keepingFocus } from '../../toolkit';
import { bound, Controller, draw, drawList, fill, Store, utils } from '../../utils';
import { views } from '../../views';
import { weekdayLabels } from '../../views/calendar/DateTime';
import { describeAppointment, drawParts } from './appointmentDisplay';
import type { Run } from './cells';
import { dayOf, dayOfMonth, daysOf, idOf, ordinal, weekdayOf } from './periods';
import { type GridListener, TimeGrid } from './timeGrid';

interface DateRange {
  el: HTMLElement;
  startDate?: Data<'Date'>;
  endDate?: Data<'Date'>;
}

interface TimeRange {
  el: HTMLElement;
  startTime?: Data<'Time'>;
  endTime?: Data<'Time'>;
}

const START_DATE = { date_stringz: '%stringz_datetime_startdate%', date_id: 'start-date' };
const END_DATE = { date_stringz: '%stringz_datetime_enddate%', date_id: 'end-date' };
const START_TIME = { time_stringz: '%stringz_datetime_starttime%', time_id: 'start-time' };
const END_TIME = { time_stringz: '%stringz_datetime_endtime%', time_id: 'end-time' };

function drawRange(el: HTMLElement, input: string, start: object, end: object): void {
  draw(el, fill(views.DateTime.contentRange, { start: bound(input, start), end: bound(input, end) }));
}

function describeDay(day: string): object {
  return {
    tmp_day: dayOfMonth(day),
    tmp_day_ordinal: ordinal(dayOfMonth(day)),
    tmp_weekday: weekdayOf(day),
    tmp_weekday_label: weekdayLabels[weekdayOf(day)],
    tmp_current: day === utils.datetime.today() ? 'date' : 'false',
  };
}

/**
 * The calendar's three grids, which are given all appointments of their own period each time; and the inputs of a start
 * and an end, which the caller reads by the ids that it gave them.
 */
export class DateTime extends Controller {
  private timeGrid?: TimeGrid;
  private blocks: readonly Appointment[] = [];
  /** Of the month. */
  private days: string[] = [];
  private onBlock?: (entry: Appointment) => void;
  private onDay?: (day: string) => void;

  setViewFormTime(el: HTMLElement, listener: GridListener): void {
    this.timeGrid = new TimeGrid(el, listener);
  }

  updateFormTime(entries: readonly Appointment[]): void {
    this.timeGrid?.paint(entries);
  }

  setViewSelection(run?: Run): void {
    this.timeGrid?.showSelection(run);
  }

  setFocusCurrentHour(): void {
    this.timeGrid?.scrollToHour(new Date().getHours());
  }

  setViewFormWeek(el: HTMLElement, date: string, onBlock: (entry: Appointment) => void): void {
    this.onBlock = onBlock;
    const { listWeek: frame, listItemWeek: item } = views.DateTime;
    drawList(el, { rows: daysOf('week', date).map(describeDay), frame, item });
  }

  /** A day's blocks stand in the order of their start, in whichever order they come. */
  updateFormWeek(el: HTMLElement, entries: readonly Appointment[]): void {
    this.blocks = entries;
    const blocks = entries.map((entry) => ({ weekday: weekdayOf(dayOf(entry)), ...describeAppointment(entry) }));
    blocks.sort((a, b) => a.tmp_schedule_start.localeCompare(b.tmp_schedule_start));
    keepingFocus(el, () => {
      weekdayLabels.forEach((_, weekday) => {
        const own = blocks.filter((block) => block.weekday === weekday);
        drawParts(
          find(el, `#day-${weekday} .list`),
          own.map((block) => bound(views.Schedule.contentBlock, block)),
        );
      });
    });
  }

  handleDoSelectSchedule(id: string): void {
    const entry = this.blocks.find((block) => idOf(block) === id);
    if (entry) this.onBlock?.(entry);
  }

  setViewFormMonth(el: HTMLElement, date: string, onDay: (day: string) => void): void {
    this.onDay = onDay;
    const { listMonth: frame, listItemMonth: item, listHeadingsMonth, listItemBlank } = views.DateTime;
    const days = daysOf('month', date);
    this.days = days;
    const headings = listHeadingsMonth + listItemBlank.repeat(weekdayOf(days[0] ?? date));
    drawList(el, { rows: days.map(describeDay), frame, headings, item });
  }

  /** A total that stands only gets its new count: it may have the focus, or be half clicked. */
  updateFormMonth(el: HTMLElement, entries: readonly Appointment[]): void {
    const booked = entries.map(dayOf);
    for (const day of this.days) {
      const region = find(el, `#day-${dayOfMonth(day)} > div`);
      const count = booked.filter((other) => other === day).length;
      if (!count) region.replaceChildren();
      else if (!region.firstElementChild) draw(region, views.Schedule.contentTotal, { tmp_date: day });
      if (count) find(region, 'b').textContent = String(count);
    }
  }

  handleDoSelectDay(day: string): void {
    this.onDay?.(day);
  }

  setViewDateRange({ el, startDate, endDate }: DateRange): void {
    drawRange(
      el,
      views.DateTime.formDate,
      Store.Date({ ...START_DATE, ...startDate }),
      Store.Date({ ...END_DATE, ...endDate }),
    );
    utils.datetime.initDatetime();
  }

  setViewTimeRange({ el, startTime, endTime }: TimeRange): void {
    drawRange(
      el,
      views.DateTime.formTime,
      Store.Time({ ...START_TIME, ...startTime }),
      Store.Time({ ...END_TIME, ...endTime }),
    );
  }
}
