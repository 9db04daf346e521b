/*
 * Asks for statements through the handlers and compares what comes back with seeded books. Each
 * test first calls start, which adds to the books a helper that fetches the statement of a bill
 * named in the seed. One test turns the listing switches on and off and marks a line as deleted.
 * The other looks at the doctor's heading and the employer.
 */
import { expect, test } from 'vitest';
import type { Data } from '../../src/models';
import { setLineDeleted } from '../ledger/marks';
import type { BillName } from '../seed/bills';
import { startWithBooks } from '../test/ledger';

async function start() {
  const books = await startWithBooks();
  const statementOf = (name: BillName, switches: Data<'ReportBillStatement'> = {}) =>
    books.admin.get('ReportBillStatement', {
      report_bill_statement_bill_uuid: books.seeded(name).bill_uuid,
      ...switches,
    });
  return { ...books, statementOf };
}

test('the switches choose entries and lines, and change no amount', async () => {
  const { statementOf, seeded, clerk } = await start();
  const linesOf = async (name: BillName, switches: Data<'ReportBillStatement'>) =>
    (await statementOf(name, switches)).report_bill_statement_bill_item ?? [];
  const firstLine = async (detailed: boolean, payments: boolean, journals: boolean) => {
    // The entries are split from the line so that the line's figures can be compared as a whole.
    // The defaults turn an empty answer into a failed expectation instead of a thrown error.
    const [{ bill_item_audit_list = [], ...line } = {}] = await linesOf('discounted', {
      report_bill_statement_detailed: detailed,
      report_bill_statement_include_payments: payments,
      report_bill_statement_include_journals: journals,
    });
    return { line, kinds: bill_item_audit_list.map((entry) => entry.bill_item_code) };
  };
  const { line, kinds } = await firstLine(true, true, true);
  expect([line.bill_item_journal_total, kinds]).toEqual([100, ['journal', 'payment']]);
  // Comparing with the same `line` proves that the journal total is still 100 while the journal
  // itself is not listed.
  expect(await firstLine(true, true, false)).toEqual({ line, kinds: ['payment'] });
  expect(await firstLine(true, false, true)).toEqual({ line, kinds: ['journal'] });
  // Without detail no entry is listed, even with both other switches on.
  expect(await firstLine(false, true, true)).toEqual({ line, kinds: [] });

  // Only the rejected material still has an open amount, so the other lines drop out.
  const outstanding = await linesOf('partlyRejected', { report_bill_statement_outstanding: true });
  expect(outstanding.map((open) => open.bill_item_type)).toEqual(['material']);

  const bill = seeded('recentPrivate');
  for (const deleted of bill.lines.slice(0, 1)) setLineDeleted(clerk, bill, deleted, true);
  expect((await linesOf('recentPrivate', {})).map((left) => left.bill_item_type)).toEqual(['medicine']);
});

test('only a doctor with another practice number heads a statement, and only an injury claim has an employer', async () => {
  const { admin, captured, statementOf } = await start();
  const doctorOf = async (patient: string, doctor?: string) => {
    const { bill_new_bill } = await admin.post('BillNew', captured(patient, { doctor }));
    const answer = await admin.get('ReportBillStatement', {
      report_bill_statement_bill_uuid: bill_new_bill?.bill_uuid,
    });
    return answer.report_bill_statement_bill?.bill_meta?.bill_meta_att_doc;
  };
  // The heading is recognised by `practice_contact_id`, which is added only for a doctor whose
  // number differs from the practice's.
  expect(await doctorOf('Imraan', 'Moosa')).toHaveProperty('practice_contact_id');
  expect(await doctorOf('Dorah')).not.toHaveProperty('practice_contact_id');

  const employerOf = async (name: BillName) => (await statementOf(name)).report_bill_statement_patient_employer;
  expect(await employerOf('injuryOnDuty')).toHaveProperty('patient_employer_employer');
  expect(await employerOf('processed')).toBeUndefined();
});
