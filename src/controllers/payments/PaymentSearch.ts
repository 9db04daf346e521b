/*
 * Connects the shared search step to the payment search: the step gets a request to run and a way
 * to draw the rows, and a picked row goes to the caller's callback. The last search lives on the
 * controller, so it survives a redraw only while the same instance is used.
 */
import type { Callback, Data } from '../../models';
import type { PayRow } from '../../models/payments/stored';
import { Controller, newController, Store } from '../../utils';
import { searchAnswer } from '../shell/searchAnswer';
import { openSearchStep } from './searchStep';

/** Finds stored payments. Drawn again, it repeats its last search. */
export class PaymentSearch extends Controller {
  cache: { paymentSearch?: Data<'PaymentSearch'> } = {};

  handleSetView({ el }: { el: HTMLElement }, cb: Callback<PayRow>): void {
    openSearchStep<Data<'PaymentSearch'>, PayRow>({
      el,
      type: 'Payment',
      state: this.cache.paymentSearch,
      request: (search, onRows) => this.handlePaymentSearchReq(search, onRows),
      drawRows: (result, rows) => newController('PayList').setViewTable(result, rows, cb),
    });
  }

  /**
   * The search is remembered before it is sent, so one that fails is kept too.
   */
  handlePaymentSearchReq(search: Data<'PaymentSearch'>, cb: Callback<PayRow[]>): void {
    this.cache.paymentSearch = search;
    this.getPaymentSearch(Store.PaymentSearch(search), searchAnswer('payment_search_results', cb));
  }
}
