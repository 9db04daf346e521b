import { randomUUID } from 'node:crypto';
import { mkdirSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { demand } from '../frame/access';
import { timestamp } from '../frame/clock';
import { type Context, type Feature, onPost } from '../frame/feature';
import { Refusal } from '../frame/http';
import { isMailAddress, mailMessage } from './mailMessage';

const SENDER = 'noreply@orbenta.example';
/** The markup is the caller's: opened by its reader, it must run nothing and fetch nothing. */
const POLICY = "default-src 'none'; style-src 'unsafe-inline'; img-src data:; form-action 'none'";

/** Nothing is delivered: each e-mail is a file in the data folder's `outbox`, which any mail program opens. */
export const outbox: Feature = {
  handlers: [
    onPost('EmailSend', 'dashboard', (mail, context) => {
      const { settings } = context;
      const { email_send_subject: subject = '', email_send_content: text = '', email_send_attachment: markup } = mail;
      const { email_send_recipient: recipient, email_send_account_uuid: account } = mail;
      const to = recipient || (account && firstAddressOf(account, context));
      if (!to && account) return { email_send_error: 'noemail' };
      if (!to || !isMailAddress(to)) throw new Refusal(400, 'The recipient is not an e-mail address.');

      const html = markup && forPaper(markup, mail.email_send_attachment_land);
      putInOutbox(mailMessage({ from: SENDER, to, subject, text, html }), 'eml', settings.dataDir);
      return { email_send_error: '' };
    }),
  ],
};

/** The report as it came, under its page size and a policy, which only holds for what stands after it. */
function forPaper(report: string, landscape = false): string {
  return `<!doctype html>
<meta http-equiv="Content-Security-Policy" content="${POLICY}">
<style>
@page { size: A4 ${landscape ? 'landscape' : 'portrait'}; }
@media screen { body { width: ${landscape ? 277 : 190}mm; margin: auto; padding: 10mm; } }
</style>
${report}`;
}

function firstAddressOf(account: string, { db, user, practiceId }: Context): string | undefined {
  demand(user, 'edition');
  return db
    .prepare<unknown[], string>(
      `SELECT email_address FROM emails JOIN accounts USING (account_id)
      WHERE practice_id = ? AND account_uuid = ? AND NOT account_removed AND email_active ORDER BY email_id`,
    )
    .pluck()
    .get(practiceId, account);
}

export function putInOutbox(message: string, fileType: 'eml' | 'sms.txt', dataDir: string): void {
  const folder = join(dataDir, 'outbox');
  mkdirSync(folder, { recursive: true });
  writeFileSync(join(folder, `${timestamp().replaceAll(':', '')}-${randomUUID()}.${fileType}`), message, {
    flush: true,
  });
}
