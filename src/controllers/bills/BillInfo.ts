import type { Data } from '../../models';
import type { Composite } from '../../models/accounts/account';
import { find, focusFirstBox, focusScreen, followLines, hide, isFocusLost, scrollToTop, toggle } from '../../toolkit';
import { Controller, controller, draw, fill, newController, reportProblem, utils } from '../../utils';
import { views } from '../../views';
import { referenceOf } from '../accounts/composite';
import { askForExclusions } from '../codes/askingCodes';
import { countingAll, isModifier, rankedLines, splitModifierCodes, withoutRanks } from '../codes/modifierChoice';
import { readScriptSep, showsSep } from '../codes/scriptSettings';
import { selectState } from '../core/choices';
import { hasAllCodes } from '../core/liveSearch';
import { main } from '../shell/main';
import { copyInto, fetchCopy, headerInto } from './billCopy';
import { discardBill, mayStore, postBill, saveForLater } from './billEndings';
import { type BillData, BillInProgress, CODES, openBill, withKinds } from './billInProgress';
import { hasSeveralDates, initBillMeta, tidied } from './header';
import { addLines, assignMissingItemUuids, dropUnknownDiagnoses, type Line, linesOf, removeLine } from './lines';
import { PatientSection } from './patientSection';
import { billTypeMedical, chosenType, isClaim } from './payer';
import { isDraft } from './storedBill';
import { passesBillChecks, passesPatientCheck } from './submission';
import { templatesTab } from './templatesTab';

function startBill({ bill_info_account: account, bill_info_bill: given }: Data<'BillInfo'>): BillInProgress {
  const header = given?.bill_new_bill_meta;
  const bill = withKinds(header ? given : { bill_new_account: account?.account_account });
  const scheme = bill.bill_new_medical_scheme ?? account?.account_medical_scheme;
  // Without a scheme, or if nobody has chosen it, the type waits for the patient.
  const typeOfNew = scheme?.medical_scheme_admin_id ? billTypeMedical() : undefined;
  const bill_new_type = bill.bill_new_type ? chosenType(bill) : typeOfNew;
  return openBill({
    ...bill,
    ...assignMissingItemUuids(bill),
    bill_new_script_zero: bill.bill_new_script_zero || undefined,
    bill_new_type,
    bill_new_medical_scheme: isClaim({ bill_new_type }) ? scheme : undefined,
    bill_new_bill_meta: bill.bill_new_bill_meta ? tidied(bill.bill_new_bill_meta) : initBillMeta(),
  });
}

/** The capture screen: one bill for one account, from its patient to its submission. */
export class BillInfo extends Controller {
  private el: HTMLElement = document.createElement('div');
  private billInfo: Data<'BillInfo'> = {};
  private inProgress = new BillInProgress({});
  private patientSection?: PatientSection;
  /** The procedures that a template was opened with. */
  private opened: Line[] = [];
  private readonly exclusions = askForExclusions();

  handleSetView({ el, billInfo }: { el: HTMLElement; billInfo: Data<'BillInfo'> }): void {
    const inProgress = startBill(billInfo);
    this.el = el;
    this.billInfo = billInfo;
    this.inProgress = inProgress;
    const account = billInfo.bill_info_account;
    const { wrapper, contentControlsAdd } = views.BillInfo;
    draw(el, fill(wrapper, { 'billinfo-controls': account ? contentControlsAdd : '' }));

    if (account) this.setViewVisit(account);
    else hide(this.part('headder'), this.part('footer'));
    controller('Dental').isUserDentist((isDentist) => this.setViewEntry(isDentist));
    this.setViewCodes();
    if (account) this.focusEntry();

    this.exclusions.whenSettled();
    readScriptSep((setting) => {
      inProgress.showsSep = showsSep(setting);
    });
  }

  /** Once the select has a patient, it stays as it is. */
  setViewPatient(): void {
    if (!this.patientSection?.hasPatient) this.patientSection?.draw();
  }

  /** Puts other diagnoses and lines, as they were stored, in place of the bill's. All else stays as it was entered. */
  handleReplaceCodes(stored: BillData): void {
    this.askForTeeth(withKinds(stored), (codes) => {
      const lines = assignMissingItemUuids(codes);
      this.opened = lines.bill_new_procedure;
      this.inProgress.change({ bill_new_diagnosis: codes.bill_new_diagnosis, ...lines });
      this.setViewCodes();
    });
  }

  /** The bill as a template is made of it. */
  billForTemplate(): BillData {
    const { bill } = this.inProgress;
    const { rows } = this.exclusions;
    if (!this.billInfo.bill_info_template_mode || !rows) return bill;
    return { ...bill, bill_new_procedure: countingAll(bill.bill_new_procedure ?? [], this.opened, rows) };
  }

  /** False while a line holds an input that was refused, or is still to come. */
  passesInputChecks(): boolean {
    return hasAllCodes() && controller('BillItemList').passesInputChecks(this.part('invoiceitem'));
  }

  /** Before the bill leaves: whether it has its patient, and is what the screen shows. If not, the user is told. */
  isSettled(): boolean {
    return passesPatientCheck(!!this.patientSection?.hasPatient) && this.passesInputChecks();
  }

  handleDoAddModifierUi(_control?: Element, modifier: Data<'Modifier'> = {}): void {
    newController('ModifierNew').handleSetView({ bill: () => this.inProgress.bill, modifier }, (_, procedures) => {
      if (!procedures) return;
      const isPriced = !this.billInfo.bill_info_template_mode;
      this.changeLines({ bill_new_procedure: isPriced ? procedures : withoutRanks(procedures) });
    });
  }

  handleDoSelectBillItemUi(line: Line): void {
    controller('BillItem').setViewOptionMenu(line, () => this.changeLines(removeLine(this.inProgress.bill, line)));
  }

  handleDoSubmitClaimUi(): void {
    if (!this.mayStore() || !this.passesDateCheck()) return;
    const { bill, header } = this.inProgress;
    const form = this.part('billmeta');
    const lacks = (host: string, chosen: unknown) => {
      const el = form.querySelector<HTMLElement>(host);
      const state = el ? selectState(el) : 'none';
      return state !== 'none' && !(state === 'drawn' && chosen);
    };
    const checks = {
      lacksLocation: lacks('#bill_meta_pos_input', header.bill_meta_pos),
      lacksDoctor: lacks('#bill_meta_att_doc_input', header.bill_meta_att_doc),
    };
    if (passesBillChecks(bill, checks, this.el)) postBill(this.inProgress);
  }

  /**
   * Before leaving. The right to save is checked at saving, so that a user without it can still get out.
   * A bill that is on its way can no longer be discarded, so that is not offered.
   */
  handleDoSaveLaterUi(): void {
    if (this.inProgress.stage !== 'open') return this.handleSaveForLaterBack();
    controller('BillNew').setViewSaveQuestion({
      save: 'BillInfo.handleSaveForLater',
      discard: 'BillInfo.handleSaveForLaterBack',
    });
  }

  handleSaveForLater(): void {
    controller('Lightbox').removeViewFullscreen();
    if (this.mayStore()) saveForLater(this.inProgress, () => this.handleSaveForLaterBack());
  }

  handleSaveForLaterBack(): void {
    discardBill(this.inProgress);
    controller('Lightbox').removeViewFullscreen();
    const { previousController } = main.navigation.cache;
    if (previousController === 'EdiLog') return controller('EdiLog').handleReturn();
    if (previousController !== 'Account') return controller('App').init();
    controller('App').init('Account', { account: controller('Account').getOpenAccount(), state: 'AccountHistory' });
  }

  private mayStore(): boolean {
    return mayStore(this.inProgress) && this.isSettled();
  }

  private passesDateCheck(): boolean {
    const { header } = this.inProgress;
    const fails = () => !header.bill_meta_dos || hasSeveralDates(header);
    return utils.validation.passesChecks(this.part('billmeta'), null, [{ fails, fields: ['bill_meta_dos'], key: '' }]);
  }

  private setViewVisit(account: Composite): void {
    const { inProgress } = this;
    this.patientSection = new PatientSection(this.part('headder'), inProgress, account, () => this.setViewBillItems());
    this.setViewPatient();
    this.setViewMeta(account);
    this.setViewHistory(account);
    inProgress.lockOnceSent(...['headder', 'diagnoses', 'lines', 'btn-modifier'].map((name) => this.part(name)));

    const [menu, submit] = [this.part('menu'), this.part('btn-submit')];
    inProgress.watch(menu, (bill) => {
      toggle(menu, inProgress.stage !== 'stored');
      const caption = isClaim(bill) ? '%stringz_billnew_submitclaim%' : '%stringz_billnew_saveclaim%';
      // Not redrawn for nothing: leaving an input for this button changes the bill in the middle of the click.
      const text = utils.stringz.bindStringsToUi(caption);
      if (submit.textContent !== text) submit.textContent = text;
    });
  }

  /** A bill with lines goes on there. */
  private focusEntry(): void {
    const hasLines = linesOf(this.inProgress.bill).length;
    focusFirstBox(find(this.el, hasLines ? '#billitem_search' : '#diagnosis_search'));
  }

  private setViewMeta(account: Composite): void {
    controller('BillMeta').handleSetViewSelect({ el: this.part('billmeta'), elId: 'bill_meta', account });
  }

  /** A copy takes the place of the bill in capture, for the same patient and of the same type. A header leaves the rest. */
  private setViewHistory(account: Composite): void {
    const { el, billInfo, inProgress } = this;
    const billHistory = { bill_history_account_uuid: referenceOf(account), bill_history_bill_cache: true };
    newController('BillHistory').handleSetViewInput({ el: this.part('billhistory'), billHistory }, (row, action) => {
      if (action === 'select' || inProgress.stage !== 'open') return;
      const takeHeader = (original: BillData) => {
        inProgress.changeHeader(headerInto(inProgress.bill, original));
        this.setViewMeta(account);
        this.focusEntry();
        scrollToTop();
      };
      const takeAll = (original: BillData) =>
        this.askForTeeth(copyInto(inProgress.bill, original), (bill_info_bill) => {
          newController('BillInfo').handleSetView({ el, billInfo: { ...billInfo, bill_info_bill } });
          scrollToTop();
          if (isFocusLost()) focusScreen();
        });
      const take = action === 'copy' ? takeAll : takeHeader;
      if (isDraft(row)) return take(row);
      fetchCopy({ bill_uuid: row.bill_bill?.bill_uuid }, take, (onBills) =>
        inProgress.unlessChanged(el, ['bill_new_bill_meta', ...CODES], onBills),
      );
    });
  }

  private setViewEntry(dental: boolean): void {
    const routing = newController('Dental');
    const templateMode = this.billInfo.bill_info_template_mode;
    if (dental) this.part('btn-modifier').remove();
    // A template has no patient whose teeth it could name.
    const inclusion = dental && !templateMode && routing.handleCacheDentalInclusion();
    const whenKnown = (cb: () => void) => this.exclusions.whenSettled(inclusion ? () => inclusion.whenSettled(cb) : cb);
    const entry = {
      el: this.part('billitempallet'),
      bill: () => this.inProgress.bill,
      dental,
      whenKnown,
      opensDialog: (line: Line) => isModifier(line, this.exclusions.rows) || (dental && routing.needsTeeth(line)),
      forceZeroValues: templateMode,
      additionalTab: templateMode
        ? []
        : [templatesTab(this.el, this.inProgress, whenKnown, (codes) => this.loadCodes(withKinds(codes)))],
    };
    const items = newController('BillItemNew');
    items.handleSetViewInput(entry, (_, picked) =>
      routing.handleRouteBillItem(picked, this.inProgress.bill, (_, lines) => this.handleAddBillItems(lines), items),
    );
    this.inProgress.watch(entry.el, () => items.followTariff());
    followLines(this.part('lines'), !templateMode);
  }

  private loadCodes(codes: BillData): void {
    const bill_new_procedure = rankedLines(codes.bill_new_procedure ?? [], this.exclusions.rows);
    if (bill_new_procedure) this.handleReplaceCodes({ ...codes, bill_new_procedure });
    else reportProblem('%stringz_loading_failed%');
  }

  /** For codes that have come without their teeth. `take` is not called when the user closes the dialog. */
  private askForTeeth(codes: BillData, take: (complete: BillData) => void): void {
    const { bill_new_procedure: procedures = [] } = codes;
    controller('Dental').handleRouteBillItem(procedures, this.inProgress.bill, (_, bill_new_procedure) =>
      take({ ...codes, bill_new_procedure }),
    );
  }

  /** The picker reports its list as soon as it is drawn, which draws the lines too. */
  private setViewCodes(): void {
    const picker = {
      el: this.part('diagnosispallet'),
      outputEl: this.part('diagnosisoutput'),
      outputList: 'setViewListDisabledHorizontalMin',
      diagnosis: this.inProgress.bill.bill_new_diagnosis,
    } as const;
    newController('DiagnosisNew').handleSetViewInput(picker, (_, diagnoses) => {
      const bill_new_diagnosis = diagnoses ?? [];
      this.changeLines({
        bill_new_diagnosis,
        ...dropUnknownDiagnoses({ ...this.inProgress.bill, bill_new_diagnosis }),
      });
    });
  }

  private setViewBillItems(): void {
    const { inProgress } = this;
    controller('BillItemList').setViewListEditRemove({
      el: this.part('invoiceitem'),
      bill: () => inProgress.bill,
      validationEl: find(this.el, '#billitemnew-validation'),
      hideValues: this.billInfo.bill_info_template_mode,
      displayZeroValues: inProgress.bill.bill_new_script_zero,
      onChange: (lines) => inProgress.change(lines),
      onAction: (line) => this.handleDoSelectBillItemUi(line),
    });
  }

  /** Codes that are modifiers add no line: they open the modifier dialog, switched on. */
  private handleAddBillItems(picked: Line[]): void {
    const { lines, modifier } = splitModifierCodes(picked, this.exclusions.rows);
    this.changeLines(addLines(this.inProgress.bill, lines));
    if (modifier) this.handleDoAddModifierUi(undefined, modifier);
  }

  private changeLines(fields: BillData): void {
    this.inProgress.change(fields);
    this.setViewBillItems();
  }

  private part(name: string): HTMLElement {
    return find(this.el, `#billinfo-${name}`);
  }
}
