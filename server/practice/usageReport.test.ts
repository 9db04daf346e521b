/*
 * Tests the usage report of the practices over a range of days. The first test places rows on and
 * just outside the edges of a month in 2020 and compares every figure; the second checks paging on
 * single days and the refusal of a malformed range.
 */
import { expect, test } from 'vitest';
import { day, daysAgo } from '../frame/clock';
import { DENTAL_PRACTICE } from '../seed/practices';
import type { TestClient } from '../test/client';
import { startTestServer } from '../test/server';

/**
 * Widens two dates to whole days, from midnight to the last second, and returns one page from the
 * offset.
 */
async function report(client: TestClient, start: string, end: string, offset = 0) {
  const answer = await client.get('PracticeBandwidthList', {
    practice_bandwidth_list_start_date: `${start} 00:00:00`,
    practice_bandwidth_list_end_date: `${end} 23:59:59`,
    practice_bandwidth_list_current_ctx: offset,
  });
  return answer.practice_bandwidth_list_result;
}

test('the figures are those of the practice, from the first second of the range to the last', async () => {
  const server = await startTestServer();
  // An SQL subquery for the practice's lowest id, to be set into the statements below.
  const first = (table: string, id: string) =>
    `(SELECT min(${id}) FROM ${table} WHERE practice_id = ${DENTAL_PRACTICE})`;
  const account = first('accounts', 'account_id');
  // The rows of 29 February and 1 April carry large figures, so an edge that is off by one day
  // shows at once. Within March the GET rows add up to 3 + 4 = 7 requests and 300 + 400 = 700
  // bytes. Of the four uploads two count, 70 + 5 = 75 bytes: one is late and one has no account.
  server.db.exec(`
    INSERT INTO usage VALUES (2, '2020-02-29', 'GET', 1000, 1000), (2, '2020-03-01', 'GET', 3, 300),
      (2, '2020-03-31', 'GET', 4, 400), (2, '2020-03-31', 'POST', 2, 5000), (2, '2020-04-01', 'POST', 1000, 1000);
    UPDATE accounts SET account_timestamp = '2020-03-01T00:00:00' WHERE account_id = ${account};
    UPDATE ledger_documents SET captured = '2020-03-31T23:59:59' WHERE document_id = ${first('bills', 'document_id')};
    UPDATE claims SET datetime_received = '2020-03-15T10:00:00'
      WHERE claim_id = ${first('claims JOIN bills USING (bill_id)', 'claim_id')};
    INSERT INTO uploads (document_location, document_name, document_size, document_timestamp, content, account_id)
      VALUES ('a', 'a.pdf', 70, '2020-03-02T08:00:00', x'', ${account}), ('b', 'b.pdf', 5, '2020-03-03T08:00:00', x'', ${account}),
        ('c', 'late.pdf', 900, '2020-04-01T00:00:00', x'', ${account}), ('d', 'unowned.pdf', 900, '2020-03-02T08:00:00', x'', NULL)`);
  // The report counts patients by the date of their account, so moving one account into March
  // brings all its people along.
  const people = server.db
    .prepare(`SELECT count(*) FROM account_dependents WHERE account_id = ${account}`)
    .pluck()
    .get();

  // One row is the whole answer, as practices with nothing in the range are left out. The score is
  // 700 + 5000 = 5700.
  expect(await report(await server.as('top'), '2020-03-01', '2020-03-31')).toEqual([
    {
      practice_bandwidth_practice_id: DENTAL_PRACTICE,
      practice_bandwidth_practice_number: '0541236',
      practice_bandwidth_practice_name: 'Table Bay Dental Studio',
      practice_bandwidth_total_bills: 1,
      practice_bandwidth_total_claims: 1,
      practice_bandwidth_total_accounts: 1,
      practice_bandwidth_total_patients: people,
      practice_bandwidth_total_documents: 2,
      practice_bandwidth_total_documents_data: 75,
      practice_bandwidth_total_http_get: 7,
      practice_bandwidth_total_http_get_data: 700,
      practice_bandwidth_total_http_post: 2,
      practice_bandwidth_total_http_post_data: 5000,
      practice_bandwidth_total_score: 5700,
    },
  ]);
});

test('any one day of the last fourteen months fills several pages; a range that is none is refused', async () => {
  const top = await (await startTestServer()).as('top');
  for (const date of [day(), day(daysAgo(425))]) {
    // Four rows from offset 20 on mean that at least 24 practices have figures on that single day.
    expect((await report(top, date, date, 20))?.length).toBeGreaterThanOrEqual(4);
  }
  await expect(report(top, 'soon', day())).rejects.toThrow('400 The range needs a start and an end');
});
