import type { Composite } from '../../models/accounts/account';
import { controller, newController } from '../../utils';
import type { ListRow } from '../bills/storedBill';
import { referenceOf } from './composite';

/** Opens the account's bills as a screen. Each of them leads back to the list, and the list to `goBack`. */
export function openBillsOf(account: Composite, goBack: () => void): void {
  const reopen = () => openBillsOf(account, goBack);
  const open = (_error: string | null, bill: ListRow | null) => {
    const claim = bill?.bill_claim;
    if (claim?.claim_uuid) controller('Claims').handleDoOpenClaim(claim.Uniqueid ?? claim.claim_uuid, reopen);
    else if (bill) controller('App').init('Bill', { bill, cb: reopen });
  };
  const billList = { bill_list_account_uuid: referenceOf(account) };
  newController('BillList');
  controller('App').init('BillList', { billList, listType: 'setViewListButton', account, cb: goBack }, open);
}
