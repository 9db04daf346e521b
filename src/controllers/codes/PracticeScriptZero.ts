/*
 * Fetches the practice's settings for its plans, has `SchemeScriptZero` draw them, and sends back
 * the rows whose switches were moved. The fetched record is cached between the two, because a save
 * is built on it. The callback of a save refreshes the pane, so the switches are then drawn from a
 * new answer.
 */
import { type Rec, SESSION_PRACTICE } from '../../models';
import { find, hide, toggle } from '../../toolkit';
import { Controller, controller, draw, newController, orReport, Store, whileLoading, wrapped } from '../../utils';
import { views } from '../../views';
import { whenSettingsSaved } from './settingsSaved';

/** The settings pane that says, plan by plan, whether medicines and materials show their prices. */
export class PracticeScriptZero extends Controller {
  cache: { el?: HTMLElement; practiceScriptZero?: Rec<'PracticeScriptZero'> } = {};

  handleSetView({ el }: { el: HTMLElement }, cb?: () => void): void {
    this.cache.el = el;
    draw(el, wrapped(views.PracticeScriptZero));
    cb?.();
    this.handleRefresh();
  }

  /** Until the settings are there, there is nothing to save. */
  handleRefresh(): void {
    if (!this.cache.el?.hasChildNodes()) return;
    const el = find(this.cache.el, '#practicescriptzero-schemescriptzero');
    const controls = find(this.cache.el, '#practicescriptzero-controls');
    const emptyNote = find(this.cache.el, '.empty');
    el.replaceChildren();
    hide(controls, emptyNote);

    const showSettings = (answer: Rec<'PracticeScriptZero'> | null) => {
      const data = answer?.practice_script_zero_scheme_script_zero ?? [];
      toggle(controls, data.length > 0);
      // The note and the controls exclude each other: no answer counts as an empty list, and both
      // cases show the note.
      toggle(emptyNote, data.length === 0);
      if (!answer) return;
      this.cache.practiceScriptZero = answer;
      if (data.length) newController('SchemeScriptZero').setViewList({ el, data });
    };
    const query = Store.PracticeScriptZero({ practice_script_zero_practice_id: SESSION_PRACTICE });
    this.getPracticeScriptZero(query, whileLoading(el, orReport(showSettings)));
  }

  handleDoAddPracticeScriptZeroUi(): void {
    const changed = controller('SchemeScriptZero').getSchemeScriptZeroUi();
    // With no switch moved there is no request.
    if (!changed.length) return;
    // The cached record is spread first and its list then replaced, so the other fields go back as
    // fetched. If one switch is moved in each of 2 plans out of 30, the list sent holds 2 rows.
    this.setPracticeScriptZero(
      Store.PracticeScriptZero({ ...this.cache.practiceScriptZero, practice_script_zero_scheme_script_zero: changed }),
      whenSettingsSaved(this.cache.el, () => this.handleRefresh()),
    );
  }
}
