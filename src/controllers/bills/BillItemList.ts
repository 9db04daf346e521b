import type { Callback, Data, Rec } from '../../models';
import type { DiagnosisRow } from '../../models/codes/records';
import { find, keepingFocus, keptFor } from '../../toolkit';
import { boundRows, Controller, draw, drawTotals, fill, orReport, Store, whileLoading, wrapped } from '../../utils';
import type { Amount } from '../../utils/money';
import { views } from '../../views';
import { answerRow, drawTable } from '../core/choices';
import { EditList, type EditOptions } from './editList';
import {
  type DisplayOptions,
  describeLiableTotals,
  describeLine,
  describeTotals,
  type ListedLine,
} from './lineDisplay';
import {
  assignMissingItemUuids,
  convertCtxToBillItem,
  type Family,
  type Line,
  type LinedBill,
  linesOf,
  pricedLines,
  priceLine,
} from './lines';
import { wholeList } from './wholeList';

type Lines = readonly ListedLine[] | null | undefined;
type Diagnoses = readonly DiagnosisRow[] | null;
type Chosen = ((error: null, line: Line) => void) | null;

interface Drawing extends DisplayOptions {
  item: string;
  headings: string;
}

const editLists = new WeakMap<Element, EditList>();

/** Without `cb`, the lines answer no clicks. */
function drawLines(el: Element, lines: Lines, { item: row, headings, ...options }: Drawing, cb?: Chosen): void {
  const { list: frame } = views.BillItemList;
  const item = fill(row, { function: cb ? 'BillItemList.handleDoSelectBillItemList' : '' });
  const displayOf = (line: ListedLine, index: number) => describeLine(line, index, options);
  drawTable(el, { rows: lines ?? [], displayOf, frame, headings, item }, (line) => cb?.(null, line));
}

/** Bill lines in every layout. No drawing changes the lines that it is given. */
export class BillItemList extends Controller {
  readonly handleDoSelectBillItemList = answerRow;
  readonly handleDoSelectBillItemListSelect = answerRow;

  /** The lines bound into a row layout, inside `list` if that is given. For the display fields alone: `describeLine`. */
  setViewModelList(options: DisplayOptions & { data: Lines; listItem: string; list?: string | null }): string {
    const rows = (options.data ?? []).map((line, index) => describeLine(line, index, options));
    return boundRows(rows, options.listItem, options.list);
  }

  /** The lines as a list inside another list's row, which gets the clicks. */
  getViewListOutput(items: Lines, listItem?: string | null, vat?: Amount, payJol?: boolean): string {
    const { list, listItemOutputNoTotal } = views.BillItemList;
    const item = fill(listItem ?? listItemOutputNoTotal, { function: '' });
    return this.setViewModelList({ data: items, list, listItem: item, auditListItem: item, vat, payJol });
  }

  /** A stored bill's lines. */
  setViewListOutput(el: Element, items: Lines, cb?: Chosen): void {
    const { listItemOutput: item, listHeadingsOutput: headings } = views.BillItemList;
    drawLines(el, items, { item, headings }, cb);
  }

  /** A paper's lines. With `displayZeroValues`, sum them as `atScriptZero` gives them. */
  setViewListOutputDos(el: Element, items: Lines, options: DisplayOptions = {}): void {
    const { listItemOutputDos: item, listHeadingsOutputDos: headings } = views.BillItemList;
    drawLines(el, items, { auditListItem: views.BillItemList.listItemAudit, ...options, item, headings });
  }

  setViewListTotals(el: Element, items: Lines, template = views.BillItemList.listItemOutputTotal): void {
    drawTotals(el, template, describeTotals(items ?? []));
  }

  /** A paper's own totals become the content of `el`. Without any, a totals row joins the list there. */
  setViewListTotalsDos(el: Element, items: Lines, template?: string): void {
    if (template) draw(el, template, describeTotals(items ?? []));
    else this.setViewListTotals(el, items, views.BillItemList.listItemOutputTotalDos);
  }

  /** The lines of a bill or a template, for review. */
  setViewListDiabled(el: Element, items: Lines, diagnosis?: Diagnoses, cb?: Chosen, hideValues = false): void {
    const { listItemDisabled: item, listHeadingsDisabled: headings } = views.BillItemList;
    drawLines(el, items, { item, headings, diagnosis }, cb);
    find(el, 'ul').classList.toggle('bill-lines-priceless', hideValues);
  }

  setViewListDiabledTotals(el: Element, items: readonly Line[]): void {
    drawTotals(el, views.BillItemList.listItemDisabledTotal, describeLiableTotals(items));
  }

  /** Procedure lines, priced in full, each with a switch. That of a line which a modifier added is locked. */
  setViewListSelect(
    options: { el: HTMLElement; lines: readonly Line[]; privateBill: boolean; isOn(line: Line): boolean },
    cb: (error: null, line: Line, checked: boolean) => void,
  ): void {
    const { el, lines, privateBill, isOn } = options;
    const { list: frame, listItemSelect: item, listHeadingsSelect: headings } = views.BillItemList;
    const displayOf = (line: Line, index: number) => {
      const isLocked = line.bill_item_modifier?.modifier_is_exclusion;
      return {
        ...describeLine(priceLine(line, privateBill), index),
        tmp_bill_item_checked: !isLocked && isOn(line) ? 'checked' : '',
        tmp_bill_item_disabled: isLocked ? 'disabled' : '',
      };
    };
    keepingFocus(el, () =>
      drawTable(el, { rows: lines, displayOf, frame, item, headings }, (line, control) =>
        cb(null, line, control.matches(':checked')),
      ),
    );
  }

  /** The capture screen's list: all of a bill's lines, its modifier groups and its totals. */
  setViewListEditRemove(options: EditOptions): void {
    const list = editLists.get(options.el) ?? new EditList(options);
    editLists.set(options.el, list);
    list.draw(options);
  }

  /** The list of an add screen. `cb` gets the codes as priced lines: at once, and again after every change. */
  setViewListEdit(
    options: Pick<EditOptions, 'el' | 'validationEl'> & { lines: readonly object[]; type: Family; bill: LinedBill },
    cb: (error: null, lines: Line[]) => void,
  ): void {
    const { el, validationEl, lines, type } = options;
    const { bill_new_type, bill_new_diagnosis } = options.bill;
    const bill: LinedBill = { bill_new_type, bill_new_diagnosis };
    const onChange = (lists: LinedBill) => cb(null, linesOf(Object.assign(bill, lists)));
    bill[`bill_new_${type}`] = lines.map((line) => convertCtxToBillItem(line, type));
    onChange(assignMissingItemUuids(pricedLines(bill)));
    this.setViewListEditRemove({ el, validationEl, bill: () => bill, onChange });
  }

  /** To be asked before the lines of an editable list are saved or sent. */
  passesInputChecks(el: Element): boolean {
    return editLists.get(el)?.passesChecks() ?? true;
  }

  handleDoUpdateQty(index: string, input: HTMLInputElement): void {
    keptFor(editLists, input)?.type(Number(index), 'qty', input);
  }

  handleDoUpdateValue(index: string, input: HTMLInputElement): void {
    keptFor(editLists, input)?.type(Number(index), 'value', input);
  }

  handleDoLeaveValue(index: string, input: HTMLInputElement): void {
    keptFor(editLists, input)?.tidyValue(Number(index), input);
  }

  handleDoUpdateAdditionalInfo(
    index: string,
    field: 'instruction' | 'duration' | 'display' | 'is_acute',
    input: HTMLInputElement,
  ): void {
    if (field === 'is_acute') keptFor(editLists, input)?.change(Number(index), { bill_item_is_acute: !input.checked });
    else keptFor(editLists, input)?.type(Number(index), field, input);
  }

  handleDoSelectDiagnosisListAction(index: string, control: Element): void {
    keptFor(editLists, control)?.act(Number(index));
  }

  handleRemoveModifierGroupUi(code: string, control: Element): void {
    keptFor(editLists, control)?.removeGroup(code);
  }

  /** Fetches a stored bill's lines. `onDrawn` gets them once they stand in `list`, and `cb` the one that is clicked. */
  handleSetView(
    options: { el: HTMLElement; billItemList: Data<'BillItemList'>; onDrawn?(lines: Line[], list: HTMLElement): void },
    cb?: Chosen,
  ): void {
    draw(options.el, wrapped(views.BillItemList));
    const list = find(options.el, '#billitemlist');
    const show = (answer: Data<'BillItemList'> | null) => {
      const lines = answer?.bill_item_list_results;
      if (!lines?.length) return;
      this.setViewListOutput(list, lines, cb);
      options.onDrawn?.(lines, list);
    };
    const query = Store.BillItemList({ bill_item_list_current_ctx: 0, ...options.billItemList });
    this.getBillItemList(query, whileLoading(list, orReport(show)));
  }

  /** All the lines, in however many answers they come. */
  override getBillItemList = (record: Rec<'BillItemList'>, cb: Callback<Rec<'BillItemList'>>): void => {
    const request = (bill_item_list_current_ctx: number, done: typeof cb) =>
      record.get({ ...record, bill_item_list_current_ctx }, done);
    wholeList(request, 'bill_item_list_results', cb);
  };
}
