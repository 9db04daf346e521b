/*
 * Holds the templates for date and time input and for the hour, week and month grids. Each list
 * template takes its finished items at `%list-items%`, and each item carries an id by which
 * appointments can be placed in it afterwards. The weekday words are keys for translation, not
 * text.
 */
import { dateField, textField } from '../core/parts';

/** From Sunday on, as dates count them. */
const keys = (words: string) => words.split(' ').map((word) => `%stringz_app_${word}%`);
/**
 * 'wed' sits at index 3 and becomes `%stringz_app_wed%`. The month's headings are made in this
 * order, so blank cells before the first of a month must be counted from Sunday too.
 */
export const weekdayLabels = keys('sun mon tues wed thur fri sat');
export const weekdayNames = keys('sunday monday tuesday wednesday thursday friday saturday');

/**
 * The ids `min-1` to `min-6` recur in every hour, so a cell has to be sought within its own
 * `hour-` item and not in the whole page.
 */
const cells = [1, 2, 3, 4, 5, 6].map((number) => `<li id="min-${number}" class="time-cell"></li>`).join('');

/**
 * As with the cells of an hour, the id `month-schedule-list` recurs in every day of the month and
 * is to be sought within its `day-` item.
 */
export const DateTime = {
  contentRange: '<div class="fields">%start%%end%</div>',
  formDate: dateField('%date_id%', '%date_stringz%', { value: '%date_val%' }),
  // Not the browser's time input, which in many languages would show 14:00 as 02:00 PM.
  formTime: textField('%time_id%', '%time_stringz%', { value: '%time_val%', placeholder: 'hh:mm' }),

  list: '<ul class="list time-grid">%list-items%</ul>',
  listItemTime: `<li id="hour-%tmp_hour%" class="time-hour"><span>%tmp_hour_label%</span><ul>${cells}</ul></li>`,

  listWeek: '<div class="week-grid">%list-items%</div>',
  listItemWeek: `
    <section id="day-%tmp_weekday%" class="week-day" aria-current="%tmp_current%">
      <h3>%tmp_weekday_label% %tmp_day_ordinal%</h3>
      <ul class="list"></ul>
    </section>`,

  listMonth: '<ul class="list month-grid">%list-items%</ul>',
  listHeadingsMonth: weekdayLabels.map((label) => `<li class="month-heading">${label}</li>`).join(''),
  listItemBlank: '<li class="month-blank"></li>',
  listItemMonth: `
    <li id="day-%tmp_day%" class="month-day" aria-current="%tmp_current%">
      <span class="month-number">%tmp_day%</span>
      <div id="month-schedule-list"></div>
    </li>`,
};
