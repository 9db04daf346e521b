/** Only work that is "open" can be submitted or saved for later. */
type Stage = 'open' | 'sending' | 'stored';

/** One opening of something that is being captured. A late answer reaches the opening that asked for it, never the next. */
export abstract class InProgress<Work extends object> {
  private currentStage: Stage = 'open';
  private watchers = new Map<Element, (work: Work) => void>();

  /** The work is never changed in place: every change makes a new one. */
  constructor(protected current: Work) {}

  /** Brings the copy in the tab's storage up to date, unless a later opening has taken it over. */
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
    this.mirror();
    this.tellWatchers();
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
