/*
 * A form for changing the password, and the notice that follows it. The fields come in through
 * %content-form%, whereas passwordedit-content starts as an empty container without a token, so
 * the form has to be placed in it by id.
 */
import { button, form, message } from '../core/parts';

/**
 * The status role has the notice read out without interrupting.
 */
export const PasswordEdit = {
  wrapper: '<div id="passwordedit-wrapper"><div id="passwordedit-content"></div></div>',
  content: form(
    'PasswordEdit.handleDoSavePasswordUi',
    `<div id="passwordedit-form" class="fields">%content-form%</div>
    <div id="passwordedit-controls" class="controls">
      ${button('%stringz_passwordedit_updatepassword%', { tip: '%stringz_btn_update%' })}
    </div>
    ${message('passwordedit-validation')}`,
    'passwordedit',
  ),
  contentUpdated: `
    <div class="notice" role="status">
      <h3 class="color-success">%stringz_app_submissionsuccessful%</h3>
      <p>%stringz_passwordedit_arequesthasbeensent%</p>
    </div>`,
};
