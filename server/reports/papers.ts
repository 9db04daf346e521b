/** The statement and the sick note of one bill or claim. */

import type { StatementBill } from '../../src/models/reports/papers';
import { contactsOf } from '../accounts/contacts';
import { personOf } from '../accounts/persons';
import { type Caller, type Feature, onGet } from '../frame/feature';
import { totalOf } from '../ledger/documents';
import { type Entry, type LedgerBill, namedBill } from '../ledger/reader';
import { billOf, responseLinesOf, storedLinesOf } from '../ledger/shapes';
import { coverOf } from '../membership/memberships';
import { bankDetailsOf } from '../practice/bankDetails';
import { ownPractice } from '../practice/practices';

/**
 * The claim's right also guards the statement of a bill, so both handlers ask for the same one.
 */
const STATEMENT = ['ReportClaimsStatement', 'VIEW'] as const;
const SICK_NOTE = ['ReportClaimsSickNote', 'VIEW'] as const;

/**
 * Both statements take the same path: find the bill, narrow its lines by the switches, then shape
 * each section. Only the line section gets the narrowed copy. The heading is built from the whole
 * bill, so its content does not depend on the switches.
 */
export const papers: Feature = {
  handlers: [
    onGet('ReportBillStatement', STATEMENT, (query, context) => {
      const bill = namedBill(context, 'uuid', query.report_bill_statement_bill_uuid);
      const audited = query.report_bill_statement_detailed;
      // A switch that the query leaves out counts as off, so a plain request lists the lines
      // without payments or journals.
      const listed = asListed(bill, {
        payments: query.report_bill_statement_include_payments,
        journals: query.report_bill_statement_include_journals,
        outstanding: query.report_bill_statement_outstanding,
      });
      // The cover kept with the bill goes first, and the person's cover is looked up only when the
      // bill has none. In the answer the scheme and plan names are wrapped in objects after the
      // spread, since the spread would otherwise put the plain names back.
      const membership = bill.cover?.membership ?? coverOf(context.db, bill.person_id);
      return {
        report_bill_statement_bill: headedBillOf(context, bill),
        report_bill_statement_bill_item: storedLinesOf(context.db, listed, { audited }),
        report_bill_statement_patient: patientOf(context, bill),
        report_bill_statement_bank_detail: bankDetailsOf(context),
        report_bill_statement_medical_scheme: membership && {
          ...membership,
          medical_scheme_admin: { medical_scheme_admin_name: membership.medical_scheme_admin },
          medical_scheme_plan: { medical_scheme_plan_name: membership.medical_scheme_plan },
        },
        report_bill_statement_patient_employer: employerOf(bill),
      };
    }),

    onGet('ReportClaimsStatement', STATEMENT, (query, context) => {
      // The same bill is found here by its claim, and its lines come in the form of a scheme's
      // response instead of the stored form.
      const bill = namedBill(context, 'claim', query.report_claims_statement_claims_uuid);
      const audited = query.report_claims_statement_detailed;
      const listed = asListed(bill, {
        payments: query.report_claims_statement_include_payments,
        journals: query.report_claims_statement_include_journals,
        outstanding: query.report_claims_statement_outstanding,
      });
      return {
        report_claims_statement_bill: headedBillOf(context, bill),
        report_claims_statement_bill_item: responseLinesOf(listed, { audited }),
        report_claims_statement_patient: patientOf(context, bill),
        report_claims_statement_bank_detail: bankDetailsOf(context),
        report_claims_statement_patient_employer: employerOf(bill),
      };
    }),

    onGet('ReportBillSickNote', SICK_NOTE, (query, context) => ({
      report_bill_sick_note_bill: billOf(context.db, namedBill(context, 'uuid', query.report_bill_sick_note_bill_uuid)),
    })),

    onGet('ReportClaimsSickNote', SICK_NOTE, (query, context) => {
      const bill = namedBill(context, 'claim', query.report_claims_sick_note_claims_uuid);
      return { report_claims_sick_note_bill: billOf(context.db, bill) };
    }),
  ],
};

/** The bill with only the lines and entries that the switches ask for. A line's figures stay what they are. */
function asListed(bill: LedgerBill, switches: Partial<Record<'payments' | 'journals' | 'outstanding', boolean>>) {
  // A remittance counts as a payment here. Any other kind of entry follows the journals switch.
  const isAsked = ({ kind }: Entry) =>
    kind === 'payment' || kind === 'remittance' ? switches.payments : switches.journals;
  // With `outstanding`, a line whose open amounts total zero is dropped, while one with a negative
  // total stays. Deleted lines go whatever the switches say.
  const lines = bill.lines
    .filter((line) => !line.isDeleted && (!switches.outstanding || totalOf(line.figures.open)))
    .map((line) => ({ ...line, entries: line.entries.filter(isAsked) }));
  // The lines and the bill are copies, because the caller still needs the full bill for the
  // heading.
  return { ...bill, lines };
}

/** A doctor with another practice number heads the statement, as that doctor heads the invoice. */
function headedBillOf(caller: Caller, bill: LedgerBill): StatementBill {
  const stored = billOf(caller.db, bill);
  const doctor = stored.bill_meta?.bill_meta_att_doc;
  // The bill is returned as stored when it names no doctor in full, or when the doctor bills under
  // the practice's own number.
  if (typeof doctor !== 'object' || doctor.practice_number === ownPractice(caller).practice_number) return stored;
  const bill_meta_att_doc = { ...doctor, practice_contact_id: doctor.practice_id };
  return { ...stored, bill_meta: { ...stored.bill_meta, bill_meta_att_doc } };
}

/**
 * The name and details are the patient's own, but the phone numbers belong to the account that the
 * bill is charged to.
 */
function patientOf({ db }: Caller, bill: LedgerBill) {
  return { ...personOf(db, bill.person_id), patient_phone: contactsOf(db, 'phone', bill.account_id) };
}

/**
 * The employer comes from the bill as it was posted. For any type but `wca` it stays undefined,
 * even if one was posted.
 */
const employerOf = (bill: LedgerBill) =>
  bill.bill_type_name === 'wca' ? bill.posted.bill_new_patient_employer : undefined;
