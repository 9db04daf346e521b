/** What the layouts of a claim's lines bind: a line with its display fields, and the sums under them. */

import type { ResponseLine } from '../../models/claims/lines';
import { escapeText, fill, shownIf } from '../../utils';
import { type Amount, calculateResItemTotals, money, toNumber } from '../../utils/money';
import { moneyTexts } from '../../utils/money/texts';
import { views } from '../../views';
import { type DisplayOptions, ledgerFields, shownDateOf, titled } from '../bills/lineDisplay';
import { isDeletedLine, withoutDeleted } from '../bills/storedBill';
import { toothText } from '../bills/teeth';

/** A paper's line brings the date to show for it. */
export type ListedResponseLine = ResponseLine & { tmp_bill_item_dos?: string };

export type ResponseOptions = Pick<DisplayOptions, 'vat' | 'payJol'>;

/**
 * Two codes still fit side by side with a slash; from three on they go into a scrolling block.
 */
const FEWEST_CODES_THAT_SCROLL = 3;

/**
 * Leaves the cell blank for zero, where `money` alone would print an amount.
 */
const moneyIfAny = (amount: Amount) => (toNumber(amount) ? money(amount) : '');

/**
 * The tariff code goes before the Nappi code wherever one code stands for the line. The line's own
 * display text goes before its description, unless it is only spaces.
 */
function names({ tariff_code: tariff, Nappi_code: nappi, Item_description: name, bill_item_display }: ResponseLine) {
  return {
    tmp_response_items_tariff_code: tariff || '.',
    tmp_response_items_nappi_code: nappi ? `${nappi} - ` : '',
    tmp_item_description: bill_item_display?.trim() || titled(name),
    bill_item_code: tariff || nappi,
    tmp_bill_item_code: titled(tariff || nappi),
    bill_item_name: name,
    tmp_bill_item_name: titled(name),
  };
}

function diagnoses(line: ResponseLine) {
  // The last character is cut whatever it is, so the text is expected to end with its separator:
  // "A09/J45/" becomes "A09/J45" and then two codes. A missing text gives one empty code and so a
  // blank cell.
  const icd = (line.ICD10_code ?? '').slice(0, -1);
  // Escaped one by one, because the scrolling block joins them with markup.
  const codes = icd.split('/').map(escapeText);
  const listed = (line.bill_item_diagnosis || []).map(({ diagnosis_code }) => `${diagnosis_code}, `).join('');
  return {
    tmp_bill_item_diagnosis: listed,
    tmp_bill_item_diagnosis_out: listed,
    tmp_response_items_icd: icd,
    tmp_response_items_icd_scroll:
      codes.length < FEWEST_CODES_THAT_SCROLL
        ? codes.join('/')
        : fill(views.BillItemList.scroll, { lines: codes.join('<br>') }),
  };
}

function amounts(line: ResponseLine, options: ResponseOptions) {
  const gross = toNumber(line.gross_amount);
  // Holds the remittance as well as the payments booked on the line, though the remittance also
  // has a field of its own. With 100.00 booked, 250.00 remitted and 50.00 in the journal, `paid`
  // is 350.00 and `credit` 400.00. The ledger fields are worked out from the gross amount and that
  // credit.
  const paid = toNumber(line.bill_item_pay_total) + toNumber(line.EraAmount);
  const credit = paid + toNumber(line.bill_item_journal_total);
  return {
    tmp_response_items_gross_amount: money(gross),
    tmp_bill_item_total: money(gross),
    tmp_response_items_claimed_amount: money(line.Claimed_amount),
    tmp_bill_item_scheme_liable: money(line.Claimed_amount),
    tmp_response_items_pat_liable: moneyIfAny(line.Pat_liable),
    tmp_bill_item_patient_liable: money(line.Pat_liable),
    tmp_response_items_era_amount: moneyIfAny(line.EraAmount),
    tmp_bill_item_pay_total: money(paid),
    tmp_bill_item_pay_total_combined: moneyIfAny(paid),
    tmp_bill_item_journal_total: moneyIfAny(line.bill_item_journal_total),
    ...ledgerFields(gross, credit, options),
  };
}

/** A new object: the given line stays fit to be summed or sent. `index` is what its row hands to its handler. */
export function describeResponseLine(line: ListedResponseLine, index = 0, options: ResponseOptions = {}) {
  const teeth = toothText(line);
  // A rejection hides a warning on the same line. With neither, the empty text also hides the
  // remark.
  const remark = line.Rejection || line.Warning || '';
  // The order matters: the line comes first, so that the display fields replace its raw ones, such
  // as `quantity`. An audit index that the line already carries is kept, even 0, and only a
  // missing one takes `index`.
  return {
    ...line,
    ...names(line),
    ...diagnoses(line),
    ...amounts(line, options),
    quantity: line.quantity ?? '',
    tmp_response_items_array_index: index,
    tmp_bill_item_audit_array_index: line.tmp_bill_item_audit_array_index ?? index,
    tmp_response_items_dos: shownDateOf(line),
    tmp_rejection_or_warning: remark,
    tmp_show_rejection_or_warning: shownIf(remark),
    tmp_bill_item_dental_list: teeth,
    tmp_bill_item_show_dental_list: shownIf(teeth),
    tmp_line_color: isDeletedLine(line) ? 'color-dark-red' : '',
    tmp_bill_item_disabled: '',
    tmp_txt_bold: '',
    tmp_bill_item_audit_list: '',
  };
}

/** As numeric texts. A deleted line counts in none. */
export function responseTotals(lines: readonly ResponseLine[] | null | undefined) {
  // A missing list is summed like an empty one, so callers need no check of their own.
  return calculateResItemTotals(withoutDeleted(lines || []));
}

/** The money texts of a totals row. */
export function describeResponseTotals(lines: readonly ResponseLine[] | null | undefined): Record<string, string> {
  // Meant for display; for further sums take `responseTotals`, whose values are not yet formatted.
  return moneyTexts(responseTotals(lines));
}
