/** A repeat visit: a new bill, dated today, from a stored one. */
import type { Data, Id } from '../../models';
import { find } from '../../toolkit';
import { Controller, controller, draw, newController } from '../../utils';
import { views } from '../../views';
import { compositeOfDraft } from '../accounts/composite';
import { setViewPatientOf } from '../accounts/openAccount';
import { type BillKey, fetchCopy } from './billCopy';
import { billInProgress } from './billInProgress';
import { billSession, type StoredBill } from './storedBill';

const mayRepeat = () => controller('UserPrivilege').allows('Claim', 'EDIT');

function keyOf({ bill_claim: claim, bill_bill: bill, bill_uuid }: StoredBill): BillKey {
  return claim?.Uniqueid ? { bill_claim_uuid: String(claim.Uniqueid) } : { bill_uuid: bill?.bill_uuid ?? bill_uuid };
}

abstract class Repeat extends Controller {
  /** Back to the bill in progress, which waits in the wizard. */
  handleGoBack(): void {
    const { bill, stage } = billInProgress();
    if (bill.bill_new_type && stage === 'open') controller('BillNew').handleOpenWizard(bill);
    else controller('App').init();
  }

  protected repeatInCapture(key: BillKey): void {
    if (mayRepeat()) fetchCopy(key, (copy) => controller('AccountBill').handleOpenBill(copy));
  }

  protected repeatInWizard(bill: StoredBill | null | undefined): void {
    if (bill && mayRepeat()) fetchCopy(keyOf(bill), (copy) => controller('BillNew').handleOpenWizard(copy));
  }

  /** Without the right, or without anybody whose bills to list, only the way back is drawn. */
  protected setViewChoice(el: HTMLElement, content: string, billList?: Data<'BillList'>): void {
    draw(el, content);
    if (!billList || !mayRepeat()) return;
    setViewPatientOf(compositeOfDraft(billInProgress().bill));
    const list = { el: find(el, '.repeat-choice'), billList, listType: 'setViewListButton' } as const;
    newController('BillList').handleSetView(list, (_, row) => this.repeatInWizard(row));
  }
}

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

export class ClaimsRepeat extends Repeat {
  handleSetView({ el, medicalSchemeDependentId: id }: { el: HTMLElement; medicalSchemeDependentId?: Id }): void {
    this.setViewChoice(el, views.ClaimsRepeat.content, id ? { bill_list_medical_scheme_dependent_id: id } : undefined);
  }

  hanldeRepeatClaim({ Uniqueid }: Pick<Data<'Claims'>, 'Uniqueid'>): void {
    if (Uniqueid) this.repeatInCapture({ bill_claim_uuid: String(Uniqueid) });
  }
}
