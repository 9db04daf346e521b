/*
 * Follows claims through their life on seeded books: reading, part payment, remittance, reversal,
 * resubmission and correction. The tests act through the routes and read the outcome back from the
 * routes or from the ledger by a bill's seeded name. Where a scheme acts later, they call
 * bookWhatIsDue with a future moment instead of waiting. Amounts from the ledger are in cents and
 * those from the routes are not, hence the divisions by 100.
 */
import { expect, test } from 'vitest';
import type { Data } from '../../src/models';
import { day, daysAgo } from '../frame/clock';
import { bookPayment } from '../ledger/money';
import type { BillName } from '../seed/bills';
import { rowsOf, startWithBooks } from '../test/ledger';
import { bookWhatIsDue } from './pretendedSchemes';

async function start() {
  const books = await startWithBooks();
  // A bill without a claim gives an empty id here.
  const idOf = (name: BillName) => books.seeded(name).claim_uuid ?? '';
  const claim = async (name: BillName) => (await rowsOf(books.admin.get('Claims', { Uniqueid: idOf(name) })))[0] ?? {};
  return { ...books, idOf, claim };
}

test('the lines served with a claim are those of its pages, and its amount leaves a deleted one out', async () => {
  const { admin, claim, idOf, seeded } = await start();
  const { bill_number, lines, charged } = seeded('twelveLines');
  // The first line is charged 60160 cents, the 601.60 that the expected amount leaves out.
  await admin.post('BillItemDelete', { bill_item_delete_bill_item_id: lines[0]?.id });
  const page = async (offset: number) => {
    const query = { response_items_list_unique_id: idOf('twelveLines'), response_items_list_current_ctx: offset };
    return (await admin.get('ResponseItemsList', query)).response_items_list_results ?? [];
  };
  const served = await claim('twelveLines');
  expect(served).toMatchObject({
    claim_number: `7777${bill_number}`,
    cl_status: 'PRO',
    Claim_amount: (charged - 60160) / 100,
  });
  // A page holds ten lines, so twelve leave two for the second page. The deleted line still counts
  // as one of the twelve.
  expect(await page(10)).toHaveLength(2);
  expect([...(await page(0)), ...(await page(10))]).toEqual(served.tmp_response_items);
  expect(served.tmp_response_items?.[0]).toMatchObject({
    bill_item_active: false,
    gross_amount: 601.6,
    ICD10_code: 'L02.9/',
  });
});

test("a claim's shares are what is open, and what each side is due includes what it paid", async () => {
  const { admin, idOf } = await start();
  // The scheme still owes 28.67 + 22.95 = 51.62, and the patient 507.60 - 350.00 - 50.00 = 107.60.
  // Adding what each has paid gives 401.62 and 157.60, which together make the gross 559.22.
  const [bill] = await rowsOf(admin.get('Bill', { bill_claim_uuid: idOf('partlyPaidClaim') }));
  // Of 507.60, 28.67 and 22.95 the scheme paid 350.00 on the first line, and the patient 50.00 of that line's rest.
  expect(bill).toMatchObject({
    bill_bill: { bill_total: 559.22, bill_paid_total: 400, bill_scheme_liable: 51.62, bill_patient_liable: 107.6 },
    bill_claim: {
      Gross_amount: 559.22,
      due_by_scheme: 401.62,
      due_by_patient: 157.6,
      bill_paid_total_scheme_liable: 350,
    },
  });
  // The scheme has paid its part of this line, so nothing of it is claimed any more and the rest
  // is the patient's.
  expect(bill?.bill_claim?.tmp_response_items?.[0]).toMatchObject({
    Claimed_amount: 0,
    Pat_liable: 107.6,
    bill_item_pay_total: 400,
  });
});

test('a remittance is hidden only at its present amount, and only that line owes again', async () => {
  const { admin, claim, idOf, db } = await start();
  // The audit list gives both the line's id and the amount that the hiding request has to repeat.
  const audit = await admin.get('BillItemAuditList', { bill_item_audit_list_claim_unique_id: idOf('remitted') });
  const [line] = audit.bill_item_audit_list_result ?? [];
  expect(line).toMatchObject({
    EraAmount: 513,
    bill_item_era_total: 513,
    bill_item_pay_total: 0,
    bill_item_audit_list: [
      { bill_item_code: 'era', bill_item_medical_scheme_admin_name: 'Baobab Health', bill_item_total: 513 },
    ],
  });
  const hide = (amount: string) =>
    admin.post('EraHideNew', {
      era_hide_new_bill_item_id: line?.bill_item_id,
      era_hide_new_bill_item_era_total: amount,
    });
  // One cent off is refused. After the hiding, the old amount is refused too, because the line's
  // remittance is then zero.
  await expect(hide('513.01')).rejects.toThrow('409');
  await hide('513.00');
  await expect(hide('513.00')).rejects.toThrow('409');
  // Runs the schemes' work for the next 30 days, to show that the hidden amount stays open and the
  // other lines stay settled.
  bookWhatIsDue(db, daysAgo(-30));
  expect((await claim('remitted')).tmp_response_items?.map((row) => row.Claimed_amount)).toEqual([513, 0, 0]);
});

test('a processed, unpaid claim is reversed and owes nothing, the slow one after a minute unless money came', async () => {
  const { admin, claim, idOf, db, seeded, clerk } = await start();
  // Gives PRO when the claim is reversed at once and an empty text when the request has only been
  // taken.
  const reverse = async (name: BillName) =>
    (await admin.post('ClaimsReverse', { claims_reverse_claims_uuid: idOf(name) })).claim_reverse_response_status;
  expect(await reverse('processed')).toBe('PRO');
  expect(await claim('processed')).toMatchObject({ cl_status: 'REV', Claim_amount: 0 });
  expect(seeded('processed').figures.open).toEqual({ scheme: 0, patient: 0 });
  // The first name was reversed a moment ago, so this also covers a second reversal.
  for (const name of ['processed', 'rejected', 'remitted', 'unanswered'] as const) {
    await expect(reverse(name)).rejects.toThrow('cannot be reversed');
  }

  // Both requests wait, and the claims keep their status until the due work is booked.
  expect([await reverse('processedSlowly'), await reverse('moved')]).toEqual(['', '']);
  expect((await claim('processedSlowly')).cl_status).toBe('PRO');
  const lines = [{ lineId: seeded('moved').lines[0]?.id ?? 0, paid: 100 }];
  // The payment arrives between the request and its due moment, which is the case in which the
  // reversal must be dropped.
  bookPayment(clerk, { dated: day(), reference: 'R1', method: 'Cash', lines });
  // One second past the minute that the slow scheme takes.
  bookWhatIsDue(db, new Date(Date.now() + 61_000));
  expect([(await claim('processedSlowly')).cl_status, (await claim('moved')).cl_status]).toEqual(['REV', 'PRO']);
});

test('a bill that found its scheme out of reach is resubmitted once', async () => {
  const { admin, captured, seeded } = await start();
  // This patient's scheme is out of reach at the first attempt, so the bill is stored but comes
  // back without a claim.
  const { bill_new_claim, bill_new_bill, bill_new_id } = await admin.post('BillNew', captured('Kavitha'));
  const resubmit = (claims_resubmit_bill_uuid?: string) => admin.post('ClaimsResubmit', { claims_resubmit_bill_uuid });
  expect(bill_new_claim).toBeUndefined();
  // The same bill gets the claim: its id is unchanged and no second bill is made.
  expect((await resubmit(bill_new_bill?.bill_uuid)).claim_resubmit_result).toMatchObject({
    bill_new_id,
    response_status: 'Processed',
    bill_new_claim: { claim_uuid: expect.any(String) },
  });
  await expect(resubmit(bill_new_bill?.bill_uuid)).rejects.toThrow('has it already');
  await expect(resubmit(seeded('openPrivate').bill_uuid)).rejects.toThrow('privately');
});

test('a corrected claim replaces the rejected one under its number: owed once, and only once replaced', async () => {
  const { admin, idOf, seeded, listed } = await start();
  const old = seeded('rejected');
  // The correction travels as JSON text inside the answer and has the shape of a new bill.
  const edit = async (claims_edit_claims_uuid: string): Promise<Data<'BillNew'>> =>
    JSON.parse((await admin.get('ClaimsEdit', { claims_edit_claims_uuid })).claim_edit_bill_new ?? '');
  await expect(edit(idOf('processed'))).rejects.toThrow('only a rejected claim');
  // Only the diagnosis changes. The link to the rejected bill comes from the edit answer and has
  // to be posted back with it.
  const correction = { ...(await edit(idOf('rejected'))), bill_new_diagnosis: [{ diagnosis_code: 'J06.9' }] };

  expect(await admin.post('BillNew', correction)).toMatchObject({
    response_status: 'Processed',
    bill_new_bill_edit: { bill_edit_bill_id: old.bill_number },
    claim_number: `7777${old.bill_number}`,
  });
  const rows = await listed({ bill_list_person_id: old.person_id, bill_list_delete: true });
  // Deleted bills are asked for too, yet the visit shows one row: the replacement, which carries
  // the old number and the full charge.
  expect(rows.filter((row) => row.bill_meta?.bill_meta_dos === old.bill_meta_dos)).toMatchObject([
    { bill_edit: { bill_id: old.bill_number }, bill_scheme_liable: old.charged / 100, bill_patient_liable: 0 },
  ]);
  // The duplicate is confirmed so that the refusal can only be about the earlier correction.
  await expect(admin.post('BillNew', { ...correction, bill_new_duplicate: true })).rejects.toThrow('corrected already');
  await expect(admin.post('ClaimsUndelete', { claims_undelete_claims_uuid: old.claim_uuid ?? '' })).rejects.toThrow(
    'replaced',
  );
  // The replaced bill can still be found by its own id, but the patient owes nothing on it.
  expect(await listed({ bill_list_bill_uuid: old.bill_uuid, bill_list_delete: true })).toMatchObject([
    { bill_patient_liable: 0 },
  ]);
});
