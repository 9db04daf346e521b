import type { Data } from '../../models';
import { find } from '../../toolkit';
import { Controller, controller, draw, utils } from '../../utils';
import { setPrintRegion } from '../../utils/Print';
import { views } from '../../views';
import { headingOf } from './reportScreen';

/** The rows that the EDI log hands over, on paper. It has no form and asks the server nothing. */
export class ReportEdiLog extends Controller {
  /** `filtered` says how the rows were narrowed. */
  handleSetViewPrint({ reportEdiLog: log, filtered }: { reportEdiLog: Data<'ReportEdiLog'>; filtered: string }): void {
    const el = setPrintRegion();
    const heading = headingOf(log.report_edi_log_start_date, log.report_edi_log_end_date);
    const fields = { ...controller('Session').getEmployer(), ...heading, tmp_filtered: filtered };
    draw(el, views.ReportEdiLog.wrapper, fields);
    controller('BillList').setViewTableSelectOutput(find(el, '[id="report-billlist"]'), log.report_edi_log_bill ?? []);
    utils.print.handleDoPrint(el);
  }
}
