/*
 * Checks how the database file is chosen, set up and kept, by starting servers again and again on
 * one data folder. A throwaway feature with a single table stands for a change of version, and a
 * child process that is killed outright stands for a crash. What a later server finds in the
 * folder decides each test.
 */
import { fork } from 'node:child_process';
import { once } from 'node:events';
import { expect, onTestFinished, test } from 'vitest';
import { allFeatures } from '../server';
import { TestClient } from '../test/client';
import { startTestServer, tempFolder } from '../test/server';
import { insert } from './database';
import type { Feature } from './feature';

/**
 * The column name is part of the table's SQL, and the file is named by a hash of that SQL, so
 * another column means another database file.
 */
const jottings = (column: string): Feature => ({
  tables: [`CREATE TABLE jottings (${column})`],
  seed: (db) => insert(db, 'jottings', { [column]: 'seeded' }),
});

/** Adds a jotting, and gives all that are there then. */
async function jot(dataDir: string, feature: Feature): Promise<unknown[]> {
  const server = await startTestServer({ dataDir }, [...allFeatures, feature]);
  server.db.exec("INSERT INTO jottings VALUES ('written')");
  const all = server.db.prepare('SELECT * FROM jottings').pluck().all();
  await server.close();
  return all;
}

// The third start finds the first file again: it is not seeded twice, and the row written at the
// first start is still there.
test('a version with other tables begins with fresh data, and leaves the earlier data for its own', async () => {
  const dataDir = tempFolder();
  expect(await jot(dataDir, jottings('note'))).toEqual(['seeded', 'written']);
  expect(await jot(dataDir, jottings('remark'))).toEqual(['seeded', 'written']);
  expect(await jot(dataDir, jottings('note'))).toEqual(['seeded', 'written', 'written']);
});

// Tables and seed share one transaction, so the failure leaves an empty schema, which the next
// start takes as not yet set up. Only the seed differs here, so both starts open the same file.
test('a set-up that fails is undone whole, and done anew at the next start', async () => {
  const dataDir = tempFolder();
  const seed = () => {
    throw new Error('The seed is not ready.');
  };
  await expect(jot(dataDir, { ...jottings('note'), seed })).rejects.toThrow('The seed is not ready.');
  expect(await jot(dataDir, jottings('note'))).toEqual(['seeded', 'written']);
});

test('a server killed amid writes has lost nothing that it answered', async () => {
  const dataDir = tempFolder();
  const child = fork(new URL('../test/child.ts', import.meta.url), [dataDir], { execArgv: ['--import', 'tsx'] });
  onTestFinished(() => void child.kill('SIGKILL'));
  // Listening starts before the kill, so the exit cannot slip by unnoticed.
  const exited = once(child, 'exit');
  const [url] = await once(child, 'message');
  const before = new TestClient(url);
  await before.login('admin');

  const answered: string[] = [];
  async function writeUntilKilled(): Promise<never> {
    for (;;) {
      const pos_location = crypto.randomUUID().slice(0, 13);
      await before.post('PosNew', { pos_new_pos: { pos_location } });
      // `push` gives the new length, which is exactly 100 only once, so a single writer sends the
      // kill while others may still be waiting for answers.
      if (answered.push(pos_location) === 100) child.kill('SIGKILL');
    }
  }
  // Each writer loops until the dead server makes its post reject, and `allSettled` takes those
  // rejections as the normal end.
  await Promise.allSettled(Array.from({ length: 8 }, writeUntilKilled));
  expect(answered.length).toBeGreaterThanOrEqual(100);
  expect(await exited).toEqual([null, 'SIGKILL']);

  const after = (await startTestServer({ dataDir })).visitor();
  // The old cookie still works, so the login itself has to have survived in the database.
  after.cookie = before.cookie;
  const { pos_result = [] } = await after.get('Pos');
  // Extra locations are allowed: a write may have been committed just before the kill without its
  // answer getting out.
  expect(pos_result.map(({ pos_location }) => pos_location)).toEqual(expect.arrayContaining(answered));
});
