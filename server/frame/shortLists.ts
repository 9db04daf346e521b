/** What locations, doctor contacts and appointment statuses share: rows are added, and later made inactive. */
import type { Id } from '../../src/models';
import type { Context } from './feature';
import { Refusal } from './http';

const MAX_NAME_LENGTH = 100;

/** The trimmed text. `what` begins the reason for which an empty or overlong one is refused. */
export function requiredName(text: string | undefined, what: string): string {
  const name = text?.trim();
  if (!name) throw new Refusal(422, `${what} is required.`);
  if (name.length > MAX_NAME_LENGTH) throw new Refusal(422, `${what} may have ${MAX_NAME_LENGTH} characters at most.`);
  return name;
}

export const isSameName = (a = '', b = ''): boolean => a.localeCompare(b, 'en', { sensitivity: 'accent' }) === 0;

export interface ShortList {
  table: string;
  /** Begins the names of its id and active columns. */
  prefix: string;
  /** What users call one row. */
  noun: string;
}

/** The row stays, because bills and appointments go on naming it. */
export function deactivate(
  { table, prefix, noun }: ShortList,
  { id, active }: { id?: Id; active?: boolean },
  { db, practiceId }: Context,
): void {
  if (active !== false) throw new Refusal(422, `This ${noun} can be removed, but not changed.`);
  const update = db.prepare(`UPDATE ${table} SET ${prefix}_active = 0 WHERE ${prefix}_id = ? AND practice_id = ?`);
  if (update.run(id ?? null, practiceId).changes === 0) throw new Refusal(404, `The practice has no such ${noun}.`);
}
