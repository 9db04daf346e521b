/*
 * Runs the day summary and the account statement through a test client and compares their rows
 * with the ledger behind them. Both reports answer in two steps: an opening request with `true` as
 * context returns keys, and further requests trade batches of those keys for rows. The helpers
 * `daySummary` and `statement` hide these steps, so a test sees one flat list of rows. Each test
 * starts its own books, so what it books or deletes does not reach the next. Rows hold amounts in
 * currency units while the booking helpers take cents, and `sum` bridges the two.
 */
import { expect, test } from 'vitest';
import type { Data } from '../../src/models';
import { inCents } from '../../src/models/money/rounding';
import { day } from '../frame/clock';
import { setBillDeleted } from '../ledger/marks';
import { bookPayment, bookRemittance } from '../ledger/money';
import { accountOfBill } from '../ledger/shapes';
import type { TestClient } from '../test/client';
import { startWithBooks } from '../test/ledger';

/**
 * Converts each amount before adding, so the total is in whole cents and free of floating point
 * drift: 1.1 and 2.2 give 330.
 */
const sum = (amounts: (number | string | undefined)[]) =>
  amounts.reduce<number>((cents, amount) => cents + inCents(amount), 0);

/** The keys of an opening answer, ten at a time. */
function batchesOf(context: string[] | true | 'true' | undefined): string[][] {
  // An opening answer that matched nothing holds `true` instead of a list. It becomes no keys, so
  // no batch is asked for.
  const keys = Array.isArray(context) ? context : [];
  // Rounds up so that a last, shorter batch is kept: 23 keys give batches of 10, 10 and 3.
  return Array.from({ length: Math.ceil(keys.length / 10) }, (_, batch) => keys.slice(batch * 10, batch * 10 + 10));
}

const CLAIMS = {
  report_day_summary_is_claims: true,
  report_day_is_scheme_claims: true,
  report_day_is_private_claims: true,
};
const PAYMENTS = {
  report_day_is_era_payments: true,
  report_day_is_scheme_payments: true,
  report_day_is_private_payments: true,
};

/**
 * Repeats the whole query with every batch, because the keys of this report hold no scope and the
 * server picks the accepted kinds of key by the claims switch.
 */
async function daySummary(client: TestClient, query: Data<'ReportDaySummary'>) {
  const ask = (keys: string[] | true) =>
    client.get('ReportDaySummary', { ...query, report_day_summary_ctx_data: keys });
  const batches = batchesOf((await ask(true)).report_day_summary_ctx_data);
  // The batches run side by side, but `Promise.all` returns them in the order asked, so the rows
  // follow the order of the keys.
  const answers = await Promise.all(batches.map(ask));
  return {
    keys: batches.flat(),
    bills: answers.flatMap((answer) => answer.report_day_summary_bill ?? []),
    payments: answers.flatMap((answer) => answer.report_day_summary_pay ?? []),
    remittances: answers.flatMap((answer) => answer.report_day_summary_era_pay ?? []),
  };
}

/**
 * Unlike the day summary, the batches here send only the switches and the keys. Whatever narrows
 * the statement to an account or a dependant must therefore travel inside the keys.
 */
async function statement(client: TestClient, query: Data<'ReportAccountStatement'>) {
  const switches = { report_account_statement_include_payments: true, report_account_statement_include_journals: true };
  const opened = await client.get('ReportAccountStatement', {
    ...switches,
    ...query,
    report_account_statement_ctx_data: true,
  });
  const answers = await Promise.all(
    batchesOf(opened.report_account_statement_ctx_data).map((keys) =>
      client.get('ReportAccountStatement', { ...switches, report_account_statement_ctx_data: keys }),
    ),
  );
  return answers.flatMap((answer) => answer.report_account_statement_bill ?? []);
}

test('the day summary holds what counts in the ledger, and a period includes its last day', async () => {
  const { db, admin, clerk, seeded } = await startWithBooks();
  // Takes the absolute value because payments and remittances are entered with the opposite sign
  // to bills.
  const booked = db
    .prepare<unknown[], number>(
      'SELECT abs(sum(scheme_cents + patient_cents)) FROM counted_entries WHERE practice_id = ? AND kind = ?',
    )
    .pluck();
  const { bills } = await daySummary(admin, CLAIMS);
  const { payments, remittances } = await daySummary(admin, PAYMENTS);
  // The order of these sums must match the list of kinds below. Neither query names a date, so the
  // sums are held against everything counted for the practice.
  expect([
    sum(bills.map((row) => row.bill_bill?.bill_total)),
    sum(payments.map((row) => row.pay_pay?.pay_total)),
    sum(remittances.map((row) => row.era_era?.era_total)),
  ]).toEqual(['bill', 'payment', 'remittance'].map((kind) => booked.get(clerk.practiceId, kind)));

  const bill = seeded('openPrivate');
  // The first ten characters of the timestamp are its day. With that day as both start and end,
  // the bill is found only if the end day counts in full.
  const captured = bill.bill_timestamp.slice(0, 10);
  const thatDay = { ...CLAIMS, report_day_summary_start_date: captured, report_day_summary_end_date: captured };
  expect((await daySummary(admin, thatDay)).keys).toContain(`BIL${bill.bill_uuid}`);
  setBillDeleted(clerk, bill, true);
  expect((await daySummary(admin, thatDay)).keys).not.toContain(`BIL${bill.bill_uuid}`);
});

test('the payments of a day summary take no key of a bill, which needs another right', async () => {
  const { admin, seeded } = await startWithBooks();
  const report_day_summary_ctx_data = [`BIL${seeded('processed').bill_uuid}`];
  // Without the claims switch the server accepts only payment and remittance keys, so `readKey`
  // refuses the prefix BIL with a 400.
  await expect(admin.get('ReportDaySummary', { ...PAYMENTS, report_day_summary_ctx_data })).rejects.toThrow('400');
});

test('a remittance has one key, and a row for each account with that account’s part', async () => {
  const { admin, clerk, seeded } = await startWithBooks();
  const bills = [seeded('processed'), seeded('twelveLines')];
  // Pays 1000 cents on the first bill and 2000 on the second, so the rows below must show 10 and
  // 20, and neither the 30 of the whole remittance.
  const lines = bills.map((bill, i) => ({ lineId: bill.lines[0]?.id ?? 0, paid: 1000 * (i + 1) }));
  const era_id = bookRemittance(clerk, Number(bills[0]?.cover?.membership.medical_scheme_admin_id), lines);
  const { keys, remittances } = await daySummary(admin, { ...PAYMENTS, report_day_summary_start_date: day(clerk.at) });
  const rows = remittances.filter((row) => row.era_id === era_id);
  expect(rows.map((row) => [row.era_total, row.era_era?.era_total, row.era_bill_uuid])).toEqual(
    bills.map((bill, i) => [10 * (i + 1), 10 * (i + 1), [String(bill.bill_number)]]),
  );
  // Two rows share the one key, since the server groups entries by document before it makes keys.
  expect(keys.filter((key) => key === `ERA${rows[0]?.era_uuid}`)).toHaveLength(1);
});

test('a doctor narrows bills and money alike', async () => {
  const { db, admin } = await startWithBooks();
  const sql = `SELECT practice_contact_id FROM doctor_contacts WHERE practice_contact_doctor_last_name = 'Moosa'`;
  const doctor = {
    report_day_summary_practice_contact_id: Number(db.prepare(sql).pluck().get()),
    report_day_summary_detailed: true,
  };
  const { bills } = await daySummary(admin, { ...CLAIMS, ...doctor });
  const { payments, remittances } = await daySummary(admin, { ...PAYMENTS, ...doctor });
  // Guards against a scope that is ignored: the sums below could agree for the whole practice too.
  expect(bills.length).toBeLessThan((await daySummary(admin, CLAIMS)).bills.length);
  // Holds only if each payment is cut down to its lines on this doctor's bills. One that also paid
  // another doctor's bill would otherwise count too much.
  expect(sum([...payments.map((row) => row.pay_total), ...remittances.map((row) => row.era_total)])).toBe(
    sum(bills.map((row) => row.bill_bill?.bill_paid_total)),
  );
});

test('a statement shows of a scheme’s payment only its own account, or its own dependant', async () => {
  const { db, admin, seeded } = await startWithBooks();
  const bill = seeded('partlyPaidClaim');
  const account = { report_account_statement_account_uuid: accountOfBill(db, bill).account_uuid };
  const shared = async (more: Data<'ReportAccountStatement'>) =>
    (await statement(admin, { ...account, ...more })).find((row) => row.pay_meta?.pay_meta_pay_uuid === 'MARULA4471');

  const own = await shared({ report_account_statement_dependent_person_id: bill.person_id });
  // The row's total, the payment's total and its lines must agree: 350 in units, and 35,000 once
  // `sum` has turned the lines into cents.
  expect([
    own?.pay_total,
    own?.pay_pay?.pay_total,
    sum(own?.pay_item?.map((line) => line.bill_item_pay_total) ?? []),
  ]).toEqual([350, 350, 35_000]);
  // Searches the whole row as text, so the name is caught in any nested field.
  expect(JSON.stringify(await shared({}))).not.toContain('Solomon');
  expect(
    await shared({ report_account_statement_dependent_person_id: seeded('twelveLines').person_id }),
  ).toBeUndefined();
});

test('"outstanding" leaves out settled bills with their money, and changes no amount', async () => {
  const { db, admin, clerk, seeded } = await startWithBooks();
  const [settled, open] = [seeded('recentPrivate'), seeded('partlyPaidPrivate')];
  // One payment settles every line of the first bill and pays 100 cents on the second. It thus
  // belongs to a settled and an open bill at once, and must stay in the outstanding statement.
  const lines = [
    ...settled.lines.map(({ id, figures }) => ({ lineId: id, paid: figures.open.patient })),
    { lineId: open.lines[0]?.id ?? 0, paid: 100 },
  ];
  bookPayment(clerk, { dated: day(), reference: 'BOTH', method: 'Cash', lines });
  const account = { report_account_statement_account_uuid: accountOfBill(db, open).account_uuid };
  const all = await statement(admin, account);
  const outstanding = await statement(admin, { ...account, report_account_statement_outstanding: true });

  const owes = (row: (typeof all)[number]) => sum([row.bill_scheme_liable, row.bill_patient_liable]) > 0;
  expect(outstanding.filter((row) => row.bill_id)).toEqual(all.filter(owes));
  // The rows must be equal in full, so the shared payment keeps the amount it shows in the
  // complete statement, though one of its bills has dropped out.
  expect(all).toEqual(expect.arrayContaining(outstanding));
  expect(outstanding.flatMap((row) => row.pay_meta?.pay_meta_pay_uuid ?? [])).toEqual([
    `REC${open.bill_number}`,
    'BOTH',
  ]);
  expect([all, outstanding].map((rows) => rows.filter((row) => row.journal_id).length)).toEqual([2, 0]);
});
