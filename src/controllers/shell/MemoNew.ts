import type { Callback, Data, Rec } from '../../models';
import { find } from '../../toolkit';
import { bindDataToUi, Controller, controller, draw, fill, Store, wrapped, written } from '../../utils';
import { views } from '../../views';

interface MemoNewArguments {
  el: HTMLElement;
  /** What every save sends, besides the text. */
  memoNew?: Rec<'MemoNew'>;
  /** The memo to show. */
  memo?: Data<'Memo'>;
}

function showUpdated(el: HTMLElement): void {
  draw(find(el, '#memonew-controls'), views.MemoNew.contentUpdated);
  // Without its button the form cannot be saved, so whatever was typed now would be lost.
  find<HTMLTextAreaElement>(el, '#memo_memo').readOnly = true;
}

/** The form that replaces a memo. */
export class MemoNew extends Controller {
  cache?: { el: HTMLElement; memoNew?: Rec<'MemoNew'>; cb?: Callback<Rec<'MemoNew'>> };

  /** `cb` hears of every attempt to save. After one that succeeded, the form is locked until it is drawn again. */
  handleSetView({ el, memoNew, memo }: MemoNewArguments, cb?: Callback<Rec<'MemoNew'>>): void {
    this.cache = { el, memoNew, cb };
    const content = fill(views.MemoNew.content, { 'memonew-memoform': views.Memo.form });
    draw(el, bindDataToUi(wrapped(views.MemoNew, content), Store.Memo(memo)));
  }

  handleDoAddMemoNewUi(form: HTMLElement): void {
    const memo = controller('Memo').getDataFromUi(find(form, '#memonew-memoform'), find(form, '#memonew-validation'));
    this.handleDoAddMemoNewReq(memo);
  }

  handleDoAddMemoNewReq(memo: Data<'Memo'>): void {
    if (!this.cache) return;
    // Taken before the request: by the time of the answer, the cache may belong to a newer form.
    const { el, memoNew, cb } = this.cache;
    const record = Store.MemoNew({ ...memoNew, memo_new_memo: memo.memo_memo });
    this.setMemoNew(record, written({ el, onAnswer: () => showUpdated(el), onEnd: cb }));
  }

  setMemoNew(record: Rec<'MemoNew'>, cb: Callback<Rec<'MemoNew'>>): void {
    record.set(record, cb);
  }
}
