/*
 * Markup for sending an email: a form that asks for the recipient, and one screen each for success
 * and failure. Both outcomes go back through EmailSend.handleGoBack, while the form's own back
 * button uses EmailSend.handleDoGoBackUi.
 */
import { outcome } from '../core/dialogs';
import { button, form, goBackButton, message, textField } from '../core/parts';

/**
 * Switching autocapitalize off keeps a phone keyboard from starting the address with a capital.
 */
export const EmailSend = {
  contentInput: form(
    'EmailSend.setViewEmailConfirmUi',
    `<h2>%stringz_emailsend_sendemail%</h2>
    ${textField('email_send_recipient', '%stringz_email_address%', { inputmode: 'email', autocapitalize: 'none' })}
    <div class="controls">
      ${button('%stringz_emailsend_sendemail%', { tip: '%stringz_btn_send%' })}
      ${goBackButton('EmailSend.handleDoGoBackUi')}
    </div>
    ${message('emailsend-validation')}`,
    'emailsend',
  ),
  contentSuccess: outcome('%stringz_app_opperationsuccessful%', '%stringz_email_sent%', 'EmailSend.handleGoBack'),
  contentError: outcome('%stringz_validation_thereisaproblem%', '%error%', 'EmailSend.handleGoBack'),
};
