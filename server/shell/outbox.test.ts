import { mkdirSync, writeFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { expect, test } from 'vitest';
import { readOutbox } from '../test/outbox';
import { startTestServer, tempFolder } from '../test/server';

const files = {
  'client/bin/build/build.min.css': '.screen-rule{}',
  'client/bin/build/build.print.min.css': '.paper-rule{}',
  'client/bin/images/logo.png': 'logo',
  'private.png': 'private',
};

async function start() {
  const folder = tempFolder();
  for (const [file, content] of Object.entries(files)) {
    mkdirSync(dirname(join(folder, file)), { recursive: true });
    writeFileSync(join(folder, file), content);
  }
  const server = await startTestServer({ staticDir: join(folder, 'client') });
  return { server, folder, client: await server.as('reception'), sent: () => readOutbox(server.settings.dataDir) };
}

const email_send_recipient = 'desk@example.com';

test.each(['Claims List 2024-03-07', `Staat vir Zoë 🦷 ${'é'.repeat(90)}`, 'Hi\r\nBcc: spy@example.org\r\n\r\nbody'])(
  'the subject %j and the body arrive as given, for the one recipient',
  async (subject) => {
    const { client, sent } = await start();
    const text = 'Geagte Zoë\n--part--\n';
    const mail = { email_send_recipient, email_send_subject: subject, email_send_content: text };
    expect(await client.post('EmailSend', mail)).toEqual({ email_send_error: '' });

    const mails = await sent();
    const oneLine = subject.replace(/\s+/g, ' ');
    expect(mails).toMatchObject([{ subject: oneLine, text, to: [{ address: email_send_recipient }], attachments: [] }]);
    expect(mails[0]?.bcc).toBeUndefined();
  },
);

test.each([
  [true, 'landscape'],
  [undefined, 'portrait'],
])('landscape %s gives a styled %s page', async (email_send_attachment_land, orientation) => {
  const { client, sent } = await start();
  const email_send_attachment = '<p>Zoë owes R5.00</p>';
  await client.post('EmailSend', { email_send_recipient, email_send_attachment, email_send_attachment_land });

  const [mail] = await sent();
  expect(mail?.attachments).toMatchObject([{ filename: 'report.html', mimeType: 'text/html' }]);
  for (const piece of [email_send_attachment, '.screen-rule', '.paper-rule', `size: A4 ${orientation}`]) {
    expect(mail?.report).toContain(piece);
  }
});

test('our own pictures are embedded, and no other file', async () => {
  const { client, folder, sent } = await start();
  const own = ['./bin/images/logo.png', '/bin/images/logo.png'];
  const others = [
    '../private.png',
    'bin/../../private.png',
    '%2e%2e/private.png',
    join(folder, 'private.png'),
    'bin/build/build.min.css',
    'bin/images/missing.png',
    'https://example.org/bin/images/logo.png',
  ];
  const pictures = (sources: string[]) => sources.map((source) => `<img alt="" src="${source}">`).join('');
  await client.post('EmailSend', { email_send_recipient, email_send_attachment: pictures([...own, ...others]) });

  const embedded = own.map(() => `data:image/png;base64,${btoa('logo')}`);
  expect((await sent())[0]?.report).toContain(pictures([...embedded, ...others]));
});

test("an account's mail goes to its first active address", async () => {
  const { server, client, sent } = await start();
  const mail = { email_send_account_uuid: '1@000101' };
  const retire = server.db.prepare('UPDATE emails SET email_active = 0 WHERE email_address = ?');
  const addresses = ['themba.ndlovu@example.com', 'nokuthula.ndlovu@example.org'];

  for (const address of addresses) {
    expect(await client.post('EmailSend', mail)).toEqual({ email_send_error: '' });
    retire.run(address);
  }
  expect(await client.post('EmailSend', mail)).toEqual({ email_send_error: 'noemail' });
  expect((await sent()).map(({ to }) => to?.[0]?.address).sort()).toEqual(addresses.toSorted());
});

test('nothing is written for a recipient that is not one address', async () => {
  const { client, sent } = await start();
  for (const to of [
    '',
    'desk',
    'desk@example.com\r\nBcc: spy@example.org',
    '"a\r\nBcc: spy"@example.org',
    '"a"@example.com, "b"@example.org',
  ]) {
    await expect(client.post('EmailSend', { email_send_recipient: to }), to).rejects.toThrow('400');
  }
  expect(await sent()).toEqual([]);
});
