/** The one owner of the bill being captured. Screens draw it, change it and post it; none keeps a copy. */
import type { Data } from '../../models';
import { controller, revived, workingCopy } from '../../utils';

export type BillData = Data<'BillNew'>;
export type Header = Data<'BillMeta'>;

/** Only a bill that is "open" can be submitted or saved for later. */
type Stage = 'open' | 'sending' | 'stored';

const sessionCopy = workingCopy('BillNew');

/** One opening of a bill. A late answer reaches the opening that asked for it, never the next patient's. */
export class BillInProgress {
  private currentStage: Stage = 'open';
  /** The practice wants single exit prices in its live-search results. */
  showsSep = false;
  private watchers = new Map<Element, (bill: BillData) => void>();

  constructor(private current: BillData = {}) {}

  /** Never changed in place: every change makes a new one. */
  get bill(): Readonly<BillData> {
    return this.current;
  }

  get header(): Readonly<Header> {
    return this.current.bill_new_bill_meta ?? {};
  }

  get stage(): Stage {
    return this.currentStage;
  }

  moveTo(stage: Stage): void {
    this.currentStage = stage;
    this.tellWatchers();
  }

  change(fields: BillData): void {
    this.current = { ...this.current, ...fields };
    if (this === billInProgress()) sessionCopy.write(this.current);
    this.tellWatchers();
  }

  changeHeader(fields: Header): void {
    this.change({ bill_new_bill_meta: { ...this.header, ...fields } });
  }

  /** Calls `watcher` now and after every change, for as long as `el` is in the page. An element has one watcher. */
  watch(el: Element, watcher: (bill: BillData) => void): void {
    this.watchers.set(el, watcher);
    watcher(this.current);
  }

  private tellWatchers(): void {
    for (const [el, watcher] of this.watchers) {
      if (el.isConnected) watcher(this.current);
      else this.watchers.delete(el);
    }
  }
}

/** The bill opened last; an empty one before the first. */
export function billInProgress(): BillInProgress {
  return controller('BillNew').cache.inProgress;
}

/** Drafts, templates and stored bills may come back with texts for flags, and "false" would switch a modifier on. */
export function withKinds(stored: object): BillData {
  return revived('BillNew', stored);
}

/** Makes a copy of the bill, with its kinds back, the bill in progress. */
export function openBill(bill: BillData): BillInProgress {
  const opened = new BillInProgress();
  controller('BillNew').cache.inProgress = opened;
  opened.change(withKinds(bill));
  return opened;
}
