import { randomUUID } from 'node:crypto';

export interface Mail {
  from: string;
  to: string;
  subject: string;
  text: string;
  /** Attached as "report.html". */
  html?: string;
}

/** One address, with nothing in it that could end its header or name a second. */
export function isMailAddress(text: string): boolean {
  return /^("[^"\\\p{Cc}]+"|[^\s\p{Cc}<>()\\,;:@"]+)@[\w.[\]-]+$/u.test(text);
}

const base64 = (text: string) => Buffer.from(text).toString('base64');

/** Anything but a short plain text goes as encoded words (RFC 2047). Eleven characters always fit into one. */
function headerText(text: string): string {
  if (/^[\w .,'()-]{0,60}$/.test(text)) return text;
  return (text.match(/.{1,11}/gu) ?? []).map((word) => `=?UTF-8?B?${base64(word)}?=`).join('\r\n ');
}

function part(type: string, disposition: string, content: string): string[] {
  return [
    // Base64 has no hyphen, so no content can hold the boundary.
    '--part',
    `Content-Type: ${type}; charset=utf-8`,
    `Content-Disposition: ${disposition}`,
    'Content-Transfer-Encoding: base64',
    '',
    base64(content).replace(/.{76}(?!$)/g, '$&\r\n'),
  ];
}

/** The mail as the text of an .eml file. Both addresses must have passed `isMailAddress`. */
export function mailMessage({ from, to, subject, text, html }: Mail): string {
  return [
    `From: ${from}`,
    `To: ${to}`,
    `Subject: ${headerText(subject.replace(/\s+/g, ' '))}`,
    `Date: ${new Date().toUTCString().replace('GMT', '+0000')}`,
    `Message-ID: <${randomUUID()}@orbenta.example>`,
    'MIME-Version: 1.0',
    'Content-Type: multipart/mixed; boundary=part',
    '',
    ...part('text/plain', 'inline', text),
    ...(html ? part('text/html', 'attachment; filename=report.html', html) : []),
    '--part--',
    '',
  ].join('\r\n');
}
