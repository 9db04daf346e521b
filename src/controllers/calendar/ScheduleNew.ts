import type { Data, Rec } from '../../models';
import type { Composite } from '../../models/accounts/account';
import { withoutLocation } from '../../models/accounts/reference';
import { find, show } from '../../toolkit';
import { bound, Controller, controller, newController, Store, wrapped, written } from '../../utils';
import { views } from '../../views';
import { referenceOf, viewedPatient } from '../accounts/composite';
import { fullNameOf } from '../accounts/people';

type Booking = Data<'ScheduleNew'>;

/** Gets the booking as it was sent, also beside a failure. */
type OnAnswer = (error: string | null, sent: Booking) => void;

/** The dialog in which a checked span of time is booked for a patient. */
export class ScheduleNew extends Controller {
  private cache: { booking: Booking; onAnswer?: OnAnswer } = { booking: {} };

  /** The booking may come with its patient and its status. */
  handleSetViewInput({ scheduleNew }: { scheduleNew: Booking }, onAnswer: OnAnswer): void {
    const booking = { ...scheduleNew };
    this.cache = { booking, onAnswer };
    const { schedule_new_date, schedule_new_start_time, schedule_new_end_time } = booking;
    const markup = wrapped(views.ScheduleNew, views.ScheduleNew.contentInput);
    // Not an overlay box, which the patient search above it would close.
    const dialog = controller('Lightbox').setViewFullscreen(
      bound(markup, { schedule_new_date, schedule_new_start_time, schedule_new_end_time }),
      'schedulenew-lightbox',
    );

    newController('PatientNew').handleSetViewInput({ el: find(dialog, '#schedulenew-patient') }, (_, account) => {
      if (account && !booking.schedule_new_account) this.takePatient(dialog, account);
    });
    find(dialog, '#patient_search').focus();

    const statuses = find(dialog, '#schedulenew-schedulestatus-input');
    const { schedule_new_account: patient, schedule_new_schedule_status: chosen } = booking;
    controller('PracticeScheduleStatus').handleSetViewSelectMenu(statuses, chosen, false, (error, status, action) => {
      if (error) controller('Loading').setViewFailure(find(dialog, '#schedulenew-patient'));
      else if (action === 'loaded') show(find(dialog, '#schedulenew-schedulestatus'));
      else booking.schedule_new_schedule_status = status?.schedule_status_id;
    });
    if (patient) this.takePatient(dialog, patient);
  }

  handleDoSaveSchedule(): void {
    const { booking, onAnswer } = this.cache;
    if (!booking.schedule_new_account) return;
    this.handleDoGoBackUi();
    const ends = written<Rec<'ScheduleNew'>>({
      patient: fullNameOf(viewedPatient(booking.schedule_new_account)),
      // The caller tells of a failure, in words of its own.
      tells: () => true,
      onEnd: (error) => onAnswer?.(error, booking),
    });
    this.setScheduleNew(Store.ScheduleNew(booking), ends);
  }

  handleDoGoBackUi(): void {
    controller('Lightbox').removeViewFullscreen();
  }

  private takePatient(dialog: HTMLElement, account: Composite): void {
    this.cache.booking.schedule_new_account = Store.removeTmpsProps(account);
    const name = fullNameOf(viewedPatient(account));
    controller('PatientNew').setViewPicked(`${withoutLocation(referenceOf(account))} - ${name}`);
    show(find(dialog, '#schedulenew-btn-save'));
    find(dialog, '#schedulenew-schedulestatus select, #schedulenew-btn-save').focus();
  }
}
