import type { Callback, Data, Rec } from '../../models';
import type { LoggedPay, PayRow } from '../../models/payments/stored';
import { find, findAll } from '../../toolkit';
import {
  Controller,
  controller,
  draw,
  drawList,
  drawTotals,
  everyPage,
  fill,
  inWords,
  Store,
  wrapped,
} from '../../utils';
import { calculatePayTotals, money, sortOutRounding } from '../../utils/money';
import { views } from '../../views';
import { answerRow, drawTable } from '../core/choices';
import { answerSwitch, RowSelection } from '../core/selection';
import { convertPayNewToPay, describePayRow, isDraft, keyOf } from './payRows';

interface ListArguments {
  el: HTMLElement;
  payList: Data<'PayList'>;
  /** After each page that has rows. */
  onRows?(): void;
  /** A page could not be read, so that the list stays incomplete. */
  onFailure?(): void;
  onSelect?(selection: LoggedPay[]): void;
}

const displayOf = (row: LoggedPay, position: number) =>
  describePayRow(isDraft(row) ? convertPayNewToPay(row) : row, position);

/** Payments as rows. Make a new one for each list. A picked row is answered as the server sent it. */
export class PayList extends Controller {
  readonly handleDoSelectPayList = answerRow;
  readonly handleDoSelectPayListSelect = answerSwitch;
  readonly selection = new RowSelection<LoggedPay>(keyOf, (rows) => this.onSelect?.(rows));
  private onSelect: ListArguments['onSelect'];

  /** Every page of the query, with a switch on each row. */
  handleSetView({ el, payList, onRows, onFailure, onSelect }: ListArguments, cb: Callback<LoggedPay>): void {
    this.onSelect = onSelect;
    draw(el, wrapped(views.PayList));
    const list = find(el, '#paylist');
    this.selection.begin();
    everyPage<Rec<'PayList'>, LoggedPay>(list, {
      request: (pay_list_current_ctx, onPage) =>
        this.getPayList(Store.PayList({ ...payList, pay_list_current_ctx }), (error, answer) =>
          // The note about it stands below the rows, and the switches are above.
          onPage(error && inWords(error), answer),
        ),
      rowsOf: (answer) => answer.pay_list_results,
      onPage: (rows, offset) => {
        this.setViewTableSelect(list, rows, offset > 0, cb);
        onRows?.();
      },
      onDone: () => this.selection.end(),
      onFailure: () => {
        this.selection.fail();
        onFailure?.();
      },
    });
  }

  setViewTable(el: HTMLElement, rows: LoggedPay[], cb: Callback<LoggedPay>): void {
    const { listHeadingsTable: headings, listItemTable: item } = views.PayList;
    drawTable(el, { rows, displayOf, headings, item }, (row) => cb(null, row));
  }

  setViewTableSelect(el: HTMLElement, rows: LoggedPay[], append: boolean, cb: Callback<LoggedPay>): void {
    const { listHeadingsTableSelect: headings, listItemTableSelect: item } = views.PayList;
    const page = drawTable(el, { rows, displayOf, headings, item, append }, (row) => cb(null, row));
    this.selection.addPage(rows, findAll(page, 'input'), append);
  }

  /** A report's rows. Each payment's lines are `tmp_pay_item`, drawn with the inner template. */
  setViewListReportCustom(
    el: HTMLElement,
    payments: readonly PayRow[],
    item: string,
    headings: string,
    inner?: string,
  ): void {
    const rows = payments.map((pay, index) => ({
      ...describePayRow(pay, index),
      tmp_pay_item: controller('PayItemList').getViewListOutput(pay.pay_item ?? [], inner),
    }));
    drawList(el, { rows, item: fill(item, { function: '' }), headings });
  }

  setViewListReportTotals(el: HTMLElement, payments: readonly PayRow[]): void {
    const totals = calculatePayTotals(payments);
    const shown = {
      ...totals,
      tmp_total_total: money(totals.tmp_total_total),
      tmp_total_scheme_total: sortOutRounding(totals.tmp_total_scheme_total),
      tmp_total_patient_total: sortOutRounding(totals.tmp_total_patient_total),
    };
    drawTotals(el, views.PayList.listItemReportTotal, shown);
  }
}
