import type { Callback, Data, Rec } from '../../models';
import type { LoggedPay, PayRow } from '../../models/payments/stored';
import { find, findAll } from '../../toolkit';
import { Controller, controller, draw, drawList, everyPage, fill, Store, wrapped } from '../../utils';
import { calculatePayTotals, sortOutCurrencyRounding, sortOutRounding } from '../../utils/Calculate';
import { views } from '../../views';
import { answerSwitch, RowSelection } from '../core/selection';
import { convertPayNewToPay, describePayRow, isDraft, keyOf } from './payRows';

interface ListArguments {
  el: HTMLElement;
  payList: Data<'PayList'>;
  /** After each page that has rows. */
  onRows?(): void;
  onSelect?(selection: LoggedPay[]): void;
}

/** Payments as rows. Make a new one for each list. A picked row is answered as the server sent it. */
export class PayList extends Controller {
  cache: { rows: LoggedPay[]; cb?: Callback<LoggedPay>; onSelect?: ListArguments['onSelect'] } = { rows: [] };
  readonly selection = new RowSelection<LoggedPay>(keyOf, (rows) => this.cache.onSelect?.(rows));

  /** Every page of the query, with a switch on each row. */
  handleSetView({ el, payList, onRows, onSelect }: ListArguments, cb: Callback<LoggedPay>): void {
    this.cache = { rows: [], cb, onSelect };
    draw(el, wrapped(views.PayList));
    const list = find(el, '#paylist');
    everyPage<Rec<'PayList'>, LoggedPay>(list, {
      request: (offset, onPage) => this.getPayList(Store.PayList({ ...payList, pay_list_current_ctx: offset }), onPage),
      rowsOf: (answer) => answer.pay_list_results,
      onPage: (rows, offset) => {
        this.setViewTableSelect(list, rows, offset > 0);
        onRows?.();
      },
    });
  }

  setViewTable(el: HTMLElement, rows: LoggedPay[], append = false, cb = this.cache.cb): void {
    this.cache.cb = cb;
    this.drawRows(el, rows, append, views.PayList.listHeadingsTable, views.PayList.listItemTable);
  }

  setViewTableSelect(el: HTMLElement, rows: LoggedPay[], append = false): void {
    this.drawRows(el, rows, append, views.PayList.listHeadingsTableSelect, views.PayList.listItemTableSelect);
    this.selection.addPage(rows, findAll<HTMLInputElement>(el, '[role="switch"]').slice(-rows.length), append);
  }

  private drawRows(el: HTMLElement, page: LoggedPay[], append: boolean, headings: string, item: string): void {
    const earlier = append ? this.cache.rows : [];
    this.cache.rows = [...earlier, ...page];
    const rows = page.map((row, i) => describePayRow(isDraft(row) ? convertPayNewToPay(row) : row, earlier.length + i));
    drawList(el, { rows, headings, item, append });
  }

  handleDoSelectPayList(index: string): void {
    const row = this.cache.rows[Number(index)];
    if (row) this.cache.cb?.(null, row);
  }

  readonly handleDoSelectPayListSelect = answerSwitch;

  /** A report's rows. Each payment's lines are `tmp_pay_item`, drawn with the inner template. */
  setViewListReportCustom(
    el: HTMLElement,
    payments: readonly PayRow[],
    item: string,
    headings: string,
    inner?: string,
    append = false,
  ): void {
    const rows = payments.map((pay, index) => ({
      ...describePayRow(pay, index),
      tmp_pay_item: controller('PayItemList').getViewListOutput(pay.pay_item ?? [], inner),
    }));
    drawList(el, { rows, item: fill(item, { function: '' }), headings, append });
  }

  setViewListReportTotals(el: HTMLElement, payments: readonly PayRow[]): void {
    const totals = calculatePayTotals(payments);
    const shown = {
      ...totals,
      tmp_total_total: sortOutCurrencyRounding(totals.tmp_total_total),
      tmp_total_scheme_total: sortOutRounding(totals.tmp_total_scheme_total),
      tmp_total_patient_total: sortOutRounding(totals.tmp_total_patient_total),
    };
    drawList(el, { rows: [shown], item: views.PayList.listItemReportTotal, append: true });
  }
}
