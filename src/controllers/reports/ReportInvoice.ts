/*
 * Prints a bill as an invoice, with a layout of its own for injuries at work.
 */
import type { Data } from '../../models';
import { Controller, utils } from '../../utils';
import { views } from '../../views';
import { describeInjury } from './billDetails';
import { drawUnstoredBill } from './unstoredBills';

export class ReportInvoice extends Controller {
  /** The caller checks the privilege. */
  handleSetViewPrint({ reportInvoiceData }: { reportInvoiceData: Data<'ReportInvoice'> }): void {
    const { report_invoice_bill: bill = {} } = reportInvoiceData;
    const isInjury = bill.bill_type?.bill_type_name === 'wca';
    const fields = describeInjury(isInjury ? bill.bill_person?.medical_scheme_dependent_patient_employer : undefined);
    const view = views.ReportInvoice;
    // The injury layout needs details to fill it, so a `wca` bill for which `describeInjury` gives
    // nothing is printed with the plain content.
    const layout = { ...view, content: fields ? view.contentIod : view.content, fields };
    drawUnstoredBill(bill, layout, (el) => utils.print.handleDoPrint(el));
  }
}
