/*
 * Runs a pane with the stored adjustments and a working list of new ones. Adding swaps the list
 * for the scheme picker, and a picked plan is appended to the list. Saving checks the rows and
 * sends them as a single record. The cached array is as old as the last drawing, so `typed` must
 * collect the inputs before the list is drawn again.
 */
import { SESSION_PRACTICE } from '../../models';
import { find, findAll, toggle } from '../../toolkit';
import { Controller, controller, fill, newController, Store, utils, written } from '../../utils';
import { views } from '../../views';
import { openPane } from '../core/panes';
import type { Adjustment } from './TarrifAdjustment';

const PERCENT = 'tarrif_adjustment_percent';

const inputIn = (row: Element, id: string) => find<HTMLInputElement>(row, `[id="${id}"]`);

/** The settings pane of tariff adjustments: those stored, and below them a working list that is saved as one. */
export class TarrifAdjustmentNew extends Controller {
  cache: { el?: HTMLElement; tarrifAdjustment: Adjustment[]; reload?: () => void } = { tarrifAdjustment: [] };

  handleSetView({ el }: { el: HTMLElement }, cb?: () => void): void {
    const { wrapper, content, contentSearch, contentManage } = views.TarrifAdjustmentNew;
    const steps = fill(content, {
      'tarrifadjustmentnew-contentsearch': contentSearch,
      'tarrifadjustmentnew-contentmanage': contentManage,
    });
    this.cache.el = el;
    // Kept so that the stored adjustments can be fetched again after a save.
    this.cache.reload = openPane<Adjustment>(
      el,
      {
        markup: fill(wrapper, { 'tarrifadjustmentnew-content': steps }),
        fetch: (done) => {
          const query = Store.TarrifAdjustmentList({ tarrif_adjustment_list_practice_number: SESSION_PRACTICE });
          controller('TarrifAdjustmentList').getTarrifAdjustmentList(query, (error, answer) =>
            done(error, answer?.tarrif_adjustment_list_result ?? null),
          );
        },
        setViewTable: (list, rows, done) => controller('TarrifAdjustmentList').setViewListDisabled(list, rows, done),
        remove: ({ tarrif_adjustment_id }, done) => {
          // Removal is a write that sets the adjustment inactive by its id.
          const removal = Store.TarrifAdjustment({ tarrif_adjustment_id, tarrif_adjustment_active: false });
          controller('TarrifAdjustment').setTarrifAdjustment(removal, done);
        },
      },
      cb,
    );
    // Looks up parts that come from the markup above, so the pane must be open by now.
    this.setViewManage([]);
  }

  handleDoAddTarrifAdjustmentUi(): void {
    const el = this.part('#tarrifadjustmentnew-scheme');
    this.setViewStep('search');
    newController('MedicalSchemeNew').handleSetView({ el }, (_error, scheme) => {
      // A pick without a plan adds nothing and leaves the picker open.
      if (!scheme?.medical_scheme_plan) return;
      const added = {
        tarrif_adjustment_medical_scheme_admin: scheme.medical_scheme_admin,
        tarrif_adjustment_medical_scheme_plan: scheme.medical_scheme_plan,
        tarrif_adjustment_increase: true,
      };
      // The rows are hidden during the search but keep their inputs. A 5 typed before the picker
      // opened is read here and survives the redrawing, which the cached array alone would not
      // ensure.
      this.setViewManage([...this.typed(), added]);
      const row = this.rows().at(-1);
      // The new row has no percentage yet, so typing continues there.
      if (row) inputIn(row, PERCENT).focus();
    });
  }

  handleDoSaveTarrifAdjustmentUi(): void {
    const adjustments = this.typed();
    const message = this.part('#tarrifadjustmentmanage-validation');
    const { passesChecks, requiredCheck, decimalCheck } = utils.validation;
    // `every` stops at the first row that fails, so the message concerns that row and later ones
    // are not checked yet.
    const complete = this.rows().every((row, i) => {
      const adjustment = adjustments[i] ?? {};
      return passesChecks(row, message, [requiredCheck(adjustment, [PERCENT]), decimalCheck(adjustment, [PERCENT])]);
    });
    // `every` is true for an empty list, so the length is tested as well and nothing is sent
    // without adjustments.
    if (!complete || !adjustments.length) return;

    // Empties the working list and reloads the stored ones before the result is shown.
    const onAnswer = () => {
      this.handleGoBack();
      controller('Lightbox').setViewFullscreen(views.TarrifAdjustmentNew.contentResult);
    };
    const record = Store.TarrifAdjustmentNew({ tarrif_adjustment_new_item: adjustments });
    this.setTarrifAdjustmentNew(record, written({ locks: this.part('#tarrifadjustmentnew-contentmanage'), onAnswer }));
  }

  /** From the scheme picker back to the working list, as it was. */
  handleDoGoBackUi(): void {
    // Drawing the list also empties the picker and switches the step, so the typed values are
    // collected first.
    this.setViewManage(this.typed());
    this.part('#tarrifadjustmentmanage-add').focus();
  }

  /** Drops the working list. */
  handleGoBack(): void {
    // The pane may have been emptied by the time a save is answered, and its parts are then gone.
    if (!this.cache.el?.hasChildNodes()) return;
    this.setViewManage([]);
    this.cache.reload?.();
  }

  /**
   * Replaces the working list and its rows together. Inputs that the given array does not contain
   * are lost, so callers that want to keep them pass in `typed()`.
   */
  private setViewManage(adjustments: Adjustment[]): void {
    this.cache.tarrifAdjustment = adjustments;
    controller('TarrifAdjustmentList').setViewListEdit(this.part('#tarrifadjustmentmanage-list'), adjustments);
    // A message from an earlier check may concern a row that has just been replaced.
    utils.validation.setUiPassed(null, null, this.part('#tarrifadjustmentmanage-validation'));
    toggle(this.part('#tarrifadjustmentmanage-new'), adjustments.length > 0);
    this.part('#tarrifadjustmentnew-scheme').replaceChildren();
    this.setViewStep('manage');
  }

  /** Below the stored adjustments, where the user is. */
  private setViewStep(step: 'search' | 'manage'): void {
    // One step is shown and the other hidden in the same pass.
    for (const name of ['search', 'manage']) toggle(this.part(`#tarrifadjustmentnew-content${name}`), name === step);
  }

  /** The working list with what its rows hold now. */
  private typed(): Adjustment[] {
    // Inputs supply the percentage and the direction, and the cached entry at the same position
    // supplies the scheme and plan. Rows and cache must therefore keep the same order. An entry of
    // " 7.5 " is read as "7.5".
    return this.rows().map((row, i) => ({
      ...this.cache.tarrifAdjustment[i],
      tarrif_adjustment_percent: inputIn(row, PERCENT).value.trim(),
      tarrif_adjustment_increase: inputIn(row, 'tarrif_adjustment_increase').checked,
    }));
  }

  private rows(): HTMLElement[] {
    return findAll(this.part('#tarrifadjustmentmanage-list'), '.row');
  }

  /**
   * Searches the whole document as long as no pane has been opened.
   */
  private part(selector: string): HTMLElement {
    return find(this.cache.el ?? document, selector);
  }
}
