/** A bill and its lines as answers carry them. Totals are as billed; whatever is called liable is still open. */

import type { Data } from '../../src/models';
import type { AuditEntry, StoredLine } from '../../src/models/bills/lines';
import type { ResponseLine } from '../../src/models/claims/lines';
import type { Values } from '../../src/models/fields';
import { fromCents } from '../../src/models/money/rounding';
import { accountStatusOf, dependantRowOf, headerOf } from '../accounts/composites';
import { personOf } from '../accounts/persons';
import type { Database } from '../frame/database';
import { CLAIM, PRIVATE_BILL } from '../membership/memberships';
import { type DocumentKind, totalOf } from './documents';
import { type LedgerBill, type LedgerLine, receivedOf } from './reader';

/**
 * The first three keys are the answers a scheme can give, as the claims table stores them. REV is
 * not stored there: the bills view puts it in place of the answer while a reversal of the bill is
 * in force.
 */
export const CLAIM_STATUSES = {
  PRO: 'Processed',
  PRJ: 'Partially Rejected',
  REJ: 'Rejected',
  REV: 'Reversed',
} as const;

/** A claim has its bill's number, before which the switch puts sevens. */
export const claimNumberOf = (bill: LedgerBill) => `7777${bill.bill_number}`;

/**
 * Undefined until the scheme has answered, unless the bill has been reversed.
 */
export const resultOf = ({ cl_status }: LedgerBill) => (cl_status ? CLAIM_STATUSES[cl_status] : undefined);

/** A bill's identity and figures. Its paid total includes remittances. */
export function summaryOf(bill: LedgerBill): NonNullable<Data<'Bill'>['bill_bill']> {
  const { open, journalled } = bill.figures;
  return {
    bill_id: bill.bill_id,
    bill_uuid: bill.bill_uuid,
    bill_timestamp: bill.bill_timestamp,
    bill_total: fromCents(bill.charged),
    bill_scheme_liable: fromCents(open.scheme),
    bill_patient_liable: fromCents(open.patient),
    bill_paid_total: fromCents(receivedOf(bill.figures)),
    bill_credit_total: fromCents(totalOf(journalled)),
    bill_active: Boolean(bill.bill_active),
    bill_archive: Boolean(bill.bill_archive),
  };
}

/**
 * The due figures are what was owed before money came in, so what was received is added back to
 * what is open. With 20000 cents open for the scheme, 5000 paid and 30000 remitted, due_by_scheme
 * comes from 55000 and the scheme's paid total from 35000. Journalled amounts are not added back.
 * The bill_id here is the bill's number, which a replacement shares with the bill it replaces.
 */
export function claimSummaryOf(bill: LedgerBill): Data<'Bill'>['bill_claim'] {
  // A bill that has not reached the switch has no claim, and so no response lines here either.
  if (!bill.claim_uuid) return undefined;
  const { open, paid, remitted } = bill.figures;
  return {
    bill_id: bill.bill_number,
    claim_uuid: bill.claim_uuid,
    Uniqueid: bill.claim_uuid,
    Claim_result: resultOf(bill),
    Gross_amount: fromCents(bill.charged),
    due_by_scheme: fromCents(open.scheme + paid.scheme + remitted),
    due_by_patient: fromCents(open.patient + paid.patient),
    bill_paid_total_scheme_liable: fromCents(paid.scheme + remitted),
    bill_paid_total_patient_liable: fromCents(paid.patient),
    tmp_response_items: responseLinesOf(bill),
  };
}

/**
 * The order of the checks decides which status wins: a bill both archived and deleted is
 * "deleted". A replaced bill is not active either, so it gets that status too. A bill with no mark
 * in force and none lifted has no status.
 */
function billStatusOf({ bill_active, bill_archive, lifted }: LedgerBill): Data<'Bill'>['bill_status'] {
  const status = (bill_status_id: number, name: string) => ({
    bill_status_id,
    bill_status_name: name,
    bill_status_stringz_key: `%stringz_billstatus_${name}%`,
  });
  if (!bill_active) return status(4, 'deleted');
  if (bill_archive) return status(3, 'archived');
  // The "d" makes a past tense of the lifted action: "unarchive" becomes "unarchived".
  return lifted ? status(2, `${lifted}d`) : undefined;
}

/** The account as it is now: its reference may have changed since the bill. */
export function accountOfBill(db: Database, { account_id }: LedgerBill): NonNullable<Data<'Bill'>['bill_account']> {
  const header = headerOf(db, account_id);
  return { ...header, account_status: accountStatusOf(header) };
}

/** A row of a list: without `bill_item` and `bill_blob`, which the few answers that need them add. */
export function billOf(db: Database, bill: LedgerBill): Data<'Bill'> {
  // A bill's number differs from its id when it replaces another, and bill_edit then names that
  // number: bill 12 with number 7 answers with bill_edit 7, and bill 7 itself with none.
  const { cover, posted } = bill;
  const summary = summaryOf(bill);
  // These two totals stay inside bill_bill; the summary's other fields are repeated at the top
  // level of the row.
  const { bill_paid_total, bill_credit_total, ...repeatedOnTop } = summary;
  // The order matters: details kept with the bill's cover overwrite those the person has now. A
  // private bill has no cover, so its patient is simply the person as stored.
  const patient = { ...personOf(db, bill.person_id), ...cover?.dependant };
  return {
    ...repeatedOnTop,
    bill_bill: summary,
    bill_status: billStatusOf(bill),
    bill_meta: posted.bill_new_bill_meta,
    bill_type: { bill_type_id: cover ? CLAIM : PRIVATE_BILL, bill_type_name: bill.bill_type_name },
    bill_account: accountOfBill(db, bill),
    bill_person: patient,
    bill_medical_scheme_dependent: cover && patient,
    bill_medical_scheme_dependent_main: cover?.mainMember && dependantRowOf(cover.mainMember),
    bill_medical_scheme: cover?.membership,
    bill_claim: claimSummaryOf(bill),
    bill_diagnosis: bill.diagnoses,
    bill_edit: bill.bill_number === bill.bill_id ? undefined : { bill_id: bill.bill_number },
    bill_script_zero: posted.bill_new_script_zero,
  };
}

export interface LineOptions {
  /** Adds the money booked against each line. */
  audited?: boolean;
}

/** Every line, deleted ones too. The diagnoses are their codes, each followed by ", ": no list of the bill's goes along. */
export function storedLinesOf(db: Database, bill: LedgerBill, options: LineOptions = {}): StoredLine[] {
  // Built once, outside the loop, because the account and the person are looked up in the database
  // and are the same for every line.
  const ofBill = {
    bill_item_bill_id: bill.bill_number,
    bill_item_bill_uuid: bill.bill_uuid,
    bill_item_bill_timestamp: bill.bill_timestamp,
    bill_item_timestamp: bill.bill_meta_dos,
    bill_item_account_uuid: accountOfBill(db, bill).account_uuid,
    bill_item_person: personOf(db, bill.person_id),
  };
  // Later spreads win. The item as it was posted comes first, so that the figures, type and
  // diagnosis codes worked out here replace any fields of the same name in it.
  return bill.lines.map((line) => ({
    ...line.item,
    ...ofBill,
    ...commonFieldsOf(line, options),
    bill_item_type: line.type,
    bill_item_meta_type: line.type,
    bill_item_diagnosis: codesOf(diagnosesOf(bill, line), ', '),
    bill_item_total: fromCents(line.charged),
    bill_item_scheme_liable: fromCents(line.figures.open.scheme),
    bill_item_patient_liable: fromCents(line.figures.open.patient),
    bill_item_paid_scheme_liable: fromCents(line.figures.paid.scheme),
    bill_item_paid_patient_liable: fromCents(line.figures.paid.patient),
  }));
}

/** The same lines as the switch words them. */
export function responseLinesOf(bill: LedgerBill, options: LineOptions = {}): ResponseLine[] {
  // Line_number is the place among all lines, from 1. Deleted lines count too, so a deletion does
  // not renumber the lines after it.
  return bill.lines.map((line, index) => {
    // One code serves two fields: a procedure's goes to tariff_code, a medicine's or material's to
    // Nappi_code, and the other field is an empty string.
    const { item, code, type, figures } = line;
    const diagnoses = diagnosesOf(bill, line);
    return {
      ...commonFieldsOf(line, options),
      Uniqueid: bill.claim_uuid ?? undefined,
      Line_number: index + 1,
      tariff_code: type === 'procedure' ? code : '',
      Nappi_code: type === 'procedure' ? '' : code,
      Item_description: [item.bill_item_name, item.bill_item_description].filter(Boolean).join(' '),
      ICD10_code: codesOf(diagnoses, '/'),
      quantity: item.bill_item_qty,
      gross_amount: fromCents(line.charged),
      Claimed_amount: fromCents(figures.open.scheme),
      Pat_liable: fromCents(figures.open.patient),
      EraAmount: fromCents(figures.remitted),
      Rejection: line.rejection,
      bill_item_bill_timestamp: bill.bill_timestamp,
      bill_item_display: type === 'procedure' ? item.bill_item_display : undefined,
      bill_item_diagnosis: diagnoses,
    };
  });
}

/**
 * What both wordings of a line share. Payments and remittances are kept apart here:
 * bill_item_pay_total leaves out what was remitted, which is in bill_item_era_total.
 */
function commonFieldsOf(line: LedgerLine, { audited }: LineOptions) {
  const teeth = line.item.bill_item_dental_meta;
  return {
    bill_item_id: line.id,
    bill_item_active: !line.isDeleted,
    bill_item_pay_total: fromCents(totalOf(line.figures.paid)),
    bill_item_era_total: fromCents(line.figures.remitted),
    bill_item_journal_total: fromCents(totalOf(line.figures.journalled)),
    bill_item_dental_meta: teeth?.length ? teeth : undefined,
    bill_item_audit_list: audited ? auditOf(line) : undefined,
  };
}

/** A line that names none of the bill's diagnoses is for all of them. */
function diagnosesOf({ diagnoses }: LedgerBill, { item }: LedgerLine): Data<'Diagnosis'>[] {
  // The item may hold one id or a list, as text or as numbers: "3" becomes [3], and ["3", 5]
  // becomes [3, 5]. Without the conversion, "3" would not match a diagnosis with id 3.
  const ids = [item.bill_item_diagnosis].flat().map(Number);
  const named = diagnoses.filter(({ diagnosis_id }) => ids.includes(Number(diagnosis_id)));
  // Also reached when the line names ids that the bill does not have.
  return named.length > 0 ? named : diagnoses;
}

/**
 * The ending follows the last code as well: K02 and K04 give "K02, K04, " with one ending and
 * "K02/K04/" with the other.
 */
const codesOf = (diagnoses: Data<'Diagnosis'>[], ending: string) =>
  diagnoses.map(({ diagnosis_code }) => `${diagnosis_code}${ending}`).join('');

/**
 * Also decides what an audit list shows: auditOf drops entries whose kind has no code here, which
 * are the bill itself and the scheme's answer.
 */
const AUDIT_CODES: Partial<Record<DocumentKind, string>> = {
  payment: 'payment',
  remittance: 'era',
  journal: 'journal',
  movement: 'financial_movement',
};

function auditOf({ entries }: LedgerLine): Values<typeof AuditEntry>[] {
  return entries
    .filter(({ kind }) => AUDIT_CODES[kind])
    .map((entry) => {
      const isMovement = entry.kind === 'movement';
      // Entries are changes to what is owed, so a negative scheme amount means that the scheme
      // owes less and the patient takes it over. For -5000 and 5000 cents the sum would be 0; the
      // audit therefore takes the scheme's side alone and shows 5000 without its sign.
      const direction = entry.scheme < 0 ? 'Scheme to patient' : 'Patient to scheme';
      return {
        bill_item_code: AUDIT_CODES[entry.kind],
        bill_item_name: isMovement ? direction : (entry.description ?? undefined),
        bill_item_total: fromCents(Math.abs(isMovement ? entry.scheme : totalOf(entry))),
        bill_item_bill_dos: entry.dated,
        bill_item_bill_timestamp: entry.captured,
        bill_item_medical_scheme_admin_name: entry.paying_scheme ?? undefined,
      };
    });
}
