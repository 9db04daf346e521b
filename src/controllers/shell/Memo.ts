import type { Rec } from '../../models';
import { Controller, getDataFromUi, Store, utils } from '../../utils';

export class Memo extends Controller {
  /** Never refuses: a memo without a text is how the board is cleared. */
  getDataFromUi(form: Element, message: Element | null): Rec<'Memo'> {
    const memo = getDataFromUi(form, Store.Memo());
    memo.memo_memo ||= undefined;
    utils.validation.setUiPassed(form, ['memo_memo'], message);
    return memo;
  }
}
