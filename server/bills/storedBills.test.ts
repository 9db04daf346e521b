/*
 * Runs the stored-bill handlers against a seeded set of books and checks what they list, hide,
 * total and refuse. A test calls startWithBooks first and takes from it an admin client, list
 * helpers, seeded bills or the database itself, so no state passes between tests. Where a case
 * cannot be reached through a request, SQL changes the tables directly before the handler is
 * asked. Counts and sums are literal, so a change to the seeded books shows up here as well as a
 * change to the handlers.
 */
import { expect, test } from 'vitest';
import type { Data } from '../../src/models';
import { day, daysAgo } from '../frame/clock';
import { NDLOVUS } from '../test/accounts';
import { rowsOf, startWithBooks } from '../test/ledger';

/**
 * The last test shows that the bare code after the @ finds the same bills as this whole reference.
 */
const MEGANS = '1@000105';

test("an account's list is whole, newest first, as long as its count, and echoes only what was sent", async () => {
  const { admin, listed } = await startWithBooks();
  const dates = (await listed({ bill_list_account_uuid: NDLOVUS })).map((row) => row.bill_meta?.bill_meta_dos);
  expect(dates).toHaveLength(23);
  // The dates compare as text, so sorting and reversing gives newest first. Bills of one day are
  // equal here, and their order among themselves is not tested.
  expect(dates).toEqual(dates.toSorted().reverse());
  // The count comes from countBills and the list from listBills, so the two queries must agree on
  // which bills belong to the account.
  expect((await admin.get('AccountBill', { account_bill_account_uuid: NDLOVUS })).account_bill_result).toBe(23);
  expect(await listed({ bill_list_account_uuid: '000101', bill_list_cache: true })).toHaveLength(24);

  const query = { bill_list_account_uuid: NDLOVUS, bill_list_batch: false };
  // Taking the results out leaves the echo: the query as sent plus the token, which is the
  // practice id, here 1. A filter that the server filled in by itself would make the comparison
  // fail.
  const { bill_list_results, ...echo } = await admin.get('BillList', query);
  expect(echo).toEqual({ ...query, bill_list_token: 1 });
});

test("a whole reference never lists another location's account of the same code", async () => {
  const { listed, db } = await startWithBooks();
  // One account now has the bare code as its whole reference. An exact match must win, so the
  // names that come back are of that account alone and not mixed with those of an account that has
  // a prefix before the same code.
  db.exec(`UPDATE accounts SET account_uuid = '000101' WHERE account_uuid = '000104'`);
  const names = (await listed({ bill_list_account_uuid: '000101' })).map((row) => row.bill_person?.person_last_name);
  expect(new Set(names)).toEqual(new Set(['Essop']));
});

test('a bill keeps the membership of its day, and follows the reference of its account', async () => {
  const { admin, seeded, db } = await startWithBooks();
  // With the memberships gone, the scheme details below can come only from what was stored with
  // the bill. The account reference is read live, so it shows the new value.
  db.exec(`DELETE FROM memberships; UPDATE accounts SET account_uuid = '2@777' WHERE account_uuid = '${NDLOVUS}'`);
  expect((await rowsOf(admin.get('Bill', { bill_uuid: seeded('notYetRemitted').bill_uuid })))[0]).toMatchObject({
    bill_account: { account_uuid: '2@777' },
    bill_medical_scheme: { medical_scheme_admin: 'Baobab Health', medical_scheme_dependent_code: '02' },
    bill_medical_scheme_dependent_main: { medical_scheme_dependent_person_first_name: 'Themba' },
  });
});

test('archiving hides a bill and changes no sum; deleting takes it out until it is undeleted', async () => {
  const { admin, seeded, listed } = await startWithBooks();
  const { bill_uuid, bill_id } = seeded('recentPrivate');
  // Lists the account twice. The first entry says whether the ordinary list shows the bill; the
  // others come from the list that includes hidden bills, since an archived or deleted bill is
  // found nowhere else.
  async function standing() {
    const find = async (bill_list_delete: boolean) =>
      (await listed({ bill_list_account_uuid: MEGANS, bill_list_delete })).find((row) => row.bill_id === bill_id);
    const { bill_status, bill_bill } = (await find(true)) ?? {};
    return [
      Boolean(await find(false)),
      bill_status?.bill_status_id,
      bill_status?.bill_status_name,
      bill_bill?.bill_patient_liable,
    ];
  }
  // A bill that was never marked has no status at all, not a default one.
  expect(await standing()).toEqual([true, undefined, undefined, 557.2]);
  await admin.post('BillArchive', { bill_archive_bill_uuid: bill_uuid });
  // Archiving again is accepted and leaves the same standing.
  await admin.post('BillArchive', { bill_archive_bill_uuid: bill_uuid });
  expect(await standing()).toEqual([false, 3, 'archived', 557.2]);
  await admin.post('BillUnarchive', { bill_unarchive_bill_id: bill_id });
  expect(await standing()).toEqual([true, 2, 'unarchived', 557.2]);
  // The second round shows that a restored bill can be deleted again, and that the sum returns to
  // exactly 557.2 without drifting.
  for (const _ of [1, 2]) {
    await admin.post('BillDelete', { bill_delete_bill_uuid: bill_uuid });
    expect(await standing()).toEqual([false, 4, 'deleted', 0]);
    await admin.post('BillUndelete', { bill_undelete_bill_id: bill_id });
    expect(await standing()).toEqual([true, 2, 'undeleted', 557.2]);
  }
});

test('what has money on it stays; another line is deleted and restored, and the totals follow', async () => {
  const { admin, seeded } = await startWithBooks();
  const { bill_uuid, lines } = seeded('partlyPaidPrivate');
  // The first line carries the payment and the second does not. The audit list below shows a third
  // line, which stays untouched.
  const [paid, unpaid] = lines.map(({ id }) => id);
  const totals = async () => (await rowsOf(admin.get('Bill', { bill_uuid })))[0]?.bill_bill;
  // The payment of 200 blocks deletion of the whole bill, and below also of the line it was booked
  // on.
  await expect(admin.post('BillDelete', { bill_delete_bill_uuid: bill_uuid })).rejects.toThrow(
    'money has been received',
  );
  await expect(admin.post('BillItemDelete', { bill_item_delete_bill_item_id: paid })).rejects.toThrow('money has been');

  await admin.post('BillItemDelete', { bill_item_delete_bill_item_id: unpaid });
  // Without the line of 30.5 the total falls from 593.45 to 562.95. Less the 200 paid, the patient
  // owes 362.95.
  expect(await totals()).toMatchObject({
    bill_total: 562.95,
    bill_paid_total: 200,
    bill_patient_liable: 362.95,
    bill_active: true,
  });
  // The audit keeps the deleted line in its place, inactive, with its total but nothing owed on
  // it. The paid line shows 540 - 200 = 340, with the payment listed beneath it.
  expect(
    (await admin.get('BillItemAuditList', { bill_item_audit_list_bill_unique_id: bill_uuid }))
      .bill_item_audit_list_result,
  ).toMatchObject([
    {
      bill_item_total: 540,
      bill_item_patient_liable: 340,
      bill_item_audit_list: [{ bill_item_code: 'payment', bill_item_name: 'Cash', bill_item_total: 200 }],
    },
    { bill_item_active: false, bill_item_total: 30.5, bill_item_patient_liable: 0 },
    { bill_item_active: true },
  ]);
  await admin.post('BillItemUndelete', { bill_item_undelete_bill_item_id: unpaid });
  expect(await totals()).toMatchObject({ bill_total: 593.45, bill_patient_liable: 393.45 });
});

test('a deleted bill does not come back onto a removed account', async () => {
  const { admin, captured } = await startWithBooks();
  const { bill_new_bill: bill, bill_new_account: account } = await admin.post('BillNew', captured('Thandeka'));
  await admin.post('BillDelete', { bill_delete_bill_uuid: bill?.bill_uuid });
  await admin.post('AccountRemoveNew', { account_remove_new_account_uuid: account?.account_uuid });
  // Undeleting looks at the account as it is now, so the bill stays deleted once its account is
  // gone.
  await expect(admin.post('BillUndelete', { bill_undelete_bill_id: bill?.bill_id })).rejects.toThrow(
    'has been removed',
  );
});

test('open lines come oldest first, of one side and up to a date', async () => {
  const { billItems } = await startWithBooks();
  // Fields in the argument are spread last, so they add to the two fixed ones or replace them.
  const open = async (more: Data<'BillItemList'>) => {
    const query = { bill_item_list_type: 'account_liable', bill_item_list_account_uuid: '000104', ...more };
    return (await billItems(query)).map((line) => line.bill_item_timestamp);
  };
  const dates = await open({ bill_item_list_sub_type: 'patient_liable' });
  expect(dates).toHaveLength(16);
  expect(dates).toEqual(dates.toSorted());
  // The end date is inclusive: asking up to the oldest date still gives the three lines of that
  // day.
  expect(await open({ bill_item_list_end_date: dates[0] })).toHaveLength(3);
  expect(await open({ bill_item_list_sub_type: 'scheme_liable' })).toEqual([]);
});

test("the log's count is the length of its list, and a preset lists what the dashboard counted", async () => {
  const { admin, listed } = await startWithBooks();
  const lengths = new Set<number>();
  // Each row is days back, by date of service or not, location, doctor, and whether hidden bills
  // count. Entries left off the end are undefined, which means no such filter.
  for (const [days, dos, location, doctor, deleted] of [
    [0, false],
    [12, false],
    [12, true],
    [200, false],
    [200, false, 2],
    [200, false, undefined, 27],
    [200, false, undefined, undefined, true],
  ] as const) {
    const [start, end] = [day(daysAgo(days)), day()];
    const { edi_filter_results_count: count = 0 } = await admin.get('EdiFilter', {
      edi_filter_start_date: start,
      edi_filter_end_date: end,
      edi_filter_dos: dos,
      edi_filter_location_id: location,
      edi_filter_practice_contact_id: doctor,
      edi_filter_practice_incl_delete: deleted,
    });
    const rows = await listed({
      bill_list_start_date: start,
      bill_list_end_date: end,
      bill_list_dos: dos,
      bill_list_location_id: location,
      bill_list_practice_contact_id: doctor,
      bill_list_delete: deleted,
      bill_list_cache: true,
    });
    // A draft has no bill_uuid, so its cache uuid identifies it. The set then counts distinct
    // bills and drafts together.
    expect(new Set(rows.map((row) => row.bill_uuid ?? row.bill_new_cache_uuid)).size).toBe(count);
    lengths.add(count);
  }
  // If one of the filters were ignored, its count would equal that of the row without it, and
  // fewer than seven different numbers would remain.
  expect(lengths.size, 'each filter narrows in its own way').toBe(7);
  expect(lengths.has(0)).toBe(false);

  const today = { bill_list_start_date: day(), bill_list_end_date: day(), bill_list_location_id: 3 };
  for (const [preset, count] of Object.entries({ responsepending: 3, incomplete: 1, sendlater: 2, rejected: 2 })) {
    // Both requests take 'rejected' in their status field and the other presets in their state
    // field.
    const [list, log] =
      preset === 'rejected' ? ['bill_list_bill_status', 'edi_filter_status'] : ['bill_list_state', 'edi_filter_state'];
    expect(await listed({ ...today, [list]: preset })).toHaveLength(count);
    expect(
      (await admin.get('EdiFilter', { edi_filter_start_date: day(), [log]: preset })).edi_filter_results_count,
    ).toBe(count);
  }
});

test('the search finds numbers by their beginning, a corrected claim once, and an account with or without its prefix', async () => {
  const { admin, seeded } = await startWithBooks();
  const find = async (search: Data<'EdiSearch'>) => (await admin.get('EdiSearch', search)).edi_search_results ?? [];
  const { bill_number, bill_id } = seeded('corrected');
  // A correction has an id of its own but keeps the number of the claim it replaces. Searching for
  // that number must give one row, the current bill, with the old number under bill_edit.
  expect(await find({ edi_search_claim_number: String(bill_number) })).toMatchObject([
    { bill_id, bill_edit: { bill_id: bill_number } },
  ]);
  const found = await find({ edi_search_claim_number: '101' });
  // Without this the loop below could pass on an empty result.
  expect(found.length).toBeGreaterThan(1);
  for (const bill of found) expect(String(bill.bill_id)).toMatch(/^101/);
  // These digits occur inside numbers that begin with 101, so a search for any part of the number
  // would find some.
  expect(await find({ edi_search_claim_number: '01' })).toEqual([]);
  expect(await find({})).toEqual([]);
  expect(await find({ edi_search_account_ref: '000105' })).toEqual(await find({ edi_search_account_ref: MEGANS }));
  // Two empty lists would also be equal, so the line above needs this one.
  expect(await find({ edi_search_account_ref: '000105' })).not.toEqual([]);
});
