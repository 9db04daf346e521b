/*
 * Finds the patient for a new prescription, and shows the dialog about one that has been stored. A
 * search leads through `AccountSearch` to a list of accounts, and the chosen one is merged into
 * the draft with which `ScriptNewAccount` opens. The dialog's side is separate:
 * `handleSetViewResult` fills `published`, and printing and opening the account read from it.
 */
import type { Composite } from '../../models/accounts/account';
import { find } from '../../toolkit';
import { bound, Controller, controller, draw, orReport } from '../../utils';
import { views } from '../../views';
import { noteMore } from '../core/firstPage';
import { accountFields, type Draft, describeScript, initScriptMeta } from './scriptDraft';
import { ScriptInProgress } from './scriptInProgress';

const SEARCH_LABEL = '%stringz_billnew_searchforpatient%';

/** Holds the prescription in progress, and has the result dialog. As a screen, it finds the patient for a new one. */
export class ScriptNew extends Controller {
  /**
   * Starts with an empty prescription, so a reader finds an object here even before one has been
   * opened.
   */
  cache = { inProgress: new ScriptInProgress({}) };
  private results?: HTMLElement;
  /** What the open result dialog is about. */
  private published?: { scriptNew: Draft; account?: Composite };

  handleSetView({ el, scriptNew }: { el: HTMLElement; scriptNew?: Draft }, cb?: () => void): void {
    draw(el, views.ScriptNew.content);
    cb?.();
    const results = find(el, '#scriptnew-accountresult');
    // Kept so that `handleGoBack` can tell whether results are on the page.
    this.results = results;
    const showAccounts = (accountListResults: Composite[] | null) => {
      controller('App').setViewDescription('%stringz_patientsearch_patientsearchresults%');
      controller('AccountList').setViewButton({ el: results, accountListResults }, (_, account) =>
        this.handleSetViewScriptNew({ ...scriptNew, ...accountFields(account) }),
      );
      noteMore(results, accountListResults);
    };
    const search = { el: find(el, '#scriptnew-accountsearch'), search: { search_label: SEARCH_LABEL }, results };
    // `form` is used inside its own callback. That works because it is read only when a search
    // fails, after `handleSetView` has returned it.
    const form = controller('Search').handleSetView(search, (_, typed) => {
      // The earlier results go before the request is sent, so none of them can be chosen while the
      // new search runs.
      this.dropResults();
      const query = { account_search_criteria: typed?.search_criteria, account_search_current_ctx: 0 };
      controller('AccountSearch').handleAccountSearchReq(
        query,
        orReport(showAccounts, () => form.showFailure()),
      );
    });
    form.focus();
    controller('App').setViewQovDescription('ScriptNew', SEARCH_LABEL);
  }

  /**
   * Type and header follow the spread, so they replace whatever the draft had there; its other
   * fields, such as the patient, are kept.
   */
  handleSetViewScriptNew(draft: Draft): void {
    const scriptNew = { ...draft, script_new_type: { script_type_id: 2 }, script_new_script_meta: initScriptMeta() };
    controller('App').init('ScriptNewAccount', { scriptNew });
  }

  handleDoAddPatientAccount(): void {
    controller('App').init('PatientNew');
  }

  /**
   * With results showing, the first step back only clears them, and the next one leaves the
   * screen.
   */
  handleGoBack(): void {
    if (this.results?.childElementCount) this.dropResults();
    else controller('App').init();
  }

  /** Without a cross: the prescription beneath is stored, and the way on is its account. */
  handleSetViewResult(scriptNew: Draft, account?: Composite): void {
    // Set before the dialog is drawn, because its print and account handlers take no arguments and
    // rely on this.
    this.published = { scriptNew, account };
    const markup = bound(
      views.ScriptNew.contentResult,
      describeScript(scriptNew.script_new_account_dependent, scriptNew.script_new_script_meta),
    );
    controller('Lightbox').setViewFullscreen(markup, null, true);
  }

  handleDoPrintScript(): void {
    const report_script_script_uuid = this.published?.scriptNew.script_new_script?.script_uuid;
    controller('ReportScript').handleSetViewPrint({ reportScript: { report_script_script_uuid } });
  }

  /**
   * An account passed with the result is opened as it is. Without one, the account and the
   * person's id are taken from the draft.
   */
  handleDoOpenAccount(): void {
    controller('Lightbox').removeViewFullscreen();
    const { scriptNew, account } = this.published ?? {};
    if (account) return controller('App').init('Account', { account });
    controller('Account').handleOpenAccount({
      account: scriptNew?.script_new_account,
      personId: scriptNew?.script_new_account_dependent?.person_id,
    });
  }

  private dropResults(): void {
    this.results?.replaceChildren();
    controller('App').setViewDescription(SEARCH_LABEL);
  }
}
