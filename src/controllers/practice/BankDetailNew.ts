/*
 * Collects a practice's account details in a form and answers with the record and the action to
 * take, storing nothing itself. setViewButtonAdd draws a lone button whose click calls back its
 * caller, which may then open the form. handleSetView keeps the details it is given, and saving
 * and removing both start from that cache.
 */
import type { Data } from '../../models';
import { find } from '../../toolkit';
import { Controller, draw, fill, getDataFromUi, Store, utils } from '../../utils';
import { views } from '../../views';

export type BankDetailAction = 'add' | 'update' | 'delete';
export type BankDetailFormCallback = (error: null, bankDetail: Data<'BankDetail'>, action: BankDetailAction) => void;

interface FormArguments {
  el: HTMLElement;
  bankDetail?: Data<'BankDetail'>;
  edit?: boolean;
}

const FIELDS = [
  'bank_detail_account_name',
  'bank_detail_account_number',
  'bank_detail_bank_name',
  'bank_detail_branch_code',
  'bank_detail_branch_name',
] as const;

/** The banking-details form, and the button that leads to it. Its caller sends what it answers. */
export class BankDetailNew extends Controller {
  cache: { onAdd?: () => void; cb?: BankDetailFormCallback; bankDetail: Data<'BankDetail'> } = { bankDetail: {} };

  setViewButtonAdd(el: HTMLElement, cb: () => void): void {
    this.cache.onAdd = cb;
    draw(el, views.BankDetailNew.contentButtonAdd);
  }

  handleDoAddBankDetailUi(): void {
    this.cache.onAdd?.();
  }

  handleSetView({ el, bankDetail = {}, edit }: FormArguments, cb: BankDetailFormCallback): void {
    // The whole cache is replaced, so a callback kept by setViewButtonAdd is gone once the form is
    // drawn.
    this.cache = { cb, bankDetail };
    const { wrapper, content, contentEdit } = views.BankDetailNew;
    const form = fill(edit ? contentEdit : content, { 'bankdetailnew-form': views.BankDetail.form });
    draw(el, fill(wrapper, { 'bankdetailnew-content': form }), Store.BankDetail(bankDetail));
    find(el, 'input').focus();
  }

  handleDoSaveBankDetailUi(form: HTMLElement): void {
    const { bank_detail_id } = this.cache.bankDetail;
    const entered = getDataFromUi(form, Store.BankDetail({ bank_detail_id }));
    const passes = utils.validation.passesChecks(form, find(form, '#bankdetailnew-validation'), [
      utils.validation.requiredCheck(entered, FIELDS),
    ]);
    // The id chooses the action, not the edit flag: details with id 4 answer "update", and the
    // empty default answers "add".
    if (passes) this.cache.cb?.(null, entered, bank_detail_id ? 'update' : 'add');
  }

  handleDoRemoveBankDetailUi(): void {
    // Hands back the details as they were given, not the inputs, so no check of the form applies.
    this.cache.cb?.(null, this.cache.bankDetail, 'delete');
  }
}
