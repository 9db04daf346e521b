import type { Callback } from '../../models';
import { Controller, controller } from '../../utils';
import type { StoredBill } from '../bills/storedBill';

/** The claims that a live search has found. */
export class EdiList extends Controller {
  setViewResult(list: { el: HTMLElement; data: readonly StoredBill[]; cb: Callback<StoredBill> }): void {
    controller('BillList').setViewResult(list);
  }
}
