/*
 * Runs the page on which a prescription is written for a person of one account. `handleSetView`
 * draws the wrapper, starts a prescription through `open`, and then connects the patient select,
 * the medicine picker and the history to it. What they report goes into `inProgress`, and the
 * lines are redrawn from its draft, so the draft and not the page holds the state. A copy from the
 * history runs `open` again with a merged draft, which puts a new object in `inProgress`.
 */
import type { Data } from '../../models';
import type { Composite } from '../../models/accounts/account';
import { find, focusFirstBox, followLines } from '../../toolkit';
import { Controller, controller, draw, isSameId, newController, Store, utils, workingCopy } from '../../utils';
import { views } from '../../views';
import { referenceOf, viewedPatient } from '../accounts/composite';
import { drawPatientSelect } from '../accounts/patientSelect';
import { fullNameOf, toldApart } from '../accounts/people';
import { publishedDraft } from './ScriptHistory';
import {
  attendingDoctorOf,
  type CopyAction,
  copiedFields,
  type Draft,
  diagnosisFields,
  initScriptMeta,
  patientFields,
} from './scriptDraft';
import { publish, showUntilStored } from './scriptEndings';
import { openScript, ScriptInProgress } from './scriptInProgress';
import type { Item } from './scriptItems';

/** The history is one of them: a copy from it changes the prescription. */
const EDITORS = [
  'patientedit',
  'scriptmeta',
  'diagnosispallet',
  'diagnosisoutput',
  'scriptitempallet',
  'invoiceitem',
  'scripthistory',
];

/** What a copy takes the place of. */
const COPIED = ['script_new_script_meta', 'script_new_diagnosis', 'script_new_medicine'] as const;

/** The capture page: one prescription for one of an account's people, above those that the account has already. */
export class ScriptInfo extends Controller {
  private el: HTMLElement = document.createElement('div');
  private account: Composite = {};
  /**
   * Replaced by every `open`, so callbacks must read `this.inProgress` when they run and not hold
   * on to an earlier object.
   */
  private inProgress = new ScriptInProgress({});
  /** Waits for the user's word, because the medicines are another person's. */
  private copy?: () => void;

  /**
   * The order matters: `part` searches inside `this.el`, so that is set first, and `open` must
   * have made the draft before the parts below it are connected.
   */
  handleSetView({ el, scriptInfo }: { el: HTMLElement; scriptInfo: Data<'ScriptInfo'> }): void {
    const account = scriptInfo.script_info_account ?? {};
    draw(el, views.ScriptInfo.wrapper);
    this.el = find(el, '#scriptinfo');
    this.account = account;
    const script_meta_att_doc = attendingDoctorOf(controller('Session').getEmployer()?.employer_practice);
    this.open({
      script_new_account: account.account_account,
      script_new_script_meta: { ...initScriptMeta(), script_meta_att_doc },
    });
    focusFirstBox(find(this.el, '#diagnosis_search'));
    workingCopy('ScriptInfo').write({ ...scriptInfo, script_info_script: this.inProgress.draft });

    this.setViewPatient();
    newController('ScriptItemNew').handleSetViewInput({ el: this.part('scriptitempallet') }, (_, picked) => {
      // New medicines go behind the present ones in a new array: two lines and one pick make
      // three.
      this.inProgress.change({ script_new_medicine: [...this.items, ...picked] });
      this.setViewItems();
    });
    followLines(this.part('lines'));
    const history = {
      el: this.part('scripthistory'),
      scriptHistory: { script_history_account_uuid: referenceOf(account) },
    };
    newController('ScriptHistory').handleSetViewInput(history, (row, action) => {
      const take = (stored: Draft) => this.takeCopy(stored, action, row.script_account_dependent);
      // The guard is made before the request goes out and is told which fields a copy would
      // replace. The row itself only gives the id and the person; the content comes with the
      // answer.
      const answer = this.inProgress.unlessChanged(this.el, COPIED, publishedDraft(take));
      controller('Script').getScript(Store.Script({ script_uuid: row.script_uuid, script_blob: 'true' }), answer);
    });
  }

  /** Once the select has a patient, it stays as it is. */
  setViewPatient(): void {
    // Judged by the draft, so a call before a patient is chosen draws the select again from
    // `this.account`.
    if (this.inProgress.draft.script_new_account_dependent) return;
    drawPatientSelect({ el: this.part('patientedit'), account: this.account }, (patient) => {
      this.inProgress.change(patientFields(patient));
      // Only a missing age leaves the text empty; an age of 0 is shown as 0, because `??` lets it
      // through.
      find(this.el, '#age').textContent = String(utils.datetime.calculateAge(patient.person.person_dob) ?? '');
    });
  }

  /**
   * Called by name from the question in `takeCopy`, so the two must be renamed together. The
   * lightbox goes first, because the copy redraws the page and puts the cursor in it.
   */
  handleDoCopyToAnother(): void {
    controller('Lightbox').removeViewFullscreen();
    this.copy?.();
  }

  handleDoSubmitClaimUi(): void {
    publish(this.inProgress, controller('Account').getOpenAccount());
  }

  handleDoSelectScriptItemUi(chosen: Item): void {
    controller('ScriptItem').setViewOptionMenu(chosen, () => {
      this.inProgress.removeItem(chosen);
      this.setViewItems();
    });
  }

  /** Medicines that were prescribed for somebody else wait for the user's word. */
  private takeCopy(stored: Draft, action: CopyAction, from: Data<'Person'> = {}): void {
    // Reads the draft when it runs, so it starts from the state at that moment even if the
    // question stood open for a while. The copied fields come last and win.
    this.copy = () => {
      this.open({ ...this.inProgress.draft, ...copiedFields(stored, action) });
      find(this.el, '#diagnosis_search').focus();
    };
    const to = this.inProgress.draft.script_new_account_dependent ?? viewedPatient(this.account) ?? {};
    // A header is copied without a question, whoever the patient is. For the other actions a copy
    // from person 4 to person 4 runs at once, while one from 4 to 7 asks first.
    if (action === 'copy header' || isSameId(from.person_id, to.person_id)) return this.copy();
    const [earlier, next] = toldApart([fullNameOf(from), fullNameOf(to)], [from, to]);
    utils.validation.setUiSureLightbox(
      `%stringz_script_prescribedfor% ${earlier}. %stringz_script_copyto% ${next}?`,
      'ScriptInfo.handleDoCopyToAnother',
    );
  }

  private get items(): Item[] {
    return this.inProgress.draft.script_new_medicine ?? [];
  }

  /** Draws all but the patient. The picker reports its list as soon as it is drawn, which draws the lines too. */
  private open(draft: Draft): void {
    // Comes first, because the lines below bind to this object and `ScriptMeta` takes its draft
    // from `scriptInProgress()`, not from an argument.
    this.inProgress = openScript(draft);
    showUntilStored(this.inProgress, this.part('menu'));
    this.inProgress.lockOnceSent(...EDITORS.map((name) => this.part(name)));
    controller('ScriptMeta').handleSetViewSelect({ el: this.part('scriptmeta') });
    const picker = {
      el: this.part('diagnosispallet'),
      outputEl: this.part('diagnosisoutput'),
      outputList: 'setViewListDisabledHorizontalMin',
      diagnosis: draft.script_new_diagnosis,
    } as const;
    // The lines are redrawn too, because each has a select for its diagnosis as soon as there are
    // two to choose from.
    newController('DiagnosisNew').handleSetViewInput(picker, (_, diagnoses) => {
      this.inProgress.change(diagnosisFields(this.inProgress.draft, diagnoses ?? []));
      this.setViewItems();
    });
  }

  /**
   * A change inside a line is only stored, since its input already shows what was typed.
   */
  private setViewItems(): void {
    controller('ScriptItemList').setViewListEditRemove(
      this.part('invoiceitem'),
      this.items,
      this.inProgress.draft.script_new_diagnosis,
      (_, item) => this.handleDoSelectScriptItemUi(item),
      (_, script_new_medicine) => this.inProgress.change({ script_new_medicine }),
    );
  }

  private part(name: string): HTMLElement {
    return find(this.el, `#scriptinfo-${name}`);
  }
}
