/** What the four actions share that take a stored bill off its account, and put it back. */
import type { Callback } from '../../models';
import { controller } from '../../utils';
import { ShownAction } from './shownAction';
import { billSession, type StoredBill } from './storedBill';

/** A stored bill, or a claim, which names its bill by the same two fields. */
export type Subject = Pick<StoredBill, 'bill_uuid' | 'bill_id' | 'bill_bill'>;

interface Opening {
  bill?: Subject;
  /** There when the action is opened as a screen. It is then about the bill that was shown last. */
  el?: HTMLElement;
}

export const uuidOf = (bill: Subject) => bill.bill_bill?.bill_uuid ?? bill.bill_uuid;
export const idOf = (bill: Subject) => bill.bill_bill?.bill_id ?? bill.bill_id;

export abstract class StandingAction extends ShownAction<Subject> {
  protected abstract readonly success: string;

  protected abstract post(bill: Subject, cb: Callback<object>): void;

  handleSetViewQov({ el, bill = el && billSession.read() }: Opening): void {
    this.open(bill);
  }

  protected reopen(isChanged: boolean): void {
    controller('Bill').handleReopen(isChanged);
  }

  protected send(bill: Subject): void {
    const onDone = () => this.setViewDialog(this.success);
    this.post(bill, this.afterWrite(onDone));
  }
}

export abstract class Removal extends StandingAction {
  handleRefreshApp(): void {
    controller('Lightbox').removeViewFullscreen();
    controller('App').init();
  }
}
