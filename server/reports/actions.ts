/**
 * The record of what users do. No handler writes it, so none can forget to: triggers watch the tables, and write in the
 * post's own transaction. An action only names its subject, and so holds nothing of what was posted.
 */
import { PERSON_DETAIL_NAMES } from '../../src/models/accounts/person';
import { demoBooks } from '../bills/demoBooks';
import { timestamp } from '../frame/clock';
import { preparedOnce } from '../frame/database';
import type { Feature } from '../frame/feature';

export type Subject = 'account' | 'person' | 'ledger' | 'draft' | 'document' | 'location';

/** All but `subject` are SQL, about the row `new` or `old`. */
interface Watch {
  /**
   * A plain word, which valuesOf puts in quotes; the fields below go into the SQL unquoted.
   */
  subject: Subject;
  id: string;
  verb: string;
  /**
   * Left out, it is stored as NULL, as with an action on an account, whose subject_id is the
   * account already.
   */
  account?: string;
  detail?: string;
  /**
   * Left out, the trigger fires for every row of its event.
   */
  when?: string;
}

/**
 * The quotes are part of each value, because the verbs are set into SQL as literals, also inside
 * iif and CASE.
 */
const [ADD, EDIT, DELETE, DO, VIEW] = [`'add'`, `'edit'`, `'delete'`, `'do'`, `'view'`];

/**
 * IS NOT compares nulls as values. From null to a name is a change and from null to null is none,
 * where <> would give null for both.
 */
const changed = (...columns: string[]) => columns.map((column) => `new.${column} IS NOT old.${column}`).join(' OR ');
/**
 * Expects a column of 0 or 1. From 0 to 1 the difference is 1, from 1 to 0 it is -1, and an
 * unchanged flag matches neither, which leaves the detail null.
 */
const statusChange = (column: string) =>
  `CASE new.${column} - old.${column} WHEN 1 THEN 'Reactivated.' WHEN -1 THEN 'Inactivated.' END`;

const ofAccount = (verb: string, id = 'new.account_id'): Watch => ({ subject: 'account', id, verb });
/**
 * The account is looked up through account_dependents, so that link must still exist when the
 * trigger runs. This is why the removal of a dependent is watched BEFORE the delete, with the row
 * `old`.
 */
const ofPerson = (verb: string, row = 'new'): Watch => ({
  subject: 'person',
  id: `${row}.person_id`,
  verb,
  account: `(SELECT account_id FROM account_dependents WHERE person_id = ${row}.person_id)`,
});
/**
 * A change of a person's scheme cover counts as an edit of the account that the person is on.
 */
const COVER = ofAccount(EDIT, '(SELECT account_id FROM account_dependents WHERE person_id = new.person_id)');

/**
 * A claim or a scheme task knows only its bill, while the subject is the bill's ledger document.
 */
const TO_BILL: Watch = {
  subject: 'ledger',
  id: '(SELECT document_id FROM bill_headers WHERE bill_id = new.bill_id)',
  verb: DO,
};

/** A prescription's draft is clinical, and so is not logged. */
const DRAFT = {
  subject: 'draft',
  id: 'new.cache_id',
  account: 'new.account_id',
  when: `new.cache_type <> 'script'`,
} as const;

/** What a scheme books has no user. */
const LEDGER: Record<string, Watch> = {
  ledger_documents: {
    subject: 'ledger',
    id: 'new.document_id',
    verb: `iif(new.kind = 'movement', ${DO}, ${ADD})`,
    when: `new.user_id AND new.kind NOT IN ('answer', 'remittance')`,
  },
  ledger_marks: {
    subject: 'ledger',
    id: 'new.document_id',
    verb: `CASE new.action WHEN 'delete' THEN ${DELETE} WHEN 'replace' THEN ${EDIT} ELSE ${DO} END`,
    detail: `nullif(trim(iif(new.line_id, 'One line. ', '') || CASE new.action
      WHEN 'undelete' THEN 'Undeleted.' WHEN 'archive' THEN 'Archived.' WHEN 'unarchive' THEN 'Unarchived.'
      WHEN 'reverse' THEN 'Reversed.' WHEN 'replace' THEN 'Corrected.' WHEN 'hide' THEN 'Hidden.' ELSE '' END), '')`,
    when: 'new.user_id',
  },
};

/**
 * Each key is the event in SQL and also part of the trigger's name, so it has to be unique. A
 * `when` given after a spread replaces the one spread in, which is why the deletion of a draft
 * repeats DRAFT.when before adding its own condition.
 */
const WATCHES: Record<string, Watch> = {
  'AFTER INSERT ON accounts': ofAccount(ADD),
  'AFTER UPDATE ON accounts': {
    ...ofAccount(`iif(new.account_removed, ${DELETE}, ${EDIT})`),
    detail: statusChange('account_active'),
  },
  'AFTER INSERT ON account_views': ofAccount(VIEW),
  'AFTER INSERT ON memberships': ofAccount(EDIT),
  'AFTER UPDATE ON memberships': ofAccount(EDIT),
  'AFTER INSERT ON scheme_dependents': COVER,
  'AFTER UPDATE ON scheme_dependents': COVER,
  'AFTER INSERT ON account_dependents': ofPerson(ADD),
  'BEFORE DELETE ON account_dependents': ofPerson(DELETE, 'old'),
  // The account's form posts all its people, changed or not.
  'AFTER UPDATE ON persons': {
    ...ofPerson(EDIT),
    when: changed(...PERSON_DETAIL_NAMES, 'person_active'),
  },
  'AFTER INSERT ON drafts': { ...DRAFT, verb: ADD },
  'AFTER UPDATE OF cache_active ON drafts': { ...DRAFT, verb: DELETE, when: `${DRAFT.when} AND old.cache_active` },
  'AFTER UPDATE OF account_id ON uploads': {
    subject: 'document',
    id: 'new.rowid',
    verb: ADD,
    account: 'new.account_id',
  },
  'AFTER INSERT ON locations': { subject: 'location', id: 'new.pos_id', verb: ADD },
  'AFTER UPDATE ON locations': { subject: 'location', id: 'new.pos_id', verb: DELETE, when: changed('pos_active') },
  'AFTER INSERT ON claims': { ...TO_BILL, detail: `'Resubmitted.'` },
  'AFTER INSERT ON scheme_tasks': { ...TO_BILL, detail: `'Reversal asked for.'`, when: `new.task = 'reverse'` },
  ...Object.fromEntries(Object.entries(LEDGER).map(([table, watch]) => [`AFTER INSERT ON ${table}`, watch])),
};

/**
 * The user and the time come last because valuesOf yields only the first five values. Triggers add
 * them from running_post, the seed from the booked row itself.
 */
const INSERT = 'INSERT INTO actions (subject, subject_id, verb, account_id, detail, user_id, action_timestamp)';

const valuesOf = ({ subject, id, verb, account = 'NULL', detail = 'NULL' }: Watch) =>
  `'${subject}', ${id}, ${verb}, ${account}, ${detail}`;

/** Of all that one post does to a subject, the first is its action. */
const triggerOf = (event: string, watch: Watch) => `CREATE TRIGGER "log ${event}" ${event} WHEN ${watch.when ?? true}
  BEGIN ${INSERT} SELECT ${valuesOf(watch)}, user_id, began FROM running_post WHERE NOT EXISTS (
    SELECT 1 FROM actions WHERE action_id > last_action_id AND subject = '${watch.subject}' AND subject_id = ${watch.id});
  END`;

/**
 * Reads the rows that are already booked through the same expressions as the triggers. Naming each
 * table `new` makes them valid outside a trigger, and both tables need a user_id and a captured
 * column for it.
 */
const BOOKED_SO_FAR = Object.entries(LEDGER)
  .map(([table, watch]) => `SELECT ${valuesOf(watch)}, user_id, captured FROM ${table} AS new WHERE ${watch.when}`)
  .join(' UNION ALL ');

/**
 * Seeded books are booked without a running post, so the triggers stay silent and the seed has to
 * write their actions afterwards. That is why the demo books are needed first.
 */
export const actions: Feature = {
  needs: [demoBooks],
  tables: [
    // The second has a row only while a user's post runs. Whatever else changes a table is nobody's action.
    `CREATE TABLE actions (
      action_id INTEGER PRIMARY KEY,
      user_id INTEGER NOT NULL REFERENCES users,
      action_timestamp TEXT NOT NULL,
      verb TEXT NOT NULL CHECK (verb IN (${[ADD, EDIT, DELETE, DO, VIEW]})),
      subject TEXT NOT NULL,
      subject_id INTEGER NOT NULL,
      account_id INTEGER REFERENCES accounts,
      detail TEXT
    ) STRICT;
    CREATE INDEX actions_by_day ON actions (date(action_timestamp));
    CREATE TABLE running_post (user_id INTEGER NOT NULL, began TEXT NOT NULL, last_action_id INTEGER NOT NULL) STRICT`,
    ...Object.entries(WATCHES).map((watch) => triggerOf(...watch)),
  ],
  // Ordered by time, so that the action ids rise with it across both tables.
  seed: (db) => db.exec(`${INSERT} ${BOOKED_SO_FAR} ORDER BY captured`),
  aroundPost({ db, user }, post) {
    // Without a user there is no row in running_post, and the triggers, which select from it,
    // insert nothing.
    if (!user) return post();
    // Keeps the highest action id from before the post, or 0 for an empty table. If that is 40, a
    // post's first action on an account becomes 41, and a second trigger for the same account
    // finds it above 40 and adds nothing.
    const begin = 'INSERT INTO running_post SELECT ?, ?, ifnull(max(action_id), 0) FROM actions';
    preparedOnce(db, begin).run(user.id, timestamp());
    const answer = post();
    // Has to follow the post's last write, so `post` must finish its work before it returns. A row
    // left behind would credit later changes to this user.
    preparedOnce(db, 'DELETE FROM running_post').run();
    return answer;
  },
};
