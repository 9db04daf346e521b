/*
 * Drives the record API over HTTP against a real test server, mostly through small handlers that
 * the tests plug in under the otherwise unanswered type `Search`. Clients log in by demonstration
 * role, send well-formed or hand-made requests, and the tests compare the answers with what
 * reached the handler or the database. Together they pin down who is admitted, what a failed or
 * repeated post leaves behind, how bad requests are refused, and what is counted.
 */
import { expect, test, vi } from 'vitest';
import { type DemoRole, demoLogins } from '../seed/logins';
import { GENERAL_PRACTICE } from '../seed/practices';
import { allFeatures } from '../server';
import { encodeForm } from '../test/client';
import { startTestServer } from '../test/server';
import type { Requirement } from './access';
import { MAX_POST_SIZE, MAX_VISITOR_POST_SIZE } from './api';
import { day } from './clock';
import { type Handler, onGet, onPost } from './feature';
import { Refusal } from './http';

/**
 * The extra feature joins the real ones, so its handlers must not share both type and method with
 * one of theirs, or the server refuses to start.
 */
const startWith = (...handlers: Handler[]) => startTestServer({}, [...allFeatures, { handlers }]);

/**
 * Each returns the revived record itself, so an answer shows what the server made of the form.
 */
const echo = [onGet('Search', 'login', (record) => record), onPost('Search', 'login', (record) => record)];

const post = (body: string, type = 'application/x-www-form-urlencoded') => ({
  method: 'POST',
  body,
  headers: { 'content-type': type },
});

// A privilege also needs the screens on the way to it: `EdiLog VIEW` leads on to the edition and
// then to the dashboard, and a caller who lacks one of the three gets a 403.
test.each<[Requirement, DemoRole[]]>([
  ['login', ['admin', 'reception', 'noPrivileges', 'top', 'otherPractice']],
  ['edition', ['admin', 'reception', 'top', 'otherPractice']],
  ['practiceAdmin', ['admin', 'otherPractice']],
  ['topPermission', ['top']],
  [
    ['Patient', 'ADD'],
    ['admin', 'reception', 'top', 'otherPractice'],
  ],
  [
    ['EdiLog', 'VIEW'],
    ['admin', 'top', 'otherPractice'],
  ],
])('a handler that requires %j runs for %j alone', async (requires, admitted) => {
  // A spy, so that the final count proves refused callers were stopped before the handler and not
  // merely given an error afterwards.
  const answer = vi.fn(() => ({}));
  const server = await startWith(onGet('Search', requires, answer));
  await expect(server.visitor().get('Search')).rejects.toThrow(/^401/);
  for (const role of Object.keys(demoLogins) as DemoRole[]) {
    const asked = (await server.as(role)).get('Search');
    await (admitted.includes(role) ? asked : expect(asked).rejects.toThrow(/^403/));
  }
  expect(answer).toHaveBeenCalledTimes(admitted.length);
});

// A `Refusal` reaches the client with its own status and words, while the message of any other
// error is replaced by a general one.
test.each([
  [new Refusal(409, 'Not today.'), '409 Not today.'],
  [new Error('a detail for the log'), '500 The server failed to handle the request.'],
])('a write that ends in %s leaves nothing behind', async (error, answer) => {
  const log = vi.spyOn(console, 'error').mockImplementation(() => {});
  const server = await startWith(
    onPost('Search', 'login', (_, { db }) => {
      // Without a WHERE clause this touches every location, so a missing rollback would show in
      // whichever row is read afterwards.
      db.exec("UPDATE locations SET pos_location = 'changed'");
      throw error;
    }),
  );
  await expect((await server.as('admin')).post('Search', {})).rejects.toThrow(answer);
  expect(server.db.prepare('SELECT pos_location FROM locations').pluck().all()).not.toContain('changed');
  log.mockRestore();
});

// The stored answer belongs to login, type and query together. Key a runs write 1 and its repeat
// gets 1 again, key b runs write 2, and key a from another login runs write 3.
test('a post that the browser repeats under its key is made once, and answered alike', async () => {
  let writes = 0;
  const server = await startWith(onPost('Search', 'login', () => ({ search_criteria: `write ${++writes}` })));
  const [admin, other] = [await server.as('admin'), await server.as('otherPractice')];
  // The form must carry the session, since a post that does not name the cookie's user is refused
  // with 409 before it could be repeated.
  const send = (client: typeof admin, key: string) =>
    client.json(`api/Search?ajax_key=${key}`, post(encodeForm({ search_session: client.session })));
  const answers = [await send(admin, 'a'), await send(admin, 'a'), await send(admin, 'b'), await send(other, 'a')];
  expect(answers).toEqual([1, 1, 2, 3].map((n) => ({ search_criteria: `write ${n}` })));
});

// `Employee` already has a GET handler among the real features, so the clash is found while the
// server is being built and not at the first request.
test('two handlers for one request stop the start', async () => {
  await expect(startWith(onGet('Employee', 'nothing', () => {}))).rejects.toThrow('GET Employee has two handlers.');
});

// The cases fail at different stages: the address, the method, the decoding of the form, the
// content type and the size. `constructor` gets a 404 because type names are looked up as own
// properties only, and the 431 comes from Node's limit on header size.
test('bad requests get a 4xx with a plain reason, and the server goes on', async () => {
  const server = await startWith(...echo);
  const admin = await server.as('admin');
  const cases: [number, string, RequestInit?][] = [
    [404, 'api/Nonsense'],
    [404, 'api/constructor'],
    [405, 'api/Login'],
    [405, 'api/Memo'],
    [405, 'api/Memo', post('memo_memo=a')],
    [405, 'api/Employee', post('')],
    [405, 'api/Search', { method: 'DELETE' }],
    [405, 'index.html', post('')],
    [400, 'api/%E0%A4%A'],
    [400, 'api/Search?search_label=%'],
    [400, 'api/Login', post('login_password[a]=1')],
    [415, 'api/Search', post('{}', 'application/json')],
    [413, 'api/Search', post(`search_label=${'x'.repeat(MAX_POST_SIZE)}`)],
    [431, `api/Search?search_label=${'x'.repeat(20_000)}`],
  ];
  for (const [status, path, init] of cases) {
    const response = await admin.fetch(path, init);
    expect([response.status, response.headers.get('content-type')], path).toEqual([
      status,
      'text/plain; charset=utf-8',
    ]);
    expect(await response.text()).toMatch(/^[A-Z].+\.$/);
  }
  // These bytes are not HTTP at all, so no handler lookup takes place. The `s` flag lets the
  // pattern run across the header lines to the reason at the end.
  expect(await server.raw('nonsense\r\n\r\n')).toMatch(/^HTTP\/1.1 400 .*could not be read\.$/s);
  expect(await admin.get('Search')).toEqual({});
});

// Both logins share one cookie, which now means the second user, while `stale` still names the
// first. The server compares the two ids on every post.
test('a tab that shows an earlier user, or none, cannot write as the one who logged in since', async () => {
  const written = vi.fn(() => ({}));
  const server = await startWith(onPost('Search', 'login', written));
  const browser = server.visitor();
  const stale = { session_user: await browser.login('admin') };
  await browser.login('otherPractice');
  const { practiceNumber, password } = server.settings.logout;

  await expect(browser.post('Search', {}, { search_session: stale })).rejects.toThrow(/^409/);
  await expect(browser.post('Search', {}, { search_session: undefined })).rejects.toThrow(/^409/);
  expect(written).not.toHaveBeenCalled();

  // This login is posted under the stale session, so it counts as nobody's and must not end the
  // newer login. The next post succeeds only if that login is still alive.
  await browser.post(
    'Login',
    { login_practice_number: practiceNumber, login_password: password },
    { login_session: stale },
  );
  await browser.post('Search', {});
  expect(written).toHaveBeenCalledOnce();
});

// Browsers send the origin `null` for pages without one of their own, such as sandboxed frames, so
// it has to be refused like a foreign address.
test('another origin can neither post nor frame the page, and a visitor cannot post much', async () => {
  const server = await startTestServer();
  const admin = await server.as('admin');
  const statusFrom = async (origin: string, path: string) => {
    const request = post('error_error=a');
    return (await admin.fetch(path, { ...request, headers: { ...request.headers, origin } })).status;
  };
  // The same request from the server's own origin passes, which shows that the origin alone causes
  // the 403s below.
  expect(await statusFrom(new URL(server.url).origin, 'api/Error')).toBe(200);
  for (const origin of ['http://127.0.0.1:1', 'null']) {
    for (const path of ['api/Error', 'api/Document']) expect(await statusFrom(origin, path)).toBe(403);
  }
  expect((await admin.fetch('')).headers.get('x-frame-options')).toBe('DENY');

  // The field name and equals sign push the body just past the visitor's limit. The same post
  // passes for the admin, whose cookie earns the larger one.
  const long = { error_error: 'x'.repeat(MAX_VISITOR_POST_SIZE) };
  await expect(server.visitor().post('Error', long)).rejects.toThrow(/^413/);
  await admin.post('Error', long);
});

// Logging in adds nothing to the count, because a request is counted only if it had a user when it
// arrived.
test("counts a practice's requests and bytes by day, and leaves writes durable", async () => {
  const server = await startWith(...echo);
  const admin = await server.as('admin');
  const session = `&search_session[session_user][user_id]=${admin.session?.session_user?.user_id}`;
  await admin.json('api/Search', post(`search_label=a${session}`));
  await admin.json('api/Search?search_label=a');
  await admin.json('api/Search?search_label=a');
  await (await server.as('otherPractice')).get('Search');

  // Both directions count: 14 characters of form and 20 of answer make 34, so the two reads come
  // to 68. The post adds the length of its session, which the answer leaves out.
  const bytes = 'search_label=a{"search_label":"a"}'.length;
  const counted = server.db.prepare('SELECT day, method, requests, bytes FROM usage WHERE practice_id = ?');
  expect(counted.raw().all(GENERAL_PRACTICE)).toEqual([
    [day(), 'GET', 2, 2 * bytes],
    [day(), 'POST', 1, bytes + session.length],
  ]);
  // 2 is SQLite's number for FULL. Counting lowers the setting for a moment, and later commits
  // would lose their durability if it were not put back.
  expect(server.db.pragma('synchronous', { simple: true })).toBe(2);
});
