/*
 * Answers a request for a practice's user log, either with a count of the actions in a period or
 * with one page of entries. Both ways share one SQL condition and the same bound values, so the
 * count and the pages cover the same rows. Names and references are looked up as the log is read,
 * so old entries show them as they stand now, while a stored detail stays as it was written.
 */
import type { Acted, Action } from '../../src/models/reports/books';
import { type Database, preparedOnce } from '../frame/database';
import { type Feature, onGet } from '../frame/feature';
import { readPage } from '../frame/paging';
import type { Subject } from './actions';

interface Row {
  action_timestamp: string;
  verb: string;
  subject: Subject;
  subject_id: number;
  account_id: number | null;
  detail: string | null;
  /** The user's. */
  person_id: number | null;
}

/**
 * Binds the practice, the first day and the last day, in that order. Taking date() of the
 * timestamp makes the last day count in full: an action at 17:45 on it is still within the period.
 */
const IN_PERIOD = `FROM actions JOIN users USING (user_id)
  WHERE practice_id = ? AND date(action_timestamp) BETWEEN date(?) AND date(?)`;

export const userLog: Feature = {
  handlers: [
    onGet('ReportUserLog', ['ReportUserLog', 'VIEW'], (query, { db, practiceId }) => {
      const period = [practiceId, query.report_user_log_start_date, query.report_user_log_end_date];
      if (query.report_user_log_ctx_data === 'true') {
        const count = db.prepare<unknown[], number>(`SELECT count(*) ${IN_PERIOD}`).pluck().get(period);
        return { report_user_log_ctx_data: count || 'true' };
      }
      // Oldest first, so that what is done during a run shifts no page.
      const sql = `SELECT actions.*, person_id ${IN_PERIOD} ORDER BY action_id`;
      const rows = readPage<Row>(db, sql, query.report_user_log_current_ctx, ...period);
      return { report_user_log_log: rows.map((row) => entryOf(db, row)) };
    }),
  ],
};

/**
 * A null id needs no check: in SQL nothing equals NULL, so no row matches and the result is
 * undefined.
 */
const textOf = (db: Database, sql: string, id: number | null) => preparedOnce<string>(db, sql).pluck().get(id);

const referenceOf = (db: Database, accountId: number | null) =>
  textOf(db, 'SELECT account_uuid FROM accounts WHERE account_id = ?', accountId);

const namesOf = (db: Database, personId: number | null) =>
  preparedOnce<Acted>(
    db,
    'SELECT person_first_name, person_middle_names, person_last_name FROM persons WHERE person_id = ?',
  ).get(personId);

const ofKind = (kind: string, members?: Acted): Action => ({
  action_child: { meta_type_name: `mc_${kind}`, ...members },
});

/**
 * Without an account this gives an empty object, not a key set to undefined: entryOf spreads a
 * subject over the row's own account, and such a key would wipe that out.
 */
const onAccount = (account_uuid?: string): Action => (account_uuid ? { action_account: { account_uuid } } : {});

/** A claim number is given only for a document that is all on one bill. */
const DOCUMENT = `SELECT kind, document_uuid, min(account_id) AS account_id,
    iif(count(DISTINCT bill_number) = 1, bill_number, NULL) AS bill_number
  FROM ledger_documents LEFT JOIN ledger_entries USING (document_id) LEFT JOIN bill_lines USING (line_id)
    LEFT JOIN bill_headers USING (bill_id) WHERE ledger_documents.document_id = ?`;

/**
 * The aggregates give one row even when no document has the id; its kind is then null and the last
 * return answers. A payment on bills 17 and 18 has two distinct numbers, so it names neither.
 */
function ofLedger(db: Database, documentId: number): Action {
  type Document = { kind: string; document_uuid: string; account_id: number | null; bill_number: number | null };
  const document = preparedOnce<Document>(db, DOCUMENT).get(documentId);
  const { kind, document_uuid: uuid, account_id = null } = document ?? {};
  const bill_id = document?.bill_number ?? undefined;
  const onBill = bill_id ? { action_bill: { bill_id } } : {};
  if (kind === 'bill')
    return { ...ofKind(kind, { bill_uuid: uuid, bill_id }), ...onAccount(referenceOf(db, account_id)) };
  if (kind === 'payment') return { ...ofKind('pay', { pay_uuid: uuid }), ...onBill };
  if (kind === 'journal') return { ...ofKind(kind, { journal_uuid: uuid }), ...onBill };
  if (kind === 'remittance') return { ...ofKind(kind), ...onBill };
  return { ...ofKind('financial_movement'), ...onBill, action_do: { action_do_name: 'financialmovementadd' } };
}

const SUBJECTS: Record<Subject, (db: Database, id: number) => Action> = {
  account: (db, id) => ofKind('account', { account_uuid: referenceOf(db, id) }),
  person: (db, id) => ofKind('person', namesOf(db, id)),
  ledger: ofLedger,
  draft: (db, id) =>
    ofKind(textOf(db, 'SELECT cache_type FROM drafts WHERE cache_id = ?', id) === 'bill' ? 'cache' : 'payment_draft'),
  // Without its location, which opens the file for whoever knows it, and whose name may tell a diagnosis.
  document: () => ofKind('document'),
  location: (db, id) => ({
    ...ofKind('pos'),
    action_action: { action_description: textOf(db, 'SELECT pos_location FROM locations WHERE pos_id = ?', id) },
  }),
};

function entryOf(db: Database, row: Row): Action {
  const about = SUBJECTS[row.subject](db, row.subject_id);
  // A location hands over its name inside action_action, which the entry builds anew after the
  // spread, so the text is taken out first. A stored detail goes before it, even an empty one.
  const action_description = row.detail ?? about.action_action?.action_description;
  return {
    ...onAccount(referenceOf(db, row.account_id)),
    ...about,
    action_action: { action_timestamp: row.action_timestamp, action_description },
    action_person: namesOf(db, row.person_id),
    action_type: { action_type_name: row.verb },
  };
}
