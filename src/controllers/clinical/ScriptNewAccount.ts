/*
 * Shows a prescription with its patient, header, diagnoses and medicines, and leads to publishing
 * it, saving it for later or dropping it. `handleSetView` opens the given draft, and from then on
 * the handlers reach it through `scriptInProgress()`, not through a field. The medicine lines have
 * no inputs here: a click on one opens the option menu, through which it can be removed. The stage
 * of the prescription decides whether codes may be added and whether going back asks first.
 */
import { find, focusPlace } from '../../toolkit';
import { Controller, controller, draw, fill, shownIf } from '../../utils';
import { views } from '../../views';
import { setViewPatientOf } from '../accounts/openAccount';
import { describePatientFacts } from '../accounts/patientFacts';
import { compositeOfScript, type Draft } from './scriptDraft';
import { publish, saveForLater, showUntilStored } from './scriptEndings';
import { openScript, scriptInProgress } from './scriptInProgress';
import type { Item } from './scriptItems';

/** The page on which a prescription is written outside its account. Codes are added on screens of their own. */
export class ScriptNewAccount extends Controller {
  private el: HTMLElement = document.createElement('div');

  handleSetView({ el, scriptNew }: { el: HTMLElement; scriptNew?: Draft }, cb?: () => void): void {
    // There is nothing to show without a draft, so the page gives way before it has opened or
    // drawn anything.
    if (!scriptNew) return controller('App').init();
    // Has to precede the header editor, which reads its values from `scriptInProgress()`.
    const inProgress = openScript(scriptNew);
    const { script_new_account_dependent: patient, script_new_medical_scheme: scheme } = scriptNew;
    const shown = { ...describePatientFacts(patient, scheme), tmp_show_medical_scheme: shownIf(scheme) };
    this.el = el;
    draw(el, views.ScriptNewAccount.content, shown);
    setViewPatientOf(compositeOfScript(scriptNew));
    cb?.();

    controller('ScriptMeta').handleSetViewSelect({ el: this.part('scriptmeta') });
    controller('DiagnosisList').setViewListDisabled(this.part('diagnosis'), scriptNew.script_new_diagnosis);
    this.setViewItems();
    showUntilStored(inProgress, this.part('btn-publish'));
    inProgress.lockOnceSent(this.part('scriptmeta'), this.part('invoiceitem'));
  }

  handleDoAddCodesUi(screen: string): void {
    // Once the stage has moved on from 'open' the click does nothing, so no codes can join a
    // prescription that was sent.
    if (scriptInProgress().stage === 'open') controller('App').init(screen);
  }

  handleDoSelectScriptItemUi(chosen: Item): void {
    controller('ScriptItem').setViewOptionMenu(chosen, () => {
      scriptInProgress().removeItem(chosen);
      this.setViewItems();
      // The redraw takes away the line that was clicked, so the focus is given a place in the list
      // again.
      focusPlace(this.part('invoiceitem'));
    });
  }

  handleDoScriptNewAccountUi(): void {
    publish(scriptInProgress());
  }

  /** What has been sent can no longer be saved for later or discarded, so nothing is asked. */
  handleGoBack(): void {
    if (scriptInProgress().stage !== 'open') return this.handleGoBackProceed();
    const question = fill(views.ScriptNew.contentBack, {
      function_save: 'ScriptNewAccount.handleSaveForLater',
      function_disgard: 'ScriptNewAccount.handleGoBackProceed',
    });
    controller('Lightbox').setViewFullscreen(question);
  }

  handleSaveForLater(): void {
    controller('Lightbox').removeViewFullscreen();
    // The page is left from the callback, not right after the call, so it stays until
    // `saveForLater` reports back.
    saveForLater(scriptInProgress(), () => this.handleGoBackProceed());
  }

  /**
   * Serves as the answer to the question and also as the direct way out, so it closes the lightbox
   * in both cases.
   */
  handleGoBackProceed(): void {
    controller('Lightbox').removeViewFullscreen();
    controller('App').init();
  }

  /**
   * Reads the draft on each call, so after a removal the lines and their positions match it again.
   */
  private setViewItems(): void {
    const { script_new_medicine: items, script_new_diagnosis: diagnoses } = scriptInProgress().draft;
    controller('ScriptItemList').setViewListDiabled(this.part('invoiceitem'), items, diagnoses, (_, item) =>
      this.handleDoSelectScriptItemUi(item),
    );
  }

  private part(name: string): HTMLElement {
    return find(this.el, `#scriptnewaccount-${name}`);
  }
}
