import type { StoredLine } from '../../models/bills/lines';
import { Controller, controller, Store, unlessGoneOn, utils, written } from '../../utils';
import { inCents } from '../../utils/money';
import { views } from '../../views';
import { isDeletedLine } from './storedBill';

/** A line of a stored bill, or of a claim. */
type PaidLine = Pick<StoredLine, 'bill_item_id' | 'bill_item_pay_total' | 'bill_item_era_total'>;

/** On a claim a remittance counts as a payment too. */
type Kind = 'bill' | 'claims';

const REFUSAL_DELAY_MS = 750;

/** Deletes and restores single lines of a stored bill. */
export class BillItemDelete extends Controller {
  /** The option menu of a line in the bill view. */
  setViewLineOptions(line: StoredLine, reload: () => void): void {
    const [deletion, restoration] = ['#billitem-btn-delete', '#billitem-btn-undelete'];
    controller('BillItem').setViewOptionMenu(
      line,
      (_, __, action) => this.handleDoLineAction(line, action, 'bill', reload),
      views.BillItem.contentOptionsBill,
      isDeletedLine(line) ? restoration : deletion,
      isDeletedLine(line) ? deletion : restoration,
    );
  }

  /** Does what was chosen in a line's option menu. `reload` follows a failure too: the write may have been stored. */
  handleDoLineAction(line: PaidLine, action: string, kind: Kind, reload: () => void): void {
    if (!controller('UserPrivilege').allows('BillItemDelete', 'DO')) return;
    if (action === 'undelete bill item') {
      const record = Store.BillItemUndelete({ bill_item_undelete_bill_item_id: line.bill_item_id });
      controller('BillItemUndelete').setBillItemUndelete(record, written({ onEnd: reload }));
    } else if (action === 'delete bill item') {
      const record = Store.BillItemDelete({ bill_item_delete_bill_item_id: line.bill_item_id });
      this.setBillItemDeleteUi(line, kind, () => this.setBillItemDelete(record, written({ onEnd: reload })));
    }
  }

  /** The guard: a line that has been paid for is refused. A journal does not stand in the way. */
  setBillItemDeleteUi(line: PaidLine, kind: Kind, onAllowed: () => void): void {
    const isPaid = inCents(line.bill_item_pay_total) || (kind !== 'bill' && inCents(line.bill_item_era_total));
    if (!isPaid) return onAllowed();
    const refuse = () => utils.validation.setUiFailedLightbox('%stringz_billitemdelete_cannotdelpaymentslinked%');
    setTimeout(unlessGoneOn(refuse), REFUSAL_DELAY_MS);
  }
}
