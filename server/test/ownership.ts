/** Which rows are a practice's: those that refer to it, or to one of its rows. The foreign keys tell, so no table is forgotten. */
import type { Database } from '../frame/database';

/** For each table, the SQL condition that its row `row` is the practice's. */
function ownership(db: Database, practiceId: number): [table: string, isOwn: (row: string) => string][] {
  const keysOf = db.prepare<[string], { from: string; table: string }>('SELECT * FROM pragma_foreign_key_list(?)');
  const known = new Map([['practices', String(practiceId)]]);

  function idsOf(table: string): string {
    const read = () =>
      db
        .prepare(`SELECT rowid FROM ${table} WHERE ${isOwn(table, table)}`)
        .pluck()
        .all();
    const ids = known.get(table) ?? read().join();
    known.set(table, ids);
    return ids;
  }

  function isOwn(table: string, row: string): string {
    if (table === 'practices') return `${row}.practice_id = ${practiceId}`;
    const keys = keysOf.all(table).filter((key) => key.table !== table);
    return keys.map((key) => `${row}.${key.from} IN (${idsOf(key.table)})`).join(' OR ') || 'false';
  }

  const tables = db.prepare<[], string>(`SELECT name FROM pragma_table_list WHERE strict`).pluck().all();
  return tables.map((table) => [table, (row) => isOwn(table, row)]);
}

/** Leaves the database as if the practice had never been. */
export function erasePractice(db: Database, practiceId: number): void {
  const deletions = ownership(db, practiceId).map(([table, isOwn]) => `DELETE FROM ${table} WHERE ${isOwn(table)};`);
  db.exec(`BEGIN; PRAGMA defer_foreign_keys = ON; ${deletions.join('')} COMMIT`);
}

const ROWS_OF_EVENT = { INSERT: ['new'], UPDATE: ['old', 'new'], DELETE: ['old'] };

/** Gives the function that names the tables in which a row of the practice was written since it was last called. */
export function watchPractice(db: Database, practiceId: number): () => string[] {
  // Without the pragma, a row that is replaced goes unnoticed.
  db.exec('PRAGMA recursive_triggers = ON; CREATE TEMP TABLE written (name TEXT)');
  for (const [table, isOwn] of ownership(db, practiceId)) {
    for (const [event, rows] of Object.entries(ROWS_OF_EVENT)) {
      db.exec(`CREATE TEMP TRIGGER "watch ${event} ${table}" AFTER ${event} ON ${table}
        WHEN ${rows.map(isOwn).join(' OR ')} BEGIN INSERT INTO written VALUES ('${table}'); END`);
    }
  }
  const take = db.prepare<[], string>('DELETE FROM written RETURNING name').pluck();
  return () => [...new Set(take.all())];
}
