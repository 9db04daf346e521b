import { textField } from '../core/parts';
import { choiceField } from './contacts';

const descriptions = ['%stringz_contact_primary%', '%stringz_contact_secondary%'];

export const Email = {
  formInput: `
    <div class="email fields">
      ${choiceField('email_description', '%stringz_contact_description%', descriptions)}
      ${textField('email_address', '%stringz_address_address%', { inputmode: 'email', autocapitalize: 'none' })}
    </div>`,
  /** Stands in for a chart or a picture while a report is e-mailed. */
  canvasImg: '<div class="tmp_canvas_image width-100-p"><img src="%img_src%" alt="" class="width-100-p"></div>',
};
