/** The four actions that take a stored bill off its account, and put it back. */
import type { Callback } from '../../models';
import { findAll, hide } from '../../toolkit';
import { controller, orReport, Store, underOverlay } from '../../utils';
import { views } from '../../views';
import { main } from '../shell/main';
import { ConfirmedAction } from './confirmedAction';
import { billSession, type StoredBill } from './storedBill';

/** A stored bill, or a claim, which names its bill by the same two fields. */
type Subject = Pick<StoredBill, 'bill_uuid' | 'bill_id' | 'bill_bill'>;

interface Opening {
  bill?: Subject;
  /** There when the action is opened as a screen. It is then about the bill that was shown last. */
  el?: HTMLElement;
}

const uuidOf = (bill: Subject) => bill.bill_bill?.bill_uuid ?? bill.bill_uuid;
const idOf = (bill: Subject) => bill.bill_bill?.bill_id ?? bill.bill_id;

abstract class StandingAction extends ConfirmedAction<Subject> {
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

abstract class Removal extends StandingAction {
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

export class BillArchive extends Removal {
  protected readonly right = ['ClaimArchive', 'DO'] as const;
  protected readonly question = views.BillArchive.content;
  protected readonly success = views.BillArchive.contentSuccess;

  handleDoBillArchiveUi(): void {
    this.confirm();
  }

  protected post(bill: Subject, cb: Callback<object>): void {
    const record = Store.BillArchive({ bill_archive_bill_uuid: uuidOf(bill) });
    record.set(record, cb);
  }
}

export class BillUnarchive extends StandingAction {
  protected readonly right = ['ClaimArchive', 'DO'] as const;
  protected readonly question = views.BillUnarchive.content;
  protected readonly success = views.BillUnarchive.contentSuccess;
  protected override readonly outdated = '#bill_unarchive, #claims_unarchive, #bill_status_description';

  handleDoBillUnarchiveUi(): void {
    this.confirm();
  }

  protected post(bill: Subject, cb: Callback<object>): void {
    const record = Store.BillUnarchive({ bill_unarchive_bill_id: idOf(bill) });
    record.set(record, cb);
  }
}

export class BillDelete extends Removal {
  protected readonly right = ['ClaimDelete', 'DO'] as const;
  protected readonly question = views.BillDelete.content;
  protected readonly success = views.BillDelete.contentSuccess;

  handleDoBillDeleteUi(): void {
    this.confirm();
  }

  protected post(bill: Subject, cb: Callback<object>): void {
    const record = Store.BillDelete({ bill_delete_bill_uuid: uuidOf(bill) });
    record.set(record, cb);
  }
}

export class BillUndelete extends StandingAction {
  protected readonly right = ['ClaimDelete', 'DO'] as const;
  protected readonly question = views.BillUndelete.content;
  protected readonly success = views.BillUndelete.contentSuccess;
  protected override readonly outdated = '#bill_undelete, #bill_status_description';

  handleDoBillUndeleteUi(): void {
    this.confirm();
  }

  protected post(bill: Subject, cb: Callback<object>): void {
    const record = Store.BillUndelete({ bill_undelete_bill_id: bill.bill_id ?? idOf(bill) });
    record.set(record, cb);
  }
}
