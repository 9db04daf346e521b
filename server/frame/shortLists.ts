/** What locations, doctors, statuses, adjustments and templates share: rows are added, and later made inactive. */
import type { Id } from '../../src/models';
import type { Context } from './feature';
import { Refusal } from './http';

interface ShortList {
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
