import { reportProblem, staysAsTyped } from '../../utils';

/** Only work that is "open" can be submitted or saved for later. */
type Stage = 'open' | 'sending' | 'stored';

/** The inputs of a list's lines are drawn anew with each change, and what is typed there soon is one. */
const INPUTS = 'input:not([type="checkbox"], [type="radio"], .list input), textarea';

/** One opening of something that is being captured. A late answer reaches the opening that asked for it, never the next. */
export abstract class InProgress<Work extends object> {
  private currentStage: Stage = 'open';
  private watchers = new Map<Element, (work: Work) => void>();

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
   * For a read whose answer takes the place of `parts`. If the user has changed one of them since, or is typing in `el`,
   * the answer is dropped with a word. Once the work has been sent or left, it is dropped without one.
   */
  unlessChanged<Answer>(
    el: Element,
    parts: readonly (keyof Work)[],
    take: (answer: Answer) => void,
  ): (answer: Answer) => void {
    const held = () => JSON.stringify(parts.map((part) => this.current[part]));
    const [before, isAsTyped] = [held(), staysAsTyped(el, INPUTS)];
    return (answer) => {
      if (!el.isConnected || !this.isLatest || this.stage !== 'open') return;
      if (held() === before && isAsTyped()) take(answer);
      else reportProblem('%stringz_app_changedsince%');
    };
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
