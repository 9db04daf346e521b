import { randomBytes } from 'node:crypto';
import type { IncomingMessage } from 'node:http';
import { allowedFileTypes } from '../../src/models/core/fileTypes';
import { timestamp } from '../frame/clock';
import { insert } from '../frame/database';
import type { Feature } from '../frame/feature';
import { type Exchange, MEGABYTE, Refusal, readBody, send, sendJson } from '../frame/http';
import { contentTypeOf } from '../frame/staticFiles';

export const MAX_UPLOAD_SIZE = 32 * MEGABYTE;

/**
 * The file server. Uploads come without credentials, so a file belongs to nobody until an account records it, and its
 * location, which cannot be guessed, is the key to it. Contents live in the database: no given name becomes a path.
 */
export const uploads: Feature = {
  tables: [
    // Both ids are null until an account records the file.
    `CREATE TABLE uploads (
      document_location TEXT PRIMARY KEY,
      document_name TEXT NOT NULL,
      document_size INTEGER NOT NULL,
      document_timestamp TEXT NOT NULL,
      account_id INTEGER REFERENCES accounts,
      person_id INTEGER REFERENCES persons,
      content BLOB NOT NULL
    ) STRICT;
    CREATE INDEX uploads_by_account ON uploads (account_id)`,
  ],
  routes: [
    { method: 'POST', path: /^\/api\/Document$/, serve: upload },
    { method: 'GET', path: /^\/documents\//, serve: download },
  ],
};

/** Stores all the files of the form or none, and answers one entry for each under `document_document`. */
async function upload({ request, response, db }: Exchange): Promise<void> {
  const files = await Promise.all((await readFiles(request)).map(toUpload));
  db.transaction(() => {
    for (const file of files) insert(db, 'uploads', file);
  })();
  sendJson(response, { document_document: files.map(({ content, ...document }) => document) });
}

async function readFiles(request: IncomingMessage): Promise<File[]> {
  const body = await readBody(request, 'multipart/form-data', MAX_UPLOAD_SIZE);
  const headers = { 'Content-Type': request.headers['content-type'] ?? '' };
  const form = await new Response(body, { headers }).formData().catch(() => {
    throw new Refusal(400, 'The upload is not a well-formed multipart form.');
  });
  const files = [...form.values()].filter((part) => typeof part !== 'string');
  if (files.length === 0) throw new Refusal(400, 'The upload holds no file.');
  return files;
}

async function toUpload(file: File) {
  const name = file.name.replace(/^.*[/\\]/s, '');
  const type = name.match(/\.([^.]+)$/)?.[1]?.toLowerCase() ?? '';
  if (!allowedFileTypes.includes(type)) throw new Refusal(415, `The type of the file "${name}" is not supported.`);
  // Only characters that need no encoding, because the client puts the location into an address as it is.
  const plainName = name.replace(/[^\w.-]+/g, '_').slice(-100);
  return {
    document_location: `documents/${randomBytes(16).toString('hex')}/${plainName}`,
    document_name: name,
    document_size: file.size,
    document_timestamp: timestamp(),
    content: Buffer.from(await file.arrayBuffer()),
  };
}

function download({ response, path, db }: Exchange): void {
  const content = db
    .prepare<[string], Buffer>('SELECT content FROM uploads WHERE document_location = ?')
    .pluck()
    .get(path.slice(1));
  if (!content) throw new Refusal(404, 'There is no such document.');
  const type = contentTypeOf(path);
  // The sandbox runs no script and has an origin of its own. Browsers will not show a PDF in one, and isolate it anyway.
  const sandbox = type === 'application/pdf' ? {} : { 'Content-Security-Policy': 'sandbox' };
  send(response, 200, content, { 'Content-Type': type, 'Referrer-Policy': 'no-referrer', ...sandbox });
}
