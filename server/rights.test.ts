import { readdirSync } from 'node:fs';
import { basename, join } from 'node:path';
import { expect, onTestFinished, test, vi } from 'vitest';
import { bookWhatIsDue } from './claims/pretendedSchemes';
import type { Database } from './frame/database';
import { GENERAL_PRACTICE } from './seed/practices';
import { privilegeCatalogue } from './seed/privileges';
import { allFeatures } from './server';
import { type Belongings, furnish } from './test/belongings';
import { TestClient } from './test/client';
import { erasePractice, watchPractice } from './test/ownership';
import { type Right, type Row, rightsTable } from './test/rightsTable';
import { startTestServer, tempFolder } from './test/server';

type Server = Awaited<ReturnType<typeof startTestServer>>;

const FLAGS: Right[] = ['user_admin', 'app_permission_is_qov_king', 'app_permission_is_qov_admin'];
const ALL_RIGHTS = [...FLAGS, ...Object.values(privilegeCatalogue).map(([name, action]): Right => `${name} ${action}`)];

/** The uuids and file keys that a post makes up. */
const RANDOM = /\b[\da-f]{32}\b|\b([\da-f]{8}(-[\da-f]{4}){3}-)?[\da-f]{12}\b/g;

function grantOnly(db: Database, userId: number, rights: Right[]): void {
  db.exec(`UPDATE users SET ${FLAGS.map((flag) => `${flag} = ${rights.includes(flag)}`)} WHERE user_id = ${userId};
    DELETE FROM user_privileges WHERE user_id = ${userId};
    INSERT INTO user_privileges SELECT ${userId}, privilege_id FROM privileges
      WHERE privilege_name || ' ' || privilege_action IN ('${rights.join("', '")}')`);
}

/** Sends a row's request as a copy of the browser, and then undoes it, so that each finds the same database. */
function senderTo({ db, url, settings }: Server) {
  const takeWritten = watchPractice(db, GENERAL_PRACTICE);
  const sent = () => readdirSync(settings.dataDir, { recursive: true }).length;
  // The server would change how it waits for the disk, which cannot be done inside a transaction.
  vi.spyOn(db, 'pragma').mockReturnValue(undefined);

  return async (row: Row, { cookie, session }: TestClient, ids: Belongings, rights?: Right[]) => {
    db.exec(`BEGIN; ${row.given ?? ''}`);
    if (rights) grantOnly(db, ids.user, rights);
    takeWritten();
    const sentBefore = sent();
    const { answer, refusal }: { answer?: unknown; refusal?: string } = await row
      .send(Object.assign(new TestClient(url), { cookie, session }), ids)
      .then(
        (answer) => ({ answer }),
        ({ message }) => ({ refusal: message }),
      );
    const written = takeWritten().filter((table) => table !== 'usage');
    db.exec('ROLLBACK');
    return { answer, refusal, written, mailed: sent() > sentBefore };
  };
}

/** Whether an answer holds more than an echo of the request, and what it would say of no data at all. */
function hasContent(answer: unknown, record: object): boolean {
  const isEcho = (name: string, value: unknown) => JSON.stringify(Reflect.get(record, name)) === JSON.stringify(value);
  const isFilled = (value: unknown) =>
    typeof value === 'object' ? Object.keys(value ?? {}).length : value !== 0 && value !== '';
  return Object.entries(answer ?? {}).some(
    ([name, value]) => !/_(token|vat_percent|cons|bank_detail)$/.test(name) && !isEcho(name, value) && isFilled(value),
  );
}

/** The other practice's own ids with each single one replaced that the request names, and with all of them. */
function mixtures(row: Row, own: Belongings, foreign: Belongings): [label: string, ids: Belongings][] {
  const named = new Set<string>();
  row.record(new Proxy(own, { get: (ids, name: string) => named.add(name) && Reflect.get(ids, name) }));
  const singles = [...named].map((name): [string, Belongings] => [
    name,
    { ...own, [name]: Reflect.get(foreign, name) },
  ]);
  return named.size === 1 ? singles : [...singles, ['all', foreign]];
}

test('every handler and every file route has a row', () => {
  const hasRow = (method: string, fits: (target: string) => boolean) =>
    rightsTable.some((row) => row.method === method && fits(row.target));
  const missing = allFeatures.flatMap(({ handlers = [], routes = [] }) => [
    ...handlers.filter(({ method, type }) => !hasRow(method, (target) => target === type)),
    ...routes.filter(({ method, path }) => !hasRow(method, (target) => path.test(target))),
  ]);
  expect(missing).toEqual([]);
});

/**
 * What the other practice is told is held against a twin server, on which the first practice has never been: a count,
 * a sum or the wording of a refusal gives as much away as a name does.
 */
test('a visitor, a user without the right and the other practice get and change nothing', async () => {
  const server = await startTestServer();
  const [admin, dentist, visitor] = [await server.as('admin'), await server.as('otherPractice'), server.visitor()];
  // The other practice's rows come last, so that new ids are the same on both servers.
  const first = await furnish(server.db, admin, 'admin');
  const other = await furnish(server.db, dentist, 'otherPractice');
  const found: Belongings = { ...first, password: other.password, fileKey: other.fileKey, upload: first.document };

  // The clock stands still, at a moment when the family checks have been answered.
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 5_000 });
  onTestFinished(() => void vi.useRealTimers());
  bookWhatIsDue(server.db);
  const dataDir = tempFolder();
  await server.db.backup(join(dataDir, basename(server.db.name)));
  const twin = await startTestServer({ dataDir });
  erasePractice(twin.db, GENERAL_PRACTICE);
  const [send, sendToTwin] = [senderTo(server), senderTo(twin)];

  for (const row of rightsTable) {
    const check = (value: unknown, who: string) => expect.soft(value, `${row.method} ${row.target}, ${who}`);
    const needs = row.needs === 'nothing' ? [] : row.needs;

    async function checkStranger(client: TestClient, ids: Belongings, who: string) {
      const [real, alone] = await Promise.all([send(row, client, ids), sendToTwin(row, client, ids)]);
      const shown = (outcome: object) =>
        JSON.stringify(outcome, null, 1).replace(RANDOM, row.method === 'GET' ? '$&' : '');
      check(shown(real), who).toBe(shown({ ...alone, written: [] }));
      check(real.refusal ?? '', who).not.toMatch(/^500/);
      return real.refusal;
    }

    const rightful = await send(row, admin, first, needs);
    const didWork = row.writes
      ? rightful.written.length > 0 || rightful.mailed
      : hasContent(rightful.answer, row.record(first));
    check({ ...rightful, didWork }, 'with just its rights').toMatchObject({ refusal: undefined, didWork: true });

    for (const right of needs) {
      const outcome = await send(
        row,
        admin,
        first,
        ALL_RIGHTS.filter((held) => held !== right),
      );
      check(outcome, `without ${right}`).toMatchObject({
        refusal: expect.stringMatching(/^403/),
        written: [],
        mailed: false,
      });
    }

    const ofVisitor = await checkStranger(visitor, found, 'by a visitor');
    if (row.needs !== 'nothing') check(ofVisitor, 'by a visitor').toMatch(/^401/);

    const withOwnIds = await checkStranger(dentist, other, 'by the other practice with its own ids');
    if (!needs.includes('app_permission_is_qov_king')) check(withOwnIds, 'by the other practice').toBeUndefined();
    for (const [label, ids] of mixtures(row, other, found)) {
      await checkStranger(dentist, ids, `by the other practice with foreign ids: ${label}`);
    }
  }
}, 120_000);
