import type { Database } from './database';
import { Refusal } from './http';

/** The client takes a shorter page for the last one. */
export const PAGE_SIZE = 10;

/** One page of a query, which must order its rows completely. `offset` is the record's `_current_ctx`. */
export function readPage<Row>(db: Database, sql: string, offset = 0, ...parameters: unknown[]): Row[] {
  if (offset < 0) throw new Refusal(400, 'A page cannot begin before the first row.');
  return db.prepare<unknown[], Row>(`${sql} LIMIT ${PAGE_SIZE} OFFSET ?`).all(...parameters, offset);
}
