import { type Callback, type Data, type Rec, SESSION_PRACTICE } from '../../models';
import { find } from '../../toolkit';
import { Controller, controller, draw, fill, Store, wording, wrapped, written } from '../../utils';
import { views } from '../../views';
import { openFresh } from '../core/freshEdit';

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
  cache?: { el: HTMLElement; memoNew?: Rec<'MemoNew'>; memo?: Data<'Memo'>; cb?: Callback<Rec<'MemoNew'>> };

  /**
   * `cb` hears of a save that failed, and of one after which the form is locked until it is drawn again. If more has been
   * typed by then, the form stays open.
   */
  handleSetView({ el, memoNew, memo }: MemoNewArguments, cb?: Callback<Rec<'MemoNew'>>): void {
    this.cache = { el, memoNew, memo, cb };
    const content = fill(views.MemoNew.content, { 'memonew-memoform': views.Memo.form });
    draw(el, wrapped(views.MemoNew, content), Store.Memo(memo));
  }

  /** The board may have been open since the morning. What a colleague has written there is shown before it is replaced. */
  handleDoAddMemoNewUi(form: HTMLElement): void {
    const { cache } = this;
    if (!cache) return;
    const standing = (answer: Data<'PracticeMemo'> | null): Data<'Memo'> => answer?.practice_memo_result?.[0] ?? {};
    const save = (memo: Data<'Memo'>) => {
      const { memo_memo = '' } = memo;
      if (memo_memo === (cache.memo?.memo_memo ?? '')) {
        const [input, message] = [find(form, '#memonew-memoform'), find(form, '#memonew-validation')];
        return this.handleDoAddMemoNewReq(controller('Memo').getDataFromUi(input, message));
      }
      cache.memo = memo;
      const changed = { memo_memo, tmp_message: wording('%stringz_memo_changed%') };
      draw(find(form, '#memonew-changed'), views.MemoNew.contentChanged, changed);
    };
    const query = Store.PracticeMemo({ practice_memo_practice_id: SESSION_PRACTICE });
    controller('PracticeMemo').getPracticeMemo(query, openFresh(form, standing, save));
  }

  handleDoAddMemoNewReq(memo: Data<'Memo'>): void {
    if (!this.cache) return;
    // Taken before the request: by the time of the answer, the cache may belong to a newer form.
    const { cache } = this;
    const { el, memoNew, cb } = cache;
    const record = Store.MemoNew({ ...memoNew, memo_new_memo: memo.memo_memo });
    const ends = written<Rec<'MemoNew'>>({
      form: el,
      always(error) {
        if (!error) cache.memo = memo;
      },
      onAnswer(answer) {
        showUpdated(el);
        cb?.(null, answer);
      },
      onEnd: (error) => error && cb?.(error, null),
    });
    this.setMemoNew(record, ends);
  }
}
