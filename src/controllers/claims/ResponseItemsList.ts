import type { Data } from '../../models';
import type { ResponseLine } from '../../models/claims/lines';
import { boundRows, Controller, draw, drawList, drawTotals, everyPage, fill, Store, utils } from '../../utils';
import type { Amount } from '../../utils/money';
import { views } from '../../views';
import { auditRows } from '../bills/auditEntries';
import { answerRow, drawTable } from '../core/choices';
import {
  describeResponseLine,
  describeResponseTotals,
  type ListedResponseLine,
  type ResponseOptions,
} from './responseLines';

type Lines = readonly ListedResponseLine[] | null | undefined;
type Chosen = (error: null, line: ResponseLine) => void;

interface Layout extends ResponseOptions {
  data: Lines;
  listItem: string;
  /** The row of the money booked against a line; `listItem` unless given. */
  auditListItem?: string | null;
}

function described({ data, vat, payJol, listItem, auditListItem }: Layout) {
  return (data || []).map((line, index) => ({
    ...describeResponseLine(line, index, { vat, payJol }),
    tmp_bill_item_audit_list: auditRows(line.bill_item_audit_list, auditListItem ?? listItem, true),
  }));
}

/** A claim's lines with the scheme's answer to each, in every layout. No drawing changes the lines that it is given. */
export class ResponseItemsList extends Controller {
  readonly handleDoSelectResponseItemsList = answerRow;

  /** Fetches all pages. `onDrawn` gets the lines once they all stand in `el`, and `cb` the one that is clicked. */
  handleSetView(
    options: { el: HTMLElement; responseItemsList: Data<'ResponseItemsList'>; onDrawn(lines: ResponseLine[]): void },
    cb: Chosen,
  ): void {
    const { el, responseItemsList, onDrawn } = options;
    const lines: ResponseLine[] = [];
    everyPage<Data<'ResponseItemsList'>, ResponseLine>(el, {
      request: (response_items_list_current_ctx, done) =>
        this.getResponseItemsList(
          Store.ResponseItemsList({ ...responseItemsList, response_items_list_current_ctx }),
          done,
        ),
      rowsOf: (answer) => answer.response_items_list_results,
      onPage: (page) => {
        lines.push(...page);
        this.setViewList(el, lines, cb);
      },
      onDone: (total) => total && onDrawn(lines),
    });
  }

  setViewList(el: HTMLElement, lines: readonly ResponseLine[], cb: Chosen): void {
    const { list: frame, listHeadings: headings, listItem } = views.ResponseItemsList;
    const item = fill(listItem, { function: 'ResponseItemsList.handleDoSelectResponseItemsList' });
    drawTable(el, { rows: lines, displayOf: describeResponseLine, frame, headings, item }, (line) => cb(null, line));
  }

  /** A paper's lines, each followed by the money booked against it. They answer no clicks. */
  setViewListDos(el: HTMLElement, lines: Lines): void {
    const { list: frame, listHeadingsDos: headings, listItemDos: item, listItemAudit } = views.ResponseItemsList;
    const rows = described({ data: lines, listItem: item, auditListItem: fill(listItemAudit, { function: '' }) });
    drawList(el, { rows, frame, headings, item });
  }

  /** Copies of the lines, with their display fields. */
  getViewModelList(lines: Lines) {
    return lines?.map((line, index) => describeResponseLine(line, index));
  }

  /** The lines bound into a row layout, inside `list` if that is given. */
  setViewModelList({ list, ...layout }: Layout & { list?: string | null }): string {
    return boundRows(described(layout), layout.listItem, list);
  }

  /** The lines as a list inside another list's row, which gets the clicks. */
  getViewListOutput(lines: Lines, template?: string | null, vat?: Amount, payJol?: boolean): string {
    const { list, listItemNoTotal } = views.ResponseItemsList;
    const layout = fill(template ?? listItemNoTotal, { function: '' });
    return utils.stringz.bindStringsToUi(this.setViewModelList({ data: lines, list, listItem: layout, vat, payJol }));
  }

  setViewListTotals(el: Element, lines: Lines, template = views.ResponseItemsList.listItemTotal): void {
    drawTotals(el, template, describeResponseTotals(lines));
  }

  /** A paper's own totals become the content of `el`. Without any, a totals row joins the list there. */
  setViewListTotalsDos(el: Element, lines: Lines, template?: string): void {
    if (template) draw(el, template, describeResponseTotals(lines));
    else this.setViewListTotals(el, lines, views.ResponseItemsList.listItemTotalDos);
  }
}
