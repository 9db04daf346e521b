/*
 * Prints the statement of one claim. The claim comes from the option menu, which remembers it for
 * the form's print action, or directly from a caller. The answer supplies the bill, its items, the
 * phones, the employer and the banking details, while the patient and the account are read from
 * the claim. The inherited statement gets all of this with a function that draws the lines and
 * totals.
 */
import type { Data } from '../../models';
import { find } from '../../toolkit';
import { controller, Store } from '../../utils';
import { setFriendly } from '../../utils/Datetime';
import { writeFields } from '../../utils/money/prefixed';
import { views } from '../../views';
import { datedLines, describeClaimPatient, describeVisit } from './billDetails';
import { readSwitches, Statement } from './billStatements';
import { paperAnswer } from './paper';

type Answer = Data<'ReportClaimsStatement'>;
type Claim = Data<'Claims'>;

export class ReportClaimsStatement extends Statement {
  protected readonly name = 'ReportClaimsStatement';
  private claims?: Claim;

  setViewOptionMenu({ claims }: { claims: Claim }): void {
    this.claims = claims;
    this.setViewOptions();
  }

  handleDoSetViewPrint(form: Element): void {
    this.handleSetViewPrint({ reportClaimsStatement: writeFields({}, 'report_claims_statement', readSwitches(form)) });
  }

  handleSetViewPrint({
    reportClaimsStatement,
    claims = this.claims,
  }: {
    reportClaimsStatement?: Answer;
    claims?: Claim;
  }) {
    // Without a claim, passed or remembered, nothing is asked for.
    if (!claims || !this.mayPrint()) return;
    // The claim's id is written last and so replaces one in the record passed in.
    const query = { ...reportClaimsStatement, report_claims_statement_claims_uuid: claims.Uniqueid };
    const onAnswer = paperAnswer<Answer>(
      (answer) => answer.report_claims_statement_bill,
      (answer) => this.setView(claims, answer, query.report_claims_statement_outstanding),
    );
    this.getReportClaimsStatement(Store.ReportClaimsStatement(query), onAnswer);
  }

  private setView(claim: Claim, answer: Answer, outstandingOnly?: boolean): void {
    const { report_claims_statement_bill: bill = {} } = answer;
    // The lines are dated by bill_meta_dos alone; the bill's timestamp goes only to describeVisit.
    const lines = datedLines(answer.report_claims_statement_bill_item, setFriendly(bill.bill_meta?.bill_meta_dos));
    this.setViewStatement({
      bill,
      fields: { ...describeClaimPatient(claim), ...describeVisit(bill.bill_meta, bill.bill_bill?.bill_timestamp) },
      phones: answer.report_claims_statement_patient?.patient_phone,
      bankDetail: answer.report_claims_statement_bank_detail,
      employer: answer.report_claims_statement_patient_employer,
      accountUuid: claim.account_uuid,
      outstandingOnly,
      drawLines(el) {
        const list = controller('ResponseItemsList');
        list.setViewListDos(find(el, '#report-responseitemslist'), lines);
        list.setViewListTotalsDos(find(el, '#report-totals'), lines, views.ReportClaimsStatement.contentTotals);
      },
    });
  }
}
