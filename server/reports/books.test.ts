/*
 * Checks the financial status and the user log against books that each test starts afresh. The
 * status tests ask for periods counted in days back from today and verify that the totals add up
 * and split as they should. The log tests page through all entries with `logOf` and shorten them
 * with `inShort` to compare them as text. The log runs oldest first, which lets a test cut off
 * what was there before its own posts.
 */
import { expect, test } from 'vitest';
import type { Data } from '../../src/models';
import { inCents } from '../../src/models/money/rounding';
import type { Action } from '../../src/models/reports/books';
import { day, daysAgo } from '../frame/clock';
import { bookJournal } from '../ledger/money';
import { accountRow, child, NDLOVUS } from '../test/accounts';
import type { TestClient } from '../test/client';
import { startWithBooks } from '../test/ledger';

/**
 * Counts both ends in days before today, so the larger number comes first: 100 and 10 ask for the
 * period from 100 days ago up to and including 10 days ago.
 */
const status = (client: TestClient, start: number, end: number, more?: Data<'ReportFinancialStatus'>) =>
  client.get('ReportFinancialStatus', {
    report_financial_status_start_date: day(daysAgo(start)),
    report_financial_status_end_date: day(daysAgo(end)),
    ...more,
  });

async function logOf(client: TestClient, start = 0): Promise<Action[]> {
  const period = { report_user_log_start_date: day(daysAgo(start)), report_user_log_end_date: day() };
  const opened = await client.get('ReportUserLog', { ...period, report_user_log_ctx_data: true });
  // Here the opening answer holds a number of entries, not keys. A missing number becomes 0, and
  // then no page is asked for.
  const count = Number(opened.report_user_log_ctx_data) || 0;
  // Each page is named by the offset of its first entry: 23 entries are fetched from 0, 10 and 20.
  const pages = Array.from({ length: Math.ceil(count / 10) }, (_, page) =>
    client.get('ReportUserLog', { ...period, report_user_log_ctx_data: count, report_user_log_current_ctx: page * 10 }),
  );
  const entries = (await Promise.all(pages)).flatMap((page) => page.report_user_log_log ?? []);
  // Fails if pages overlap or leave a gap that changes the number of entries.
  expect(entries).toHaveLength(count);
  return entries;
}

/**
 * `join` writes a missing part as an empty string, and `trim` removes the space that it leaves at
 * the end, as in "add mc_person".
 */
const inShort = ({ action_type, action_child, action_action }: Action) =>
  [action_type?.action_type_name, action_child?.meta_type_name, action_action?.action_description].join(' ').trim();

test('a closing balance is the opening one, plus billed, less paid and journals, and opens the next day', async () => {
  const { admin } = await startWithBooks();
  // The second period starts on the day after the first one ends. Only then must its opening
  // balance equal the closing one before it.
  const [period, next] = await Promise.all([status(admin, 100, 10), status(admin, 9, 0)]);
  const cents = (name: string) =>
    inCents(new Map(Object.entries(period)).get(`report_financial_status_${name}`)?.toString());
  expect(cents('closing_balance')).toBe(
    cents('opening_balance') + cents('bill_total') - cents('pay_total') - cents('journal_total'),
  );
  expect(next.report_financial_status_opening_balance).toBe(period.report_financial_status_closing_balance);
  for (const [total, ...parts] of [
    ['bill', 'bill_scheme', 'bill_patient'],
    ['pay', 'pay_era', 'pay_scheme', 'pay_patient'],
    ['journal', 'journal_writeoff', 'journal_credit'],
  ]) {
    const amounts = parts.map((part) => cents(`${part}_total`));
    // The parts must add up to their total, and none may be zero, since an empty part would leave
    // its share of the split untested.
    expect([amounts.reduce((sum, part) => sum + part), amounts.includes(0)]).toEqual([cents(`${total}_total`), false]);
  }
});

test('only a bad debt is a write-off, and a location narrows the status', async () => {
  const { admin, clerk, seeded } = await startWithBooks();
  const lineId = Number(seeded('openPrivate').lines[0]?.id);
  // Both journals fall on today, the only day asked for below. The 110 cents come back as a
  // write-off of 1.1, and the 220 cents as a credit of 2.2.
  bookJournal(clerk, { type: 'Bad Debt', lines: [{ lineId, journal: 110 }] });
  bookJournal(clerk, { type: 'Correction', lines: [{ lineId, journal: 220 }] });
  expect(await status(admin, 0, 0)).toMatchObject({
    report_financial_status_journal_writeoff_total: 1.1,
    report_financial_status_journal_credit_total: 2.2,
  });
  const [whole, part] = await Promise.all([
    status(admin, 30, 0),
    status(admin, 30, 0, { report_financial_status_location_id: 2 }),
  ]);
  expect(part.report_financial_status_bill_total).toBeLessThan(Number(whole.report_financial_status_bill_total));
});

test('the log begins with the books, oldest first', async () => {
  const { admin, seeded } = await startWithBooks();
  const entries = await logOf(admin, 400);
  const times = entries.map((entry) => entry.action_action?.action_timestamp);
  // `toSorted` returns a copy, so the original order is still there to compare with.
  expect(times).toEqual(times.toSorted());
  expect(entries.map(inShort)).toEqual(
    expect.arrayContaining(['add mc_bill', 'add mc_pay', 'add mc_journal', 'delete mc_bill', 'do mc_bill Archived.']),
  );
  const isOpenPrivate = (entry: Action) => entry.action_child?.bill_uuid === seeded('openPrivate').bill_uuid;
  expect(entries.filter(isOpenPrivate)).toHaveLength(1);
});

test('a post is logged once for each thing that it touches, and a refused one not at all', async () => {
  const { admin, captured, db } = await startWithBooks();
  // Taken before the first post, so that `slice` can later drop exactly the older entries.
  const before = (await logOf(admin)).length;

  const patient_new_account = { account_uuid: 'NEW1' };
  // The same child twice makes the first post fail. The second post sends just one of them under
  // the same account, and only that one may show in the log.
  const twins = [accountRow(child('Lesedi')), accountRow(child('Lesedi'))];
  await expect(
    admin.post('PatientNew', { patient_new_account, patient_new_account_dependent: twins }),
  ).rejects.toThrow();
  await admin.post('PatientNew', { patient_new_account, patient_new_account_dependent: twins.slice(1) });
  await admin.post('AccountStatusNew', {
    account_status_new_account_uuid: 'NEW1',
    account_status_new_status: 'inactive',
  });
  await admin.post('BillNew', captured('Themba'));
  await admin.post('CacheNew', { cache_new_type: 'bill', cache_new_blob: captured('Themba') });
  await admin.post('PosNew', { pos_new_pos: { pos_location: 'Annex' } });
  const document_location = 'documents/1/biopsy.pdf';
  // Puts the upload in place directly, so the post of the document has a location to refer to.
  db.prepare(`INSERT INTO uploads VALUES (?, 'biopsy.pdf', 0, '', NULL, NULL, x'')`).run(document_location);
  await admin.post('DocumentNew', {
    document_new_account: { account_account: { account_uuid: NDLOVUS } },
    document_new_document: [{ document_location }],
  });
  // Not a post, and so nobody's action.
  db.prepare(`UPDATE persons SET person_last_name = 'Other'  WHERE person_first_name = 'Themba'`).run();

  const entries = (await logOf(admin)).slice(before);
  // The new patient gives two entries, one for the account and one for the person. The refused
  // post and the direct update of `persons` give none.
  expect(entries.map(inShort)).toEqual([
    'add mc_account',
    'add mc_person',
    'edit mc_account Inactivated.',
    'add mc_bill',
    'add mc_cache',
    'add mc_pos Annex',
    'add mc_document',
  ]);
  expect(new Set(entries.map((entry) => entry.action_person?.person_last_name))).toEqual(new Set(['Mokoena']));
  expect(JSON.stringify(entries)).not.toMatch(/biopsy|J06/);
});
