/*
 * Keeps records as JSON for the types without handlers of their own. keeperOf builds a reading and
 * a saving handler for one type. Saving adds a row each time, and reading searches the practice's
 * rows from the newest back.
 */
import { SESSION_PRACTICE, type TypeName } from '../../src/models';
import { insert } from '../frame/database';
import { type Context, type Feature, type Handler, onGet, onPost } from '../frame/feature';
import { Refusal } from '../frame/http';

export const keptRecords: Feature = {
  tables: {
    kept_records: `CREATE TABLE kept_records (
      kept_record_id INTEGER PRIMARY KEY,
      practice_id INTEGER NOT NULL REFERENCES practices,
      type TEXT NOT NULL,
      record TEXT NOT NULL
    ) STRICT;
    CREATE INDEX kept_records_by_type ON kept_records (practice_id, type)`,
  },
};

/** The handlers of a record type that has none of its own. */
export function keeperOf(type: TypeName): Handler[] {
  // The record found is spread last and wins over the query; if there is none, the query comes
  // back as it was.
  return [
    onGet(type, 'login', (query, context) => ({ ...query, ...findLatest(type, query, context) })),
    onPost(type, 'login', (record, { db, practiceId }) => {
      // Keeping it without the password would answer "done" to a change that was not made.
      if (holdsPassword(record)) throw new Refusal(422, `${type} holds a password, and this server does not keep it.`);
      insert(db, 'kept_records', { practice_id: practiceId, type, record: JSON.stringify(record) });
      return record;
    }),
  ];
}

/** The practice's latest record that has every plain value of the query. */
function findLatest(type: TypeName, query: object, { db, practiceId }: Context): object | undefined {
  // Nested values are not compared, and neither is SESSION_PRACTICE, since the SQL already limits
  // the rows to the practice.
  const wanted = Object.entries(query).filter(([, value]) => typeof value !== 'object' && value !== SESSION_PRACTICE);
  const newestFirst = db
    .prepare<[number, string], string>(
      'SELECT record FROM kept_records WHERE practice_id = ? AND type = ? ORDER BY kept_record_id DESC',
    )
    .pluck();
  // Rows are read and parsed one at a time, and the loop ends at the first match.
  for (const json of newestFirst.iterate(practiceId, type)) {
    const record: Record<string, unknown> = JSON.parse(json);
    // The comparison is strict: 1 does not match "1". With nothing wanted, the newest record
    // matches.
    if (wanted.every(([name, value]) => record[name] === value)) return record;
  }
  return undefined;
}

function holdsPassword(value: unknown): boolean {
  if (typeof value !== 'object' || value === null) return false;
  // Goes down through objects and arrays, so a password inside a list is found too. An empty text
  // does not count, but null does.
  return Object.entries(value).some(
    ([name, member]) => (/password/i.test(name) && member !== '') || holdsPassword(member),
  );
}
