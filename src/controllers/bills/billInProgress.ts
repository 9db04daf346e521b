/** The one owner of the bill being captured. Screens draw it, change it and post it; none keeps a copy. */
import type { Data } from '../../models';
import { controller, revived, workingCopy } from '../../utils';
import { InProgress } from '../core/inProgress';

export type BillData = Data<'BillNew'>;
export type Header = Data<'BillMeta'>;

/** What a template takes the place of. */
export const CODES = ['bill_new_diagnosis', 'bill_new_procedure', 'bill_new_material', 'bill_new_medicine'] as const;

const sessionCopy = workingCopy('BillNew');

export class BillInProgress extends InProgress<BillData> {
  /** The practice wants single exit prices in its live-search results. */
  showsSep = false;

  get bill(): Readonly<BillData> {
    return this.current;
  }

  get header(): Readonly<Header> {
    return this.current.bill_new_bill_meta ?? {};
  }

  changeHeader(fields: Header): void {
    this.change({ bill_new_bill_meta: { ...this.header, ...fields } });
  }

  protected get isLatest(): boolean {
    return this === billInProgress();
  }

  protected mirror(): void {
    sessionCopy.write(this.current);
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
  const opened = new BillInProgress({});
  controller('BillNew').cache.inProgress = opened;
  opened.change(withKinds(bill));
  return opened;
}
