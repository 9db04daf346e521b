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
    listed: (query: Data<'BillList'>) =>
      everyRow(
        async (bill_list_current_ctx) =>
          (await admin.get('BillList', { ...query, bill_list_current_ctx })).bill_list_results,
      ),
    billItems: (query: Data<'BillItemList'>) =>
      everyRow(
        async (bill_item_list_current_ctx) =>
          (await admin.get('BillItemList', { ...query, bill_item_list_current_ctx })).bill_item_list_results,
      ),
  };
}

async function everyRow<Row>(pageAt: (offset: number) => Promise<Row[] | undefined>): Promise<Row[]> {
  const rows: Row[] = [];
  for (let offset = 0; rows.length === offset; offset += 10) rows.push(...((await pageAt(offset)) ?? []));
  return rows;
}

/** The answer to a read of a type that is answered as a list. */
export const rowsOf = async <Row>(answer: Promise<Row>) => [await answer].flat();
