import type { Callback } from '../../models';
import { inWords, orReport, staysAsTyped, underOverlay, utils, wording } from '../../utils';

/** Only work that is "open" can be submitted or saved for later. */
type Stage = 'open' | 'sending' | 'stored';

/** The inputs of a list's lines are drawn anew with each change, and what is typed there soon is one. */
const INPUTS = 'input:not([type="checkbox"], [type="radio"], .list input), textarea';

const DIALOG = '.lightbox-fullscreen:not(#loading)';

/** One opening of something that is being captured. A late answer reaches the opening that asked for it, never the next. */
export abstract class InProgress<Work extends object> {
  private currentStage: Stage = 'open';
  private watchers = new Map<Element, (work: Work) => void>();
  /** The last read that is to change the work. */
  private lastRead?: object;

  /** The work is never changed in place: every change makes a new one. */
  constructor(protected current: Work) {}

  /** Whether no later opening has taken the place of this one. */
  protected abstract get isLatest(): boolean;

  /** Brings the copy in the tab's storage up to date. */
  protected abstract mirror(): void;

  get stage(): Stage {
    return this.currentStage;
  }

  moveTo(stage: Stage): void {
    this.currentStage = stage;
    this.tellWatchers();
  }

  change(fields: Partial<Work>): void {
    this.current = { ...this.current, ...fields };
    if (this.isLatest) this.mirror();
    this.tellWatchers();
  }

  /**
   * The callback of a read whose answer takes the place of `parts`. Elsewhere the user may go on. But if one of them has
   * been changed since, something typed in `el`, or a dialog opened that may change them, the answer is dropped and
   * `tellChanged` called; and without a word once another such read was begun, or the work was sent or left.
   */
  unlessChanged<Answer>(
    el: Element,
    parts: readonly (keyof Work)[],
    onAnswer: (answer: Answer | null) => void,
    tellChanged = () => utils.error.setViewEarlierError(wording('%stringz_app_changedsince%')),
  ): Callback<Answer> {
    const held = () => JSON.stringify(parts.map((part) => this.current[part]));
    const [before, isAsTyped, read] = [held(), staysAsTyped(el, INPUTS), {}];
    const take = orReport(onAnswer);
    this.lastRead = read;
    return underOverlay((error, answer) => {
      if (read !== this.lastRead || !el.isConnected || !this.isLatest || this.stage !== 'open') return;
      if (held() === before && isAsTyped() && !document.querySelector(DIALOG)) take(error && inWords(error), answer);
      else tellChanged();
    });
  }

  /** Calls `watcher` now and after every change, for as long as `el` is in the page. An element has one watcher. */
  watch(el: Element, watcher: (work: Work) => void): void {
    this.watchers.set(el, watcher);
    watcher(this.current);
  }

  /** The loading overlay can be closed. An edit made after that would show on the screen, and be stored nowhere. */
  lockOnceSent(...editors: HTMLElement[]): void {
    for (const el of editors) this.watch(el, () => el.toggleAttribute('inert', this.stage !== 'open'));
  }

  private tellWatchers(): void {
    for (const [el, watcher] of this.watchers) {
      if (el.isConnected) watcher(this.current);
      else this.watchers.delete(el);
    }
  }
}
