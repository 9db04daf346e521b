import { controller, Store, utils } from '../../utils';

/** Has the server e-mail what `el` shows to the account's address. The subject and the body are keys. */
export function emailStatement(el: Element, accountUuid: string | undefined, texts: { subject: string; body: string }) {
  const mail = Store.EmailSend({
    email_send_subject: utils.stringz.get(texts.subject),
    email_send_content: utils.stringz.get(texts.body),
    email_send_account_uuid: accountUuid,
  });
  controller('EmailSend').handleDoEmailSendUi(mail, () => {}, el);
}
