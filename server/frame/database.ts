import { createHash } from 'node:crypto';
import { mkdirSync } from 'node:fs';
import { join } from 'node:path';
import Sqlite from 'better-sqlite3';
import type { Id } from '../../src/models';
import { type Declaration, fieldsOf, type Values } from '../../src/models/fields';
import type { ServerSettings } from '../settings';

export type Database = Sqlite.Database;

/** What a feature keeps in the database. */
export interface Schema {
  /** SQL: each a table with its indexes, a view or a trigger. All of them run before any seed. */
  tables?: string[];
  /** The features whose demonstration data must be there before this one's. */
  needs?: Schema[];
  /** Adds the demonstration data. */
  seed?: (db: Database, settings: ServerSettings) => void;
}

/** Every commit is on the disk before it returns, and so before its request is answered. */
const DURABLE = 'synchronous = FULL';

/**
 * Opens the data folder's database, or makes it with fresh demonstration data. The file is named by its tables: a
 * version with others makes its own, and leaves this one as it is.
 */
export function openDatabase(settings: ServerSettings, features: Schema[]): Database {
  // Sorted, the triggers come after every table.
  const tables = features
    .flatMap(({ tables = [] }) => tables)
    .sort()
    .join(';');
  const version = createHash('sha256').update(tables).digest('hex').slice(0, 8);
  mkdirSync(settings.dataDir, { recursive: true, mode: 0o700 });
  const db = new Sqlite(join(settings.dataDir, `orbenta-${version}.sqlite`));
  try {
    db.pragma('journal_mode = WAL');
    db.pragma(DURABLE);
    db.pragma('foreign_keys = ON');
    // SQLite's own `lower` knows only A to Z.
    db.function('lower_all', { deterministic: true }, (text) => (text === null ? null : String(text).toLowerCase()));
    const setUp = db.transaction(() => {
      if (db.prepare('SELECT 1 FROM sqlite_schema').get()) return;
      db.exec(tables);
      for (const { seed } of inOrderOfNeed(features)) seed?.(db, settings);
    });
    setUp.immediate();
    return db;
  } catch (error) {
    db.close();
    throw error;
  }
}

function inOrderOfNeed(features: Schema[], ordered = new Set<Schema>()): Set<Schema> {
  for (const feature of features) {
    if (ordered.has(feature)) continue;
    inOrderOfNeed(feature.needs ?? [], ordered);
    ordered.add(feature);
  }
  return ordered;
}

/** For bookkeeping that nobody was promised: a power cut may lose the write, but nothing waits for the disk. */
export function withoutWaitingForDisk(db: Database, write: () => void): void {
  db.pragma('synchronous = NORMAL');
  try {
    write();
  } finally {
    db.pragma(DURABLE);
  }
}

const quoted = (name: string) => `"${name.replaceAll('"', '""')}"`;

const statements = new WeakMap<Database, Map<string, Sqlite.Statement<unknown[], never>>>();

/** For what runs by the thousand: preparing a statement takes longer than running it. `pluck` and `raw` stay set. */
export function preparedOnce<Row = unknown>(db: Database, sql: string): Sqlite.Statement<unknown[], Row> {
  const known = statements.get(db) ?? new Map<string, Sqlite.Statement<unknown[], never>>();
  const statement = known.get(sql) ?? db.prepare<unknown[], never>(sql);
  statements.set(db, known.set(sql, statement));
  return statement;
}

type Columns = Record<string, string | number | boolean | Buffer | null | undefined>;

const stored = (value: Columns[string]) => (typeof value === 'boolean' ? Number(value) : value);

/** Adds a row and gives its id. Flags are stored as 0 and 1, and an unset value leaves the column to its default. */
export function insert(db: Database, table: string, row: Columns): number {
  const entries = Object.entries(row).filter(([, value]) => value !== undefined);
  const columns = entries.map(([column]) => quoted(column));
  const values = entries.map(([, value]) => stored(value));
  const sql = `INSERT INTO ${quoted(table)} (${columns.join()}) VALUES (${columns.map(() => '?').join()})`;
  return Number(preparedOnce(db, sql).run(values).lastInsertRowid);
}

/** Sets columns of one row; an unset value empties its column. The id must be known to be the caller's practice's. */
export function update(db: Database, table: string, id: Id, columns: Columns): void {
  const assignments = Object.keys(columns).map((column) => `${quoted(column)} = ?`);
  const sql = `UPDATE ${quoted(table)} SET ${assignments.join()} WHERE rowid = ?`;
  preparedOnce(db, sql).run(Object.values(columns).map(stored), id);
}

/** The declared fields of a row whose columns are named after them, with real flags and without the nulls. */
export function fromRow<D extends Declaration>(declaration: D, row: unknown): Values<D> {
  const columns = row as Record<string, unknown>;
  const entries = fieldsOf(declaration)
    .filter(([name]) => columns[name] != null)
    .map(([name, { kind }]) => [name, kind === 'flag' ? Boolean(columns[name]) : columns[name]]);
  return Object.fromEntries(entries);
}
