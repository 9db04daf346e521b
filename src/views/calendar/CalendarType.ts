/*
 * Offers day, week and month as three buttons in a group. They share one handler, which tells them
 * apart by the period passed as its argument.
 */
import { button } from '../core/parts';

const choice = (period: string, label: string, tip: string) =>
  button(label, { kind: 'secondary', tip, click: 'CalendarType.handleDoCalendarTypeChangeUi', args: [period] });

export const CalendarType = {
  content: `
    <div class="calendar-switch" role="group">
      ${choice('day', '%stringz_app_day%', '%stringz_btn_day%')}
      ${choice('week', '%stringz_app_week%', '%stringz_btn_week%')}
      ${choice('month', '%stringz_app_month%', '%stringz_btn_month%')}
    </div>`,
};
