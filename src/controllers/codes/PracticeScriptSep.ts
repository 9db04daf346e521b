/*
 * Shows one setting of the practice as a switch and saves its position. Opening the block leads to
 * a refresh, which fetches the setting, has `ScriptSep` draw the switch and caches the record.
 * Saving combines the switch with the id of that cached record, and its callback runs the refresh
 * again.
 */
import { type Data, type Rec, SESSION_PRACTICE } from '../../models';
import { find, hide, show } from '../../toolkit';
import { Controller, controller, draw, orReport, Store, whileLoading, wrapped } from '../../utils';
import { views } from '../../views';
import { whenSettingsSaved } from './settingsSaved';

/** The block in which the practice's single-exit-price setting is changed. */
export class PracticeScriptSep extends Controller {
  cache: { el?: HTMLElement; scriptSep?: Data<'ScriptSep'> } = {};

  handleSetView({ el }: { el: HTMLElement }, cb?: () => void): void {
    this.cache.el = el;
    draw(el, wrapped(views.PracticeScriptSep));
    cb?.();
    this.handleRefresh();
  }

  /** Until the setting is there, there is nothing to save. */
  handleRefresh(): void {
    if (!this.cache.el) return;
    const el = find(this.cache.el, '#practicescriptsep-scriptsep');
    const controls = find(this.cache.el, '#practicescriptsep-controls');
    // The old switch is removed before the request goes out, so an earlier position is not on show
    // while the new one loads.
    el.replaceChildren();
    hide(controls);

    const showSetting = (answer: Rec<'PracticeScriptSep'> | null) => {
      const scriptSep = answer?.practice_script_sep_result?.[0];
      controller('ScriptSep').setViewSettings({ el, scriptSep });
      show(controls);
      // An answer without a setting still gets a switch and its controls, but the cache and the
      // session's employer stay as they were.
      if (!scriptSep) return;
      this.cache.scriptSep = scriptSep;
      controller('Session').updateEmployer({ employer_practice_script_sep: scriptSep });
    };
    const query = Store.PracticeScriptSep({ practice_script_sep_practice_id: SESSION_PRACTICE });
    this.getPracticeScriptSep(query, whileLoading(el, orReport(showSetting)));
  }

  handleDoAddPracticeScriptSepUi(): void {
    if (!this.cache.el) return;
    // The id comes from the last setting fetched, and is undefined if none has been.
    const setting = Store.ScriptSep({
      script_sep_id: this.cache.scriptSep?.script_sep_id,
      script_sep_practice_number: SESSION_PRACTICE,
      script_sep_display: find<HTMLInputElement>(this.cache.el, '#script_sep_display').checked,
    });
    controller('ScriptSep').setScriptSep(
      setting,
      whenSettingsSaved(this.cache.el, () => this.handleRefresh()),
    );
  }
}
