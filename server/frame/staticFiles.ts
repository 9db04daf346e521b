import { createHash } from 'node:crypto';
import { readFile, stat } from 'node:fs/promises';
import { join } from 'node:path';
import { promisify } from 'node:util';
import { brotliCompress, constants, gzip } from 'node:zlib';
import mime from 'mime';
import { type Exchange, Refusal, send } from './http';

interface StaticFile {
  /** Changes when the file is built anew. */
  version: string;
  etag: string;
  type: string;
  content: Buffer;
  /** By encoding, the smallest first. */
  compressed: [encoding: string, content: Buffer][];
}

const COMPRESSIBLE = /^text\/|json|xml/;

export const brotli = (content: Buffer): Promise<Buffer> =>
  promisify(brotliCompress)(content, { params: { [constants.BROTLI_PARAM_QUALITY]: 9 } });

/** By path. The built client is small enough to stay in memory whole. */
const cache = new Map<string, StaticFile>();

/** Serves the built client. Its names never change, so a browser asks each time and is mostly told "not modified". */
export async function serveStatic({ request, response, path, settings }: Exchange): Promise<void> {
  const { etag, type, content, compressed } = await load(locate(settings.staticDir, path));
  const headers = { ETag: etag, 'Cache-Control': 'no-cache', Vary: 'Accept-Encoding' };
  if (request.headers['if-none-match']?.includes(etag)) {
    response.writeHead(304, headers).end();
    return;
  }
  const found = compressed.find(([encoding]) => request.headers['accept-encoding']?.includes(encoding));
  const encoding = found && { 'Content-Encoding': found[0] };
  send(response, 200, found?.[1] ?? content, { ...headers, 'Content-Type': type, ...encoding });
}

export function contentTypeOf(fileName: string): string {
  const type = mime.getType(fileName) ?? 'application/octet-stream';
  return type.startsWith('text/') ? `${type}; charset=utf-8` : type;
}

const notFound = () => new Refusal(404, 'There is no such file.');

/** No segment may begin with a dot, which keeps out both the way up and hidden files. */
function locate(staticDir: string, path: string): string {
  const segments = (path === '/' ? 'index.html' : path).split(/[/\\]/);
  if (segments.some((segment) => segment.startsWith('.'))) throw notFound();
  return join(staticDir, ...segments);
}

async function load(path: string): Promise<StaticFile> {
  const stats = await stat(path).catch(() => undefined);
  if (!stats?.isFile()) throw notFound();
  const version = `${stats.mtimeMs} ${stats.size}`;
  const cached = cache.get(path);
  if (cached?.version === version) return cached;

  const content = await readFile(path);
  const type = contentTypeOf(path);
  const etag = `W/"${createHash('sha256').update(content).digest('base64url')}"`;
  const compressed: StaticFile['compressed'] = [];
  // Both, as browsers take Brotli over plain HTTP from their own machine only.
  if (COMPRESSIBLE.test(type)) compressed.push(['br', await brotli(content)], ['gzip', await promisify(gzip)(content)]);
  const file = { version, etag, type, content, compressed };
  cache.set(path, file);
  return file;
}
