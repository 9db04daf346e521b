/** Every handler: the rights that the client needs to come to it, and a request that works. `rights.test.ts` runs it. */
import type { Data, TypeName } from '../../src/models';
import { entryAs } from '../../src/models/clinical/healthRecord';
import type { CriteriaFields } from '../../src/models/reports/performance';
import type { PrivilegeAction } from '../../src/models/shell/privileges';
import { day, daysAgo } from '../frame/clock';
import { accountRow, child, schemeRow } from './accounts';
import type { Belongings } from './belongings';
import type { TestClient } from './client';
import * as sound from './requests';

/** A privilege, or a flag of the user. */
export type Right = `${string} ${PrivilegeAction}` | 'user_admin' | `app_permission_is_qov_${'king' | 'admin'}`;

/**
 * One request that should succeed for a user who holds the rights in `needs`. A target may have
 * several rows, because what is needed can depend on the content: `CacheNew` asks for 'Claim ADD'
 * when the draft is a bill, 'Payment ADD' when it is a payment, and 'AccountScript VIEW' when it
 * is a script. A row does nothing by itself; it holds functions that wait for the ids that
 * `furnish` hands back. A new branch in a handler that checks another right therefore wants a row
 * of its own.
 */
export interface Row {
  /**
   * In rows made by `get` and `post` this picks the client's method and the default of `writes`.
   * In rows made by `file` it merely describes the request, because their `send` makes the call
   * itself, so the two have to be kept in step by hand.
   */
  method: 'GET' | 'POST';
  /** A record type, or a path. */
  target: string;
  /** None but a login when empty. */
  needs: Right[] | 'nothing';
  /**
   * A function and not a value, because the table is built when the module loads, before any
   * practice has been furnished. It returns a new object at each call, and a date in it is read
   * from the clock at that moment. The loose type `object` lets rows of different record types
   * stand in one array; the exact check of the fields is made in `rowOf`, where the type is still
   * known.
   */
  record(ids: Belongings): object;
  /**
   * Resolves with the parsed answer and rejects with status and text when the server refuses, as
   * `TestClient.json` does. Client and ids are separate parameters, so a record made of one
   * practice's ids can also be sent by another user.
   */
  send(client: TestClient, ids: Belongings): Promise<unknown>;
  /** It changes or sends something, as a post does unless its row says otherwise. */
  writes: boolean;
  /** SQL that has to run first. */
  given?: string;
}

/**
 * Works in two steps: the method is fixed first, and the type name is then inferred anew for each
 * row. `NoInfer` keeps the record out of that inference, so a field that the named type lacks is a
 * compile error at the row instead of a hint to the compiler. Without a `record` the request is
 * empty, as for `AccountRef`. `more` is spread last and so overrides what was worked out before
 * it: the `Session` row passes `writes: false`, which replaces the true that a post would get.
 */
const rowOf =
  (method: Row['method']) =>
  <N extends TypeName>(
    type: N,
    needs: Row['needs'],
    record: (ids: Belongings) => NoInfer<Data<N>> = () => ({}),
    more?: Partial<Row>,
  ): Row => ({
    method,
    target: type,
    needs,
    record,
    // Calls the `record` given as an argument, not the property of the finished row. An override
    // of `record` through `more` would therefore change what the row shows but not what is sent,
    // and needs a `send` beside it. The record is built again for each sending. A get turns it
    // into the query, whereas a post sends it as form fields and adds the client's session under
    // the type's own prefix.
    send: (client, ids) => (method === 'GET' ? client.get(type, record(ids)) : client.post(type, record(ids))),
    writes: method === 'POST',
    ...more,
  });
/**
 * Rows made by `get` count as reading and those made by `post` as writing. Three posts say
 * otherwise, since they are marked as changing nothing: `Session`, `BillTemplatePrice` and
 * `ScheduleClaimNew`. A new post that merely works something out needs the same `{ writes: false
 * }`.
 */
const [get, post] = [rowOf('GET'), rowOf('POST')];

/**
 * For requests to a path, which have no record type and so no typed fields to check. `target` is a
 * label: the address really called is the one inside `send`, written without a leading slash
 * because the client joins it directly to its base url. `needs` is fixed at 'nothing', which
 * differs from an empty list: the list still asks for a login, 'nothing' does not. `writes` is
 * false here even for the upload, although its method is POST.
 */
const file = (method: Row['method'], target: string, send: Row['send']): Row => ({
  method,
  target,
  needs: 'nothing',
  // Empty, since what is sent stands in `send`: the upload carries its own form, and the download
  // puts the key and name of the furnished file into the path.
  record: () => ({}),
  send,
  writes: false,
});

/**
 * The root of the lists below: each helper and constant down to `TOP` ends up here, so 'Dashboard
 * VIEW' comes first in all of them. The rest follows in the order in which a user meets it, from
 * the outermost screen inwards. The type `Right` checks just the action after the space, so a
 * misspelt privilege name before it still compiles and shows up no sooner than when the row is
 * run.
 */
const dashboard = (...more: Right[]): Right[] => ['Dashboard VIEW', ...more];
/**
 * Adds the second dashboard privilege, on which most of the service rests. `edition('Claim ADD')`
 * gives three rights: the two dashboards and then the one named. Use `dashboard` directly for what
 * can be reached without this second step, such as the settings.
 */
const edition = (...more: Right[]) => dashboard('DashboardZephraOnline VIEW', ...more);
/**
 * Opens the health records and their charts. Writing takes a fourth right on top:
 * `clinical('ElectronicHealthRecord EDIT')` is both dashboards, the view of the record and the
 * edit. Changing and removing an entry go to the same target, `ElectronicHealthRecordEdit`, but
 * with `active: false` in the record the right asked for is DELETE instead of EDIT, hence the two
 * rows.
 */
const clinical = (...more: Right[]) => edition('AccountElectronicHealthRecord VIEW', ...more);
/**
 * Covers prescriptions and also their drafts: a draft of type 'script' is saved and read with
 * these rights, without a further one. Writing a prescription needs no ADD either; the printed
 * form alone asks for one right more, 'ReportScript VIEW'.
 */
const scripts = (...more: Right[]) => edition('AccountScript VIEW', ...more);
/**
 * Reading the calendar and preparing a claim from an appointment need nothing beyond this. Booking
 * adds 'Appointment ADD'. Cancelling goes by 'Appointment EDIT', the same as a change of status,
 * and unlike health records and bill templates, where `active: false` calls for DELETE.
 */
const calendar = (...more: Right[]) => edition('PracticeCalendar VIEW', ...more);
/**
 * For listing, pricing, changing and removing bill templates. Creating one is the exception: its
 * row uses `edition('BillTemplate ADD')`, because a template can be saved without the right to
 * view the list of them.
 */
const templates = (...more: Right[]) => edition('Template VIEW', ...more);
/**
 * Used where claims are handled in bulk or looked up across accounts. `BillList` shows the
 * difference: asked by account, person or bill it needs no more than `DAILY`, but asked by
 * location and doctor, or for the state 'sendlater', it needs this. Likewise one claim is sent
 * again with 'ClaimResubmit DO' alone on top of `edition`, while `BulkResubmit` wants that right
 * and this log as well.
 */
const ediLog = (...more: Right[]) => edition('EdiLog VIEW', ...more);
/**
 * For looking at payments already made, for reading a payment draft and for submitting such drafts
 * in bulk. Taking a payment, or saving its draft, does not pass through here: those rows need
 * `edition('Payment ADD')`. Deleting a payment goes by 'Payment EDIT', so there is no DELETE right
 * to look for.
 */
const payments = (...more: Right[]) => edition('PaymentLog VIEW', ...more);
/**
 * For searching, listing and deleting journals. As with payments, adding one stays outside:
 * `JournalAdd` needs `edition('Journal ADD')`, without the right to view the log.
 */
const journals = (...more: Right[]) => edition('JournalLog VIEW', ...more);
/**
 * Lists of one, two and three rights. `SETTINGS` is enough for writing too, as the rows for a new
 * location or a changed password show. `DAILY` is the plain case for work on an account. `PEOPLE`
 * is for changing an account's people and cover; creating an account takes 'Patient ADD' in its
 * place. Many rows share these same arrays, so a test that wants to leave one right out has to
 * copy the list and not change it.
 */
const [SETTINGS, DAILY, PEOPLE] = [dashboard(), edition(), edition('Patient EDIT')];
/**
 * Both start from `dashboard`, not from `edition`, so they hold two rights each and a user can
 * have them without the second dashboard privilege. The tracker serves the claims list and its
 * totals, the other the income, revenue and comparison reports.
 */
const [TRACKER, PERFORMANCE] = [dashboard('ClaimsTracker VIEW'), dashboard('PracticePerformance VIEW')];
/**
 * Ends in a flag of the user, not in a privilege, so a test has to grant or withhold it in another
 * way than the rights written with an action. The rows also use two other flags: 'user_admin' for
 * changing a user, and 'app_permission_is_qov_admin' for making an account active again, there on
 * top of 'AccountStatusNew DO'.
 */
const TOP = dashboard('app_permission_is_qov_king');

/**
 * Builds the two date fields of a report from its prefix: `period('claims_list')` gives
 * `claims_list_start_date`, 200 days ago, and `claims_list_end_date`, today. Because the prefix is
 * a type parameter, the result fits that one report and is refused in a row of another. The rows
 * call it inside their `record`, so the days are counted from the moment of sending and not from
 * the loading of the module.
 */
function period<P extends string>(prefix: P, [from, to] = ['', '']): CriteriaFields<P> {
  // The second argument is pasted straight behind the days, so a time has to bring its own space:
  // ' 23:59:59' makes a day and time, and the default leaves the bare day. Bills from `furnish`
  // are dated with the same `day()` and so carry the last day of the range.
  const days = [
    [`${prefix}_start_date`, day(daysAgo(200)) + from],
    [`${prefix}_end_date`, day() + to],
  ];
  // The pairs are typed as plain lists of text, so `Object.fromEntries` answers `any` and the
  // compiler takes it for `CriteriaFields` unchecked. A slip in the two suffixes above would
  // therefore not be reported here.
  return Object.fromEntries(days);
}

/**
 * A person who already exists, sent back under a new first name: with the id of Ann or Bea the
 * record points to her, and the name makes it a real change. `child('Cleo')` without an id, as in
 * `NEW_ACCOUNT`, stands for somebody not yet known. An undefined id is accepted because the id
 * itself comes from an optional answer.
 */
const named = (person_id: Belongings['person']) => child('Cleo', { person_id });
/** A memo is replaced, so without this its new id would depend on how many practices have one. */
const LATER_MEMO = `INSERT INTO memos (memo_id, practice_id, memo_memo, memo_timestamp) VALUES (99, 3, 'Of a third practice', '')`;
/**
 * Just the inner record; the row adds the account and the field that wraps it. The number is the
 * one that `furnish` gives its accounts as their cell phone, and the text differs from the message
 * already sent there.
 */
const SMS = { sms_phone_number: '0825550000', sms_message: 'Hello' };
/** Asks for a report's keys. */
const KEYS = 'true' as const;
/**
 * The report of a day has one target but two rights, and these flags choose the claims side, which
 * goes with 'ReportDaySummaryClaim VIEW'. They are sent both when asking for keys and when asking
 * for a batch. The two names have different prefixes, `report_day_summary_` and `report_day_`, and
 * the row depends on that spelling.
 */
const CLAIMS = { report_day_summary_is_claims: true, report_day_is_scheme_claims: true };
/**
 * The other side of the same report, which goes with 'ReportDaySummaryPayment VIEW'. Its batch row
 * names one payment and one remittance, so that both kinds of money have something to show. Mixing
 * these flags with those of `CLAIMS` in one row would blur which of the two rights it is about.
 */
const MONEY = { report_day_is_era_payments: true, report_day_is_private_payments: true };
/**
 * Widens the account statement beyond bills, in the row for its keys and the row for a batch
 * alike. The batch accordingly names a bill, a payment and a journal, and the payment's key also
 * carries the account's id after `;accounts=`.
 */
const WITH_MONEY = { report_account_statement_include_payments: true, report_account_statement_include_journals: true };
/**
 * The part of a new account that does not depend on ids, so it can be built once when the module
 * loads; the row spreads it into a new object and adds location and doctor. The reference 'N' is
 * none of those that `furnish` uses, which are SAME, I, U and F.
 */
const NEW_ACCOUNT = {
  patient_new_account: { account_uuid: 'N' },
  patient_new_account_dependent: [accountRow(child('Cleo'))],
};

// biome-ignore format: one request to a line
export const rightsTable: Row[] = [
  // The session, the dashboard and the files. A password and a file's key are what a stranger lacks.
  post('Login', 'nothing', (p) => ({ login_practice_number: p.login, login_password: p.password })),
  post('Error', 'nothing', () => ({ error_error: 'Failed.' })),
  file('POST', '/api/Document', (client) => client.json('api/Document', sound.uploadOf(['scan.pdf', 'scan']))),
  file('GET', '/documents/', (client, p) => client.json(`documents/${p.fileKey}/${p.fileName}`)),
  post('Session', [], (p) => ({ session_user: { user_id: p.user } }), { writes: false }),
  get('Employee', [], (p) => ({ employee_user_id: p.user })),
  get('UserPrivilege', [], (p) => ({ user_privilege_user_id: p.user })),
  get('Notification', SETTINGS, (p) => ({ notification_user_id: p.user })),
  get('PopUp', DAILY, (p) => ({ pop_up_user_id: p.user, pop_up_type: 'schedule' })),
  get('PracticeMemo', DAILY),
  post('MemoNew', DAILY, () => ({ memo_new_memo: 'Closed on Friday.' }), { given: LATER_MEMO }),
  get('PracticeRequiresAttention', DAILY, () => ({ practice_requires_attention_type: 'rejected' })),
  get('PracticeRequiresAttention', DAILY, () => ({ practice_requires_attention_type: 'sendlater' })),
  post('EmailSend', SETTINGS, () => ({ email_send_recipient: 'desk@example.com' })),
  post('EmailSend', DAILY, (p) => ({ email_send_account_uuid: p.account })),

  // The whole service.
  get('LoginLogList', TOP),
  get('UserQovList', TOP),
  get('PracticeBandwidthList', TOP, () => period('practice_bandwidth_list', [' 00:00:00', ' 23:59:59'])),
  get('ClaimsResponsePendingList', TOP),

  // Settings.
  post('PasswordEdit', SETTINGS, () => ({ password_edit_password: 'fynbos42' })),
  get('PrivilegeList', SETTINGS),
  get('PracticeUserList', SETTINGS),
  post('PracticeUser', dashboard('user_admin'), (p) => ({ practice_user_user: { user_id: p.user, user_person: named(p.person) } })),
  get('BankDetail', SETTINGS),
  post('BankDetailNew', SETTINGS, () => sound.BANK_DETAILS, { given: 'UPDATE bank_details SET bank_detail_active = 0' }),
  post('BankDetailEdit', SETTINGS, (p) => ({ bank_detail_edit_id: p.bankDetail, bank_detail_edit_active: 'false' })),
  get('Pos', SETTINGS),
  post('Pos', SETTINGS, (p) => ({ pos_id: p.location, pos_active: false })),
  post('PosNew', SETTINGS, () => ({ pos_new_pos: { pos_location: 'Depot' } })),
  get('PracticeSearch', SETTINGS),
  get('PracticeContact', SETTINGS),
  post('PracticeContact', SETTINGS, (p) => ({ practice_contact_id: p.doctor, practice_contact_active: false })),
  post('PracticeContactNew', SETTINGS, (p) => sound.doctorOf(p.doctorNumber)),
  get('MedicalSchemeAdmin', SETTINGS),
  get('MedicalSchemePlan', SETTINGS, () => ({ medical_scheme_plan_admin_id: 1 })),
  get('TarrifAdjustmentList', SETTINGS),
  post('TarrifAdjustmentNew', SETTINGS, () => sound.adjustmentOf('5')),
  post('TarrifAdjustment', SETTINGS, (p) => ({ tarrif_adjustment_id: p.adjustment, tarrif_adjustment_active: false })),
  get('PracticeScriptSep', SETTINGS),
  post('ScriptSep', SETTINGS, () => ({ script_sep_display: false })),
  get('PracticeScriptZero', SETTINGS),
  post('PracticeScriptZero', SETTINGS, () => sound.hiddenPrices(sound.PLAN)),
  get('ScheduleStatus', SETTINGS),
  get('ScheduleStatusList', SETTINGS),
  post('ScheduleStatus', SETTINGS, (p) => ({ schedule_status_id: p.status, schedule_status_active: false })),
  post('ScheduleStatusNew', SETTINGS, () => ({ schedule_status_new_schedule_status: { schedule_status_name: 'Late', schedule_status_colour: '#ffffff' } })),

  // Accounts.
  get('AccountViewList', DAILY),
  post('AccountViewNew', DAILY, (p) => ({ account_view_new_account_uuid: p.account, account_view_new_person_id: p.person })),
  get('AccountFull', DAILY, (p) => ({ account_full_account_uuid: p.account })),
  get('PatientSearch', DAILY, (p) => ({ patient_search_account_uuid: p.account, patient_search_location_id: p.location })),
  get('AccountSearch', DAILY, () => ({ account_search_criteria: 'Tau' })),
  get('AccountRef', DAILY),
  post('PatientNew', edition('Patient ADD'), (p) => ({ ...NEW_ACCOUNT, patient_new_pos_id: p.location, patient_new_practice_contact_id: p.doctor })),
  post('PatientEdit', PEOPLE, (p) => ({ ...p.contacts, patient_edit_account: { account_id: p.accountId, account_uuid: p.account }, patient_edit_pos_id: p.location, patient_edit_practice_contact_id: p.doctor })),
  post('PatientEdit', PEOPLE, (p) => ({ ...p.contacts, patient_edit_account: { account_uuid: p.account }, patient_edit_account_dependent: [accountRow(named(p.person))], patient_edit_medical_dependent: [schemeRow(named(p.dependent), '07')] })),
  post('PatientEdit', PEOPLE, (p) => ({ ...p.contacts, patient_edit_account: { account_uuid: p.idleAccount }, patient_edit_medical_scheme: { medical_scheme_plan_id: 1, medical_scheme_membership_code: p.memberNumber }, patient_edit_medical_scheme_new: sound.membershipOf(p.memberNumber) })),
  post('PatientEdit', PEOPLE, (p) => ({ patient_edit_account: p.namesake })),
  post('AccountStatusNew', edition('AccountStatusNew DO'), (p) => ({ account_status_new_account_uuid: p.idleAccount, account_status_new_status: 'inactive' })),
  post('AccountStatusNew', edition('AccountStatusNew DO', 'app_permission_is_qov_admin'), (p) => ({ account_status_new_account_uuid: p.idleAccount, account_status_new_status: 'reactive' })),
  post('AccountRemoveNew', edition('AccountRemoveNew DO'), (p) => ({ account_remove_new_account_uuid: p.idleAccount })),
  post('PersonStatusNew', DAILY, (p) => ({ person_status_new_person_id: p.dependent, person_status_new_status: 'inactive' })),
  get('PhoneList', DAILY, (p) => ({ phone_list_account_uuid: p.account })),
  get('EmailList', DAILY, (p) => ({ email_list_account_uuid: p.account })),
  get('AddressList', DAILY, (p) => ({ address_list_account_uuid: p.account })),
  get('DocumentList', DAILY, (p) => ({ document_list_account_uuid: p.account })),
  post('DocumentNew', DAILY, (p) => ({ document_new_account: { account_account: { account_id: p.accountId } }, document_new_person: p.person, document_new_document: [{ document_location: p.upload }] })),
  get('NoteList', DAILY, (p) => ({ note_list_account_uuid: p.account })),
  post('NoteNew', DAILY, (p) => ({ note_new_account_uuid: p.account, note_new_note: 'Moved house.' })),
  get('SmsList', edition('AccountSms VIEW'), (p) => ({ sms_list_account_uuid: p.account })),
  post('SmsNew', edition('AccountSms VIEW'), (p) => ({ sms_new_account_uuid: p.account, sms_new_sms: SMS })),
  get('QuoteList', DAILY, (p) => ({ quote_list_account_uuid: p.account })),
  post('QuoteNew', edition('ReportQuote VIEW'), (p) => ({ quote_new_account_uuid: p.account, quote_new_bill_blob: sound.billOf(p) })),
  post('QuoteEdit', edition('ReportQuote DELETE'), (p) => ({ quote_edit_id: p.quote, quote_edit_active: 'false' })),
  get('PatientEmployerList', DAILY, (p) => ({ patient_employer_list_person_id: p.person })),
  post('PatientEmployerNew', DAILY, sound.employerOf),
  post('PatientEmployerEdit', DAILY, (p) => ({ patient_employer_edit_employer: { employer_id: p.employer }, patient_employer_edit_employer_claim: { employer_claim_id: p.employer }, patient_employer_edit_active: 'false' })),

  // An account's people, and their scheme.
  get('AccountDependentList', DAILY, (p) => ({ account_dependent_list_account_uuid: p.account })),
  post('AccountDependentNew', PEOPLE, (p) => ({ account_dependent_new_account_uuid: p.account, account_dependent_new_account_dependent: [accountRow(named(p.person))] })),
  post('AccountDependentEdit', PEOPLE, (p) => ({ account_dependent_edit_account_uuid: p.account, account_dependent_edit_account_dependent: [accountRow(named(p.person))] })),
  post('AccountDependentEdit', PEOPLE, (p) => ({ account_dependent_edit_id: p.dependent, account_dependent_edit_active: false })),
  get('MedicalScheme', DAILY, (p) => ({ medical_scheme_account_uuid: p.account })),
  get('MedicalSchemeDependentList', DAILY, (p) => ({ medical_scheme_dependent_list_account_uuid: p.account })),
  post('MedicalSchemeDependentNew', PEOPLE, (p) => ({ medical_scheme_dependent_new_account_uuid: p.account, medical_scheme_dependent_new_medical_scheme_dependent: [schemeRow(named(p.dependent), '07')] })),
  post('MedicalSchemeDependentEdit', PEOPLE, (p) => ({ medical_scheme_dependent_edit_account_uuid: p.account, medical_scheme_dependent_edit_medical_scheme_dependent: [{ ...schemeRow(named(p.dependent), '07'), medical_scheme_dependent_id: p.cover }] })),
  post('MedicalSchemeDependentEdit', PEOPLE, (p) => ({ medical_scheme_dependent_edit_id: p.cover, medical_scheme_dependent_edit_active: false })),
  post('FamilyCheckNew', edition('FamilyCheck DO'), (p) => ({ family_check_new_account: sound.compositeOf(p) })),
  get('FamilyCheck', DAILY, (p) => ({ family_check_uuid: p.familyCheck })),
  get('FamilyCheckList', DAILY, (p) => ({ family_check_list_account_uuid: p.account })),
  post('FamilyCheckEdit', PEOPLE, (p) => ({
    family_check_edit_account: { account_account: { account_id: p.accountId } },
    family_check_edit_family_check_id: p.familyCheckId,
    family_check_edit_dependent: [schemeRow(named(p.person), '00'), { ...schemeRow(child('Cleo'), '07'), family_check_import: true, family_check_update_person_id: p.dependent }],
  })),

  // Codes and templates.
  get('DiagnosisSearch', DAILY),
  get('ProcedureSearch', DAILY, () => ({ procedure_search_medical_scheme_number: sound.PLAN })),
  get('LabCodeSearch', DAILY, () => ({ lab_code_search_medical_scheme_number: sound.PLAN })),
  get('MedicineSearch', DAILY),
  get('MaterialSearch', DAILY),
  get('ModifierExclusion', DAILY),
  get('DentalInclusion', DAILY),
  get('BillTemplateList', templates()),
  post('BillTemplateNew', edition('BillTemplate ADD'), () => ({ bill_template_new_name: 'Flu', bill_template_new_procedure: [sound.LINE] })),
  post('BillTemplateEdit', templates('BillTemplate EDIT'), (p) => ({ bill_template_edit_id: p.template, bill_template_edit_name: 'Flu', bill_template_edit_procedure: [sound.LINE] })),
  post('BillTemplateEdit', templates('BillTemplate DELETE'), (p) => ({ bill_template_edit_id: p.template, bill_template_edit_active: false })),
  post('BillTemplatePrice', templates(), () => ({ bill_template_price_med_number: sound.PLAN, bill_template_price_template: { bill_template_procedure: [sound.LINE] } }), { writes: false }),

  // Drafts.
  post('CacheNew', edition('Claim ADD'), (p) => ({ cache_new_type: 'bill', cache_new_blob: { ...sound.billOf(p), bill_new_schedule: p.appointment } })),
  post('CacheNew', edition('Payment ADD'), (p) => ({ cache_new_type: 'pay', cache_new_blob: sound.paymentOf(p), cache_new_account_uuid: p.account, cache_new_location_id: p.location })),
  post('CacheNew', scripts(), (p) => ({ cache_new_type: 'script', cache_new_blob: sound.scriptOf(p), cache_new_person_id: p.person, cache_new_practice_contact_id: p.doctor })),
  get('Cache', DAILY, (p) => ({ cache_uuid: p.billDraft })),
  get('Cache', payments(), (p) => ({ cache_uuid: p.payDraft })),
  get('Cache', scripts(), (p) => ({ cache_uuid: p.scriptDraft })),
  post('CacheEdit', DAILY, (p) => ({ cache_edit_uuid: p.billDraft, cache_edit_active: false })),
  post('BulkSubmit', ediLog('BulkSubmitClaim DO'), (p) => ({ bulk_submit_bill: [{ ...sound.billOf(p), bill_new_cache_uuid: p.billDraft }] })),
  post('BulkSubmit', payments('BulkSubmitPayment DO'), (p) => ({ bulk_submit_pay: [{ ...sound.paymentOf(p), pay_new_cache_uuid: p.payDraft }] })),

  // Bills.
  post('BillNew', edition('Claim ADD'), (p) => ({ ...sound.billOf(p), bill_new_cache_uuid: p.billDraft, bill_new_schedule: p.appointment })),
  post('BillNew', edition('Claim ADD', 'Claim EDIT'), (p) => ({ ...sound.billOf(p), bill_new_bill_edit: { bill_edit_bill_id: 1 }, bill_new_bill: { bill_uuid: p.rejectedBill, bill_scheme_liable: 90, bill_patient_liable: 10 } })),
  get('Bill', DAILY, (p) => ({ bill_uuid: p.bill, bill_blob: 'true' })),
  get('Bill', DAILY, (p) => ({ bill_claim_uuid: p.claim })),
  get('BillList', DAILY, (p) => ({ bill_list_account_uuid: p.account, bill_list_cache: true })),
  get('BillList', DAILY, (p) => ({ bill_list_person_id: p.person, bill_list_cache: true })),
  get('BillList', DAILY, (p) => ({ bill_list_bill_uuid: p.bill })),
  get('BillList', ediLog(), (p) => ({ bill_list_location_id: p.location, bill_list_practice_contact_id: p.doctor })),
  get('BillList', ediLog(), (p) => ({ bill_list_state: 'sendlater', bill_list_account_uuid: p.account })),
  get('AccountBill', DAILY, (p) => ({ account_bill_account_uuid: p.account })),
  get('BillItemList', DAILY, (p) => ({ bill_item_list_bill_uuid: p.bill })),
  get('BillItemList', DAILY, (p) => ({ bill_item_list_type: 'account_liable', bill_item_list_account_uuid: p.account })),
  get('BillItemAuditList', DAILY, (p) => ({ bill_item_audit_list_bill_unique_id: p.bill })),
  get('BillItemAuditList', DAILY, (p) => ({ bill_item_audit_list_claim_unique_id: p.claim })),
  post('BillArchive', edition('ClaimArchive DO'), (p) => ({ bill_archive_bill_uuid: p.bill })),
  post('BillUnarchive', edition('ClaimArchive DO'), (p) => ({ bill_unarchive_bill_id: p.shelvedBillId })),
  post('BillDelete', edition('ClaimDelete DO'), (p) => ({ bill_delete_bill_uuid: p.bill })),
  post('BillUndelete', edition('ClaimDelete DO'), (p) => ({ bill_undelete_bill_id: p.shelvedBillId })),
  post('BillItemDelete', edition('BillItemDelete DO'), (p) => ({ bill_item_delete_bill_item_id: p.line })),
  post('BillItemUndelete', edition('BillItemDelete DO'), (p) => ({ bill_item_undelete_bill_item_id: p.shelvedLine })),

  // Claims.
  get('Claims', DAILY, (p) => ({ Uniqueid: p.claim })),
  get('ResponseItemsList', DAILY, (p) => ({ response_items_list_unique_id: p.claim })),
  get('ClaimStatusType', SETTINGS),
  get('ClaimsEdit', edition('Claim EDIT'), (p) => ({ claims_edit_claims_uuid: p.rejectedClaim })),
  post('ClaimsReverse', edition('ClaimReverse DO'), (p) => ({ claims_reverse_claims_uuid: p.claim })),
  post('ClaimsDelete', edition('ClaimDelete DO'), (p) => ({ claims_delete_claims_uuid: p.claim })),
  post('ClaimsUndelete', edition('ClaimDelete DO'), (p) => ({ claims_undelete_claims_uuid: p.shelvedClaim })),
  post('ClaimsResubmit', edition('ClaimResubmit DO'), (p) => ({ claims_resubmit_bill_uuid: p.unsentBill })),
  post('BulkResubmit', ediLog('ClaimResubmit DO'), (p) => ({ bulk_resubmit_bill: [{ bill_bill: { bill_uuid: p.unsentBill } }] })),
  post('EraHideNew', edition('EraHideNew DO'), (p) => ({ era_hide_new_bill_item_id: p.remittedLine, era_hide_new_bill_item_era_total: '90' })),
  get('EdiFilter', ediLog()),
  get('EdiSearch', DAILY, (p) => ({ edi_search_claim_number: p.billNumber, edi_search_location_id: p.location })),
  get('EdiSearch', DAILY, (p) => ({ edi_search_account_ref: p.account })),
  get('ClaimsList', TRACKER, () => period('claims_list')),
  get('ClaimsList', TRACKER, (p) => ({ ...period('claims_list'), claims_list_location: p.locationName, claims_list_att_doc: p.doctorNumber })),
  get('ReportClaimsTotals', TRACKER, () => period('report_claims_totals')),
  get('ReportClaimsTypes', TRACKER, () => period('report_claims_types')),
  get('ReportClaimsTypesTotals', TRACKER, () => period('report_claims_types_totals')),

  // Payments, journals and movements.
  get('Liable', DAILY, (p) => ({ liable_level: 1, liable_bill_uuid: p.bill, liable_account_uuid: p.account })),
  get('Liable', DAILY, (p) => ({ liable_level: 2, liable_account_uuid: p.account })),
  post('PayNew', edition('Payment ADD'), (p) => sound.paymentOf(p)),
  get('PayList', payments(), () => ({ pay_list_cache: true })),
  get('PaymentSearch', payments(), (p) => ({ payment_search_account_ref: p.account, payment_search_bill_ref: p.paidBillNumber })),
  get('PayItemList', payments(), (p) => ({ pay_item_list_pay_uuid: p.payment })),
  post('PayDelete', payments('Payment EDIT'), (p) => ({ pay_delete_pay_uuid: p.payment })),
  post('JournalAdd', edition('Journal ADD'), (p) => ({
    journal_add_bill: { bill_bill: { bill_uuid: p.bill } },
    journal_add_journal: { journal_total: 2 },
    journal_add_meta: { journal_meta_type: 'Discount' },
    journal_add_allocate: [{ journal_item_id: p.line, journal_item_scheme_liable: 90, journal_item_patient_liable: 10, journal_item_total: 2 }],
  })),
  get('JournalSearch', journals(), (p) => ({ journal_search_criteria: p.journal })),
  get('JournalItemList', journals(), (p) => ({ journal_item_list_journal_uuid: p.journal })),
  post('JournalDelete', journals('JournalDelete DO'), (p) => ({ journal_delete_journal_uuid: p.journal })),
  post('FinancialMovementAdd', edition('FinancialMovement VIEW'), (p) => ({
    financial_movement_add_claims: { bill_uuid: p.bill },
    financial_movement_add_allocate: [{ ...sound.openLine(p.line), pay_item_total_scheme: 0, pay_item_total_patient: 100 }],
  })),

  // Health records, prescriptions and the calendar.
  get('ElectronicHealthRecordList', clinical(), (p) => ({ electronic_health_record_list_person_id: p.person })),
  post('ElectronicHealthRecordNew', clinical('ElectronicHealthRecord ADD'), (p) => ({ ...entryAs('new', sound.ENTRY), electronic_health_record_new_person_id: p.person })),
  post('ElectronicHealthRecordEdit', clinical('ElectronicHealthRecord EDIT'), (p) => ({ ...entryAs('edit', sound.ENTRY), electronic_health_record_edit_id: p.entry })),
  post('ElectronicHealthRecordEdit', clinical('ElectronicHealthRecord DELETE'), (p) => ({ electronic_health_record_edit_id: p.entry, electronic_health_record_edit_active: false })),
  get('ChartBloodPressure', clinical(), (p) => ({ chart_blood_pressure_person_id: p.person })),
  get('ChartBmi', clinical(), (p) => ({ chart_bmi_person_id: p.person })),
  get('ChartBloodGlucose', clinical(), (p) => ({ chart_blood_glucose_person_id: p.person })),
  get('ChartUrineLevel', clinical(), (p) => ({ chart_urine_level_person_id: p.person })),
  post('ScriptNew', scripts(), sound.scriptOf),
  get('ScriptList', scripts(), (p) => ({ script_list_account_uuid: p.account })),
  get('Script', scripts(), (p) => ({ script_uuid: p.script })),
  get('ReportScript', scripts('ReportScript VIEW'), (p) => ({ report_script_script_uuid: p.script })),
  get('PracticeCalendar', calendar(), (p) => ({ practice_calendar_start_date: day(), practice_calendar_location_id: p.location })),
  post('ScheduleNew', calendar('Appointment ADD'), (p) => sound.bookingOf(p)),
  post('ScheduleEdit', calendar('Appointment EDIT'), (p) => ({ schedule_edit_id: p.appointment, schedule_edit_status: p.status })),
  post('ScheduleEdit', calendar('Appointment EDIT'), (p) => ({ schedule_edit_id: p.appointment, schedule_edit_active: false })),
  post('ScheduleClaimNew', calendar(), (p) => ({ schedule_claim_new_schedule_id: p.appointment, schedule_claim_new_bill_type: { bill_type_id: 1 } }), { writes: false }),

  // Papers and reports. One that comes in batches has a row for its keys and a row for a batch.
  get('ReportBillStatement', edition('ReportClaimsStatement VIEW'), (p) => ({ report_bill_statement_bill_uuid: p.bill })),
  get('ReportClaimsStatement', edition('ReportClaimsStatement VIEW'), (p) => ({ report_claims_statement_claims_uuid: p.claim })),
  get('ReportBillSickNote', edition('ReportClaimsSickNote VIEW'), (p) => ({ report_bill_sick_note_bill_uuid: p.bill })),
  get('ReportClaimsSickNote', edition('ReportClaimsSickNote VIEW'), (p) => ({ report_claims_sick_note_claims_uuid: p.claim })),
  get('ReportAccountStatement', DAILY, (p) => ({ ...WITH_MONEY, report_account_statement_ctx_data: KEYS, report_account_statement_account_uuid: p.account, report_account_statement_dependent_person_id: p.person })),
  get('ReportAccountStatement', DAILY, (p) => ({ ...WITH_MONEY, report_account_statement_ctx_data: [`BIL${p.bill}`, `PAY${p.payment};accounts=${p.accountId}`, `JNL${p.journal}`] })),
  get('ReportAgeAnalysisAccount', DAILY, (p) => ({ report_age_analysis_account_ctx_data: KEYS, report_age_analysis_account_account: p.account })),
  get('ReportAgeAnalysisAccount', DAILY, (p) => ({ report_age_analysis_account_ctx_data: [`BIL${p.bill}`] })),
  get('ReportDaySummary', edition('ReportDaySummaryClaim VIEW'), (p) => ({ ...CLAIMS, report_day_summary_ctx_data: KEYS, report_day_summary_location_id: p.location })),
  get('ReportDaySummary', edition('ReportDaySummaryClaim VIEW'), (p) => ({ ...CLAIMS, report_day_summary_ctx_data: [`BIL${p.bill}`] })),
  get('ReportDaySummary', edition('ReportDaySummaryPayment VIEW'), () => ({ ...MONEY, report_day_summary_ctx_data: KEYS })),
  get('ReportDaySummary', edition('ReportDaySummaryPayment VIEW'), (p) => ({ ...MONEY, report_day_summary_ctx_data: [`PAY${p.payment}`, `ERA${p.remittance}`] })),
  get('ReportAgeAnalysis', edition('ReportAgeAnalysis VIEW'), (p) => ({ report_age_analysis_ctx_data: KEYS, report_age_analysis_is_current: true, report_age_analysis_practice_contact_id: p.doctor })),
  get('ReportAgeAnalysis', edition('ReportAgeAnalysis VIEW'), (p) => ({ report_age_analysis_ctx_data: [p.bill] })),
  get('ReportTransactionAge', edition('ReportTransactionAge VIEW'), () => ({ report_transaction_age_ctx_data: KEYS })),
  get('ReportTransactionAge', edition('ReportTransactionAge VIEW'), (p) => ({ report_transaction_age_ctx_data: [p.bill] })),
  get('ReportTransaction', edition('ReportTransaction VIEW'), (p) => ({ report_transaction_ctx_data: KEYS, report_transaction_practice_contact_id: p.doctor })),
  get('ReportTransaction', edition('ReportTransaction VIEW'), (p) => ({ report_transaction_ctx_data: [`BIL${p.bill}`] })),
  get('ReportTransactionMonth', edition('ReportTransactionMonth VIEW'), (p) => ({ report_transaction_month_ctx_data: KEYS, report_transaction_month_payments: true, report_transaction_month_practice_contact_id: ['SELF', p.doctor] })),
  get('ReportTransactionMonth', edition('ReportTransactionMonth VIEW'), (p) => ({ report_transaction_month_ctx_data: [`BIL${p.bill}`, `PAY${p.payment}`, `JNL${p.journal}`, `ERA${p.remittance}`] })),
  get('ReportDailyAuditTrail', edition('ReportDailyAuditTrail VIEW'), (p) => ({ report_daily_audit_trail_location_id: p.location })),
  get('ReportFinancialStatus', edition('ReportFinancialStatus VIEW'), (p) => ({ ...period('report_financial_status'), report_financial_status_location_id: p.location })),
  get('ReportUserLog', edition('ReportUserLog VIEW'), () => ({ ...period('report_user_log'), report_user_log_ctx_data: KEYS })),
  get('ReportUserLog', edition('ReportUserLog VIEW'), () => period('report_user_log')),
  get('ReportIncomeSummary', PERFORMANCE, () => period('report_income_summary')),
  get('ReportSchemeRevenue', PERFORMANCE, () => period('report_scheme_revenue')),
  get('ReportBillingStatistics', PERFORMANCE, () => period('report_billing_statistics')),
  get('ReportMonthlyComparison', PERFORMANCE, () => period('report_monthly_comparison')),
  get('PracticePerformanceTips', PERFORMANCE),
];
