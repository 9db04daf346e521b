import type { Data } from '../../models';
import type { AccountHeader, Composite } from '../../models/accounts/account';
import { find, show, showOnly } from '../../toolkit';
import { Controller, controller, draw, fill, newController } from '../../utils';
import { views } from '../../views';
import { compositeOfDraft } from '../accounts/composite';
import type { BillData } from './billInProgress';
import { readDraft } from './drafts';

interface HostArguments {
  el: HTMLElement;
  accountBill?: Data<'AccountBill'>;
  /** The bill to continue. */
  billNew?: BillData;
}

/** The screen under an account that hosts the capture of a bill. */
export class AccountBill extends Controller {
  private opened?: { el: HTMLElement; account: Composite; bill?: BillData };

  handleSetViewQov({ el, accountBill, billNew }: HostArguments, cb?: () => void): void {
    const account = accountBill?.account_bill_account;
    if (!account) return controller('App').init('Patient');
    this.opened = { el, account, bill: billNew };
    draw(el, fill(views.AccountBill.wrapperQov, { 'accountbill-content': views.AccountBill.contentQov }));
    cb?.();
  }

  /** The capture is drawn once: choosing its tab again keeps what was entered. */
  handleSetViewBillInfo(): void {
    if (!this.opened) return;
    const { account, bill } = this.opened;
    const el = find(this.opened.el, '#accountbill-info');
    show(el.parentElement);
    showOnly(el);
    controller('App').setViewQovDescription('BillInfo');
    if (el.childElementCount > 0) return;
    newController('BillInfo').handleSetView({ el, billInfo: { bill_info_account: account, bill_info_bill: bill } });
  }

  /** Opens capture on a bill that has its account and its patient already. */
  handleOpenBill(billNew: BillData): void {
    controller('App').init('AccountBill', {
      accountBill: { account_bill_account: compositeOfDraft(billNew) },
      billNew,
    });
  }

  /** A draft holds its account as that was then. A caller who knows today's header gives it. */
  handleResumeDraft(uuid: string, account?: AccountHeader): void {
    readDraft('BillNew', uuid, (draft) =>
      this.handleOpenBill({
        ...draft,
        bill_new_account: account ?? draft.bill_new_account,
        bill_new_cache_uuid: uuid,
        bill_new_trigger_bill_type: true,
      }),
    );
  }

  handleGoBack(): void {
    controller('BillInfo').handleDoSaveLaterUi();
  }

  handleGoHome(): void {
    this.handleGoBack();
  }
}
