/*
 * Runs one HTTP server over one database for a set of features. Each request gets the common
 * headers, then goes to a feature's own route, the API or the static files, in that order;
 * whatever is thrown on the way becomes a failure answer in one place. The database opens before
 * the server listens and closes after it has stopped.
 */
import { once } from 'node:events';
import { createServer, type IncomingMessage, type ServerResponse } from 'node:http';
import type { AddressInfo } from 'node:net';
import { countRequest } from './core/usage';
import * as featuresByName from './features';
import { createApi } from './frame/api';
import { type Database, openDatabase } from './frame/database';
import type { Feature } from './frame/feature';
import { demandOwnOrigin, type Exchange, Refusal, refuseUnreadable, sendFailure, splitAddress } from './frame/http';
import { serveStatic } from './frame/staticFiles';
import { LOOPBACK, type ServerSettings } from './settings';
import { userOfCookie } from './shell/sessions';

/**
 * A module namespace lists its exports alphabetically, so that is the order of the features,
 * however the index arranges them. Everything exported there is taken for a Feature.
 */
export const allFeatures: Feature[] = Object.values(featuresByName);

export interface RunningServer {
  /** Ends in "/". */
  url: string;
  db: Database;
  close(): Promise<void>;
}

/** Starts the local practice server: the page, `api/<Type>` and the documents, all on one port. */
export async function startServer(settings: ServerSettings, features: Feature[] = allFeatures): Promise<RunningServer> {
  const serveApi = createApi(features, { userOfCookie, countRequest });
  const routes = features.flatMap((feature) => feature.routes ?? []);
  const db = openDatabase(settings, features);

  function serve(exchange: Exchange): Promise<void> | void {
    const { request, path } = exchange;
    // Comes before the routes are searched, so that a feature's own POST route is covered as well
    // as the API.
    if (request.method === 'POST') demandOwnOrigin(request);
    // The first match wins, so of two overlapping patterns the earlier feature's is served.
    const route = routes.find((candidate) => candidate.method === request.method && candidate.path.test(path));
    if (route) return route.serve(exchange);
    if (path.startsWith('/api/')) return serveApi(exchange, path.slice('/api/'.length));
    if (request.method === 'GET' || request.method === 'HEAD') return serveStatic(exchange);
    throw new Refusal(405, 'Files can only be read.');
  }

  async function onRequest(request: IncomingMessage, response: ServerResponse): Promise<void> {
    response.setHeader('X-Content-Type-Options', 'nosniff');
    response.setHeader('X-Frame-Options', 'DENY');
    try {
      // The await keeps a rejected promise inside this try, along with anything serve throws
      // directly.
      await serve({ request, response, db, settings, ...splitAddress(request.url ?? '/') });
    } catch (error) {
      sendFailure(response, error);
    }
  }

  const server = createServer(onRequest).on('clientError', refuseUnreadable);
  try {
    // Rejects if the server emits an error first, such as for a port in use; the database is then
    // closed before the error goes on to the caller.
    await once(server.listen(settings.port, settings.host ?? LOOPBACK), 'listening');
  } catch (error) {
    db.close();
    throw error;
  }

  async function close(): Promise<void> {
    const closed = once(server.close(), 'close');
    // Idle keep-alive connections would otherwise hold back the 'close' event awaited below.
    server.closeAllConnections();
    await closed;
    db.close();
  }

  return { url: urlOf(server.address() as AddressInfo), db, close };
}

/**
 * A wildcard address is for listening, so the loopback address stands in for it. An IPv6 address
 * needs brackets to keep its colons apart from the port's.
 */
function urlOf({ address, family, port }: AddressInfo): string {
  if (address === '0.0.0.0' || address === '::') return `http://${LOOPBACK}:${port}/`;
  return `http://${family === 'IPv6' ? `[${address}]` : address}:${port}/`;
}
