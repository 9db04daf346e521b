/*
 * Checks that the claims list, the tracker's totals and the list of unanswered bills agree with
 * the ledger and with one another. The list is gathered page by page and serves as the reference:
 * its count and amounts must equal the sums of the tracker's reports over the same period and
 * doctor. The seeded names tell which bills must appear and which must not.
 */
import { expect, test } from 'vitest';
import type { Data } from '../../src/models';
import { PENDING_STATES } from '../../src/models/claims/tracker';
import { inCents } from '../../src/models/money/rounding';
import { day, daysAgo } from '../frame/clock';
import { demoLogins } from '../seed/logins';
import type { TestClient } from '../test/client';
import { startWithBooks } from '../test/ledger';

const [start, end] = [`${day(daysAgo(200))} 00:00:00`, `${day()} 23:59:59`];
/**
 * Gives 0 for an empty list.
 */
const total = (numbers: number[]) => numbers.reduce((sum, number) => sum + number, 0);

async function listed(client: TestClient, more: Data<'ClaimsList'> = {}) {
  const rows: Data<'Claims'>[] = [];
  // Goes on as long as the pages come back full. With 23 claims the third page brings the length
  // to 23, which is not the next offset of 30, so the loop ends. With 20 an empty third page ends
  // it.
  for (let offset = 0; rows.length === offset; offset += 10) {
    const query = {
      claims_list_start_date: start,
      claims_list_end_date: end,
      claims_list_current_ctx: offset,
      ...more,
    };
    rows.push(...((await client.get('ClaimsList', query)).claims_list_results ?? []));
  }
  return rows;
}

test('the list has the standing claims of the practice, each under one doctor and one location', async () => {
  const { admin, db, seeded } = await startWithBooks();
  const all = (await listed(admin)).map(({ bill_id }) => bill_id);
  for (const name of ['remitted', 'unanswered', 'rejected'] as const) expect(all).toContain(seeded(name).bill_id);
  // Among these are a reversed claim, a private bill and one that has no claim yet.
  for (const name of ['reversed', 'responsePending', 'openPrivate', 'dentalClaim'] as const) {
    expect(all).not.toContain(seeded(name).bill_id);
  }
  // A claim that a correction has replaced must not be counted beside its replacement.
  for (const id of db.prepare('SELECT bill_id FROM bills WHERE bill_replaced').pluck().all())
    expect(all).not.toContain(id);

  for (const [field, sql] of [
    ['claims_list_att_doc', 'SELECT DISTINCT practice_contact_practice_number FROM doctor_contacts'],
    ['claims_list_location', 'SELECT DISTINCT pos_location FROM locations'],
  ] as const) {
    const names = db.prepare<[], string>(sql).pluck().all();
    // Lists the claims once for each doctor, or for each location, found in the database.
    const shares = await Promise.all(names.map((name) => listed(admin, { [field]: name })));
    const ids = shares.flat().map(({ bill_id }) => bill_id);
    // Exactly three have claims, so the comparison below is not met by one name that holds
    // everything.
    expect(shares.filter((rows) => rows.length)).toHaveLength(3);
    // Repeated ids are kept, so a claim listed under two names would make the lists differ, as
    // would one listed under none.
    expect(ids.sort()).toEqual(all.sort());
  }
});

// Runs without a doctor and with one, as the filter has to act alike on the list and on both
// reports.
test.each([undefined, demoLogins.admin])('tracker and list agree to the cent, for the doctor %s', async (doctor) => {
  const { admin } = await startWithBooks();
  const claims = await listed(admin, { claims_list_att_doc: doctor });
  const lines = claims.flatMap((claim) => claim.tmp_response_items ?? []);
  const { report_claims_totals_results: days = [] } = await admin.get('ReportClaimsTotals', {
    report_claims_totals_start_date: start,
    report_claims_totals_end_date: end,
    report_claims_totals_att_doc: doctor,
  });
  const { report_claims_types_results: types = {} } = await admin.get('ReportClaimsTypes', {
    report_claims_types_start_date: start,
    report_claims_types_end_date: end,
    report_claims_types_att_doc: doctor,
  });
  // Keeps the sums below from agreeing merely because there is nothing to add.
  expect(claims.length).toBeGreaterThan(10);
  expect(total(days.map((row) => row.report_claims_totals_total ?? 0))).toBe(claims.length);
  // The types are nested by day and then by type, so one flattening leaves the counts.
  expect(total(Object.values(types).flatMap(Object.values))).toBe(claims.length);
  expect(Object.values(types).flatMap(Object.keys)).toContain('Consultation - Medicine');
  // Each amount is turned into cents before it is added, so that fractions cannot gather a
  // rounding error.
  expect(total(days.map((row) => inCents(row.report_claims_totals_medical_aid_liable)))).toBe(
    total(lines.map((line) => inCents(line.Claimed_amount))),
  );
  expect(total(days.map((row) => inCents(row.report_claims_totals_patient_liable)))).toBe(
    total(lines.map((line) => inCents(line.Pat_liable))),
  );
});

test('the top user sees what no scheme has answered', async () => {
  const { server, seeded } = await startWithBooks();
  const answer = await (await server.as('top')).get('ClaimsResponsePendingList', {});
  // Newest first. The one marked as sent has a claim that its scheme has not answered.
  expect(answer.claims_response_pending_list_results?.map((row) => [row.bill_id, row.bill_status])).toEqual([
    [seeded('responsePendingToday').bill_id, PENDING_STATES.unsent],
    [seeded('unanswered').bill_id, PENDING_STATES.sent],
    [seeded('responsePending').bill_id, PENDING_STATES.unsent],
    [seeded('responsePendingLongAgo').bill_id, PENDING_STATES.unsent],
  ]);
});
