/*
 * Tests the two age reports and the monthly transaction report on seeded books. The reports answer
 * in two steps, keys first and rows for a batch of keys after, and a helper does both for the
 * month. The cases check which bills, payments and journals a filter lets through, and that the
 * parts add up to the whole.
 */
import { expect, test } from 'vitest';
import type { Data } from '../../src/models';
import { inCents } from '../../src/models/money/rounding';
import { day } from '../frame/clock';
import { bookPayment } from '../ledger/money';
import type { TestClient } from '../test/client';
import { startWithBooks } from '../test/ledger';

/**
 * Switches on every kind of row, so that a test sees only the effect of the filter it adds.
 */
const EVERYTHING = {
  report_transaction_month_services: true,
  report_transaction_month_services_scheme: true,
  report_transaction_month_services_private: true,
  report_transaction_month_payments: true,
  report_transaction_month_journals: true,
  report_transaction_month_era: true,
};

/**
 * Filters go with the opening call alone; after that each key is fetched by a request of its own.
 * Promise.all keeps the order of the keys, and an opening answer that is no array counts as no
 * rows.
 */
async function month(client: TestClient, query: Data<'ReportTransactionMonth'> = {}) {
  const ask = (more: typeof query) => client.get('ReportTransactionMonth', more);
  const keys = (await ask({ ...EVERYTHING, ...query, report_transaction_month_ctx_data: true }))
    .report_transaction_month_ctx_data;
  const batches = (Array.isArray(keys) ? keys : []).map((key) => ask({ report_transaction_month_ctx_data: [key] }));
  return (await Promise.all(batches)).flatMap((answer) => answer.report_transaction_month_bill ?? []);
}

test('the analysis keeps to its debtor and to the buckets asked for', async () => {
  const { admin, seeded } = await startWithBooks();
  // The paid and the reversed bill are here to stay out: no query below may list them, as nothing
  // is open on them.
  const names = ['processed', 'responsePendingLongAgo', 'openPrivate', 'paidToday', 'reversed'] as const;
  async function listed(query: Data<'ReportAgeAnalysis'>) {
    const opened = await admin.get('ReportAgeAnalysis', { ...query, report_age_analysis_ctx_data: true });
    return names.filter((name) => String(opened.report_age_analysis_ctx_data).includes(seeded(name).bill_uuid));
  }
  // Without the account flag the scheme is the debtor, so the open private bill is missing here,
  // though it is current. With the flag, further down, the two change places.
  expect(await listed({ report_age_analysis_is_current: true })).toEqual(['processed']);
  // Both buckets are asked for at once, so the test doesn't depend on which of them holds the old
  // bill.
  expect(await listed({ report_age_analysis_is_30: true, report_age_analysis_is_60: true })).toEqual([
    'responsePendingLongAgo',
  ]);
  expect(await listed({ report_age_analysis_is_current: true, report_age_analysis_account: true })).toEqual([
    'openPrivate',
  ]);
});

test('the doctors’ months add up to the practice’s', async () => {
  const { db, admin, clerk } = await startWithBooks();
  const sql = 'SELECT practice_contact_id FROM doctor_contacts WHERE practice_id = ? ORDER BY 1';
  // The first doctor is skipped because SELF stands for that one below; the rest are the
  // colleagues.
  const [, ...colleagues] = db.prepare<[number], number>(sql).pluck().all(clerk.practiceId);
  async function centsOf(report_transaction_month_practice_contact_id?: (string | number)[]) {
    const rows = await month(admin, { report_transaction_month_practice_contact_id });
    // Each kind of row has its total in a field of its own, so the first one present is that row's
    // amount.
    const totals = rows.map(
      (row) => row.bill_total ?? row.pay_total ?? row.era_total ?? row.journal_journal?.journal_total,
    );
    // Added up in whole cents, as sums of decimal amounts could differ in their last digits and
    // fail the comparison.
    return totals.reduce<number>((cents, total) => cents + inCents(total), 0);
  }
  const [own, others] = [await centsOf(['SELF']), await centsOf(colleagues)];
  // Both parts must be above zero, or the sum would also hold if a filter let nothing through or
  // everything went to one doctor.
  expect([own > 0, others > 0, own + others]).toEqual([true, true, await centsOf()]);
});

test('an administrator narrows the claims and their money, and leaves the private bills', async () => {
  const { admin, seeded } = await startWithBooks();
  const scheme = seeded('processed').cover?.membership;
  const rows = await month(admin, { report_transaction_month_scheme: [scheme?.medical_scheme_admin_id ?? 0] });
  // Claims, payments and remittances name the administrator in different fields. A private bill
  // has none of them and gives undefined, which the set below therefore has to contain.
  const payers = rows.map(
    (row) =>
      row.bill_medical_scheme?.medical_scheme_admin ??
      row.pay_medical_scheme?.medical_scheme_admin_name ??
      row.era_medical_scheme_admin,
  );
  expect(new Set(payers)).toEqual(new Set([scheme?.medical_scheme_admin, undefined]));
  expect(rows.map((row) => row.bill_id)).toContain(seeded('openPrivate').bill_id);
});

test('bills and payments each go by the date asked for, and a payment’s write-offs are a row for each bill', async () => {
  const { admin, clerk, seeded } = await startWithBooks();
  const bills = [seeded('backDated'), seeded('openPrivate')];
  const dated = seeded('backDated').bill_meta_dos;
  // Pays 100 cents on the first line of each bill and writes off 100 cents on one and 200 on the
  // other, so that the two journal rows can be told apart.
  const lines = bills.map((bill, i) => ({ lineId: bill.lines[0]?.id ?? 0, paid: 100, journal: 100 * (i + 1) }));
  // Booked now but dated on the day of the back-dated bill, so both the bill and the payment have
  // two dates to go by.
  const payId = bookPayment(clerk, { dated, reference: 'LATE', method: 'Cash', journalType: 'Discount', lines });
  async function found(more: Data<'ReportTransactionMonth'>) {
    const thatDay = { report_transaction_month_start_date: dated, report_transaction_month_end_date: dated };
    const rows = await month(admin, { ...thatDay, ...more });
    return [rows.some((row) => row.bill_id === bills[0]?.bill_id), rows.some((row) => row.pay_id === payId)];
  }
  // Each flag moves only its own kind to the earlier date. With the first, that day holds the bill
  // and not the payment; with the second it is the other way round.
  expect(await found({ report_transaction_month_dos: true })).toEqual([true, false]);
  expect(await found({ report_transaction_month_pay_dos: true })).toEqual([false, true]);

  const journals = (await month(admin, { report_transaction_month_start_date: day(clerk.at) })).filter(
    (row) => row.journal_id,
  );
  // One payment gives two journal rows, in the order of its lines, with totals of 1 and 2 for the
  // 100 and 200 cents.
  expect(journals.map((row) => [row.journal_bill?.bill_id, row.journal_journal?.journal_total])).toEqual(
    bills.map((bill, i) => [bill.bill_id, i + 1]),
  );
});

test('a location or a doctor narrows the reports to their bills', async () => {
  const { server, admin, seeded } = await startWithBooks();
  const { bill_uuid } = seeded('processed');
  // Takes the bill's own location, and the doctor with the highest id of all practices, who is
  // expected to have no part in this bill.
  const own = server.db
    .prepare<[string], { location: number; doctor: number }>(
      `SELECT pos_id AS location, (SELECT max(practice_contact_id) FROM doctor_contacts) AS doctor
      FROM bills WHERE bill_uuid = ?`,
    )
    .get(bill_uuid);
  async function listing(location?: number, doctor?: number) {
    const answers = await Promise.all([
      admin.get('ReportAgeAnalysis', {
        report_age_analysis_is_current: true,
        report_age_analysis_ctx_data: true,
        report_age_analysis_location_id: location,
        report_age_analysis_practice_contact_id: doctor,
      }),
      admin.get('ReportTransactionAge', {
        report_transaction_age_ctx_data: true,
        report_transaction_age_location_id: location,
        report_transaction_age_practice_contact_id: doctor,
      }),
      admin.get('ReportTransactionMonth', {
        ...EVERYTHING,
        report_transaction_month_ctx_data: true,
        report_transaction_month_location_id: location ? [location] : [],
        report_transaction_month_practice_contact_id: doctor ? [doctor] : [],
      }),
    ]);
    // The three answers carry their keys in different fields, so the uuid is looked for in the
    // whole text of each.
    return answers.map((answer) => JSON.stringify(answer).includes(bill_uuid));
  }
  expect(await listing(own?.location)).toEqual([true, true, true]);
  // The next id is another location than the bill's, so all three reports must drop it.
  expect(await listing(Number(own?.location) + 1)).toEqual([false, false, false]);
  expect(await listing(undefined, own?.doctor)).toEqual([false, false, false]);
});
