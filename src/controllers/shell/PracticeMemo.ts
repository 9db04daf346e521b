import { type Data, type Rec, SESSION_PRACTICE } from '../../models';
import { find } from '../../toolkit';
import { Controller, controller, draw, orReport, Store, whileLoading, wrapped } from '../../utils';
import { views } from '../../views';

/** How long "Memo Updated" stands before the form comes back. */
const RELOAD_AFTER_MS = 3000;

/** The dashboard's memo board: one text that all users of the practice share. It loads the memo; `MemoNew` saves it. */
export class PracticeMemo extends Controller {
  handleSetView({ el }: { el: HTMLElement }, cb?: () => void): void {
    draw(el, wrapped(views.PracticeMemo));
    cb?.();

    this.load(find(el, '#practicememo-memoform'));
  }

  /** A failure draws no form: saving an empty one would wipe a memo that the user has not seen. */
  private load(host: HTMLElement): void {
    const onAnswer = (answer: Rec<'PracticeMemo'> | null) => this.setViewForm(host, answer?.practice_memo_result?.[0]);

    const query = Store.PracticeMemo({ practice_memo_practice_id: SESSION_PRACTICE });
    this.getPracticeMemo(query, whileLoading(host, orReport(onAnswer)));
  }

  private setViewForm(host: HTMLElement, memo?: Data<'Memo'>): void {
    const memoNew = Store.MemoNew({ memo_new_practice_id: SESSION_PRACTICE });
    controller('MemoNew').handleSetView({ el: host, memoNew, memo }, (error) => {
      if (!error) setTimeout(() => this.load(host), RELOAD_AFTER_MS);
    });
  }
}
