import { field, textField } from '../core/parts';

/**
 * Two fields without a form; the message can be filled in beforehand through %sms_message%.
 */
export const Sms = {
  form:
    textField('sms_phone_number', '%stringz_sms_to%', { inputmode: 'tel' }) +
    field('%stringz_sms_message%', '<textarea id="sms_message" name="sms_message" rows="5">%sms_message%</textarea>'),
};
