/*
 * Draws the input for an entry's date of service, filled with the stored day or with today.
 */
import type { Data } from '../../models';
import { find } from '../../toolkit';
import { Controller, draw, fill, utils, wrapped } from '../../utils';
import { datePartOf } from '../../utils/Datetime';
import { views } from '../../views';

interface Options {
  el: HTMLElement;
  /** Without one, the date is today's. */
  electronicHealthRecordMeta?: Data<'ElectronicHealthRecordMeta'>;
  disabled?: boolean;
}

/** The input of an entry's date of service. */
export class ElectronicHealthRecordMetaNew extends Controller {
  handleSetView({ el, electronicHealthRecordMeta: stored, disabled }: Options): void {
    // The object decides, not its date: a stored entry without a date does not count as a new one.
    const day = stored ? datePartOf(stored.electronic_health_record_meta_dos) : utils.datetime.today();
    const form = fill(views.ElectronicHealthRecordMeta.formInput, { tmp_disabled: disabled ? 'disabled' : '' });
    const markup = wrapped(views.ElectronicHealthRecordMetaNew, form);
    draw(el, markup, { electronic_health_record_meta_dos: day });
    // Comes after `draw`, which creates the input. A disabled input is left without this setup.
    if (!disabled) utils.datetime.initDatetime(null, null, find(el, 'input'));
  }
}
