/*
 * Fetches the audited lines of a bill or a claim and draws them as one clickable table with
 * totals. The answers are first gathered into a single list, and drawing starts only when that
 * list has lines. The shape of the first line then picks the row layout, the describing function
 * and the controller that draws the totals, so one list is expected to hold one kind of line.
 */
import type { Callback, Data, Rec } from '../../models';
import type { StoredLine } from '../../models/bills/lines';
import type { ResponseLine } from '../../models/claims/lines';
import { Controller, controller, fill, orReport, Store, whileLoading } from '../../utils';
import { views } from '../../views';
import { describeResponseLine } from '../claims/responseLines';
import { answerRow, drawTable } from '../core/choices';
import { auditRows } from './auditEntries';
import { describeLine } from './lineDisplay';
import { wholeList } from './wholeList';

type AuditedLines = StoredLine[] | ResponseLine[];
type AuditedLine = AuditedLines[number];

interface AuditArguments {
  el: HTMLElement;
  /** Names a bill or a claim. */
  billItemAuditList: Data<'BillItemAuditList'>;
}

/**
 * Only a truthy `Uniqueid` marks a claim's line; a line where it is missing, empty or zero counts
 * as a stored one.
 */
const isResponseLine = (line: AuditedLine): line is ResponseLine => !!Reflect.get(line, 'Uniqueid');
export const isStoredLine = (line: AuditedLine): line is StoredLine => !isResponseLine(line);
/** The first line decides for all. */
const areResponseLines = (lines: AuditedLines): lines is ResponseLine[] => lines.slice(0, 1).some(isResponseLine);

/** The detailed view: every line with the money that was booked against it, and the totals. */
export class BillItemAuditList extends Controller {
  readonly setViewModelList = auditRows;
  readonly handleDoSelectBillItemAuditList = answerRow;

  /** `cb` gets the line that is clicked. */
  handleSetView({ el, billItemAuditList }: AuditArguments, cb: (error: null, line: AuditedLine) => void): void {
    const show = (answer: Data<'BillItemAuditList'> | null) => {
      const lines = answer?.bill_item_audit_list_result;
      // With no lines, neither headings nor totals are drawn, and `cb` can't be called.
      if (lines?.length) this.setViewList(el, lines, (line) => cb(null, line));
    };
    // Earlier rows go before the request starts, so a failed or empty answer can't leave another
    // bill's lines standing.
    el.replaceChildren();
    // The caller's fields are spread last, so a starting position given there replaces the 0.
    const query = Store.BillItemAuditList({ bill_item_audit_list_current_ctx: 0, ...billItemAuditList });
    this.getBillItemAuditList(query, whileLoading(el, orReport(show)));
  }

  /** All the lines, in however many answers they come. */
  override getBillItemAuditList = (record: Rec<'BillItemAuditList'>, cb: Callback<Rec<'BillItemAuditList'>>): void => {
    // Each request goes out with a copy of the record that differs only in its position, so
    // `record` itself keeps its starting value.
    const request = (bill_item_audit_list_current_ctx: number, done: typeof cb) =>
      record.get({ ...record, bill_item_audit_list_current_ctx }, done);
    wholeList(request, 'bill_item_audit_list_result', cb);
  };

  /** A claim's lines and a bill's come in different shapes, and each has its own layout. */
  private setViewList(el: HTMLElement, lines: AuditedLines, onLine: (line: AuditedLine) => void): void {
    const isResponse = areResponseLines(lines);
    const { list, listItemAudit, listHeadingsAudit } = isResponse ? views.ResponseItemsList : views.BillItemList;
    const described = isResponse
      ? lines.map((line, index) => describeResponseLine(line, index))
      : lines.map((line, index) => describeLine(line, index));
    // The entries booked against a line use the same row layout as the line. They get it as it
    // stands, while `item` below is the copy that carries the click handler.
    const displayOf = (line: AuditedLine, index: number) => ({
      ...described[index],
      tmp_bill_item_audit_array_index: index,
      tmp_bill_item_audit_list: auditRows(line.bill_item_audit_list, listItemAudit, isResponse),
    });
    const item = fill(listItemAudit, { function: 'BillItemAuditList.handleDoSelectBillItemAuditList' });
    drawTable(el, { rows: lines, displayOf, frame: list, headings: listHeadingsAudit, item }, onLine);

    const { listItemTotalAudit } = views.ResponseItemsList;
    const { listItemOutputTotalAudit } = views.BillItemList;
    // Totals come after `drawTable`, because a bill's totals row joins the list that is already in
    // `el`.
    if (isResponse) controller('ResponseItemsList').setViewListTotals(el, lines, listItemTotalAudit);
    else controller('BillItemList').setViewListTotals(el, lines, listItemOutputTotalAudit);
  }
}
