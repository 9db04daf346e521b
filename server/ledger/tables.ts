import type { Feature } from '../frame/feature';

const marked = (document: string, line: string, actions: string) =>
  `EXISTS (SELECT 1 FROM marks_in_force AS mark WHERE mark.document_id = ${document}
    AND (mark.line_id IS NULL OR mark.line_id = ${line}) AND mark.action IN (${actions}))`;

const TAKING_OUT = `'delete', 'reverse', 'replace', 'hide'`;
const billMarked = (actions: string) => marked('header.document_id', 'NULL', actions);

/**
 * All money. Documents make entries and marks take them out again; no row is ever changed, and no total is stored.
 * Only this folder writes to these tables. Read them through the views, or through `reader.ts`.
 */
export const ledger: Feature = {
  tables: [
    // A scheme's own documents have no user. The description is a payment's method or a journal's type; a journal that
    // came with a payment is part of it.
    `CREATE TABLE ledger_documents (
      document_id INTEGER PRIMARY KEY,
      document_uuid TEXT NOT NULL UNIQUE,
      kind TEXT NOT NULL CHECK (kind IN ('bill', 'answer', 'remittance', 'payment', 'journal', 'movement')),
      practice_id INTEGER NOT NULL REFERENCES practices,
      user_id INTEGER REFERENCES users,
      dated TEXT NOT NULL,
      captured TEXT NOT NULL,
      pos_id INTEGER REFERENCES locations,
      paying_scheme_id INTEGER REFERENCES scheme_admins,
      reference TEXT,
      description TEXT,
      part_of INTEGER REFERENCES ledger_documents
    ) STRICT;
    CREATE INDEX documents_by_capture ON ledger_documents (practice_id, kind, captured);
    CREATE INDEX documents_by_whole ON ledger_documents (part_of) WHERE part_of IS NOT NULL`,

    // A bill's number is its id, unless it replaces another. Diagnoses and cover are JSON, as they were on the day.
    `CREATE TABLE bill_headers (
      bill_id INTEGER PRIMARY KEY,
      bill_number INTEGER NOT NULL,
      document_id INTEGER NOT NULL UNIQUE REFERENCES ledger_documents,
      account_id INTEGER NOT NULL REFERENCES accounts,
      person_id INTEGER NOT NULL REFERENCES persons,
      practice_contact_id INTEGER REFERENCES doctor_contacts,
      bill_type_name TEXT NOT NULL CHECK (bill_type_name IN ('medical', 'account', 'wca')),
      diagnoses TEXT NOT NULL,
      cover TEXT CHECK ((cover IS NULL) = (bill_type_name = 'account')),
      bill_blob TEXT NOT NULL
    ) STRICT;
    CREATE INDEX bills_by_account ON bill_headers (account_id);
    CREATE INDEX bills_by_person ON bill_headers (person_id)`,

    `CREATE TABLE bill_lines (
      line_id INTEGER PRIMARY KEY,
      bill_id INTEGER NOT NULL REFERENCES bill_headers,
      line_type TEXT NOT NULL CHECK (line_type IN ('procedure', 'medicine', 'material')),
      line_code TEXT NOT NULL,
      line_blob TEXT NOT NULL
    ) STRICT;
    CREATE INDEX lines_by_bill ON bill_lines (bill_id)`,

    // The two amounts are changes to what scheme and patient owe. The note is a scheme's reason for a rejection.
    `CREATE TABLE ledger_entries (
      entry_id INTEGER PRIMARY KEY,
      document_id INTEGER NOT NULL REFERENCES ledger_documents,
      line_id INTEGER NOT NULL REFERENCES bill_lines,
      scheme_cents INTEGER NOT NULL,
      patient_cents INTEGER NOT NULL,
      note TEXT,
      UNIQUE (document_id, line_id)
    ) STRICT;
    CREATE INDEX entries_by_line ON ledger_entries (line_id)`,

    // A mark is on a whole document, or on what it booked for one line. A later "un" lifts it.
    `CREATE TABLE ledger_marks (
      mark_id INTEGER PRIMARY KEY,
      document_id INTEGER NOT NULL REFERENCES ledger_documents,
      line_id INTEGER REFERENCES bill_lines,
      action TEXT NOT NULL CHECK (action IN (${TAKING_OUT}, 'undelete', 'archive', 'unarchive')),
      user_id INTEGER REFERENCES users,
      captured TEXT NOT NULL
    ) STRICT;
    CREATE INDEX marks_by_document ON ledger_marks (document_id);
    CREATE VIEW marks_in_force AS SELECT * FROM ledger_marks AS mark WHERE action NOT LIKE 'un%' AND NOT EXISTS (
      SELECT 1 FROM ledger_marks AS later WHERE later.document_id = mark.document_id AND later.line_id IS mark.line_id
        AND later.action = 'un' || mark.action AND later.mark_id > mark.mark_id)`,

    // A claim is a bill that has reached the switch. What the scheme's answer changes is a document.
    `CREATE TABLE claims (
      claim_id INTEGER PRIMARY KEY,
      claim_uuid TEXT NOT NULL UNIQUE,
      bill_id INTEGER NOT NULL UNIQUE REFERENCES bill_headers,
      datetime_received TEXT NOT NULL
    ) STRICT;
    CREATE TABLE claim_answers (
      claim_id INTEGER PRIMARY KEY REFERENCES claims,
      status TEXT NOT NULL CHECK (status IN ('PRO', 'PRJ', 'REJ'))
    ) STRICT`,

    // A bill is active until it is deleted or replaced. It stands while it is active and has not been reversed.
    `CREATE VIEW bills AS SELECT header.*, document_uuid AS bill_uuid, practice_id, pos_id,
      dated AS bill_meta_dos, captured AS bill_timestamp,
      NOT ${billMarked(TAKING_OUT)} AS bill_stands,
      NOT ${billMarked(`'delete', 'replace'`)} AS bill_active,
      ${billMarked(`'archive'`)} AS bill_archive,
      ${billMarked(`'replace'`)} AS bill_replaced,
      iif(${billMarked(`'reverse'`)}, 'REV',
        (SELECT status FROM claims JOIN claim_answers USING (claim_id) WHERE bill_id = header.bill_id)) AS cl_status
    FROM bill_headers AS header JOIN ledger_documents USING (document_id) WHERE kind = 'bill'`,

    // Booked entries add up to what a line owes, or would owe again if it and its bill were restored. The counted ones
    // are those of lines and bills that stand: reports sum these.
    `CREATE VIEW booked_entries AS SELECT entry.*, document_uuid, kind, practice_id, dated, captured,
      paying_scheme_id, description, bill_id,
      NOT ${marked('header.document_id', 'entry.line_id', TAKING_OUT)} AS counts
    FROM ledger_entries AS entry JOIN ledger_documents AS document ON document.document_id = entry.document_id
      JOIN bill_lines USING (line_id) JOIN bill_headers AS header USING (bill_id)
    WHERE kind = 'bill' OR NOT ${marked('entry.document_id', 'entry.line_id', TAKING_OUT)};
    CREATE VIEW counted_entries AS SELECT * FROM booked_entries WHERE counts`,
  ],
};
