/*
 * Shows a stored prescription in a full-screen dialog, with its diagnoses and items, and carries
 * out what is chosen there: print, copy the header or copy everything. `setViewOptionMenu` has to
 * come first, as it keeps the prescription and the caller's `onCopy` for the handlers.
 */
import type { ScriptRow } from '../../models/clinical/scripts';
import { find } from '../../toolkit';
import { bound, Controller, controller } from '../../utils';
import { views } from '../../views';
import { type CopyAction, describeScript } from './scriptDraft';

/** The option menu of one stored prescription. */
export class Script extends Controller {
  /**
   * Outlives the dialog: the copy handlers close that first and call `onCopy` from here
   * afterwards.
   */
  private opened?: { script: ScriptRow; onCopy(action: CopyAction): void };

  setViewOptionMenu(script: ScriptRow, onCopy: (action: CopyAction) => void): void {
    this.opened = { script, onCopy };
    const { script_account_dependent, script_meta, script_diagnosis, script_item } = script;
    const markup = bound(views.Script.contentOptions, describeScript(script_account_dependent, script_meta));
    // The two lists below are drawn into elements of this dialog, so it has to be open before
    // them.
    const dialog = controller('Lightbox').setViewFullscreen(markup);
    controller('DiagnosisList').setViewResult({ el: find(dialog, '#script-diagnosislist'), data: script_diagnosis });
    controller('ScriptItemList').setViewListDiabled(
      find(dialog, '#script-scriptitemslist'),
      script_item,
      script_diagnosis,
    );
  }

  handleDoPrintScriptUi(): void {
    const report_script_script_uuid = this.opened?.script.script_uuid;
    controller('ReportScript').handleSetViewPrint({ reportScript: { report_script_script_uuid } });
  }

  handleDoCopyHeaderUi(): void {
    this.handleDoGoBackUi();
    this.opened?.onCopy('copy header');
  }

  handleDoCopyFullScriptUi(): void {
    this.handleDoGoBackUi();
    // The menu closes in either case, but without the EDIT right nothing is copied.
    if (controller('UserPrivilege').allows('Script', 'EDIT')) this.opened?.onCopy('copy');
  }

  handleDoGoBackUi(): void {
    controller('Lightbox').removeViewFullscreen();
  }
}
