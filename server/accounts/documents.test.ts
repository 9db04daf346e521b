/*
 * Sends files to the upload address, fetches them back and records them as documents of an
 * account. Uploading and recording are separate steps: the first gives a location for each file,
 * and the second ties those locations to an account and perhaps a person. The tests cover the
 * headers under which files come down, the uploads that are refused and the rule that a file is
 * recorded once.
 */
import { expect, test } from 'vitest';
import { NDLOVUS, startAsAdmin } from '../test/accounts';
import { uploadOf } from '../test/requests';
import { startTestServer } from '../test/server';
import { MAX_UPLOAD_SIZE } from './uploads';

interface Uploaded {
  document_document: { document_name: string; document_location: string; document_size: number }[];
}

test('files go up without a login and come down as they were, with no way to run script', async () => {
  const browser = (await startTestServer()).visitor();
  // Runs through all 256 byte values again and again, so that any treatment as text would change
  // the content.
  const bytes = Uint8Array.from({ length: 70_000 }, (_, i) => i % 256);
  // Two files end up with the name page.html, one of them after losing its path and one empty. The
  // locations must keep them apart.
  const form = uploadOf(['Renée #1?.PDF', bytes], ['../../page.html', '<script>1</script>'], ['page.html', '']);
  const { document_document: documents } = await browser.json<Uploaded>('api/Document', form);

  expect(documents).toMatchObject([
    { document_name: 'Renée #1?.PDF', document_size: 70_000 },
    { document_name: 'page.html', document_location: expect.stringMatching(/^documents\/[\da-f]{32}\/page\.html$/) },
    { document_name: 'page.html', document_size: 0 },
  ]);
  const [pdf, page, empty] = await Promise.all(documents.map((document) => browser.fetch(document.document_location)));
  expect(pdf?.headers.get('content-type')).toBe('application/pdf');
  expect(pdf?.headers.get('x-content-type-options')).toBe('nosniff');
  expect(await pdf?.arrayBuffer()).toEqual(bytes.buffer);
  // The page is served unchanged, script included, so it is this header that stops a browser from
  // running it.
  expect(page?.headers.get('content-security-policy')).toBe('sandbox');
  expect(await page?.text()).toBe('<script>1</script>');
  expect(empty?.status).toBe(200);
  expect((await browser.fetch(`documents/${'0'.repeat(32)}/page.html`)).status).toBe(404);
});

// The last part of a name decides its type, so picture.png.svg is refused. In the case of too
// much, the file alone has the full permitted size and the rest of the form takes the request over
// it.
test.each<[string, number, () => RequestInit]>([
  ['one type that is not allowed', 415, () => uploadOf(['notes.txt', 'a'], ['picture.png.svg', 'b'])],
  ['a name without a type', 415, () => uploadOf(['pdf', 'a'])],
  ['no file', 400, () => uploadOf()],
  [
    'a broken form',
    400,
    () => ({ method: 'POST', body: '--x\r\nrubbish', headers: { 'content-type': 'multipart/form-data; boundary=x' } }),
  ],
  ['too much', 413, () => uploadOf(['scan.pdf', new Uint8Array(MAX_UPLOAD_SIZE)])],
])('an upload with %s is refused whole', async (_, status, form) => {
  const { visitor, db } = await startTestServer();
  expect((await visitor().fetch('api/Document', form())).status).toBe(status);
  // Nothing is stored even when another file in the same form could have been accepted.
  expect(db.prepare('SELECT count(*) FROM uploads').pluck().get()).toBe(0);
});

test("an upload is recorded once, for an account and one of its own people, and counts as the practice's", async () => {
  const { admin, server, idOf } = await startAsAdmin();
  const { document_document } = await admin.json<Uploaded>('api/Document', uploadOf(['a.pdf', 'a'], ['b.pdf', 'b']));
  const record = (account_uuid: string, document_new_person?: number) =>
    admin.post('DocumentNew', {
      document_new_account: { account_account: { account_uuid } },
      document_new_document: document_document,
      document_new_person,
    });

  // Imraan is not on this account. The refusal must leave the uploads unclaimed, as the next line
  // records the same ones.
  await expect(record(NDLOVUS, idOf('Imraan'))).rejects.toThrow('404 There is no such person');
  await record(NDLOVUS, idOf('Ayanda'));
  await expect(record('000104')).rejects.toThrow('recorded already');
  const query = { document_list_account_uuid: NDLOVUS };
  // The later upload comes first.
  expect((await admin.get('DocumentList', query)).document_list_result).toMatchObject([
    { document_name: 'b.pdf', document_person: { person_first_name: 'Ayanda' } },
    { document_name: 'a.pdf' },
  ]);
  // The practice is reached through the account, so an upload has one once it is recorded.
  expect(server.db.prepare('SELECT practice_id FROM uploads JOIN accounts USING (account_id)').pluck().all()).toEqual([
    1, 1,
  ]);
});
