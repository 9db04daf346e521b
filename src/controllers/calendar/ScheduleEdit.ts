/*
 * Shows one appointment in a lightbox and passes the user's choice back to the opener; nothing is
 * stored here. Opening fills `cache`, which the handlers read when they are called later. Account,
 * claim and removal act on the entry as it came, while a status change goes through a second box
 * first. The choices end in `answer`, which closes the lightbox and then calls back.
 */
import type { Data } from '../../models';
import type { Appointment } from '../../models/calendar/appointments';
import { find, show } from '../../toolkit';
import { bound, Controller, controller, fill, utils, wrapped } from '../../utils';
import { views } from '../../views';
import type { AppointmentAction } from './appointmentActions';
import { describeAppointment } from './appointmentDisplay';

/** For "status", the appointment is a copy with the chosen status. */
type OnAction = (entry: Appointment, action: AppointmentAction) => void;

/** The dialog of one appointment, and that of its status. Both close before the action that was chosen in them. */
export class ScheduleEdit extends Controller {
  /**
   * `chosen` follows the status select, while `entry` stays as it was handed in.
   */
  private cache: { entry: Appointment; chosen?: Data<'ScheduleStatus'>; onAction?: OnAction } = { entry: {} };

  handleSetView({ schedule }: { schedule: Appointment }, onAction: OnAction): void {
    this.cache = { entry: schedule, onAction };
    this.setViewBox(views.ScheduleEdit.content);
  }

  handleDoAccountUi(): void {
    this.answer('account');
  }

  handleDoClaimUi(): void {
    this.answer('claim');
  }

  handleDoUpdateStatusUi(): void {
    controller('Lightbox').removeViewFullscreen();
    const box = this.setViewBox(views.ScheduleEdit.contentStatus);
    // Starting from the present status means that saving without touching the select keeps it.
    this.cache.chosen = this.cache.entry.schedule_status;
    const el = find(box, '#scheduleedit-schedulestatus-ui');
    controller('PracticeScheduleStatus').handleSetViewSelectMenu(
      el,
      this.cache.chosen,
      false,
      (error, status, action) => {
        if (error) return controller('Loading').setViewFailure(find(box, 'form'));
        // The "loaded" call brings a null status, which would wipe the preselected one if it were
        // stored. A later null is a real choice of no status and does clear it.
        if (action !== 'loaded') {
          this.cache.chosen = status ?? undefined;
          return;
        }
        show(find(box, '#scheduleedit-schedulestatus'), find(box, '#scheduleedit-controls'));
        find(el, 'select').focus();
      },
    );
  }

  handleDoUpdateStatus(): void {
    // A copy, so that the caller's appointment keeps its old status. Without the privilege nothing
    // is answered and the box stays open.
    const changed = { ...this.cache.entry, schedule_status: this.cache.chosen };
    if (controller('UserPrivilege').allows('Appointment', 'EDIT')) this.answer('status', changed);
  }

  handleDoRemoveItemUi(): void {
    const question = '%stringz_scheduleedit_youwanttodiscardthisschedule%';
    // The confirmation finds its handler by this string, so the method and the text must be
    // renamed together.
    utils.validation.setUiSureLightbox(question, 'ScheduleEdit.handleDoRemoveItem');
  }

  handleDoRemoveItem(): void {
    if (controller('UserPrivilege').allows('Appointment', 'EDIT')) this.answer('delete');
  }

  private setViewBox(content: string): HTMLElement {
    // The summary goes into the content first, so that one binding fills the fields of both.
    const summary = fill(content, { 'scheduleedit-schedule': views.Schedule.content });
    const markup = wrapped(views.ScheduleEdit, summary);
    return controller('Lightbox').setViewOverlay(bound(markup, describeAppointment(this.cache.entry)));
  }

  private answer(action: AppointmentAction, entry = this.cache.entry): void {
    controller('Lightbox').removeViewFullscreen();
    this.cache.onAction?.(entry, action);
  }
}
