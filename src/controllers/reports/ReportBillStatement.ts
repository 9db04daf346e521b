/*
 * Prints the statement of one bill. The option menu remembers the bill and its form turns the
 * switches into a query, but a caller may also hand a bill straight to the print method. The
 * answer brings the items, the visit, the phones, the employer and the banking details; the
 * patient, the account and the capture time are those of the stored bill. Both are joined for the
 * inherited statement, which is given a function to draw the lines and totals.
 */
import type { Data } from '../../models';
import type { FlatMembership, NestedMembership } from '../../models/membership/records';
import { find } from '../../toolkit';
import { controller, Store } from '../../utils';
import { setFriendly } from '../../utils/Datetime';
import { writeFields } from '../../utils/money/prefixed';
import { views } from '../../views';
import type { StoredBill } from '../bills/storedBill';
import { datedLines, describeBillPatient, describeVisit, hasValues } from './billDetails';
import { readSwitches, Statement } from './billStatements';
import { paperAnswer } from './paper';

type Answer = Data<'ReportBillStatement'>;

/**
 * Puts the names of the administrator and the plan in place of their nested records. No membership
 * gives undefined.
 */
function byNames(membership?: NestedMembership): FlatMembership | undefined {
  if (!membership) return undefined;
  return {
    ...membership,
    medical_scheme_admin: membership.medical_scheme_admin?.medical_scheme_admin_name,
    medical_scheme_plan: membership.medical_scheme_plan?.medical_scheme_plan_name,
  };
}

export class ReportBillStatement extends Statement {
  protected readonly name = 'ReportBillStatement';
  private bill?: StoredBill;

  setViewOptionMenu({ bill }: { bill: StoredBill }): void {
    this.bill = bill;
    this.setViewOptions();
  }

  handleDoSetViewPrint(form: Element): void {
    this.handleSetViewPrint({ reportBillStatement: writeFields({}, 'report_bill_statement', readSwitches(form)) });
  }

  handleSetViewPrint({ reportBillStatement, bill = this.bill }: { reportBillStatement?: Answer; bill?: StoredBill }) {
    // The remembered bill steps in only when none is passed; with neither, nothing is asked for.
    if (!bill || !this.mayPrint()) return;
    const query = { ...reportBillStatement, report_bill_statement_bill_uuid: bill.bill_bill?.bill_uuid };
    const onAnswer = paperAnswer<Answer>(
      (answer) => answer.report_bill_statement_bill,
      (answer) => this.setView(bill, answer, query.report_bill_statement_outstanding),
    );
    this.getReportBillStatement(Store.ReportBillStatement(query), onAnswer);
  }

  private setView(stored: StoredBill, answer: Answer, outstandingOnly?: boolean): void {
    const { report_bill_statement_bill: bill = {}, report_bill_statement_medical_scheme: membership } = answer;
    // The membership stored with the bill wins if it has values, and the answer's is used only in
    // its place.
    const bill_medical_scheme = hasValues(stored.bill_medical_scheme)
      ? stored.bill_medical_scheme
      : byNames(membership);
    // Dates the lines when bill_meta_dos is empty, and goes to describeVisit as well.
    const captured = stored.bill_bill?.bill_timestamp;
    // In the form that the payments beneath have.
    const visited = setFriendly(bill.bill_meta?.bill_meta_dos || captured);
    const lines = datedLines(answer.report_bill_statement_bill_item, visited);
    this.setViewStatement({
      bill,
      fields: {
        ...describeBillPatient({ ...stored, bill_medical_scheme }),
        ...describeVisit(bill.bill_meta, captured),
      },
      phones: answer.report_bill_statement_patient?.patient_phone,
      bankDetail: answer.report_bill_statement_bank_detail,
      employer: answer.report_bill_statement_patient_employer,
      accountUuid: stored.bill_account?.account_uuid,
      outstandingOnly,
      drawLines(el) {
        // List and totals are drawn from the same dated lines.
        const list = controller('BillItemList');
        list.setViewListOutputDos(find(el, '#report-billitemlist'), lines);
        list.setViewListTotalsDos(find(el, '#report-totals'), lines, views.ReportBillStatement.contentTotals);
      },
    });
  }
}
