import { fork } from 'node:child_process';
import { once } from 'node:events';
import { expect, onTestFinished, test } from 'vitest';
import { allFeatures } from '../server';
import { TestClient } from '../test/client';
import { startTestServer, tempFolder } from '../test/server';
import { insert } from './database';
import type { Feature } from './feature';

const noting = (note: string): Feature['seeds'] => ({ [`note ${note}`]: (db) => insert(db, 'jottings', { note }) });
const first: Feature = { tables: { jottings: 'CREATE TABLE jottings (note TEXT)' }, seeds: noting('first') };

async function notesAfterStart(dataDir: string, ...features: Feature[]): Promise<unknown[]> {
  const server = await startTestServer({ dataDir }, [...allFeatures, ...features]);
  const notes = server.db.prepare('SELECT note FROM jottings').pluck().all();
  await server.close();
  return notes;
}

test('an earlier data folder gains what later features bring, once, and in the order of their needs', async () => {
  const dataDir = tempFolder();
  const second: Feature = { seeds: noting('second') };
  const third: Feature = { needs: [second], seeds: noting('third') };
  expect(await notesAfterStart(dataDir, first)).toEqual(['first']);
  expect(await notesAfterStart(dataDir, third, second, first)).toEqual(['first', 'second', 'third']);
  expect(await notesAfterStart(dataDir, third, second, first)).toEqual(['first', 'second', 'third']);
});

test('a data folder with a step that no feature has any more is left as it is, and the start says so', async () => {
  const dataDir = tempFolder();
  await notesAfterStart(dataDir, first);
  await expect(
    notesAfterStart(dataDir, { tables: { 'newer jottings': 'CREATE TABLE jottings (note)' } }),
  ).rejects.toThrow(`The data in ${dataDir} is from another version`);
  expect(await notesAfterStart(dataDir, first)).toEqual(['first']);
});

test('a set-up that fails is undone whole', async () => {
  const dataDir = tempFolder();
  await expect(notesAfterStart(dataDir, first, { seeds: noting('first') })).rejects.toThrow(
    'Two features have a seed note first.',
  );
  expect(await notesAfterStart(dataDir, first)).toEqual(['first']);
});

test('a server killed amid writes has lost nothing that it answered', async () => {
  const dataDir = tempFolder();
  const child = fork(new URL('../test/child.ts', import.meta.url), [dataDir], { execArgv: ['--import', 'tsx'] });
  onTestFinished(() => void child.kill('SIGKILL'));
  const exited = once(child, 'exit');
  const [url] = await once(child, 'message');
  const before = new TestClient(url);
  await before.login('admin');

  const answered: string[] = [];
  async function writeUntilKilled(): Promise<never> {
    for (;;) {
      const pos_location = crypto.randomUUID().slice(0, 13);
      await before.post('PosNew', { pos_new_pos: { pos_location } });
      if (answered.push(pos_location) === 100) child.kill('SIGKILL');
    }
  }
  await Promise.allSettled(Array.from({ length: 8 }, writeUntilKilled));
  expect(answered.length).toBeGreaterThanOrEqual(100);
  expect(await exited).toEqual([null, 'SIGKILL']);

  const after = (await startTestServer({ dataDir })).visitor();
  after.cookie = before.cookie;
  const { pos_result = [] } = await after.get('Pos');
  expect(pos_result.map(({ pos_location }) => pos_location)).toEqual(expect.arrayContaining(answered));
});
