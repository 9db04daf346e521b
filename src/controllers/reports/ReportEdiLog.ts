import type { Data } from '../../models';
import { find } from '../../toolkit';
import { bindDataToUi, Controller, controller, draw, utils } from '../../utils';
import { setPrintRegion } from '../../utils/Print';
import { views } from '../../views';
import { headingOf } from './reportScreen';

/** The rows that the EDI log hands over, on paper. It has no form and asks the server nothing. */
export class ReportEdiLog extends Controller {
  handleSetViewPrint({ reportEdiLog: log }: { reportEdiLog: Data<'ReportEdiLog'> }): void {
    const el = setPrintRegion();
    const heading = headingOf(log.report_edi_log_start_date, log.report_edi_log_end_date);
    draw(el, bindDataToUi(views.ReportEdiLog.wrapper, { ...controller('Session').getEmployer(), ...heading }));
    controller('BillList').setViewTableSelectOutput(find(el, '[id="report-billlist"]'), log.report_edi_log_bill ?? []);
    utils.print.handleDoPrint(el);
  }
}
