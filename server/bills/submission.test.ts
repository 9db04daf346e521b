/*
 * Posts captured bills through BillNew and checks the answer, the stored result and what a refusal
 * leaves behind. The helper captured gives a sound posting for a named patient, and a test changes
 * the part it is about. Later steps that depend on time are reached by moving a task's due time or
 * by running the schemes' work for a future day. Drafts are followed from CacheNew through listing
 * and reading to the bill that retires them.
 */
import { expect, test } from 'vitest';
import type { Data } from '../../src/models';
import { bookWhatIsDue } from '../claims/pretendedSchemes';
import { day, daysAgo } from '../frame/clock';
import { readBill } from '../ledger/reader';
import { rowsOf, startWithBooks } from '../test/ledger';

/**
 * Adds 14.56 to a bill in the table of scheme answers below: 522.16 with it, 507.6 without.
 */
const BANDAGE = '910034001';

test('a private bill is charged at its shares, whatever its unrounded totals, and each line gets an id', async () => {
  const { admin, captured } = await startWithBooks();
  const posted = captured('Imraan');
  // The total and the share disagree on purpose. The line must be stored at its share, 100.01, and
  // not at 100.0049. The share is text here, as numbers and strings are both accepted.
  const line = { ...posted.bill_new_procedure?.[0], bill_item_total: 100.0049, bill_item_patient_liable: '100.01' };
  // The same line goes in twice, so the patient's total is 2 x 100.01 = 200.02, and the two stored
  // lines can be told apart by their ids alone.
  const answer = await admin.post('BillNew', {
    ...posted,
    bill_new_procedure: [line, line],
    bill_new_bill: { bill_scheme_liable: '0.00', bill_patient_liable: '200.02' },
    bill_new_request_uuid: 'abc',
    bill_new_test: 'true',
  });
  expect(answer).toMatchObject({
    bill_new_request_uuid: 'abc',
    bill_new_bill: { bill_id: answer.bill_new_id, bill_total: 200.02, bill_patient_liable: 200.02 },
  });
  // A private bill makes no claim, and the posted test flag is not echoed.
  expect([answer.bill_new_claim, answer.bill_new_test]).toEqual([undefined, undefined]);
  const { bill_item_list_results: lines = [] } = await admin.get('BillItemList', {
    bill_item_list_bill_uuid: answer.bill_new_bill?.bill_uuid,
  });
  // The trailing comma and space belong to the expected text.
  expect(lines.map((stored) => [stored.bill_item_total, stored.bill_item_diagnosis])).toEqual([
    [100.01, 'J06.9, '],
    [100.01, 'J06.9, '],
  ]);
  expect(new Set(lines.map((stored) => stored.bill_item_id)).size).toBe(2);
});

test('an unsound bill is refused and leaves nothing', async () => {
  const { admin, captured, db } = await startWithBooks();
  // Lerato's bill is the sound one. Imraan lends parts that do not fit her account, and Luca an
  // account, a location and a doctor that the posting practice does not have.
  const [member, stranger, dental] = [captured('Lerato'), captured('Imraan'), captured('Luca')];
  // Changes single header fields and keeps the rest valid, so the refusal comes from the field
  // under test.
  const header = (more: Data<'BillMeta'>) => ({ bill_new_bill_meta: { ...member.bill_new_bill_meta, ...more } });
  // The shares still add up to a positive 4, so the negative one must be caught by itself. Its
  // case sends no bill totals, because otherwise the check of the sums would refuse it first.
  const negative = { bill_item_code: '0190', bill_item_scheme_liable: 5, bill_item_patient_liable: -1 };
  // Each entry is laid over the sound bill, with a part of the message that is expected.
  // daysAgo(-2) is two days ahead.
  const cases: [Data<'BillNew'>, string][] = [
    [{ bill_new_account_dependent: stranger.bill_new_account_dependent }, 'no such person'],
    [dental, 'no such account'],
    [{ bill_new_account_dependent: captured('Dorah').bill_new_account_dependent }, 'No scheme covers'],
    [{ bill_new_type: stranger.bill_new_type }, 'private bill cannot have a share'],
    [{ bill_new_type: {} }, 'either a claim or a private bill'],
    [{ bill_new_procedure: [negative], bill_new_bill: undefined }, 'negative'],
    [{ bill_new_procedure: [], bill_new_bill: undefined }, 'at least one line'],
    [{ bill_new_bill: { ...member.bill_new_bill, bill_patient_liable: 0.01 } }, 'not the sums'],
    [header({ bill_meta_dos: day(daysAgo(-2)) }), 'future'],
    [header({ bill_meta_dos: '2024-01-01,2024-01-02' }), 'one date'],
    [header({ bill_meta_pos_id: dental.bill_new_bill_meta?.bill_meta_pos_id }), 'no such location'],
    [header({ bill_meta_att_doc: dental.bill_new_bill_meta?.bill_meta_att_doc }), 'no such doctor'],
  ];
  const documents = db.prepare('SELECT count(*) FROM ledger_documents').pluck();
  const before = documents.get();
  for (const [fault, reason] of cases)
    await expect(admin.post('BillNew', { ...member, ...fault })).rejects.toThrow(reason);
  // Twelve refusals must add no ledger document, so no check may fail after something has been
  // booked for good.
  expect(documents.get()).toBe(before);
});

test('a doctor who was typed in is kept as that text', async () => {
  const { admin, captured, db } = await startWithBooks();
  const posted = captured('Lerato');
  // A doctor chosen from the list is an object with an id. Plain text gives no doctor id, so the
  // posted record is where the name survives.
  const bill_new_bill_meta = { ...posted.bill_new_bill_meta, bill_meta_att_doc: '0123456 Botha' };
  const { bill_new_id } = await admin.post('BillNew', { ...posted, bill_new_bill_meta });
  expect(readBill(db, Number(bill_new_id)).posted.bill_new_bill_meta?.bill_meta_att_doc).toBe('0123456 Botha');
});

test('the same patient, date and codes are a duplicate while the first bill stands, until the user insists', async () => {
  const { admin, captured } = await startWithBooks();
  const posted = captured('Thandeka', { codes: ['0190', '4188'] });
  const first = await admin.post('BillNew', posted);
  // The codes are the same in another order, which still counts as the same visit.
  await expect(admin.post('BillNew', captured('Thandeka', { codes: ['4188', '0190'] }))).rejects.toThrow(
    'duplicate claim',
  );
  // These three pass because one thing differs in each: the codes, the patient, then the date.
  await admin.post('BillNew', captured('Thandeka'));
  await admin.post('BillNew', captured('Lwazi', { codes: ['0190', '4188'] }));
  await admin.post('BillNew', captured('Thandeka', { codes: ['0190', '4188'], age: 1 }));
  // A deleted bill no longer stands, so the same posting is accepted again. That makes a new twin,
  // and the last post gets past it through the flag alone.
  await admin.post('BillDelete', { bill_delete_bill_uuid: first.bill_new_bill?.bill_uuid });
  await admin.post('BillNew', posted);
  await admin.post('BillNew', { ...posted, bill_new_duplicate: true });
});

test.each([
  ['Lerato', 'J06.9', [], 'Processed', 507.6, 0],
  ['Lerato', 'J06.9', [BANDAGE], 'Partially Rejected', 507.6, 14.56],
  ['Lerato', 'J06', [BANDAGE], 'Rejected', 0, 522.16],
  ['Annelie', 'J06', [], undefined, 518.4, 0],
])('%s with %s and %j: %s', async (patient, diagnosis, materials, result, scheme, owedByPatient) => {
  const { admin, captured } = await startWithBooks();
  const posted = captured(patient, { diagnosis, codes: ['0190', ...materials] });
  // The client's word on what is valid does not count.
  const answer = await admin.post('BillNew', {
    ...posted,
    bill_new_diagnosis: [{ diagnosis_code: diagnosis, diagnosis_valid: true }],
  });
  expect(answer.response_status).toBe(result);
  expect(answer.bill_new_claim?.claim_uuid).toBeTruthy();
  expect(answer.bill_new_bill).toMatchObject({ bill_scheme_liable: scheme, bill_patient_liable: owedByPatient });
});

test('what the slow scheme has answered is there at the next request', async () => {
  const { admin, captured, db } = await startWithBooks();
  const { Uniqueid } = await admin.post('BillNew', captured('Annelie', { diagnosis: 'J06' }));
  const status = async () => (await rowsOf(admin.get('Claims', { Uniqueid })))[0]?.cl_status;
  expect(await status()).toBeUndefined();
  // Moves the waiting answer a minute back, so that it is overdue without the test having to wait.
  // The next request then books it.
  db.exec(`UPDATE scheme_tasks SET due = strftime('%FT%T', due, '-60 seconds') WHERE task = 'answer'`);
  expect(await status()).toBe('REJ');
});

test('one administrator remits what it still owes after seven days, once, in one advice for its accounts', async () => {
  const { admin, captured, db } = await startWithBooks();
  const post = async (patient: string, codes = ['0190']) =>
    Number((await admin.post('BillNew', captured(patient, { codes }))).bill_new_id);
  // Posted one after another, so the first id is the lowest, which the query at the end relies on.
  const ids = [
    await post('Themba', ['0190', BANDAGE]),
    await post('Mandla'),
    await post('Zodwa'),
    await post('Lerato'),
  ];
  // Deleted before any remittance is due, so nothing may be paid on it.
  await admin.post('BillDelete', { bill_delete_bill_uuid: readBill(db, ids[2] ?? 0).bill_uuid });
  // A negative number of days ago lies in the future. The calls build on each other, since what
  // one books stays booked, so they must run with rising days.
  const remitted = (days: number) => {
    bookWhatIsDue(db, daysAgo(-days));
    return ids.map((id) => readBill(db, id).figures.remitted);
  };
  expect(remitted(5)).toEqual([0, 0, 0, 0]);
  // Amounts are in cents: 51300 is 513.00. The deleted bill gets nothing, and Lerato's stays at 0
  // even after thirty days.
  expect(remitted(8)).toEqual([51300, 49680, 0, 0]);
  // Running again much later must not pay the same bills a second time.
  expect(remitted(30)).toEqual([51300, 49680, 0, 0]);
  // Starting at the first new id leaves out remittances on older seeded bills. One distinct
  // document means that both paid bills share an advice.
  const advices = `SELECT count(DISTINCT document_id) FROM counted_entries WHERE kind = 'remittance' AND bill_id >= ?`;
  expect(db.prepare(advices).pluck().get(ids[0])).toBe(1);
});

test('a draft is read back under the reference that its account has now', async () => {
  const { admin, captured, listed, server } = await startWithBooks();
  const posted = captured('Vusi');
  const { bill_new_account: account } = posted;
  await admin.post('CacheNew', { cache_new_type: 'bill', cache_new_blob: posted });
  // The payment draft also sends the account reference beside its blob.
  const payment = { cache_new_blob: { pay_new_account: account }, cache_new_account_uuid: account?.account_uuid };
  await admin.post('CacheNew', { cache_new_type: 'pay', ...payment });
  // The blobs were saved with the old reference, so finding 'moved' in them shows that it is
  // filled in on reading.
  server.db.prepare(`UPDATE accounts SET account_uuid = 'moved' WHERE account_uuid = ?`).run(account?.account_uuid);

  const [row] = await listed({ bill_list_account_uuid: 'moved', bill_list_cache: true });
  // The payment draft was saved last, so it has the highest id. The bill draft is found through
  // the list instead.
  const lastUuid = server.db.prepare<[], string>('SELECT cache_uuid FROM drafts ORDER BY cache_id DESC').pluck().get();
  const blobOf = async (cache_uuid?: string) =>
    JSON.parse((await rowsOf(admin.get('Cache', { cache_uuid })))[0]?.cache_blob ?? '');
  expect((await blobOf(row?.bill_new_cache_uuid)).bill_new_account.account_uuid).toBe('moved');
  expect((await blobOf(lastUuid)).pay_new_account.account_uuid).toBe('moved');
});

test('a draft is listed, read back and retired by its submission, but not by a refused one', async () => {
  const { admin, captured, listed } = await startWithBooks();
  // The blob carries another draft's uuid, so the test also shows that the row gives the uuid of
  // the new draft and not the one saved inside.
  const posted = { ...captured('Vusi'), bill_new_cache_uuid: 'an older draft' };
  await admin.post('CacheNew', { cache_new_type: 'bill', cache_new_blob: posted });
  const [row] = await listed({ bill_list_account_uuid: posted.bill_new_account?.account_uuid, bill_list_cache: true });
  const cache_uuid = row?.bill_new_cache_uuid;
  const read = () => rowsOf(admin.get('Cache', { cache_uuid }));
  expect(JSON.parse((await read())[0]?.cache_blob ?? '').bill_new_procedure[0].bill_item_code).toBe('0190');

  const resumed = { ...posted, bill_new_cache_uuid: cache_uuid };
  // A scheme total of 1 does not match the lines, so the bill fails its checks before the draft is
  // touched.
  await expect(admin.post('BillNew', { ...resumed, bill_new_bill: { bill_scheme_liable: 1 } })).rejects.toThrow('422');
  expect(await read()).toHaveLength(1);

  expect((await admin.post('BillNew', resumed)).bill_new_cache_uuid).toBeUndefined();
  expect(await read()).toEqual([]);
  await admin.post('CacheEdit', { cache_edit_uuid: cache_uuid, cache_edit_active: false });
  // The new codes matter: with the old ones the duplicate check, which runs earlier, would refuse
  // the bill before the used draft is noticed.
  const changed = { ...resumed, ...captured('Vusi', { codes: ['0190', '4188'] }) };
  await expect(admin.post('BillNew', changed)).rejects.toThrow('submitted or discarded already');
});

test('a claim is refused once its account has another scheme, until it is made for that', async () => {
  const { admin, captured, db } = await startWithBooks();
  const posted = captured('Vusi');
  const { account_id } = posted.bill_new_account ?? {};
  // Moves the account to another plan id while the captured claim still names the old one.
  db.prepare('UPDATE memberships SET medical_scheme_plan_id = medical_scheme_plan_id + 1 WHERE account_id = ?').run(
    account_id,
  );
  await expect(admin.post('BillNew', posted)).rejects.toThrow('another scheme');
  // Captured after the change, this posting names the present plan and is accepted.
  await admin.post('BillNew', captured('Vusi'));
});
