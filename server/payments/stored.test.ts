/*
 * Checks stored payments, journals, financial movements and drafts through the posts and reads
 * that a client makes. Each test calls startWithBooks for its own clients, database and seeded
 * bills, and calling seeded again reads a bill's present state. Ledger figures are in cents while
 * posted and returned amounts are in whole units, so fromCents and inCents stand wherever the two
 * meet. Bills read before a post serve twice: as the state to return to after a deletion, and as
 * outdated shares that the server must refuse.
 */
import { expect, test } from 'vitest';
import type { Data } from '../../src/models';
import { fromCents, inCents } from '../../src/models/money/rounding';
import { day, daysAgo } from '../frame/clock';
import { totalOf } from '../ledger/documents';
import { bookPayment } from '../ledger/money';
import { paymentOf } from '../ledger/moneyShapes';
import type { LedgerBill } from '../ledger/reader';
import { startWithBooks } from '../test/ledger';

/**
 * The cache flag brings drafts into the list; the handler heeds it only when no account is given.
 */
const TODAY = { pay_list_start_date: day(), pay_list_end_date: day(), pay_list_cache: true };

/**
 * Open shares of the bill's first line, in units as a form would post them. A bill without lines
 * gives zeros.
 */
const firstLine = ({ lines: [line] }: LedgerBill) => ({
  id: line?.id ?? 0,
  scheme: fromCents(line?.figures.open.scheme ?? 0),
  patient: fromCents(line?.figures.open.patient ?? 0),
});

/**
 * Puts the whole amount on the bill's first line and sends that line's open shares as they stood
 * in the bill passed in. A bill read earlier therefore makes an outdated journal.
 */
function journalOn(bill: LedgerBill, amount: number, changes: Data<'JournalItem'> = {}): Data<'JournalAdd'> {
  const { id, scheme, patient } = firstLine(bill);
  const line = { journal_item_id: id, journal_item_scheme_liable: scheme, journal_item_patient_liable: patient };
  // The changes are spread last in the line, so a test can break one field while the journal's
  // total keeps the amount.
  return {
    journal_add_journal: { journal_total: amount },
    journal_add_bill: { bill_bill: { bill_uuid: bill.bill_uuid } },
    journal_add_meta: { journal_meta_type: 'Other - Goodwill', journal_meta_dos: day() },
    journal_add_allocate: [{ ...line, journal_item_total: amount, ...changes }],
  };
}

test("the log pages through the days' payments, and gives each draft its own uuid", async () => {
  const { admin, db } = await startWithBooks();
  // Plants a wrong uuid inside every blob, so the test passes only if the row's own uuid overrides
  // the one in the blob.
  db.exec(`UPDATE drafts SET cache_blob = json_set(cache_blob, '$.pay_new_cache_uuid', 'older')`);
  const { pay_list_results: rows = [] } = await admin.get('PayList', TODAY);
  const drafts = db.prepare(`SELECT cache_uuid FROM drafts WHERE cache_type = 'pay'`).pluck().all();
  expect(rows.flatMap((row) => row.pay_new_cache_uuid ?? []).toSorted()).toEqual(drafts.toSorted());
  // Only one of the day's rows has a payment method, as the drafts have none under pay_meta.
  expect(rows.flatMap((row) => row.pay_meta?.pay_meta_method ?? [])).toEqual(['Debit Card']);

  const year = { pay_list_start_date: day(daysAgo(300)), pay_list_end_date: day() };
  // The second value is an offset in rows, not a page number.
  const pages = await Promise.all([0, 10].map((at) => admin.get('PayList', { ...year, pay_list_current_ctx: at })));
  const ids = pages.flatMap((page) => page.pay_list_results?.map((row) => row.pay_id));
  expect(ids.length).toBeGreaterThan(10);
  // A first page of more than ten rows would repeat some at offset 10. Distinct ids, more than ten
  // in all, thus show that the second page follows on from the first.
  expect(new Set(ids).size).toBe(ids.length);
});

test('a short payment over two accounts is found by each of its marks, and its shares add up', async () => {
  const { admin, db, seeded } = await startWithBooks();
  const bill = seeded('paidByScheme');
  const found = async (search: Data<'PaymentSearch'>) =>
    (await admin.get('PaymentSearch', search)).payment_search_results ?? [];
  const [payment = {}] = await found({ payment_search_payment_ref: 'marula44' });
  // The bill's charge is in cents and has to be converted before the other account's 350 units are
  // added.
  const total = 350 + fromCents(bill.charged);
  expect(payment.pay_pay).toMatchObject({ pay_total: total, pay_scheme_liable: total, pay_patient_liable: 0 });
  expect(payment.pay_account_uuid).toHaveLength(2);
  expect(payment.pay_person).toBeUndefined();
  // Passing a bill id narrows the payment to its share on that bill. That share is the full
  // charge, which leaves the 350 for the other account.
  expect(inCents(paymentOf(db, Number(payment.pay_id), [bill.bill_id]).pay_total)).toBe(bill.charged);

  for (const search of [
    { payment_search_bill_ref: String(bill.bill_number) },
    { payment_search_account_ref: payment.pay_account_uuid?.[1]?.split('@')[1] },
    { payment_search_criteria: 'kabelo mabena' },
  ]) {
    // Other payments may match the same claim, account or name, so the payment need only be among
    // those found.
    expect(await found(search)).toContainEqual(payment);
  }
  // A percent sign must not act as the SQL wildcard, which would match every reference.
  expect(await found({ payment_search_payment_ref: '%' })).toEqual([]);
});

test('deleting a payment takes its journal with it, once', async () => {
  const { admin, clerk, db, seeded } = await startWithBooks();
  const bill = seeded('openPrivate');
  // Cents: 20000 and 4000 come back below as 200 and 40. The line had 540 open, so 540 - 200 - 40
  // leaves the patient 300.
  const lines = [{ lineId: firstLine(bill).id, paid: 20000, journal: 4000 }];
  const id = bookPayment(clerk, { dated: day(), reference: 'A', method: 'Cash', journalType: 'Discount', lines });
  const uuid = paymentOf(db, id).pay_pay?.pay_uuid;
  expect((await admin.get('PayItemList', { pay_item_list_pay_uuid: uuid })).pay_item_list_results).toMatchObject([
    { bill_item_pay_total: 200, bill_item_journal_total: 40, bill_item_patient_liable: 300 },
  ]);

  // The second deletion must neither fail nor give the amounts back again, which the comparison of
  // figures below would show.
  for (const _ of [1, 2]) await admin.post('PayDelete', { pay_delete_pay_uuid: uuid });
  expect(seeded('openPrivate').figures).toEqual(bill.figures);
  const search = { journal_search_claim_number: String(bill.bill_number) };
  expect((await admin.get('JournalSearch', search)).journal_search_results).toEqual([]);
});

test("a payment's write-offs are found under the claim and the account that each is on", async () => {
  const { admin, clerk, seeded } = await startWithBooks();
  const bills = [seeded('openPrivate'), seeded('uncovered')];
  // The write-offs differ, 100 cents on the first bill and 200 on the second, so a journal listed
  // under the wrong claim would show by its total.
  const lines = bills.map((bill, i) => ({ lineId: firstLine(bill).id, paid: 100, journal: 100 * (i + 1) }));
  bookPayment(clerk, { dated: day(), reference: 'A', method: 'Cash', journalType: 'Discount', lines });
  for (const [i, { bill_number: bill_id }] of bills.entries()) {
    const found = await admin.get('JournalSearch', { journal_search_claim_number: String(bill_id) });
    // Matching against an array also fixes its length, so the other bill's write-off must be
    // absent.
    expect(found.journal_search_results).toMatchObject([
      { journal_bill: { bill_id }, journal_journal: { journal_total: i + 1 } },
    ]);
  }
});

test('a journal is booked once, is found with its type, and gives the amount back when deleted', async () => {
  const { admin, seeded } = await startWithBooks();
  const bill = seeded('openPrivate');
  const { journal_add_journal: stored } = await admin.post('JournalAdd', journalOn(bill, 40.1));
  expect(stored).toEqual({ journal_add_id: expect.any(Number), journal_total: 40.1 });
  // The same bill object still holds the shares from before the first journal, which is how the
  // server notices the repeat.
  await expect(admin.post('JournalAdd', journalOn(bill, 40.1))).rejects.toThrow('has changed since it was read');
  // 54000 cents were open, and the journal of 40.10 took 4010.
  expect(totalOf(seeded('openPrivate').figures.open)).toBe(49990);

  const { journal_search_results: found } = await admin.get('JournalSearch', { journal_search_criteria: 'goodwill' });
  expect(found).toMatchObject([
    { journal_journal: { journal_total: 40.1 }, journal_bill: { bill_id: bill.bill_number } },
  ]);
  await admin.post('JournalDelete', { journal_delete_journal_uuid: found?.[0]?.journal_journal?.journal_uuid });
  expect(seeded('openPrivate').figures).toEqual(bill.figures);
});

test('a journal that does not hold together is refused whole', async () => {
  const { admin, seeded } = await startWithBooks();
  const bill = seeded('openPrivate');
  // Each case breaks one rule: a line one cent short of the total, one cent more than the 540
  // open, a negative amount, a line of another bill, and no type.
  for (const [journal, refusal] of [
    [journalOn(bill, 40, { journal_item_total: 39.99 }), 'not the sum of its lines'],
    [journalOn(bill, 540.01), 'more than is open'],
    [journalOn(bill, -1), 'negative'],
    [journalOn(bill, 40, { journal_item_id: firstLine(seeded('uncovered')).id }), 'no such line'],
    [{ ...journalOn(bill, 40), journal_add_meta: {} }, 'needs a journal type'],
  ] as const) {
    await expect(admin.post('JournalAdd', journal)).rejects.toThrow(refusal);
  }
  expect(seeded('openPrivate').figures).toEqual(bill.figures);
});

test("a movement keeps a line's sum, and is not made on shares that have changed", async () => {
  const { admin, seeded } = await startWithBooks();
  const bill = seeded('processed');
  const { id, scheme, patient } = firstLine(bill);
  // Scheme and patient were read once, so every call claims the same starting shares, even after a
  // movement has changed them.
  const move = (pay_item_total_scheme: number, pay_item_total_patient: number) =>
    admin.post('FinancialMovementAdd', {
      financial_movement_add_claims: { bill_uuid: bill.bill_uuid },
      financial_movement_add_allocate: [
        {
          pay_item_id: id,
          pay_item_scheme_liable: scheme,
          pay_item_patient_liable: patient,
          pay_item_total_scheme,
          pay_item_total_patient,
        },
      ],
    });
  await expect(move(0, scheme + patient - 0.01)).rejects.toThrow('another sum');
  await move(10, scheme + patient - 10);
  expect(firstLine(seeded('processed')).scheme).toBe(10);
  // The sum is right this time; only the starting shares are out of date, since the scheme's share
  // is now 10.
  await expect(move(0, scheme + patient)).rejects.toThrow('has changed since it was read');
});

test('drafts in bulk are stored all or none, and once', async () => {
  const { admin, seeded } = await startWithBooks();
  // Drafts are the rows without a pay_id, which only a booked payment has.
  const drafts = async () => ((await admin.get('PayList', TODAY)).pay_list_results ?? []).filter((row) => !row.pay_id);
  const all = (await drafts()).reverse();
  // A missing unallocated amount counts as fully allocated, because Number(undefined) is NaN and
  // so falsy.
  const full = all.filter((draft) => !Number(draft.pay_new_pay?.pay_unallocated));

  await expect(admin.post('BulkSubmit', { bulk_submit_pay: all })).rejects.toThrow('not the sum of its lines');
  // One unbalanced draft holds back the other two as well: all three remain, and the bill below is
  // still open.
  expect(await drafts()).toHaveLength(3);
  expect(seeded('uncovered').figures.open.patient).toBeGreaterThan(0);

  expect((await admin.post('BulkSubmit', { bulk_submit_pay: full })).bulk_submit_pay).toHaveLength(2);
  expect(await drafts()).toHaveLength(1);
  expect(seeded('uncovered').figures.open.patient).toBe(0);
  // Stored drafts are gone from the list, so posting them again must not book the payments twice.
  await expect(admin.post('BulkSubmit', { bulk_submit_pay: full })).rejects.toThrow('submitted or discarded already');
});
