/*
 * The attribute name is itself a placeholder, so what fills it decides whether the date can be
 * edited.
 */
import { dateField } from '../core/parts';

export const ElectronicHealthRecordMeta = {
  formInput: dateField('electronic_health_record_meta_dos', '%stringz_bill_dos%', { '%tmp_disabled%': true }),
};
