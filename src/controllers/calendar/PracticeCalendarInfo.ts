import { type Data, type Rec, SESSION_PRACTICE } from '../../models';
import type { Appointment } from '../../models/calendar/appointments';
import { find, focusPlace, isFocusLost } from '../../toolkit';
import {
  Controller,
  controller,
  draw,
  everyPage,
  freshHost,
  newController,
  staysAsTyped,
  utils,
  wrapped,
} from '../../utils';
import { NO_RECEIPT } from '../../utils/Store';
import { views } from '../../views';
import { main } from '../shell/main';
import { handleScheduleInteraction } from './appointmentActions';
import type { Calendar } from './Calendar';
import type { Span } from './cells';
import { DAYS_PER_STEP, dayAfter, type Period, sieveFor } from './periods';

interface View {
  period: Period;
  date: string;
  /** The date as it is asked for. */
  startDate: string;
}

/** The calendar's pane: it reads the appointments of a day, a week or a month, and draws that view. */
export class PracticeCalendarInfo extends Controller {
  private el: HTMLElement = document.createElement('div');
  /** What was asked for last. */
  private wanted: View = { period: 'day', date: utils.datetime.today(), startDate: utils.datetime.today() };
  /** What is on the page. It stays there until the first page of the next view has come. */
  private drawn?: { view: View; location: typeof main.location; calendar: Calendar };
  /**
   * The last booking, if it failed. It fills the dialog once more, but only for the same time and place: another is
   * likely to be for another patient.
   */
  private failed?: { slot: string; booking: Data<'ScheduleNew'> };

  handleSetView({ el }: { el: HTMLElement }): void {
    draw(el, wrapped(views.PracticeCalendarInfo));
    this.el = find(el, '#practicecalendarinfo');
    this.loadPracticeCalendarInfoPages();
    main.locationCb = () => this.loadPracticeCalendarInfoPages();
    utils.datetime.onNewDay(this.el, (before) => {
      if (this.wanted.date !== before) return;
      const date = utils.datetime.today();
      this.wanted = { ...this.wanted, date, startDate: date };
      this.drawn = undefined;
      // Begun anew, so that nothing can be booked on the day before until the answer is there.
      this.handleSetView({ el });
    });
  }

  private reloadPracticeCalendarInfo({ period = this.wanted.period, date }: Partial<View>): void {
    const moved = date && { date, startDate: `${date} ${utils.datetime.morningTimestamp}` };
    this.wanted = { ...this.wanted, period, ...moved };
    this.loadPracticeCalendarInfoPages();
  }

  /** Read again, the view stands. An appointment that does not come again goes after the last page. */
  private loadPracticeCalendarInfoPages(): void {
    if (!this.el.isConnected) return;
    const view = this.wanted;
    const sieve = sieveFor(view.period, view.date);
    const isAgain = this.drawn?.view === view && this.drawn.location === main.location;
    let calendar = isAgain ? this.drawn?.calendar : undefined;
    const come: Appointment[] = [];
    const take = (page: Appointment[]) => {
      const news = sieve(page);
      come.push(...news);
      calendar ??= this.setView(view);
      calendar.handleUpdateDateTimeList(news);
    };

    this.hold(!isAgain);
    this.el.setAttribute('aria-busy', 'true');
    everyPage<Rec<'PracticeCalendar'>, Appointment>(this.region('state'), {
      ...controller('PracticeCalendar').pagesAround(view.startDate),
      onPage: take,
      onDone: () => {
        take([]);
        calendar?.setAppointments(come);
        this.el.setAttribute('aria-busy', 'false');
      },
      onFailure: () => {
        this.el.setAttribute('aria-busy', 'false');
        if (!this.drawn) return;
        this.hold(false);
        // Another location's appointments must not pass for those of the one that is chosen now.
        if (this.drawn.location !== main.location) this.drawn.calendar.setAppointments([]);
        // The controls go on from what can be seen.
        this.wanted = this.drawn.view;
        this.setViewPeriodControls(this.drawn.calendar, this.drawn.view);
        this.keepFocus();
      },
    });
  }

  /** What another day or location is about to replace takes no booking: it would be stored for the one before. */
  private hold(isHeld: boolean): void {
    for (const name of ['timecontrols', 'timemachine']) this.region(name).toggleAttribute('inert', isHeld);
  }

  private setView(view: View): Calendar {
    this.hold(false);
    const before = this.drawn?.view;
    const scrolled = this.region('timemachine').firstElementChild?.scrollTop ?? 0;
    const calendar = newController('Calendar');
    this.drawn = { view, location: main.location, calendar };

    controller('CalendarType').setViewControls(this.region('calendartype'), view.period, (period) =>
      this.reloadPracticeCalendarInfo({ period }),
    );
    this.setViewPeriodControls(calendar, view);
    if (before?.period !== view.period) this.setViewLegend(view.period);
    // At another location, the view keeps the times that are being entered.
    if (before !== view) this.region('timecontrols').replaceChildren();

    const grid = this.region('timemachine');
    if (view.period === 'day') this.setViewCalendarDay(calendar, grid, view.date);
    else if (view.period === 'week') this.setViewCalendarWeek(calendar, grid, view.date);
    else this.setViewCalendarMonth(calendar, grid, view.date);

    if (before === view && grid.firstElementChild) grid.firstElementChild.scrollTop = scrolled;
    this.keepFocus();
    return calendar;
  }

  private keepFocus(): void {
    if (isFocusLost()) focusPlace(find(this.region('datecontrols'), 'h2'));
  }

  private setViewPeriodControls(calendar: Calendar, view: View): void {
    const settings = { inline: true, classes: 'width-100-p' };
    utils.datetime.initDatetime(view.date, settings, this.region('datepicker'), (_, date) => {
      if (date) this.reloadPracticeCalendarInfo({ date });
    });
    // Presses add up, also while the view of the last one is still on its way.
    calendar.setViewControls(this.region('datecontrols'), view.period, view.date, (direction) => {
      const { period, date } = this.wanted;
      this.reloadPracticeCalendarInfo({ date: dayAfter(date, direction * DAYS_PER_STEP[period]) });
    });
  }

  private setViewLegend(period: Period): void {
    const region = this.region('calendarschedulestatus');
    region.replaceChildren();
    if (period !== 'day') return;
    controller('ScheduleStatusList').handleSetView({
      el: freshHost(region),
      scheduleStatusList: { schedule_status_list_practice_number: SESSION_PRACTICE },
    });
  }

  private setViewCalendarDay(calendar: Calendar, grid: HTMLElement, date: string): void {
    const times = this.region('timecontrols');
    calendar.setViewControlsTimespan(times, (span) => this.book(calendar, date, span));
    calendar.setViewDayMachine(
      grid,
      (span) => calendar.updateControlsTimespan(times, span),
      (entry) => this.openAppointment(calendar, entry),
    );
  }

  private setViewCalendarWeek(calendar: Calendar, grid: HTMLElement, date: string): void {
    calendar.setViewWeekMachine(grid, date, (entry) => this.openAppointment(calendar, entry));
  }

  private setViewCalendarMonth(calendar: Calendar, grid: HTMLElement, date: string): void {
    calendar.setViewMonthMachine(grid, date, (day) => this.reloadPracticeCalendarInfo({ period: 'day', date: day }));
  }

  private book(calendar: Calendar, date: string, span: Span): void {
    const asked = {
      schedule_new_date: date,
      schedule_new_start_time: span.schedule_start_time,
      schedule_new_end_time: span.schedule_end_time,
      schedule_new_location_id: main.location ?? undefined,
    };
    const slot = JSON.stringify(asked);
    const scheduleNew = this.failed?.slot === slot ? this.failed.booking : asked;
    this.failed = undefined;
    const times = find(this.region('timecontrols'), 'form');
    const isAsBooked = staysAsTyped(times);
    const hour = find(this.region('timemachine'), `#hour-${parseInt(span.schedule_start_time ?? '', 10)}`);
    newController('ScheduleNew').handleSetViewInput({ scheduleNew }, (error, booking, booked) => {
      if (error) {
        this.failed = { slot, booking };
        const unconfirmed = error === NO_RECEIPT && utils.stringz.get('%strings_schedule_serverscheduleadderror%');
        utils.error.setViewError(unconfirmed || error);
      } else {
        calendar.showChange(booked);
        if (isAsBooked()) calendar.updateControlsTimespan(times, {});
        // The new appointment is the sign that it was booked.
        hour.scrollIntoView?.({ block: 'nearest' });
      }
      // If only the answer was lost, the time is taken.
      this.loadPracticeCalendarInfoPages();
    });
  }

  private openAppointment(calendar: Calendar, schedule: Appointment): void {
    newController('ScheduleEdit').handleSetView({ schedule }, (entry, action) =>
      handleScheduleInteraction(entry, action, (error) => {
        if (!error) calendar.showChange(entry, action === 'delete');
        this.loadPracticeCalendarInfoPages();
      }),
    );
  }

  private region(name: string): HTMLElement {
    return find(this.el, `#practicecalendar-${name}`);
  }
}
