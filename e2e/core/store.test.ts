/*
 * Uses the client's Store directly in the page, without a screen, once beforeEach has logged in.
 * Records are built from their fields and handed to set or get, whose callbacks are turned into
 * promises. addLocation gives null for a stored write and the error text for a refused one.
 */
import type { Page } from '@playwright/test';
import { expect, test } from '../fixtures';
import { logIn, type Scope, watchRequests } from '../steps';

/** Adds a location and answers the error text. */
const addLocation = (page: Page, pos_location: string) =>
  page.evaluate(
    (fields) =>
      new Promise((done) => {
        const record = (window as Scope).Store.PosNew(fields);
        record.set(record, done);
      }),
    { pos_new_pos: { pos_location } },
  );

test.beforeEach(({ page }) => logIn(page));

test('a field with "&", "=", "#" and "+" travels whole, both ways', async ({ page }) => {
  // Unescaped, "&" and "=" would split the value, "#" would cut it off and "+" would come back as
  // a space.
  const name = 'Smith & Jones = #1 + 50% é';
  await addLocation(page, name);
  const found = await page.evaluate(
    () =>
      new Promise((done) => {
        const query = (window as Scope).Store.Pos();
        query.get(query, (_, answer) => done(answer?.pos_result?.map(({ pos_location }) => pos_location)));
      }),
  );
  expect(found).toContain(name);
});

test('the same write twice is refused by the client and sent once', async ({ page }) => {
  const requests = watchRequests(page);
  // The calls run one after the other, so the second is refused although the first has long been
  // answered.
  expect([await addLocation(page, 'same'), await addLocation(page, 'same')]).toEqual([
    null,
    'duplicate server request',
  ]);
  expect(requests.filter((request) => request === 'POST PosNew')).toHaveLength(1);
});

test('a write that the server refused can be sent again at once', async ({ page, context }) => {
  const cookies = await context.cookies();
  // Without cookies the server refuses the write. As it is known not to be stored, the identical
  // write must pass once the cookies are back.
  await context.clearCookies();
  expect(await addLocation(page, 'same')).toMatch(/^error - server : .+ - error$/);
  await context.addCookies(cookies);
  expect(await addLocation(page, 'same')).toBeNull();
});
