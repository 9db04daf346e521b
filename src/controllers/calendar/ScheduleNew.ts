/*
 * Collects a patient and an optional status for a given time span, sends the booking and reports
 * the outcome to the opener. The picker and the select work side by side and write into one
 * booking object in `cache`, which saving then reads. Picking a patient reveals the save button,
 * and without a patient saving does nothing. The dialog closes before the request goes out, so the
 * opener has to deal with a failure.
 */
import type { Data, Rec } from '../../models';
import type { Composite } from '../../models/accounts/account';
import { withoutLocation } from '../../models/accounts/reference';
import type { Appointment } from '../../models/calendar/appointments';
import { find, show } from '../../toolkit';
import { bound, Controller, controller, newController, Store, wrapped, written } from '../../utils';
import { views } from '../../views';
import { referenceOf, viewedPatient } from '../accounts/composite';
import { fullNameOf } from '../accounts/people';

type Booking = Data<'ScheduleNew'>;

/** Gets the booking as it was sent, also beside a failure; without one, `booked` is the appointment that it has become. */
type OnAnswer = (error: string | null, sent: Booking, booked: Appointment) => void;

/** The dialog in which a checked span of time is booked for a patient. */
export class ScheduleNew extends Controller {
  /**
   * The booking holds only the id of the status. The whole record is kept beside it for the
   * appointment that `onAnswer` gets.
   */
  private cache: { booking: Booking; status?: Data<'ScheduleStatus'>; onAnswer?: OnAnswer } = { booking: {} };

  /** The booking may come with its patient and its status. */
  handleSetViewInput({ scheduleNew }: { scheduleNew: Booking }, onAnswer: OnAnswer): void {
    // The copy keeps choices out of the caller's object. The callbacks below and `cache` share
    // this one copy, so a change through either is seen by both.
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
      // The first patient stands: once the booking has one, further accounts from the picker are
      // passed over.
      if (account && !booking.schedule_new_account) this.takePatient(dialog, account);
    });
    find(dialog, '#patient_search').focus();

    const statuses = find(dialog, '#schedulenew-schedulestatus-input');
    const { schedule_new_account: patient, schedule_new_schedule_status: chosen } = booking;
    controller('PracticeScheduleStatus').handleSetViewSelectMenu(statuses, chosen, false, (error, status, action) => {
      if (error) controller('Loading').setViewFailure(find(dialog, '#schedulenew-patient'));
      else if (action === 'loaded') show(find(dialog, '#schedulenew-schedulestatus'));
      else {
        // Choosing no status sets the id back to undefined.
        booking.schedule_new_schedule_status = status?.schedule_status_id;
        this.cache.status = status ?? undefined;
      }
    });
    // Comes after the search field was focused, so that a booking with a patient moves the focus
    // on.
    if (patient) this.takePatient(dialog, patient);
  }

  handleDoSaveSchedule(): void {
    // Taken out before the dialog closes, so the answer still belongs to this booking if another
    // dialog has replaced `cache` by then.
    const { booking, status, onAnswer } = this.cache;
    const account = booking.schedule_new_account;
    if (!account) return;
    this.handleDoGoBackUi();
    const person = viewedPatient(account);
    const ends = written<Rec<'ScheduleNew'>>({
      patient: fullNameOf(person),
      // The caller tells of a failure, in words of its own.
      tells: () => true,
      // The appointment is put together from what was sent; only its id comes from the answer. It
      // is built beside an error too, so callers must check `error` first.
      onEnd: (error, answer) =>
        onAnswer?.(error, booking, {
          schedule_schedule: {
            schedule_id: answer?.schedule_new_schedule?.schedule_id,
            schedule_date: booking.schedule_new_date,
            schedule_start_time: booking.schedule_new_start_time,
            schedule_end_time: booking.schedule_new_end_time,
          },
          schedule_person: person,
          schedule_account: account.account_account,
          schedule_status: status,
        }),
    });
    this.setScheduleNew(Store.ScheduleNew(booking), ends);
  }

  handleDoGoBackUi(): void {
    controller('Lightbox').removeViewFullscreen();
  }

  private takePatient(dialog: HTMLElement, account: Composite): void {
    this.cache.booking.schedule_new_account = Store.removeTmpsProps(account);
    const picked = `${withoutLocation(referenceOf(account))} - ${fullNameOf(viewedPatient(account))}`;
    controller('PatientNew').setViewPicked(picked);
    // Shown before the focus moves, because a hidden button cannot take it.
    show(find(dialog, '#schedulenew-btn-save'));
    // Until the statuses have been fetched there is no select, and the focus goes to the save
    // button.
    const next = find(dialog, '#schedulenew-schedulestatus select, #schedulenew-btn-save');
    next.ariaDescription = picked;
    next.focus();
  }
}
