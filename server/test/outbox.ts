import { existsSync, readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import PostalMime from 'postal-mime';

/** The e-mails that the server has written, as a mail program reads them. `report` is the attachment's text. */
export function readOutbox(dataDir: string) {
  const folder = join(dataDir, 'outbox');
  return Promise.all(
    (existsSync(folder) ? readdirSync(folder) : []).map(async (file) => {
      const mail = await PostalMime.parse(readFileSync(join(folder, file)), { attachmentEncoding: 'utf8' });
      return { ...mail, report: String(mail.attachments[0]?.content ?? '') };
    }),
  );
}
