/*
 * Supplies the grids and controls for the day, week and month views, and the form that confirms a
 * span of time. Each view pairs an empty grid host with a bar of arrows, and the bars differ only
 * in the handler they call. The headings in a bar start empty and have to be filled whenever the
 * period changes.
 */
import { ChevronLeft, ChevronRight } from 'lucide-static';
import { button, form, formFoot, iconButton, type Operation } from '../core/parts';

const arrow = (svg: string) => `<span class="calendar-arrow" aria-hidden="true">${svg}</span>`;

/**
 * The arrows pass '-1' and '1', as strings, so one handler can step either way. The heading is a
 * polite live region, which lets screen readers announce the new period once its text is replaced.
 */
const controls = (click: Operation) => `
  ${iconButton(arrow(ChevronLeft), '%stringz_btn_previous%', { click, args: ['-1'] })}
  ${iconButton(arrow(ChevronRight), '%stringz_btn_next%', { click, args: ['1'] })}
  <h2 aria-live="polite"></h2>
  <span class="calendar-weekday"></span>`;

const machine = (id: string) => `<div id="${id}" class="calendar-grid scrolls"></div>`;

export const Calendar = {
  contentDayMachine: machine('calendar-dateday'),
  contentWeekMachine: machine('calendar-dateweek'),
  contentMonthMachine: machine('calendar-datemonth'),
  contentControlsDay: controls('Calendar.handleDoUpdateCalendarViewDay'),
  contentControlsWeek: controls('Calendar.handleDoUpdateCalendarViewWeek'),
  contentControlsMonth: controls('Calendar.handleDoUpdateCalendarViewMonth'),
  contentControlsTime: form(
    'Calendar.handleDoQueryTimespan',
    `<div id="calender-timespan"></div>
    ${formFoot('calender-timespan-validation', button('%stringz_calendar_confirm%'))}`,
  ),
};
