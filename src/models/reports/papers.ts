/** The papers of one bill or claim. A request names its subject and nothing else of it. */
import { PatientEmployer } from '../accounts/employers';
import { Person } from '../accounts/person';
import { Phone } from '../accounts/records';
import { StoredLine } from '../bills/lines';
import { Bill, BillMeta } from '../bills/records';
import { ResponseLine } from '../claims/lines';
import { flag, id, list, nested, nestedOrText, text, type Values } from '../fields';
import { NestedMedicalScheme } from '../membership/records';
import { doctorContact, Practice, practice } from '../practice/records';

/** Its doctor has a `practice_contact_id` when the statement goes out under that doctor's name. */
const StatementBill = {
  ...Bill,
  bill_meta: nested({ ...BillMeta, bill_meta_att_doc: nestedOrText({ ...Practice, ...doctorContact }) }),
};

/**
 * `bill_meta` is declared after the spread of `Bill` and so replaces any `bill_meta` there. Its
 * `bill_meta_att_doc` may be a plain text instead of a record, so check which it is before reading
 * a doctor's fields from it.
 */
export type StatementBill = Values<typeof StatementBill>;

/**
 * One field declaration serves both statements, so a change to the patient's shape alters the two
 * together.
 */
const patient = nested({ ...Person, patient_phone: list(Phone) });

/**
 * Each `meta.key` must name a field declared in the same entry, which the record tests check. The
 * two statements are close but not interchangeable: the one for a bill lists `StoredLine` rows and
 * has a medical scheme, while the one for a claim lists `ResponseLine` rows and has none.
 * `practice.BankDetail` is read while this object is being built, so the practice records must
 * have loaded first; an import from there back to here could break that.
 */
export const papers = {
  ReportBillStatement: {
    meta: { key: ['report_bill_statement_bill_uuid'] },
    report_bill_statement_bill_uuid: text,
    report_bill_statement_detailed: flag,
    report_bill_statement_include_payments: flag,
    report_bill_statement_include_journals: flag,
    report_bill_statement_outstanding: flag,
    report_bill_statement_bill: nested(StatementBill),
    report_bill_statement_bill_item: list(StoredLine),
    report_bill_statement_patient: patient,
    report_bill_statement_bank_detail: nested(practice.BankDetail),
    report_bill_statement_medical_scheme: nested(NestedMedicalScheme),
    report_bill_statement_patient_employer: nested(PatientEmployer),
  },
  ReportClaimsStatement: {
    meta: { key: ['report_claims_statement_claims_uuid'] },
    report_claims_statement_claims_uuid: id,
    report_claims_statement_patient: patient,
    report_claims_statement_bill: nested(StatementBill),
    report_claims_statement_bill_item: list(ResponseLine),
    report_claims_statement_bank_detail: nested(practice.BankDetail),
    report_claims_statement_detailed: flag,
    report_claims_statement_include_payments: flag,
    report_claims_statement_include_journals: flag,
    report_claims_statement_outstanding: flag,
    report_claims_statement_patient_employer: nested(PatientEmployer),
  },
  ReportBillSickNote: {
    meta: { key: ['report_bill_sick_note_bill_uuid'] },
    report_bill_sick_note_bill_uuid: text,
    report_bill_sick_note_bill: nested(Bill),
  },
  ReportClaimsSickNote: {
    meta: { key: ['report_claims_sick_note_claims_uuid'] },
    report_claims_sick_note_claims_uuid: id,
    report_claims_sick_note_bill: nested(Bill),
  },

  // These two are never sent: they carry a bill in progress, in the shape of a stored one.
  ReportInvoice: { report_invoice_bill: nested(Bill) },
  ReportQuote: { report_quote_bill: nested({ ...Bill, bill_quote_uuid: text }) },
};
