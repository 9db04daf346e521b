import type { Callback, Rec } from '../../models';
import { find, showOnly } from '../../toolkit';
import { Controller, controller, draw, newController, wrapped } from '../../utils';
import { views } from '../../views';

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

  getPracticeCalendar(record: Rec<'PracticeCalendar'>, cb: Callback<Rec<'PracticeCalendar'>>): void {
    record.get(record, cb);
  }

  handleGoBack(): void {
    controller('App').initEarlierScreen();
  }
}
