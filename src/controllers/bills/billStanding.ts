/** What the four actions share that take a stored bill off its account, and put it back. */
import type { Callback } from '../../models';
import { findAll, hide } from '../../toolkit';
import { controller, orReport, underOverlay } from '../../utils';
import { main } from '../shell/main';
import { ConfirmedAction } from './confirmedAction';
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

export abstract class StandingAction extends ConfirmedAction<Subject> {
  protected abstract readonly success: string;
  /** What the screen shows that is no longer true after the action. */
  protected readonly outdated?: string;

  protected abstract post(bill: Subject, cb: Callback<object>): void;

  handleSetViewQov({ el, bill = el && billSession.read() }: Opening): void {
    if (el && !bill) controller('App').init();
    else this.open(bill);
  }

  protected send(bill: Subject): void {
    const outdated = this.outdated ? findAll(document, this.outdated) : [];
    const onDone = () => {
      hide(...outdated);
      this.setViewDialog(this.success);
    };
    this.post(bill, underOverlay(orReport(onDone)));
  }
}

export abstract class Removal extends StandingAction {
  handleGoBack(): void {
    controller('Lightbox').removeViewFullscreen();
    if (main.navigation.cache.currentController === 'Claim') return;
    controller('App').init('Bill', { bill: billSession.read() });
  }

  handleRefreshApp(): void {
    controller('Lightbox').removeViewFullscreen();
    controller('App').init();
  }
}
