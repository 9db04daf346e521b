import type { Page } from '@playwright/test';
import { expect, test } from '../fixtures';
import { logIn, type Scope, watchRequests } from '../steps';

/** Posts a memo and answers the error text. */
const writeMemo = (page: Page, memo_memo: string) =>
  page.evaluate(
    (fields) =>
      new Promise((done) => {
        const memo = (window as Scope).Store.Memo(fields);
        memo.set(memo, done);
      }),
    { memo_memo },
  );

test.beforeEach(({ page }) => logIn(page));

test('a field with "&", "=", "#" and "+" travels whole, both ways', async ({ page }) => {
  const memo_memo = 'Smith & Jones = #1 + 50% é';
  await writeMemo(page, memo_memo);
  const found = await page.evaluate(
    (fields) =>
      new Promise((done) => {
        const query = (window as Scope).Store.Memo(fields);
        query.get(query, (error, memo) => done(error ?? memo?.memo_memo));
      }),
    { memo_memo },
  );
  expect(found).toBe(memo_memo);
});

test('the same write twice is refused by the client and sent once', async ({ page }) => {
  const requests = watchRequests(page);
  expect([await writeMemo(page, 'same'), await writeMemo(page, 'same')]).toEqual([null, 'duplicate server request']);
  expect(requests.filter((request) => request === 'POST Memo')).toHaveLength(1);
});

test('a write that the server refused can be sent again at once', async ({ page, context }) => {
  const cookies = await context.cookies();
  await context.clearCookies();
  expect(await writeMemo(page, 'same')).toMatch(/^error - server : .+ - error$/);
  await context.addCookies(cookies);
  expect(await writeMemo(page, 'same')).toBeNull();
});
