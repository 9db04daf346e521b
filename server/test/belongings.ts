/*
 * Fills one practice with records by posting them through its administrator's client, and hands
 * back the ids, references and names by which later requests can reach them. The password, two
 * announcements and a remittance are written on the server side; the rest goes the way of a
 * browser. Order carries the data: places come before the accounts that name them, accounts before
 * bills, bills before what is paid or deleted on them. Many ids are read back as a table's newest
 * row, so one more insert at the wrong moment changes what is returned.
 */
import type { Data } from '../../src/models';
import { entryAs } from '../../src/models/clinical/healthRecord';
import { day } from '../frame/clock';
import { type Database, insert } from '../frame/database';
import { bookRemittance } from '../ledger/money';
import { readBill } from '../ledger/reader';
import { type DemoRole, demoLogins } from '../seed/logins';
import { DEMO_COST, hashPassword } from '../shell/passwords';
import { demoUserId } from '../shell/users';
import { accountRow, child, composites, schemeRow, shownContacts } from './accounts';
import type { TestClient } from './client';
import * as sound from './requests';

/**
 * Derived from the returned object, so a property added there is at once open to the rows of the
 * rights table, and one removed fails to compile where a row reads it.
 */
export type Belongings = Awaited<ReturnType<typeof furnish>>;

/** Gives the administrator's practice one of everything, beside what is seeded, and names all that a request can name. */
export async function furnish(db: Database, admin: TestClient, role: DemoRole) {
  // `pluck` gives the first column of the first row. A query that finds no row yields the text
  // "undefined" rather than an error.
  const one = (sql: string) => String(db.prepare(sql).pluck().get());
  // The table name is pasted in as it stands, so a caller may add a WHERE clause to it, as
  // `newestDocument` does. No practice is filtered: the read has to follow the insert that it is
  // after.
  const newest = (table: string, column = 'rowid') => one(`SELECT ${column} FROM ${table} ORDER BY rowid DESC`);
  const newestDocument = (kind: string) => newest(`ledger_documents WHERE kind = '${kind}'`, 'document_uuid');
  const user = demoUserId(db, role);
  // Made a number because `one` answers text, and the practice is compared with 1 further down.
  const practiceId = Number(one(`SELECT practice_id FROM users WHERE user_id = ${user}`));

  // Role and practice are worked into the values to keep furnished practices apart: practice 3
  // gets `Annex 3` and doctor 773.
  const [password, locationName, doctorNumber] = [`secret of ${role}`, `Annex ${practiceId}`, `77${practiceId}`];
  db.prepare('UPDATE users SET password_hash = ? WHERE user_id = ?').run(hashPassword(password, DEMO_COST), user);
  for (const pop_up_type of [null, 'schedule']) {
    insert(db, 'announcements', { user_id: user, pop_up_type, title: role, start_date: day(), repeats: true });
  }
  await admin.post('PosNew', { pos_new_pos: { pos_location: locationName } });
  await admin.post('PracticeContactNew', sound.doctorOf(doctorNumber));
  await admin.post('ScheduleStatusNew', {
    schedule_status_new_schedule_status: { schedule_status_name: role, schedule_status_colour: '#fdba74' },
  });
  // A practice that already has bank details keeps them, and `bankDetail` below is then the id of
  // those.
  if (!(await admin.get('BankDetail')).bank_detail_id) await admin.post('BankDetailNew', sound.BANK_DETAILS);
  await admin.post('TarrifAdjustmentNew', sound.adjustmentOf(`${practiceId}`));
  await admin.post('ScriptSep', { script_sep_display: true });
  // Practice 1 hides the prices of 1105 and any other practice those of 1102, so the setting tells
  // them apart.
  await admin.post('PracticeScriptZero', sound.hiddenPrices(practiceId === 1 ? sound.PLAN : '1102'));
  await admin.post('MemoNew', { memo_new_memo: role });
  await admin.post('BillTemplateNew', { bill_template_new_name: role, bill_template_new_procedure: [sound.LINE] });
  const places = {
    location: newest('locations'),
    doctor: newest('doctor_contacts'),
    status: newest('schedule_statuses'),
  };

  const namesake = await admin.post('PatientNew', {
    patient_new_account: { account_uuid: 'SAME' },
    patient_new_account_dependent: [accountRow(child('Dineo'))],
  });

  /** Of a main member and a dependant, at the scheme with this habit. */
  async function addAccount(code: string, habit: string) {
    // Ann becomes the main member and Bea the dependant. The shared surname, as in "Tau F admin",
    // is what the `AccountSearch` row looks for with "Tau".
    const people = ['Ann', 'Bea'].map((name) => child(name, { person_last_name: `Tau ${code} ${role}` }));
    const adminId = one(`SELECT medical_scheme_admin_id FROM scheme_admins WHERE habit = '${habit}'`);
    const planId = one(`SELECT medical_scheme_plan_id FROM scheme_plans WHERE medical_scheme_admin_id = ${adminId}`);
    const added = await admin.post('PatientNew', {
      patient_new_account: { account_uuid: code },
      patient_new_pos_id: places.location,
      patient_new_account_dependent: people.map(accountRow),
      patient_new_medical_scheme: sound.membershipOf(`${code}${role}`, adminId, planId),
      patient_new_medical_dependent: people.map((person, i) => schemeRow(person, `0${i}`, i === 0)),
      patient_new_phone: [{ phone_description: 'Cell', phone_number: '0825550000' }],
      patient_new_email: [{ email_description: 'Primary', email_address: `${role}@example.com` }],
      patient_new_address: (await admin.get('Employee')).employee_employer?.employer_address,
    });
    // Relies on the answer listing the people in the order posted: Ann first, then Bea.
    const [person, dependent] = (added.patient_new_account_dependent ?? []).map((row) => row.person_id);
    return { account: added.patient_new_account?.account_uuid, accountId: added.patient_new_id, person, dependent };
  }
  const [idle, outOfReach] = [await addAccount('I', 'remits'), await addAccount('U', 'unreachable')];
  // This account is added last because `cover` is read below as the newest scheme dependant, which
  // has to be this family's Bea.
  const family = await addAccount('F', 'remits');
  const visit = { ...places, ...family };
  const { account, person } = family;

  // Posts a bill, then reads it back from the database for the uuid, claim and line that later
  // requests name. The default is built anew at each call. The fallbacks keep the types plain when
  // a bill has no claim or no line.
  async function addBill(posted: Data<'BillNew'> = sound.billOf(visit)) {
    const { bill_id, bill_uuid, claim_uuid, lines } = readBill(
      db,
      Number((await admin.post('BillNew', posted)).bill_new_id),
    );
    return { id: bill_id, uuid: bill_uuid, claim: claim_uuid ?? '', line: lines[0]?.id ?? 0 };
  }
  // Four bills alike, each for another fate: left open, paid by hand, paid by remittance, and put
  // away.
  const [open, paid, remitted, shelved] = [await addBill(), await addBill(), await addBill(), await addBill()];
  const rejected = await addBill(sound.billOf(visit, 'J06'));
  // `outOfReach` supplies the account and person here in place of the family's, while location and
  // doctor stay the same.
  const unsent = await addBill(sound.billOf({ ...places, ...outOfReach }));
  // Reference R1 leaves R2, the default of `paymentOf`, to the payments that the rights table
  // posts.
  await admin.post('PayNew', sound.paymentOf({ ...places, line: paid.line }, 'R1'));
  // 9000 cents are the 90 rand that the scheme owes on the line, which the `EraHideNew` row states
  // as '90'.
  bookRemittance({ db, practiceId, at: new Date() }, 1, [{ lineId: remitted.line, paid: 9000 }]);
  // One bill gets three marks, so that the rows for undeleting a line, unarchiving a bill and
  // undeleting a bill have something to undo.
  await admin.post('BillItemDelete', { bill_item_delete_bill_item_id: shelved.line });
  await admin.post('BillArchive', { bill_archive_bill_uuid: shelved.uuid });
  await admin.post('BillDelete', { bill_delete_bill_uuid: shelved.uuid });

  async function addDraft(cache_new_type: string, cache_new_blob: object) {
    await admin.post('CacheNew', { cache_new_type, cache_new_blob });
    return newest('drafts', 'cache_uuid');
  }
  const billDraft = await addDraft('bill', sound.billOf(visit));
  // Drawn up on the open line, and a draft books nothing, so `line` still owes its full 90 and 10.
  const payDraft = await addDraft('pay', sound.paymentOf({ ...places, line: open.line }));
  const scriptDraft = await addDraft('script', sound.scriptOf(visit));

  // The content is the role in double quotes, which is valid JSON. It has to be, as the
  // `/documents/` row fetches the file with `client.json`, which parses the answer.
  async function upload() {
    await admin.json('api/Document', sound.uploadOf([`${role}.txt`, `"${role}"`]));
    return newest('uploads', 'document_location');
  }
  const [document, composite] = [await upload(), sound.compositeOf(visit)];
  await admin.post('DocumentNew', {
    document_new_account: composite,
    document_new_document: [{ document_location: document }],
  });
  await admin.post('AccountViewNew', { account_view_new_account_uuid: account, account_view_new_person_id: person });
  await admin.post('NoteNew', { note_new_account_uuid: account, note_new_note: role });
  await admin.post('SmsNew', {
    sms_new_account_uuid: account,
    sms_new_sms: { sms_phone_number: '0825550000', sms_message: role },
  });
  await admin.post('QuoteNew', { quote_new_account_uuid: account, quote_new_bill_blob: sound.billOf(visit) });
  await admin.post('PatientEmployerNew', sound.employerOf(visit));
  await admin.post('FamilyCheckNew', { family_check_new_account: composite });
  await admin.post('ScriptNew', sound.scriptOf(visit));
  // Booked from 10:00 to 10:29, clear of the 11:00 that `bookingOf` uses by default for the rights
  // table.
  await admin.post('ScheduleNew', sound.bookingOf(visit, 10));
  await admin.post('ElectronicHealthRecordNew', {
    ...entryAs('new', sound.ENTRY),
    electronic_health_record_new_person_id: person,
  });

  const [, fileKey, fileName] = document.split('/');
  return {
    ...visit,
    user,
    login: demoLogins[role],
    password,
    locationName,
    doctorNumber,
    bankDetail: newest(`bank_details WHERE practice_id = ${practiceId}`),
    adjustment: newest('tariff_adjustments'),
    template: newest('bill_templates'),
    /** The cover of `dependent`, who has no bills. */
    cover: newest('scheme_dependents'),
    memberNumber: `I${role}`,
    /** Every practice has an account of this one's reference, with the same patient. */
    namesake: namesake.patient_new_account,
    /** Of each account that has a main member. */
    contacts: shownContacts((await composites(admin, idle.account ?? ''))[0] ?? {}),
    /** An account without bills. */
    idleAccount: idle.account,
    /** A processed claim on which nothing is booked. */
    bill: open.uuid,
    billNumber: String(open.id),
    claim: open.claim,
    line: open.line,
    paidBillNumber: String(paid.id),
    payment: newestDocument('payment'),
    journal: newestDocument('journal'),
    remittance: newestDocument('remittance'),
    remittedLine: remitted.line,
    /** Archived and deleted, and its line deleted too. */
    shelvedBillId: shelved.id,
    shelvedClaim: shelved.claim,
    shelvedLine: shelved.line,
    rejectedBill: rejected.uuid,
    rejectedClaim: rejected.claim,
    unsentBill: unsent.uuid,
    billDraft,
    payDraft,
    scriptDraft,
    /** Recorded on the account. Its location is made of the key and the name. */
    document,
    fileKey,
    fileName,
    /** Not recorded yet. */
    upload: await upload(),
    quote: newest('quotes'),
    employer: newest('patient_employers'),
    familyCheckId: newest('family_checks'),
    familyCheck: newest('family_checks', 'family_check_uuid'),
    script: newest('scripts', 'script_uuid'),
    appointment: newest('schedules'),
    entry: newest('health_entries'),
  };
}
