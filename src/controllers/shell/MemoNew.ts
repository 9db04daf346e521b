import { type Callback, type Data, type Rec, SESSION_PRACTICE } from '../../models';
import { find } from '../../toolkit';
import { Controller, controller, draw, fill, Store, type WriteEnds, wording, wrapped } from '../../utils';
import { views } from '../../views';
import { saveFresh } from '../core/freshEdit';

interface MemoNewArguments {
  el: HTMLElement;
  /** What every save sends, besides the text. */
  memoNew?: Rec<'MemoNew'>;
  /** The memo to show. */
  memo?: Data<'Memo'>;
}

const NOT_SAVED = '%stringz_memo_notsaved%';

const textOf = (memo?: Data<'Memo'>) => memo?.memo_memo ?? '';

function showUpdated(el: HTMLElement): void {
  draw(find(el, '#memonew-controls'), views.MemoNew.contentUpdated);
  // Without its button the form cannot be saved, so whatever was typed now would be lost.
  find<HTMLTextAreaElement>(el, '#memo_memo').readOnly = true;
}

/** The form that replaces a memo. */
export class MemoNew extends Controller {
  /** `memo` is the one that the user knows of. The last one sent may be stored too, although its answer was lost. */
  cache?: MemoNewArguments & { sent?: Data<'Memo'>; cb?: Callback<Rec<'MemoNew'>> };

  /** `cb` hears of a save that failed, and of one after which the form is locked until it is drawn again. */
  handleSetView({ el, memoNew, memo }: MemoNewArguments, cb?: Callback<Rec<'MemoNew'>>): void {
    this.cache = { el, memoNew, memo, cb };
    const content = fill(views.MemoNew.content, { 'memonew-memoform': views.Memo.form });
    draw(el, wrapped(views.MemoNew, content), Store.Memo(memo));
  }

  handleDoAddMemoNewUi(form: HTMLElement): void {
    const [input, message] = [find(form, '#memonew-memoform'), find(form, '#memonew-validation')];
    this.handleDoAddMemoNewReq(controller('Memo').getDataFromUi(input, message));
  }

  /** The board may have been open since the morning. What a colleague has written there is shown before it is replaced. */
  handleDoAddMemoNewReq(memo: Data<'Memo'>): void {
    if (!this.cache) return;
    // Taken before the request: by the time of the answer, the cache may belong to a newer form.
    const { cache } = this;
    const { el, memoNew, cb } = cache;
    const ends: WriteEnds<Rec<'MemoNew'>> = {
      tells(error) {
        if (error !== NOT_SAVED) return false;
        const changed = { memo_memo: textOf(cache.memo), tmp_message: wording('%stringz_memo_changed%') };
        draw(find(el, '#memonew-changed'), views.MemoNew.contentChanged, changed);
        return true;
      },
      always(error) {
        if (!error) cache.memo = memo;
      },
      onAnswer(answer) {
        showUpdated(el);
        cb?.(null, answer);
      },
      onEnd: (error) => error && cb?.(error, null),
    };
    const query = Store.PracticeMemo({ practice_memo_practice_id: SESSION_PRACTICE });
    const read = (done: Callback<Rec<'PracticeMemo'>>) => controller('PracticeMemo').getPracticeMemo(query, done);
    saveFresh(read, { ...ends, locks: el }, (answer, end) => {
      const standing = answer?.practice_memo_result?.[0] ?? {};
      const isKnown = [cache.memo, cache.sent ?? cache.memo].some((known) => textOf(known) === textOf(standing));
      if (!isKnown) {
        cache.memo = standing;
        return end(NOT_SAVED, null);
      }
      cache.sent = memo;
      this.setMemoNew(Store.MemoNew({ ...memoNew, memo_new_memo: memo.memo_memo }), end);
    });
  }
}
