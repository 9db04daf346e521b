/*
 * Gives an unstored bill's body a quotation heading, with the quotation's own reference before the
 * claim number. Only the plain body is taken over, not `contentIod`.
 */
import { claimNumber, unstoredBill } from './billPapers';
import { sheet } from './paper';

export const ReportQuote = {
  wrapper: sheet('%stringz_reportquote_title%', [
    ['%stringz_reportquote_quotationref%', '%tmp_bill_quote_uuid%'],
    claimNumber,
  ]),
  content: unstoredBill.content,
  contentTotals: unstoredBill.contentTotals,
};
