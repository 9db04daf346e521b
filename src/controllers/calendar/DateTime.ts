import type { Data } from '../../models';
import type { Appointment } from '../../models/calendar/appointments';
import { find, findAll, parse } from '../../toolkit';
import { bound, Controller, draw, drawList, fill, Store, utils } from '../../utils';
import { views } from '../../views';
import { weekdayLabels } from '../../views/calendar/DateTime';
import { describeAppointment } from './appointmentDisplay';
import type { Run } from './cells';
import { dayOf, dayOfMonth, daysOf, ordinal, weekdayOf } from './periods';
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
 * The calendar's three grids, which take only appointments of their own period; and the inputs of a start and an end,
 * which the caller reads by the ids that it gave them.
 */
export class DateTime extends Controller {
  private timeGrid?: TimeGrid;
  private blocks: Appointment[] = [];
  private totals = new Map<string, number>();
  private onBlock?: (entry: Appointment) => void;
  private onDay?: (day: string) => void;

  setViewFormTime(el: HTMLElement, listener: GridListener): TimeGrid {
    this.timeGrid = new TimeGrid(el, listener);
    return this.timeGrid;
  }

  updateFormTime(entries: Appointment[]): void {
    for (const entry of entries) this.timeGrid?.paint(entry);
  }

  setViewSelection(run?: Run): void {
    this.timeGrid?.showSelection(run);
  }

  setFocusCurrentHour(): void {
    this.timeGrid?.scrollToHour(new Date().getHours());
  }

  setViewFormWeek(el: HTMLElement, date: string, onBlock: (entry: Appointment) => void): void {
    this.onBlock = onBlock;
    this.blocks = [];
    const { listWeek: frame, listItemWeek: item } = views.DateTime;
    drawList(el, { rows: daysOf('week', date).map(describeDay), frame, item });
  }

  /** A day's blocks stand in the order of their start, in whichever order they come. */
  updateFormWeek(el: HTMLElement, entries: Appointment[]): void {
    for (const entry of entries) {
      const shown = { ...describeAppointment(entry), tmp_schedule_index: this.blocks.push(entry) - 1 };
      const list = find(el, `#day-${weekdayOf(dayOf(entry))} .list`);
      const later = findAll(list, 'li').find(({ dataset: { start = '' } }) => start > shown.tmp_schedule_start);
      list.insertBefore(parse(bound(views.Schedule.contentBlock, shown)), later ?? null);
    }
  }

  handleDoSelectSchedule(index: string): void {
    const entry = this.blocks[Number(index)];
    if (entry) this.onBlock?.(entry);
  }

  setViewFormMonth(el: HTMLElement, date: string, onDay: (day: string) => void): void {
    this.onDay = onDay;
    this.totals = new Map();
    const { listMonth: frame, listItemMonth: item, listHeadingsMonth, listItemBlank } = views.DateTime;
    const days = daysOf('month', date);
    const headings = listHeadingsMonth + listItemBlank.repeat(weekdayOf(days[0] ?? date));
    drawList(el, { rows: days.map(describeDay), frame, headings, item });
  }

  /** A total that stands only gets its new count: it may have the focus, or be half clicked. */
  updateFormMonth(el: HTMLElement, entries: Appointment[]): void {
    for (const day of entries.map(dayOf)) {
      const count = (this.totals.get(day) ?? 0) + 1;
      this.totals.set(day, count);
      const region = find(el, `#day-${dayOfMonth(day)} > div`);
      if (count === 1) draw(region, views.Schedule.contentTotal, { tmp_date: day });
      find(region, 'b').textContent = String(count);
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
