/*
 * Reads a text message from its form and checks it, giving undefined when a check fails and a
 * sterilized record otherwise.
 */
import type { Data } from '../../models';
import { MAX_SMS_LENGTH } from '../../models/accounts/tabs';
import { Controller, getDataFromUi, Store, utils } from '../../utils';

export class Sms extends Controller {
  getDataFromUi(container: Element, message: Element | null): Data<'Sms'> | undefined {
    const sms = getDataFromUi(container, Store.Sms());
    const passes = utils.validation.passesChecks(container, message, [
      utils.validation.requiredCheck(sms, ['sms_phone_number', 'sms_message']),
      {
        // A message of exactly `MAX_SMS_LENGTH` passes. A missing one counts as length 0 here and
        // is left to the required check.
        fails: () => (sms.sms_message ?? '').length > MAX_SMS_LENGTH,
        fields: ['sms_message'],
        key: '%stringz_validation_inputstoolong200%',
      },
    ]);
    return passes ? Store.sterilize('Sms', sms) : undefined;
  }
}
