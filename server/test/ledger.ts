/** What the tests of bills, claims and the ledger share. */
import type { Data } from '../../src/models';
import { seededBill } from '../bills/demoBooks';
import type { Clerk } from '../ledger/documents';
import type { BillName, DemoBill } from '../seed/bills';
import { capturedBill } from '../seed/capturedBill';
import { GENERAL_PRACTICE } from '../seed/practices';
import { demoUserId } from '../shell/users';
import { startTestServer } from './server';

export async function startWithBooks() {
  const server = await startTestServer();
  const { db } = server;
  const admin = await server.as('admin');
  const clerk: Clerk = { db, practiceId: GENERAL_PRACTICE, userId: demoUserId(db, 'admin'), at: new Date() };
  return {
    server,
    db,
    admin,
    clerk,
    seeded: (name: BillName) => seededBill(db, name),
    /** What capture would post: a consultation of today for a cold, unless said otherwise. */
    captured: (patient: string, more: Partial<DemoBill> = {}) =>
      capturedBill(db, { patient, age: 0, diagnosis: 'J06.9', codes: ['0190'], ...more }),
    /** Every page of a list. */
    async listed(query: Data<'BillList'>) {
      const rows: NonNullable<Data<'BillList'>['bill_list_results']> = [];
      for (let offset = 0; rows.length === offset; offset += 10) {
        const answer = await admin.get('BillList', { ...query, bill_list_current_ctx: offset });
        rows.push(...(answer.bill_list_results ?? []));
      }
      return rows;
    },
  };
}

/** The answer to a read of a type that is answered as a list. */
export const rowsOf = async <Row>(answer: Promise<Row>) => [await answer].flat();
