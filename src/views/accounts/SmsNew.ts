/*
 * Wraps the message fields in a form.
 */
import { button, form, formFoot } from '../core/parts';

const send = button('%stringz_smsnew_addsms%', { tip: '%stringz_btn_add%' });

/**
 * The fields go into %smsnew-smsform%, while the foot with the send button has its own element,
 * apart from them.
 */
export const SmsNew = {
  wrapper: '<div id="smsnew-wrapper"><div id="smsnew-content">%smsnew-content%</div></div>',
  content: form(
    'SmsNew.handleDoAddSmsNewUi',
    `<div id="smsnew-smsform" class="stack">%smsnew-smsform%</div>
    <div id="smsnew-controls" class="stack">${formFoot('smsnew-validation', send)}</div>`,
    'smsnew',
  ),
};
