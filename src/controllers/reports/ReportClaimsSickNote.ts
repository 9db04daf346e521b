/*
 * Prints a sick note for a claim, if printing is allowed. The patient and the diagnosis come from
 * the claim handed in, and the visit with its capture time from the bill in the answer.
 */
import type { Data } from '../../models';
import { Store } from '../../utils';
import { views } from '../../views';
import { describeClaimPatient, describeSickVisit } from './billDetails';
import { paperAnswer } from './paper';
import { SickNote } from './sickNotes';

export class ReportClaimsSickNote extends SickNote {
  handleSetViewPrint({ claims }: { claims: Data<'Claims'> }): void {
    if (!this.mayPrint()) return;
    const print = ({ report_claims_sick_note_bill: bill }: Data<'ReportClaimsSickNote'>) => {
      const fields = {
        ...describeClaimPatient(claims),
        ...describeSickVisit(bill?.bill_meta, bill?.bill_bill?.bill_timestamp),
      };
      this.print({ ...views.ReportClaimsSickNote, fields }, claims.bill_diagnosis);
    };
    this.getReportClaimsSickNote(
      Store.ReportClaimsSickNote({ report_claims_sick_note_claims_uuid: claims.Uniqueid }),
      paperAnswer((answer) => answer.report_claims_sick_note_bill, print),
    );
  }
}
