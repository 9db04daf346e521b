/*
 * Offers the transaction age report with a doctor select and one switch. It has no period fields,
 * matching `agePage`, which leaves the span out of the heading.
 */
import { captionedSwitch } from '../core/parts';
import { agePage } from './ageParts';
import { doctorField, reportForm, reportPreview } from './reportParts';

export const ReportTransactionAge = {
  contentControls: reportForm(
    'ReportTransactionAge',
    doctorField(),
    captionedSwitch('report_transaction_age_detailed', '%stringz_report_detailed%'),
  ),
  contentPreview: reportPreview('ReportTransactionAge'),
  wrapper: agePage(
    '%stringz_reporttransactionage_title%',
    'report_transaction_age',
    '%stringz_reporttransactionage_debts%',
  ),
};
