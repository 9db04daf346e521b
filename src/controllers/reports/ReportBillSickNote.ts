/*
 * Prints a sick note for a stored bill, if printing is allowed. The patient and the diagnosis come
 * from the bill handed in, while the details of the visit are asked for first and come with the
 * answer.
 */
import type { Data } from '../../models';
import { Store } from '../../utils';
import { views } from '../../views';
import type { StoredBill } from '../bills/storedBill';
import { describeBillPatient, describeSickVisit } from './billDetails';
import { paperAnswer } from './paper';
import { SickNote } from './sickNotes';

export class ReportBillSickNote extends SickNote {
  handleSetViewPrint({ bill }: { bill: StoredBill }): void {
    if (!this.mayPrint()) return;
    const print = ({ report_bill_sick_note_bill: answered }: Data<'ReportBillSickNote'>) => {
      // The capture time is also the stored bill's own.
      const fields = {
        ...describeBillPatient(bill),
        ...describeSickVisit(answered?.bill_meta, bill.bill_bill?.bill_timestamp),
      };
      this.print({ ...views.ReportBillSickNote, fields }, bill.bill_diagnosis);
    };
    this.getReportBillSickNote(
      Store.ReportBillSickNote({ report_bill_sick_note_bill_uuid: bill.bill_bill?.bill_uuid }),
      paperAnswer((answer) => answer.report_bill_sick_note_bill, print),
    );
  }
}
