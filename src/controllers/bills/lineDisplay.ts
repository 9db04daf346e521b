/** What the item list's layouts bind: a line with its display fields. */
import type { DiagnosisRow } from '../../models/codes/records';
import { escapeText, fill, listIcon, Store, shownIf, utils } from '../../utils';
import { datePartOf } from '../../utils/Datetime';
import {
  type Amount,
  calculateBillItemTotals,
  calculateLiableTotals,
  money,
  percentChange,
  toNumber,
} from '../../utils/money';
import { moneyTexts } from '../../utils/money/texts';
import { views } from '../../views';
import { materialCode } from '../codes/codeTexts';
import { auditRows } from './auditEntries';
import { diagnosisIdsOf, familyOf, isDispensed, type Line } from './lines';
import { isDeletedLine, withoutDeleted } from './storedBill';
import { type ToothedLine, teethOn, toothText } from './teeth';

/** A line of any origin. A paper's brings the date to show for it. */
export type ListedLine = Line & { tmp_bill_item_dos?: string };

export interface DisplayOptions {
  /** The bill's diagnoses. */
  diagnosis?: readonly DiagnosisRow[] | null;
  /** A line without a diagnosis of its own shows none, rather than all of the bill's. */
  skipMultiDiag?: boolean;
  /** A rate in per cent. */
  vat?: Amount;
  /** The line belongs to a statement's payment, journal or remittance, and so is a credit. */
  payJol?: boolean;
  /** Script zero: materials and medicines show at no price. */
  displayZeroValues?: boolean;
  /** The row layout of the money that was booked against a line. Without one, none is shown. */
  auditListItem?: string;
}

const LONGEST_SHORT_CODE = 7;

/** Without a date of its own, a line shows under the day on which it was captured. */
export const shownDateOf = (line: Pick<ListedLine, 'tmp_bill_item_dos' | 'bill_item_bill_timestamp'>): string =>
  line.tmp_bill_item_dos || datePartOf(line.bill_item_bill_timestamp);

const NO_PRICE: Line = {
  bill_item_value: '0.00',
  bill_item_scheme_liable: '0.00',
  bill_item_patient_liable: '0.00',
  bill_item_total: 0,
  bill_item_retail: 0,
  bill_item_cost: 0,
};

export const titled = (text = '') => utils.stringz.captalizeFirstLetter(text);
const moneyIfAny = (amount: Amount) => (toNumber(amount) > 0 ? money(amount) : '');

/** The line as it shows under script zero. */
export const atScriptZero = <L extends Line>(line: L): L => (isDispensed(line) ? { ...line, ...NO_PRICE } : line);

/** Tells by ear which line it is: of a long name, the beginning will do. */
export const spokenLine = (line: ToothedLine, name = '', code = ''): string =>
  [String(name).split(', ')[0], code, ...teethOn(line)].join(' ');

function names(line: Line) {
  const code = String(line.bill_item_code ?? '');
  const name = titled(line.bill_item_display || line.bill_item_name);
  const description = titled(line.bill_item_description);
  const typeDescription = titled(line.bill_item_type_description);
  const isLong = code.length > LONGEST_SHORT_CODE;
  return {
    bill_item_display: line.bill_item_display || [line.bill_item_name, description, typeDescription].join(' ').trim(),
    tmp_bill_item_code: line.bill_item_type === 'material' ? materialCode(code) : code,
    tmp_bill_item_name: name,
    tmp_bill_item_code_dos: isLong ? '-' : code,
    tmp_bill_item_name_dos: isLong ? `${code} - ${name}` : name,
    tmp_bill_item_description: description,
    tmp_bill_item_type_description: typeDescription,
    tmp_bill_item_instruction: titled(line.bill_item_instruction),
    tmp_bill_item_duration: titled(line.bill_item_duration),
  };
}

function codesFor(line: Line, { diagnosis, skipMultiDiag }: DisplayOptions): string[] {
  const own = line.bill_item_diagnosis;
  // A stored line may come with its codes spelt out. An id says nothing without the bill's diagnoses.
  if (typeof own === 'string' && /[a-z]/i.test(own)) return own.split(/, */).filter(Boolean);
  const ids = diagnosisIdsOf(line);
  const isFor = (row: DiagnosisRow) => (ids.length ? ids.includes(Number(row.diagnosis_id)) : !skipMultiDiag);
  return (diagnosis ?? []).filter(isFor).map((row) => row.diagnosis_code ?? '');
}

function diagnoses(line: Line, options: DisplayOptions) {
  const codes = codesFor(line, options);
  const escaped = codes.map(escapeText).join('<br>');
  return {
    tmp_bill_item_diagnosis: codes.join(', '),
    tmp_bill_item_diagnosis_scroll: codes.length > 1 ? fill(views.BillItemList.scroll, { lines: escaped }) : escaped,
    tmp_bill_item_show_diagnosis_list: shownIf(codes.length),
  };
}

function amounts(line: Line, options: DisplayOptions) {
  const { bill_item_total: total, bill_item_pay_total: paid, bill_item_journal_total: journal } = line;
  const received = toNumber(paid) + toNumber(journal);
  return {
    tmp_bill_item_value: money(line.bill_item_value),
    tmp_bill_item_total: money(total),
    tmp_bill_item_scheme_share: money(line.bill_item_scheme_liable),
    tmp_bill_item_patient_share: money(line.bill_item_patient_liable),
    tmp_bill_item_scheme_liable: moneyIfAny(line.bill_item_scheme_liable),
    tmp_bill_item_patient_liable: moneyIfAny(line.bill_item_patient_liable),
    tmp_bill_item_pay_total: moneyIfAny(paid),
    tmp_bill_item_journal_total: moneyIfAny(journal),
    tmp_bill_item_pay_total_combined: paid || journal ? money(received) : '',
    ...ledgerFields(total, received, options),
  };
}

/** What reports bind of a line, be it a bill's or a claim's. `received` is what was paid and journalled on it. */
export function ledgerFields(total: Amount, received: number, { vat, payJol }: Pick<DisplayOptions, 'vat' | 'payJol'>) {
  return {
    tmp_bill_item_vat: money(percentChange(total, vat, true)),
    tmp_bill_item_sub_total: money(percentChange(total, vat)),
    tmp_bill_item_debit: money(payJol ? 0 : total),
    tmp_bill_item_credit: money(payJol ? total : received),
    tmp_bill_item_credit_zero: money(payJol ? total : 0),
    tmp_bill_item_balance: money(payJol ? 0 : toNumber(total) - received),
  };
}

/** A new object: the given line stays fit to be summed or sent. `index` is what its row hands to its handler. */
export function describeLine(given: ListedLine, index = 0, options: DisplayOptions = {}) {
  const line = options.displayZeroValues ? atScriptZero(given) : given;
  const teeth = toothText(line);
  return {
    ...Store.BillItem(line),
    ...names(line),
    ...diagnoses(line, options),
    ...amounts(line, options),
    tmp_bill_item_array_index: index,
    tmp_bill_item_dos: shownDateOf(line),
    tmp_line_color: isDeletedLine(line) ? 'color-dark-red' : '',
    tmp_txt_bold: '',
    tmp_bill_item_audit_list: options.auditListItem ? auditRows(line.bill_item_audit_list, options.auditListItem) : '',
    tmp_bill_item_dental_list: teeth,
    tmp_svg_location: listIcon(views.Image[`${familyOf(line)}Icon`]),
    tmp_bill_item_show_dental_list: shownIf(teeth),
  };
}

/** The money texts of a stored bill's totals row. A deleted line counts in none. */
export function describeTotals(lines: readonly Line[]): Record<string, string> {
  return moneyTexts(calculateBillItemTotals(withoutDeleted(lines)));
}

/** The totals row of a bill in capture, over priced lines. */
export function describeLiableTotals(lines: readonly Line[]) {
  return describeLine(calculateLiableTotals(Store.BillItem, 'bill_item', lines));
}
