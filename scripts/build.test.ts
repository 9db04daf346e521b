/*
 * Checks what the build writes into the page and the licence file, without bundling anything.
 */
import { expect, test } from 'vitest';
import { page } from './build';
import { licences } from './licences';
import { clientSettings } from './settings';

test('the policy admits the two servers of a deployment, by origin', async () => {
  const html = await page(
    clientSettings({
      REST_SERVER_LOCATION: 'https://rest.example:8443/v1',
      FILE_SERVER_LOCATION: 'https://files.example:8444',
    }),
  );
  // The path `/v1` is dropped and the port kept. The closing semicolon makes sure that no further
  // source follows.
  expect(html).toContain("connect-src 'self' https://rest.example:8443 https://files.example:8444;");
  expect(html).toContain("img-src 'self' data: https://files.example:8444;");
  expect(html).toContain("script-src 'self';");
});

test('the support address is shown as text', async () => {
  const html = await page(clientSettings({ SUPPORT_EMAIL: 'Help <help@example.com>' }));
  // The angle brackets become their character codes, 60 and 62.
  expect(html).toContain('please contact Help &#60;help@example.com&#62;</p>');
});

test("the build names everybody whose work it holds, and each one's terms", () => {
  const authors = ['The Inter Project', 'Jukka Kurkela', 't1m0n', 'Chart.js Contributors', 'Lucide Icons'];
  const expected = authors.map((author) =>
    expect.stringMatching(new RegExp(`Copyright.*${author}.*Permission.*`, 's')),
  );
  // Compares the whole list, so a missing, additional or reordered notice fails. The `s` flag lets
  // each pattern run across lines.
  expect(licences().split(/^-{80}$/m)).toEqual(expected);
});
