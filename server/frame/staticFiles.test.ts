/*
 * Writes a small client folder to disk, starts a server on it and checks over HTTP what comes
 * back: content, type and encoding, revalidation by ETag, and the paths that must give 404. Each
 * test writes its own files and starts its own server.
 */
import { mkdirSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { startTestServer, tempFolder } from '../test/server';

async function startWithFiles() {
  const staticDir = join(tempFolder(), 'dist');
  mkdirSync(join(staticDir, 'bin'), { recursive: true });
  const write = (name: string, content: string) => writeFileSync(join(staticDir, name), content);
  for (const name of ['index.html', 'bin/a.js', 'bin/a.png']) write(name, `content of ${name}`);
  // Two of these lie beside the folder. The name dist-secret.txt begins like dist, so a mere
  // comparison of path prefixes would let it through.
  for (const name of ['../secret.txt', '../dist-secret.txt', '.env']) write(name, 'secret');
  return { ...(await startTestServer({ staticDir })), write };
}

test.each([
  ['', 'index.html', 'text/html; charset=utf-8', 'gzip'],
  ['bin/a.js?v=1', 'bin/a.js', 'text/javascript; charset=utf-8', 'gzip'],
  ['bin/a.png', 'bin/a.png', 'image/png', null],
])('serves /%s', async (path, name, type, encoding) => {
  const { url } = await startWithFiles();
  const response = await fetch(url + path);
  expect([response.headers.get('content-type'), response.headers.get('content-encoding')]).toEqual([type, encoding]);
  expect(await response.text()).toBe(`content of ${name}`);
  // With both on offer Brotli wins over gzip. The image stays uncompressed, as its null encoding
  // makes the expected value null too.
  for (const [accepted, given] of [
    ['identity', null],
    ['gzip, deflate, br', encoding && 'br'],
  ]) {
    const other = await fetch(url + path, { headers: { 'accept-encoding': String(accepted) } });
    expect(other.headers.get('content-encoding')).toBe(given);
    expect(await other.text()).toBe(`content of ${name}`);
  }
});

test('answers "not modified" until the file is built anew', async () => {
  const { url, write } = await startWithFiles();
  const headers = { 'if-none-match': (await fetch(url)).headers.get('etag') ?? '' };
  expect((await fetch(url, { headers })).status).toBe(304);
  // The new text is shorter, so the size in the cached version differs even if the modification
  // time does not.
  write('index.html', 'rebuilt');
  expect(await (await fetch(url, { headers })).text()).toBe('rebuilt');
});

test('serves nothing outside its folder, nothing hidden and no folder', async () => {
  // fetch would resolve the dots before sending, so the paths go out as raw request lines.
  const { raw } = await startWithFiles();
  const paths = [
    '/../secret.txt',
    '/%2e%2e/secret.txt',
    '/bin/..%2f..%2fsecret.txt',
    '/..%5csecret.txt',
    '/../dist-secret.txt',
    '/.env',
    '/index.html%00',
    '/bin',
  ];
  for (const path of paths) {
    expect(await raw(`GET ${path} HTTP/1.0\r\n\r\n`), path).toMatch(/^HTTP\/1.1 404/);
  }
});
