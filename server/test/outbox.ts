import { existsSync, readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import PostalMime from 'postal-mime';

function readFiles(dataDir: string, ending: string): string[] {
  const folder = join(dataDir, 'outbox');
  const files = existsSync(folder) ? readdirSync(folder) : [];
  return files.filter((file) => file.endsWith(ending)).map((file) => readFileSync(join(folder, file), 'utf8'));
}

/** The e-mails that the server has written, as a mail program reads them. `report` is the attachment's text. */
export function readOutbox(dataDir: string) {
  return Promise.all(
    readFiles(dataDir, '.eml').map(async (message) => {
      const mail = await PostalMime.parse(message, { attachmentEncoding: 'utf8' });
      return { ...mail, report: String(mail.attachments[0]?.content ?? '') };
    }),
  );
}

/** The text messages that the server has written, each with its "To:" line. */
export const readTextMessages = (dataDir: string): string[] => readFiles(dataDir, '.sms.txt');
