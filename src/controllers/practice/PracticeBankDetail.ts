/*
 * Shows the banking details stored for the practice of the session, or a button to add some, and
 * saves what the forms hand back. `load` draws into one element and gives each form the same
 * `save`, which passes the typed details and an action to `write`. That method builds the matching
 * record, sends it and, when the outcome calls for it, runs `load` again on the same element, so
 * the pane goes round in a circle.
 */
import { type Data, SESSION_PRACTICE } from '../../models';
import { find } from '../../toolkit';
import { Controller, controller, draw, newController, Store, written } from '../../utils';
import { changeTypeBasic } from '../../utils/Obj';
import { views } from '../../views';
import { openFresh } from '../core/freshEdit';
import type { BankDetailAction, BankDetailFormCallback } from './BankDetailNew';

type Details = Data<'BankDetail'>;

const addition = (details: Details) =>
  Store.BankDetailNew(changeTypeBasic(details, {}, 'bank_detail', 'bank_detail_new'));

const change = (details: Details) =>
  Store.BankDetailEdit(changeTypeBasic(details, {}, 'bank_detail', 'bank_detail_edit'));

/**
 * A removal is an edit that carries just the id and the inactive flag; no other field of the
 * details is sent.
 */
const deletion = (details: Details) =>
  Store.BankDetailEdit({ bank_detail_edit_id: details.bank_detail_id, bank_detail_edit_active: 'false' });

/** The settings pane of the banking details. A save that fails leaves the form as it was typed. */
export class PracticeBankDetail extends Controller {
  handleSetView({ el }: { el: HTMLElement }, cb?: () => void): void {
    draw(el, views.PracticeBankDetail.wrapper);
    cb?.();
    this.load(find(el, '#practicebankdetail-bankdetail'));
  }

  private load(el: HTMLElement): void {
    const save: BankDetailFormCallback = (_error, details, action) => this.write(el, details, action);
    const openEmptyForm = () => controller('BankDetailNew').handleSetView({ el }, save);
    const query = Store.BankDetail({ bank_detail_practice_id: SESSION_PRACTICE });
    const openForm = (bankDetail: Details) => newController('BankDetailEdit').handleSetView({ el, bankDetail }, save);
    // An answer without an id counts as no stored record.
    const stored = (answer: Details | null) => (answer?.bank_detail_id ? answer : undefined);
    el.replaceChildren();
    controller('BankDetail').handleSetView({ el, bankDetail: query }, (reason, bankDetail) => {
      if (bankDetail) controller('BankDetail').getBankDetail(query, openFresh(openForm, stored));
      else newController('BankDetailNew').setViewButtonAdd(el, openEmptyForm);
      if (typeof reason === 'string') controller('Loading').setViewFailure(el);
    });
  }

  private write(el: HTMLElement, details: Details, action: BankDetailAction): void {
    const reload = () => this.load(el);
    // A failed add or update skips the reload, since that would clear the element and lose the
    // typing. A deletion has no typing to keep, so it reloads whatever the outcome.
    const done = written({ locks: el, onEnd: (error) => (!error || action === 'delete') && reload() });
    if (action === 'add') controller('BankDetailNew').setBankDetailNew(addition(details), done);
    else
      controller('BankDetailEdit').setBankDetailEdit(action === 'update' ? change(details) : deletion(details), done);
  }
}
