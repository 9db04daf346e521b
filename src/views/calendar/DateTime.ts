import { dateField, textField } from '../core/parts';

export const DateTime = {
  contentRange: '<div class="fields">%start%%end%</div>',
  formDate: dateField('%date_id%', '%date_stringz%', { value: '%date_val%' }),
  formTime: textField('%time_id%', '%time_stringz%', { type: 'time', value: '%time_val%' }),
};
