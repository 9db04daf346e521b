/*
 * Posts e-mails to a test server and reads back what landed in its outbox folder. Each call of
 * start gives a new server, a client logged in as reception, and a function that reads the outbox
 * at the moment it is called. The cases cover subjects and bodies, the attached report, the choice
 * of an account's address and refused recipients.
 */
import { expect, test } from 'vitest';
import { readOutbox } from '../test/outbox';
import { startTestServer } from '../test/server';

async function start() {
  const server = await startTestServer();
  return { server, client: await server.as('reception'), sent: () => readOutbox(server.settings.dataDir) };
}

const email_send_recipient = 'desk@example.com';

// The first subject is plain enough to go as it is. The second has 106 characters and so needs ten
// encoded words of up to eleven each. The third would start a Bcc header if its line breaks were
// kept.
test.each(['Claims List 2024-03-07', `Staat vir Zoë 🦷 ${'é'.repeat(90)}`, 'Hi\r\nBcc: spy@example.org\r\n\r\nbody'])(
  'the subject %j and the body arrive as given, for the one recipient',
  async (subject) => {
    const { client, sent } = await start();
    // The second line equals the closing boundary of the mail, so the text arrives whole only
    // because the body is sent as base64.
    const text = 'Geagte Zoë\n--part--\n';
    const mail = { email_send_recipient, email_send_subject: subject, email_send_content: text };
    expect(await client.post('EmailSend', mail)).toEqual({ email_send_error: '' });

    const mails = await sent();
    // Repeats what mailMessage does to a subject: a run of white space becomes one space, so
    // "Hi\r\nBcc:" is expected as "Hi Bcc:".
    const oneLine = subject.replace(/\s+/g, ' ');
    expect(mails).toMatchObject([{ subject: oneLine, text, to: [{ address: email_send_recipient }], attachments: [] }]);
    expect(mails[0]?.bcc).toBeUndefined();
  },
);

test.each([
  [true, 'landscape'],
  [undefined, 'portrait'],
])(
  'landscape %s gives the report as it came on a %s page, where it can run and fetch nothing',
  async (email_send_attachment_land, orientation) => {
    const { client, sent } = await start();
    const email_send_attachment = '<p>Zoë owes R5.00</p><img src="./bin/images/logo-02.png">';
    await client.post('EmailSend', { email_send_recipient, email_send_attachment, email_send_attachment_land });

    const [mail] = await sent();
    expect(mail?.attachments).toMatchObject([{ filename: 'report.html', mimeType: 'text/html' }]);
    // Splitting at the markup must leave the page's head and one empty string, which proves that
    // the report stands there once, unchanged and last.
    const [page = '', ...rest] = mail?.report.split(email_send_attachment) ?? [];
    expect(page).toContain(`size: A4 ${orientation}`);
    expect(page).toContain("default-src 'none'");
    expect(rest).toEqual(['']);
  },
);

test("an account's mail goes to its first active address", async () => {
  const { server, client, sent } = await start();
  const mail = { email_send_account_uuid: '1@000101' };
  // Retiring the address just used moves the next mail on to the following one; with both retired,
  // the answer is "noemail".
  const retire = server.db.prepare('UPDATE emails SET email_active = 0 WHERE email_address = ?');
  const addresses = ['themba.ndlovu@example.com', 'nokuthula.ndlovu@example.org'];

  for (const address of addresses) {
    expect(await client.post('EmailSend', mail)).toEqual({ email_send_error: '' });
    retire.run(address);
  }
  expect(await client.post('EmailSend', mail)).toEqual({ email_send_error: 'noemail' });
  // Sorted on both sides, so the order in which the outbox is read does not matter.
  expect((await sent()).map(({ to }) => to?.[0]?.address).sort()).toEqual(addresses.toSorted());
});

test('nothing is written for a recipient that is not one address', async () => {
  const { client, sent } = await start();
  // The empty recipient comes without an account, so it is refused and not answered with
  // "noemail".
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
