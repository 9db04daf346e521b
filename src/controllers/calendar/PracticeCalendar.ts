import type { Rec } from '../../models';
import type { Appointment } from '../../models/calendar/appointments';
import { find, showOnly } from '../../toolkit';
import { Controller, controller, draw, newController, Store, wrapped } from '../../utils';
import { views } from '../../views';
import type { Pages } from '../core/freshEdit';
import { main } from '../shell/main';

/** The "Calendar" screen, whose one tab is the pane with the appointments. */
export class PracticeCalendar extends Controller {
  cache: { el?: HTMLElement } = {};

  handleSetViewQov({ el }: { el: HTMLElement }, cb?: () => void): void {
    this.cache.el = el;
    draw(el, wrapped(views.PracticeCalendar, views.PracticeCalendar.contentQov));
    cb?.();
  }

  handleSetViewPracticeCalendarInfo(): void {
    if (!this.cache.el) return;
    const el = find(this.cache.el, '#practicecalendar-info');
    showOnly(el);
    newController('PracticeCalendarInfo').handleSetView({ el });
    controller('App').setViewQovDescription('PracticeCalendarInfo');
  }

  /** The appointments around a day, at the location chosen in the user bar. */
  pagesAround(practice_calendar_start_date: string | undefined): Pages<Rec<'PracticeCalendar'>, Appointment> {
    const query = { practice_calendar_start_date, practice_calendar_location_id: main.location ?? undefined };
    return {
      request: (practice_calendar_current_ctx, cb) =>
        this.getPracticeCalendar(Store.PracticeCalendar({ ...query, practice_calendar_current_ctx }), cb),
      rowsOf: (answer) => answer.practice_calendar_results,
    };
  }

  handleGoBack(): void {
    controller('App').initEarlierScreen();
  }
}
