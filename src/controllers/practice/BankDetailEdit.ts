/*
 * Draws a frame, starts a new BankDetailNew form inside it in edit mode, and passes the form's
 * answer on to its own caller unchanged.
 */
import type { Data } from '../../models';
import { find } from '../../toolkit';
import { Controller, draw, newController, wrapped } from '../../utils';
import { views } from '../../views';
import type { BankDetailAction, BankDetailFormCallback } from './BankDetailNew';

/** The frame that opens the banking-details form on details that exist. */
export class BankDetailEdit extends Controller {
  cache: { cb?: BankDetailFormCallback } = {};

  handleSetView(
    { el, bankDetail }: { el: HTMLElement; bankDetail: Data<'BankDetail'> },
    cb: BankDetailFormCallback,
  ): void {
    // Kept before the form is drawn: handleBankDetailEditCallback reads it from the cache when the
    // form answers, so the latest handleSetView decides who is told.
    this.cache.cb = cb;
    draw(el, wrapped(views.BankDetailEdit));
    newController('BankDetailNew').handleSetView(
      { el: find(el, '#bankdetailedit-contentmanage'), bankDetail, edit: true },
      (...answer) => this.handleBankDetailEditCallback(...answer),
    );
  }

  handleBankDetailEditCallback(error: null, bankDetail: Data<'BankDetail'>, action: BankDetailAction): void {
    this.cache.cb?.(error, bankDetail, action);
  }
}
