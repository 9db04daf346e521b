import type { Callback, Data } from '../../models';
import { Controller, controller, utils } from '../../utils';
import { views } from '../../views';
import { TBA } from './billDetails';
import { drawUnstoredBill } from './unstoredBills';

type Quotation = Data<'ReportQuote'>;

export class ReportQuote extends Controller {
  private cache: { cb?: () => void } = {};

  /** The caller checks the privilege. `cb` runs once the print window has printed and closed. */
  handleSetViewPrint({ reportQuote }: { reportQuote: Quotation }, cb?: Callback<Quotation>): void {
    const { report_quote_bill: bill = {} } = reportQuote;
    const layout = { ...views.ReportQuote, fields: { tmp_bill_quote_uuid: bill.bill_quote_uuid || TBA } };
    drawUnstoredBill(bill, layout, (el) => utils.print.handleDoPrint(el, reportQuote, cb));
  }

  /** Asks whether to save a quotation, and calls back on "Proceed". */
  handleSetViewPrintUi(cb: () => void): void {
    this.cache = { cb };
    utils.validation.setUiSureLightbox(
      '%stringz_reportquote_youwanttosave%',
      'ReportQuote.handleSetViewPrintUiConfirm',
    );
  }

  handleSetViewPrintUiConfirm(): void {
    controller('Lightbox').removeViewFullscreen();
    this.cache.cb?.();
  }
}
