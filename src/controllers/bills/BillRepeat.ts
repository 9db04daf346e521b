import type { Id } from '../../models';
import { views } from '../../views';
import { Repeat } from './repeats';
import { billSession, type StoredBill } from './storedBill';

export class BillRepeat extends Repeat {
  /** Lists the person's bills. Without a person, the bill that was shown last is repeated. */
  handleSetView({ el, personId }: { el: HTMLElement; personId?: Id }): void {
    this.setViewChoice(el, views.BillRepeat.content, personId ? { bill_list_person_id: personId } : undefined);
    if (!personId) this.repeatInWizard(billSession.read());
  }

  hanldeRepeatBill(bill: StoredBill): void {
    this.repeatInCapture({ bill_uuid: bill.bill_uuid ?? bill.bill_bill?.bill_uuid });
  }
}
