/** The page, the REST server and the file server on three origins, as a practice meets them. */
import { once } from 'node:events';
import { mkdtemp, rm } from 'node:fs/promises';
import { createServer, request as forward, type RequestListener } from 'node:http';
import type { AddressInfo } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { json } from 'node:stream/consumers';
import { setTimeout } from 'node:timers/promises';
import { build } from '../scripts/build';
import { clientSettings } from '../scripts/settings';
import { sendFailure, splitAddress } from '../server/frame/http';
import { serveStatic } from '../server/frame/staticFiles';
import { LOOPBACK, serverSettings } from '../server/settings';
import { test as base, type TestServer } from './fixtures';
import { contraryAnswer, delayMs } from './liberties';

export interface Origins {
  page: string;
  rest: string;
  files: string;
}

/**
 * The first path must match to its end and the second only at its start: `/api/Document` and
 * `/documents/7` belong to the file server, while `/api/DocumentList` stays with the REST server.
 */
const FILE_PATHS = /^\/(api\/Document$|documents\/)/;

async function listen(listener: RequestListener) {
  const server = createServer(listener);
  // Port 0 lets the system pick a free port, so that parallel tests do not collide. The port can
  // be read only once the server is listening.
  await once(server.listen(0, LOOPBACK), 'listening');
  const origin = `http://${LOOPBACK}:${(server.address() as AddressInfo).port}`;
  // `close` alone would leave open connections running and so keep the server alive. They are
  // ended as well.
  return { origin, close: () => server.close().closeAllConnections() };
}

/**
 * Stands before the local server as one of the two: it has only that one's paths, and admits only the page.
 * The local server goes on refusing a foreign origin, so the page's is not passed on.
 */
function gateway(server: TestServer, page: string, role: 'rest' | 'files', isContrary = false): RequestListener {
  return (request, response) => {
    const { method, url = '/' } = request;
    // A request without an Origin header counts as the page's. The cookie is split off so that
    // only the REST role passes it on.
    const { origin = page, cookie = '', ...headers } = request.headers;
    const { path } = splitAddress(url);
    const isOwn = FILE_PATHS.test(path) ? role === 'files' : role === 'rest' && path.startsWith('/api/');
    // A path of the other server gives 404, whoever asks. An own path asked for from a foreign
    // origin gives 403.
    if (!isOwn || origin !== page) return void response.writeHead(isOwn ? 403 : 404).end();

    response.setHeader('Access-Control-Allow-Origin', page);
    if (role === 'rest') response.setHeader('Access-Control-Allow-Credentials', 'true');
    // The preflight ends here and never reaches the local server.
    if (method === 'OPTIONS') return void response.writeHead(204).end();

    const options = { method, headers: role === 'rest' ? { ...headers, cookie } : headers, agent: false };
    const onward = forward(new URL(url, server.url), options, async (answer) => {
      const { statusCode = 502, headers } = answer;
      if (!isContrary || !headers['content-type']?.includes('json')) {
        return void answer.pipe(response.writeHead(statusCode, headers));
      }
      const told = contraryAnswer(method, path.replace('/api/', ''), await json(answer));
      await setTimeout(delayMs());
      // The length belongs to the body as it was served. The changed text has another one, so the
      // old header would cut it short or leave the browser waiting.
      const { 'content-length': _, ...others } = headers;
      response.writeHead(statusCode, others).end(JSON.stringify(told));
    });
    // If the local server cannot be reached, the connection is dropped, and the page sees a
    // network failure rather than an HTTP status.
    request.pipe(onward.on('error', () => response.destroy()));
  };
}

/** `page.goto('/')` opens a client that was built for the other two origins. */
export const test = base.extend<{ origins: Origins; isContrary: boolean }>({
  /** The REST server takes every liberty. */
  isContrary: [false, { option: true }],

  origins: async ({ server, isContrary }, use) => {
    const staticDir = await mkdtemp(join(tmpdir(), 'orbenta-client-'));
    const settings = { ...serverSettings({}), staticDir };
    // The page server starts first because both gateways need its origin. The folder is still
    // empty then, and the build fills it once all three origins are known, before the test begins.
    const page = await listen((request, response) =>
      serveStatic({ request, response, db: server.db, settings, ...splitAddress(request.url ?? '/') }).catch((error) =>
        sendFailure(response, error),
      ),
    );
    const rest = await listen(gateway(server, page.origin, 'rest', isContrary));
    const files = await listen(gateway(server, page.origin, 'files'));
    await build(staticDir, clientSettings({ REST_SERVER_LOCATION: rest.origin, FILE_SERVER_LOCATION: files.origin }));
    await use({ page: page.origin, rest: rest.origin, files: files.origin });
    for (const { close } of [page, rest, files]) close();
    await rm(staticDir, { recursive: true, force: true });
  },

  baseURL: ({ origins }, use) => use(origins.page),
});
