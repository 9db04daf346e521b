import { randomUUID } from 'node:crypto';
import { mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { demand } from '../frame/access';
import { timestamp } from '../frame/clock';
import { type Context, type Feature, onPost } from '../frame/feature';
import { Refusal } from '../frame/http';
import { contentTypeOf, readStatic } from '../frame/staticFiles';
import { isMailAddress, mailMessage } from './mailMessage';

const SENDER = 'noreply@orbenta.example';
/** A report's markup needs them for its tables, and to hide what the screen hid. */
const STYLE_SHEETS = ['bin/build/build.min.css', 'bin/build/build.print.min.css'];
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

      const html = markup && reportPage(markup, settings.staticDir, mail.email_send_attachment_land);
      putInOutbox(mailMessage({ from: SENDER, to, subject, text, html }), 'eml', settings.dataDir);
      return { email_send_error: '' };
    }),
  ],
};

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

/** The report as a page that stands on its own, and looks as it does on paper. */
function reportPage(markup: string, staticDir: string, landscape = false): string {
  const styles = STYLE_SHEETS.map((sheet) => readFileSync(join(staticDir, sheet), 'utf8'));
  return `<!doctype html>
<html lang="en-ZA">
<head>
<meta charset="utf-8">
<meta http-equiv="Content-Security-Policy" content="${POLICY}">
<title>Orbenta</title>
<style>
${styles.join('\n')}
@page { size: A4 ${landscape ? 'landscape' : 'portrait'}; }
@media screen { body { width: ${landscape ? 297 : 210}mm; margin: auto; padding: 10mm; } }
</style>
</head>
<body>${embedPictures(markup, staticDir)}</body>
</html>`;
}

/** Only our own pictures, named by a plain relative address. */
function embedPictures(markup: string, staticDir: string): string {
  return markup.replace(/(<img\b[^<>]*?\ssrc=")(?:\.\/)?([\w./-]+)"/g, (tag, start: string, path: string) => {
    const type = contentTypeOf(path);
    const picture = type.startsWith('image/') && readStatic(staticDir, path);
    return picture ? `${start}data:${type};base64,${picture.toString('base64')}"` : tag;
  });
}
