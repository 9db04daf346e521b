/*
 * Reads the date of service from a form and passes it on only if it is filled in, is a date and
 * does not lie in the future.
 */
import type { Data } from '../../models';
import { Controller, getDataFromUi, Store, utils } from '../../utils';

export class ElectronicHealthRecordMeta extends Controller {
  /** The date of service as it was typed; nothing once a failed check is on show. */
  getDataFromUi(el: HTMLElement, message: Element | null): Data<'ElectronicHealthRecordMeta'> | undefined {
    const meta = getDataFromUi(el, Store.ElectronicHealthRecordMeta());
    const fields = ['electronic_health_record_meta_dos'] as const;
    const { passesChecks, requiredCheck, dateCheck, isAnythingNotPreviousDate } = utils.validation;
    // All three look at the same field. A caller that gets undefined has nothing to store.
    const passes = passesChecks(el, message, [
      requiredCheck(meta, fields),
      dateCheck(meta, fields),
      {
        fails: () => isAnythingNotPreviousDate(meta, fields),
        fields,
        key: '%stringz_validation_cannothavefuturedate%',
      },
    ]);
    return passes ? meta : undefined;
  }
}
