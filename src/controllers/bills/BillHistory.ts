import type { Data } from '../../models';
import { find } from '../../toolkit';
import { Controller, controller, draw, newController, shownIf, wording } from '../../utils';
import { views } from '../../views';
import { main } from '../shell/main';
import type { CopyAction } from './billCopy';
import type { BillListing } from './billListing';
import type { ListRow } from './storedBill';

interface HistoryArguments {
  el: HTMLElement;
  billHistory: Data<'BillHistory'>;
  /** A click picks the row at once, in place of offering to copy it. */
  skipOptions?: boolean;
}

/** A copy is the host's to make. */
type HistoryCallback = (row: ListRow, action: 'select' | CopyAction) => void;

/** The earlier bills of one account, inside another screen. */
export class BillHistory extends Controller {
  handleSetViewInput({ el, billHistory, skipOptions }: HistoryArguments, cb: HistoryCallback): BillListing {
    const billList = {
      bill_list_account_uuid: billHistory.bill_history_account_uuid,
      bill_list_cache: billHistory.bill_history_bill_cache || undefined,
      bill_list_delete: billHistory.bill_history_delete || undefined,
      bill_list_location_id: main.location ?? undefined,
    };
    // Below an empty bill, the room is for the list itself.
    const location = skipOptions && main.locationName;
    const tmp_narrowed = location && `${wording('%stringz_billhistory_onelocation%')} ${location}`;
    draw(el, views.BillHistory.contentInput, { tmp_narrowed, tmp_show_narrowed: shownIf(tmp_narrowed) });
    return newController('BillList').handleSetView(
      { el: find(el, '#billhistory-billlist'), billList, listType: 'setViewTable' },
      (_, row) => {
        if (!row) return;
        if (skipOptions) cb(row, 'select');
        else controller('Bill').setViewOptionMenu(row, (action) => cb(row, action));
      },
    );
  }
}
