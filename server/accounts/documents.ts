import { randomBytes } from 'node:crypto';
import type { IncomingMessage } from 'node:http';
import { DocumentRow } from '../../src/models/accounts/tabs';
import { allowedFileTypes } from '../../src/models/core/fileTypes';
import { timestamp } from '../frame/clock';
import { fromRow, insert } from '../frame/database';
import { type Feature, onGet, onPost } from '../frame/feature';
import { type Exchange, MEGABYTE, Refusal, readBody, send, sendJson } from '../frame/http';
import { contentTypeOf } from '../frame/staticFiles';
import { accountIdOf, accountIdOfHeader, placeOf } from './accounts';
import { personOf } from './persons';

export const MAX_UPLOAD_SIZE = 32 * MEGABYTE;

/**
 * The file server. Uploads come without credentials, so a file belongs to nobody until an account records it, and its
 * location, which cannot be guessed, is the key to it. Contents live in the database: no given name becomes a path.
 */
export const documents: Feature = {
  tables: {
    // The three ids are null until an account records the file. The usage report counts documents by the first.
    uploads: `CREATE TABLE uploads (
      document_location TEXT PRIMARY KEY,
      document_name TEXT NOT NULL,
      document_size INTEGER NOT NULL,
      document_timestamp TEXT NOT NULL,
      practice_id INTEGER REFERENCES practices,
      account_id INTEGER REFERENCES accounts,
      person_id INTEGER REFERENCES persons,
      content BLOB NOT NULL
    ) STRICT;
    CREATE INDEX uploads_by_practice ON uploads (practice_id);
    CREATE INDEX uploads_by_account ON uploads (account_id)`,
  },
  handlers: [
    onGet('DocumentList', 'edition', (query, context) => {
      const rows = context.db
        .prepare<[number], { person_id: number | null }>(
          `SELECT document_location, document_name, document_size, document_timestamp, person_id
          FROM uploads WHERE account_id = ? ORDER BY rowid DESC`,
        )
        .all(accountIdOf(query.document_list_account_uuid, context))
        .map((row) => ({
          ...fromRow(DocumentRow, row),
          document_person: row.person_id ? personOf(context.db, row.person_id) : undefined,
        }));
      return { ...query, document_list_result: rows };
    }),

    onPost('DocumentNew', 'edition', (record, context) => {
      const { document_new_document: files = [], document_new_person: owner } = record;
      const accountId = accountIdOfHeader(record.document_new_account?.account_account, context);
      const personId = owner === undefined ? null : placeOf(owner, context, accountId).person_id;
      const claim = context.db.prepare(
        'UPDATE uploads SET practice_id = ?, account_id = ?, person_id = ? WHERE document_location = ? AND account_id IS NULL',
      );
      const isClaimed = (file: DocumentRow) =>
        claim.run(context.practiceId, accountId, personId, file.document_location).changes > 0;
      if (files.length === 0 || !files.every(isClaimed))
        throw new Refusal(404, 'There is no such upload, or it has been recorded already.');
      return { document_new_document: files };
    }),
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
