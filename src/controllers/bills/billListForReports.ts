/** What the `BillList` controller offers to reports and papers. Their rows answer no clicks, and are never changed. */

import type { StoredLine } from '../../models/bills/lines';
import type { ResponseLine } from '../../models/claims/lines';
import { Controller, controller, drawList, drawTotals, fill } from '../../utils';
import type { Amount } from '../../utils/money';
import { views } from '../../views';
import { diagnosisCodes } from '../codes/codeTexts';
import type { Side } from './billFigures';
import {
  describeAgeTotals,
  describeBill,
  describeBillTotals,
  isCredit,
  type ListedBill,
  type RowOptions,
} from './billRow';
import { asStored, hasClaim, type ListRow, withoutDeleted } from './storedBill';

type Bills = readonly ListedBill[];

/**
 * One set of options serves both the bill's own row and the markup of its lines.
 */
export interface ReportOptions extends RowOptions {
  /** The row layout of the bills' lines. */
  innerListItem?: string | null;
}

/**
 * `drawReport` takes the two templates out and passes the remaining options on to the rows.
 */
interface ReportDrawing extends ReportOptions {
  item: string;
  headings: string;
}

/**
 * The bill is asked, not the lines, because an empty list could not tell its kind. `_lines` is
 * there only so that the answer narrows their type.
 */
const areResponseLines = (bill: ListedBill, _lines: StoredLine[] | ResponseLine[]): _lines is ResponseLine[] =>
  hasClaim(bill);

/** A line that names no diagnosis is for all of the bill's. */
function linesMarkup(bill: ListedBill, { innerListItem, vat }: ReportOptions): string {
  const { bill_item: lines, bill_diagnosis: diagnoses = [] } = bill;
  // Only missing lines end here. An empty list goes on to the line controller.
  if (!lines) return '';
  // `as const` keeps this a tuple, so that it can be spread into the arguments of either list.
  const layout = [innerListItem, vat, isCredit(bill)] as const;
  if (areResponseLines(bill, lines)) {
    // These lines hold their diagnoses as a list, so the bill's own list fills in. The line is
    // copied, as the caller's bill must stay unchanged.
    const diagnosed = withoutDeleted(lines).map((line) =>
      line.bill_item_diagnosis?.length ? line : { ...line, bill_item_diagnosis: diagnoses },
    );
    return controller('ResponseItemsList').getViewListOutput(diagnosed, ...layout);
  }
  const codes = diagnosisCodes(diagnoses);
  // Stored lines get codes instead. Through `String`, a null, an empty text and an empty list all
  // count as no diagnosis.
  const diagnosed = withoutDeleted(lines).map((line) =>
    String(line.bill_item_diagnosis ?? '') ? line : { ...line, bill_item_diagnosis: codes },
  );
  return controller('BillItemList').getViewListOutput(diagnosed, ...layout);
}

export abstract class BillListForReports extends Controller {
  /**
   * Runs on across calls and is not reset: three bills and then two are numbered 0 to 2 and 3 to
   * 4.
   */
  private nextIndex = 0;

  /** Copies of the bills with their display fields, numbered on from the ones before. */
  getViewModelData<B extends ListedBill>({ data, ...options }: ReportOptions & { data: readonly B[] }) {
    return data.map((bill) => {
      const row = describeBill(bill, this.nextIndex++, options);
      // The lines are built from the original bill, not from the described row.
      if (options.inclBillItem) row.tmp_bill_item = linesMarkup(bill, options);
      return row;
    });
  }

  getViewModelList<B extends ListedBill>(rows: readonly B[]) {
    return this.getViewModelData({ data: rows });
  }

  /** The log's table on paper, drafts included. */
  setViewTableSelectOutput(el: Element, rows: readonly ListRow[]): void {
    // The log's rows are brought into the form of stored bills first, which is what the row
    // description takes.
    const { listItemTableSelectOutput: item, listHeadingsTableSelectOutput: headings } = views.BillList;
    this.drawReport(el, rows.map(asStored), { item, headings });
  }

  setViewListReport(el: Element, rows: Bills): void {
    const { listItemReport: item, listItemReportHeaddings: headings } = views.BillList;
    this.drawReport(el, rows, { item, headings, inclBillItem: true });
  }

  /** The bills' lines are drawn only with an `innerListItem`. */
  setViewListReportCustom(el: Element, rows: Bills, drawing: Omit<ReportDrawing, 'inclBillItem'>): void {
    // Set after the spread, so the layout alone decides: null, undefined and an empty text all
    // leave the lines out.
    this.drawReport(el, rows, { ...drawing, inclBillItem: !!drawing.innerListItem });
  }

  setViewListReportAge(el: Element, rows: Bills, debtType: Side): void {
    const { listItemReportAge: item, listItemReportHeaddingsAge: headings } = views.BillList;
    // The side goes with the options into each row. The totals under the table need the same side
    // to agree with it.
    this.drawReport(el, rows, { item, headings, debtType });
  }

  setViewListReportTotals(el: Element, rows: Bills, vat?: Amount): void {
    this.setViewListReportTotalsCustom(el, rows, views.BillList.listItemReportTotal, vat);
  }

  setViewListReportTotalsCustom(el: Element, rows: Bills, template: string, vat?: Amount): void {
    // Totals are reckoned from the bills and not from drawn rows, so they can be drawn before or
    // after the list and do not advance the numbering.
    drawTotals(el, template, describeBillTotals(rows, vat));
  }

  setViewListReportTotalsAge(el: Element, rows: Bills, debtType: Side): void {
    drawTotals(el, views.BillList.listItemReportTotalAge, describeAgeTotals(rows, debtType));
  }

  private drawReport(el: Element, data: Bills, { item, headings, ...options }: ReportDrawing): void {
    const rows = this.getViewModelData({ data, ...options });
    // The template's `function` place is filled with nothing, which is what keeps these rows from
    // answering clicks.
    drawList(el, { rows, item: fill(item, { function: '' }), headings, frame: views.BillList.list });
  }
}
