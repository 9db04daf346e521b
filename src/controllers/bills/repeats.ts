/** A repeat visit: a new bill from a stored one, dated today unless it takes the place of a bill that waits. */
import type { Data } from '../../models';
import { find } from '../../toolkit';
import { Controller, controller, draw, findOperation, newController } from '../../utils';
import { compositeOfDraft } from '../accounts/composite';
import { setViewPatientOf } from '../accounts/openAccount';
import { main } from '../shell/main';
import { type BillKey, fetchCopy, inPlaceOf } from './billCopy';
import { type BillData, billInProgress } from './billInProgress';
import { chosenType } from './payer';
import type { StoredBill } from './storedBill';

const mayRepeat = () => controller('UserPrivilege').allows('Claim', 'EDIT');

function keyOf({ bill_claim: claim, bill_bill: bill, bill_uuid }: StoredBill): BillKey {
  return claim?.Uniqueid ? { bill_claim_uuid: String(claim.Uniqueid) } : { bill_uuid: bill?.bill_uuid ?? bill_uuid };
}

export abstract class Repeat extends Controller {
  /** Back to the bill in progress, which waits in the wizard. */
  handleGoBack(): void {
    const { bill, stage } = billInProgress();
    if (bill.bill_new_type && stage === 'open') controller('BillNew').handleOpenWizard(bill);
    else controller('App').init();
  }

  /** The way home leads over the wizard, which asks what is to become of its bill. */
  handleGoHome(): void {
    this.handleGoBack();
    findOperation(main.navigation.cache.currentController, 'handleGoHome')?.();
  }

  protected repeatInCapture(key: BillKey): void {
    if (mayRepeat()) fetchCopy(key, (copy) => controller('AccountBill').handleOpenBill(copy));
  }

  /** The copy takes the place of the bill that waits in the wizard, if there is one, and its type if it has none. */
  protected repeatInWizard(bill: StoredBill | null | undefined, waiting: BillData = {}): void {
    const open = (copy: BillData) => {
      const bill_new_type = chosenType(copy) ?? waiting.bill_new_type;
      controller('BillNew').handleOpenStored({ ...inPlaceOf(waiting, copy), bill_new_type });
    };
    if (bill && mayRepeat()) fetchCopy(keyOf(bill), open);
  }

  /** Without the right, or without anybody whose bills to list, only the way back is drawn. */
  protected setViewChoice(el: HTMLElement, content: string, billList?: Data<'BillList'>): void {
    draw(el, content);
    if (!billList || !mayRepeat()) return;
    setViewPatientOf(compositeOfDraft(billInProgress().bill));
    const list = { el: find(el, '.repeat-choice'), billList, listType: 'setViewListButton' } as const;
    newController('BillList').handleSetView(list, (_, row) => this.repeatInWizard(row, billInProgress().bill));
  }
}
