import type { Data } from '../../models';
import type { Composite } from '../../models/accounts/account';
import { find } from '../../toolkit';
import { Controller, controller, draw, newController, workingCopy, wrapped } from '../../utils';
import { views } from '../../views';

/** The screen under an account that hosts the writing of a prescription. */
export class AccountScript extends Controller {
  private opened?: { el: HTMLElement; account: Composite };

  handleSetViewQov(
    { el, accountScript }: { el: HTMLElement; accountScript?: Data<'AccountScript'> },
    cb?: () => void,
  ): void {
    const account = accountScript?.account_script_account;
    if (!account) return controller('App').init('Patient');
    draw(el, wrapped(views.AccountScript));
    this.opened = { el: find(el, '#accountscript-info'), account };
    workingCopy('AccountScript').write(accountScript);
    cb?.();
  }

  /** The prescription is drawn once: choosing its tab again only reads its people, if it has no patient yet. */
  handleSetViewScriptInfo(): void {
    if (!this.opened) return;
    const { el, account } = this.opened;
    controller('App').setViewQovDescription('ScriptInfo');
    if (el.childElementCount > 0) return controller('ScriptInfo').setViewPatient();
    newController('ScriptInfo').handleSetView({ el, scriptInfo: { script_info_account: account } });
  }

  handleGoBack(): void {
    controller('Account').reopenAccount();
  }
}
