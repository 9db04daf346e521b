/*
 * Puts the body and totals of an unstored bill under an invoice title, with the claim number as
 * reference.
 */
import { claimNumber, unstoredBill } from './billPapers';
import { sheet } from './paper';

export const ReportInvoice = { ...unstoredBill, wrapper: sheet('%stringz_reportinvoice_title%', [claimNumber]) };
