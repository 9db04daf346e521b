/*
 * Asks for a new appointment status, checks it and sends it to be stored. The picked colour is
 * kept in `cache`, apart from the form, and is joined with the form's fields when the user saves.
 * The callback given at opening is passed on to `open`; the save takes the stored status out of
 * the server's answer.
 */
import type { Callback, Data, Rec } from '../../models';
import { find } from '../../toolkit';
import { fill, getDataFromUi, newController, Store, utils, wrapped } from '../../utils';
import { views } from '../../views';
import { AddDialog } from '../core/panes';

const NAME = ['schedule_status_name'] as const;

export class ScheduleStatusNew extends AddDialog<Data<'ScheduleStatus'>> {
  cache: { colour?: string } = {};

  handleSetView(_args: object, cb: Callback<Data<'ScheduleStatus'>>): void {
    const content = fill(views.ScheduleStatusNew.content, { 'schedulestatusnew-form': views.ScheduleStatus.form });
    const markup = wrapped(views.ScheduleStatusNew, content);
    // Emptied before the picker opens, or a colour from an earlier opening would pass the check
    // below without being picked.
    this.cache = {};
    this.open(markup, Store.ScheduleStatus(), cb, (dialog) =>
      newController('ColourPicker').handleSetView({ el: find(dialog, '#schedule_colour_ui') }, (colour) => {
        this.cache.colour = colour;
      }),
    );
  }

  handleDoSaveScheduleStatusUi(form: HTMLElement): void {
    // The picker's colour goes in with the record that the form is read into.
    const status = getDataFromUi(form, Store.ScheduleStatus({ schedule_status_colour: this.cache.colour }));
    const passes = utils.validation.passesChecks(form, find(form, '#schedulestatusnew-validation'), [
      utils.validation.requiredCheck(status, NAME),
      { fails: () => !status.schedule_status_colour, fields: [], key: '%stringz_validation_colourrequired%' },
    ]);
    if (!passes) return;
    const schedule_status_new_schedule_status = Store.sterilize('ScheduleStatus', status);
    this.handleScheduleStatusNewReq(Store.ScheduleStatusNew({ schedule_status_new_schedule_status }));
  }

  handleScheduleStatusNewReq(record: Rec<'ScheduleStatusNew'>): void {
    this.setScheduleStatusNew(
      record,
      this.whenStored((answer) => answer?.schedule_status_new_schedule_status),
    );
  }
}
