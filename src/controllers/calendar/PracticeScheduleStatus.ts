import { type Callback, type Data, SESSION_PRACTICE } from '../../models';
import type { Target } from '../../toolkit';
import { Controller, controller, newController, Store, wrapped } from '../../utils';
import { views } from '../../views';
import { drawFromKept, type Fetch, type Preselection } from '../core/choices';
import { openPane } from '../core/panes';

type Status = Data<'ScheduleStatus'>;

/** With a failure, or "loaded" right after the select is drawn; then at each choice, with the status or nothing. */
type StatusSelectCallback = (error: string | null, status: Status | null, action?: 'loaded') => void;

/** The settings pane of appointment statuses, and the status select of the calendar's dialogs. */
export class PracticeScheduleStatus extends Controller {
  cache: { reload?: () => void } = {};

  handleSetView({ el }: { el: HTMLElement }, cb?: () => void): void {
    this.cache.reload = openPane<Status>(
      el,
      {
        markup: wrapped(views.PracticeScheduleStatus),
        fetch: (done) => this.fetch(done),
        setViewTable: (el, scheduleStatusListResults, done) =>
          controller('ScheduleStatusList').setViewTable({ el, scheduleStatusListResults }, done),
        remove: ({ schedule_status_id }, done) => {
          const removal = Store.ScheduleStatus({ schedule_status_id, schedule_status_active: false });
          controller('ScheduleStatus').setScheduleStatus(removal, done);
        },
      },
      cb,
    );
  }

  handleDoAddPracticeScheduleStatusUi(): void {
    newController('ScheduleStatusNew').handleSetView({}, () => this.cache.reload?.());
  }

  handleSetViewSelectMenu(
    target: Target,
    val: Preselection<Status>,
    showLabel: boolean,
    cb: StatusSelectCallback,
  ): void {
    const setView = (el: HTMLElement, scheduleStatusListResults: Status[], chosen?: Status | null) => {
      controller('ScheduleStatusList').setViewSelectMenu({ el, scheduleStatusListResults, chosen, showLabel }, cb);
      cb(null, null, 'loaded');
    };
    // A failure is not for the error console, which would close the dialog around the select.
    const fetch: Fetch<Status> = (done) => this.fetch((error, rows) => (error ? cb(error, null) : done(null, rows)));
    const idOf = (status: Status) => status.schedule_status_id;
    drawFromKept(target, { kept: [], fetch, val, idOf }, setView);
  }

  private fetch(cb: Callback<Status[]>): void {
    const query = Store.ScheduleStatus({ schedule_status_practice_number: SESSION_PRACTICE });
    controller('ScheduleStatus').getScheduleStatus(query, (error, answer) =>
      cb(error, error ? null : (answer?.schedule_status_result ?? [])),
    );
  }
}
