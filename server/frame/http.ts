import type { IncomingMessage, OutgoingHttpHeaders, ServerResponse } from 'node:http';
import type { Duplex } from 'node:stream';
import type { ServerSettings } from '../settings';
import type { Database } from './database';

/** One request, with what it takes to answer it. */
export interface Exchange {
  request: IncomingMessage;
  response: ServerResponse;
  /** Decoded. */
  path: string;
  /** Still encoded, without the "?". */
  query: string;
  db: Database;
  settings: ServerSettings;
}

/** Thrown to answer with a 4xx status. The reason is shown to the user as it stands. */
export class Refusal extends Error {
  constructor(
    readonly status: number,
    reason: string,
  ) {
    super(reason);
  }
}

export const MEGABYTE = 1024 * 1024;

const PLAIN_TEXT = 'text/plain; charset=utf-8';

export function percentDecode(text: string): string {
  try {
    return decodeURIComponent(text);
  } catch {
    throw new Refusal(400, 'The request holds a malformed percent-encoding.');
  }
}

export function splitAddress(address: string): { path: string; query: string } {
  const [path = '', ...query] = address.split('?');
  return { path: percentDecode(path), query: query.join('?') };
}

/** The cookie is sent from every port of this host. Browsers name the page that posts; other callers have no cookie to abuse. */
export function demandOwnOrigin({ headers: { origin, host } }: IncomingMessage): void {
  if (origin === undefined || origin === `http://${host}` || origin === `https://${host}`) return;
  throw new Refusal(403, 'Posts from another origin are not accepted.');
}

/** Reads a whole body of the given media type. What exceeds the limit is let run out, so the sender hears the refusal. */
export function readBody(request: IncomingMessage, mediaType: string, limit: number): Promise<Buffer<ArrayBuffer>> {
  return new Promise((resolve, reject) => {
    if (request.headers['content-type']?.split(';')[0]?.trim().toLowerCase() !== mediaType) {
      throw new Refusal(415, `The body must be ${mediaType}.`);
    }
    const chunks: Buffer[] = [];
    let size = 0;
    function collect(chunk: Buffer): void {
      chunks.push(chunk);
      size += chunk.length;
      if (size <= limit) return;
      request.off('data', collect);
      chunks.length = 0;
      reject(new Refusal(413, `The request is larger than ${limit / MEGABYTE} MB.`));
    }
    request.on('data', collect);
    request.on('end', () => resolve(Buffer.concat(chunks)));
    request.on('error', () => reject(new Refusal(400, 'The request was cut off.')));
  });
}

/** Answers, uncached unless the headers say otherwise, and gives the size of the body in bytes. */
export function send(
  response: ServerResponse,
  status: number,
  body: string | Buffer,
  headers: OutgoingHttpHeaders,
): number {
  const size = Buffer.byteLength(body);
  response.writeHead(status, { 'Cache-Control': 'no-store', 'Content-Length': size, ...headers }).end(body);
  return size;
}

export function sendJson(response: ServerResponse, value: unknown, headers: OutgoingHttpHeaders = {}): number {
  return send(response, 200, JSON.stringify(value), { 'Content-Type': 'application/json; charset=utf-8', ...headers });
}

/** A refusal tells its reason. Anything else is the server's own fault, and its details go to the log alone. */
export function sendFailure(response: ServerResponse, error: unknown): void {
  const refused = error instanceof Refusal;
  if (!refused) console.error(error);
  if (response.headersSent) return;
  const reason = refused ? error.message : 'The server failed to handle the request.';
  send(response, refused ? error.status : 500, reason, { 'Content-Type': PLAIN_TEXT });
}

/** Answers what does not even parse as HTTP. */
export function refuseUnreadable(error: NodeJS.ErrnoException, socket: Duplex): void {
  const [status, reason] =
    error.code === 'HPE_HEADER_OVERFLOW'
      ? ['431 Request Header Fields Too Large', 'The address or the headers are too long.']
      : ['400 Bad Request', 'The request could not be read.'];
  const head = `HTTP/1.1 ${status}\r\nConnection: close\r\nContent-Type: ${PLAIN_TEXT}\r\nContent-Length: ${reason.length}`;
  if (socket.writable) socket.end(`${head}\r\n\r\n${reason}`, () => socket.destroy());
  else socket.destroy();
}
