import type { ResponseLine } from '../../models/claims/lines';
import { Controller, controller, Store, written } from '../../utils';

export class EraHideNew extends Controller {
  /** Takes the remittance off a line that has one. After a failure, which is reported, the line is read again too. */
  handleDoHideEra({ bill_item_id, bill_item_era_total }: ResponseLine, reload: () => void): void {
    if (!controller('UserPrivilege').allows('EraHideNew', 'DO')) return;
    const record = Store.EraHideNew({
      era_hide_new_bill_item_id: bill_item_id,
      era_hide_new_bill_item_era_total: bill_item_era_total,
    });
    this.setEraHideNew(record, written({ onEnd: reload }));
  }
}
