import type { Data } from '../../models';
import type { DiagnosisRow } from '../../models/codes/records';
import { find, focusPlace, toggle } from '../../toolkit';
import { Controller, controller, draw, fill, isSameId, newController } from '../../utils';
import { views } from '../../views';
import { compositeOfDraft } from '../accounts/composite';
import { setViewPatientOf } from '../accounts/openAccount';
import { describePatientFacts } from '../accounts/patientFacts';
import type { ScreenArguments } from '../shell/App';
import { discardBill, mayStore, postBill, saveForLater } from './billEndings';
import { type BillData, type BillInProgress, billInProgress, openBill } from './billInProgress';
import { hasSeveralDates, initBillMeta, tidied } from './header';
import { assignMissingItemUuids, dropUnknownDiagnoses, type Line, linesOf, pricedLines, removeLine } from './lines';
import { patientOf } from './payer';
import { type BillChecks, passesBillChecks, passesPatientCheck } from './submission';

/** A page on which a bill of a known type is captured outside its account. Codes are added on screens of their own. */
export abstract class WizardPage extends Controller {
  protected abstract readonly name: 'BillNewMedical' | 'BillNewAccount';
  protected abstract readonly type: Data<'BillType'>;
  private opened?: { el: HTMLElement; inProgress: BillInProgress };

  handleSetView({ el, billNew }: { el: HTMLElement; billNew?: BillData }, cb?: () => void): void {
    if (!billNew) return controller('App').init();
    const bill_new_type = billNew.bill_new_type ?? this.type;
    // These pages show every price, and what they show is billed.
    const inProgress = openBill({ ...billNew, bill_new_type, bill_new_script_zero: false });
    const header = inProgress.bill.bill_new_bill_meta;
    inProgress.change({
      ...assignMissingItemUuids(inProgress.bill),
      bill_new_bill_meta: header ? tidied(header) : initBillMeta(),
    });
    this.opened = { el, inProgress };

    const { wrapper, content } = views[this.name];
    const page = fill(wrapper, { [`${this.name.toLowerCase()}-content`]: content });
    draw(el, page, describePatientFacts(patientOf(inProgress.bill), inProgress.bill.bill_new_medical_scheme));
    setViewPatientOf(compositeOfDraft(inProgress.bill));
    cb?.();

    this.setViewCodes();
    controller('BillMeta').handleSetViewForm({ el: this.part(el, 'billmeta') });
    if (linesOf(inProgress.bill).length) this.part(el, 'invoiceitem').parentElement?.scrollIntoView?.();
    inProgress.lockOnceSent(...['billmeta', 'diagnosis', 'invoiceitem'].map((name) => this.part(el, name)));
    const submit = find(el, '#billnew_btn_submitclaim');
    inProgress.watch(submit, () =>
      toggle(submit, inProgress.stage !== 'stored' && !hasSeveralDates(inProgress.header)),
    );
  }

  handleDoAddCodesUi(screen: string): void {
    if (billInProgress().stage === 'open') controller('App').init(screen);
  }

  handleDoSelectDiagnosisItemUi(_error: unknown, diagnosis: DiagnosisRow | null): void {
    if (!diagnosis) return;
    newController('Diagnosis').setViewOptionMenu(diagnosis, () => {
      const { bill } = billInProgress();
      const bill_new_diagnosis = bill.bill_new_diagnosis?.filter(
        ({ diagnosis_id }) => !isSameId(diagnosis_id, diagnosis.diagnosis_id),
      );
      this.change('diagnosis', { bill_new_diagnosis, ...dropUnknownDiagnoses({ ...bill, bill_new_diagnosis }) });
    });
  }

  handleDoSelectBillItemUi(_error: unknown, line: Line): void {
    controller('BillItem').setViewOptionMenu(line, () =>
      this.change('invoiceitem', removeLine(billInProgress().bill, line)),
    );
  }

  handleGoBack(): void {
    if (billInProgress().stage !== 'open') return this.handleGoBackProceed();
    controller('BillNew').setViewSaveQuestion({
      save: `${this.name}.handleSaveForLater`,
      discard: `${this.name}.handleGoBackProceed`,
    });
  }

  handleGoHome(): void {
    this.handleGoBack();
  }

  handleGoBackProceed(): void {
    discardBill(billInProgress());
    controller('Lightbox').removeViewFullscreen();
    controller('App').init();
  }

  handleSaveForLater(): void {
    controller('Lightbox').removeViewFullscreen();
    if (this.mayStore()) saveForLater(billInProgress(), () => this.handleGoBackProceed());
  }

  protected submit(checks?: BillChecks): void {
    if (this.mayStore() && passesBillChecks(billInProgress().bill, checks, this.opened?.el)) postBill(billInProgress());
  }

  protected openRepeat(screen: 'BillRepeat' | 'ClaimsRepeat', patient: ScreenArguments): void {
    if (billInProgress().stage !== 'open' || !controller('UserPrivilege').allows('Claim', 'EDIT')) return;
    controller('App').init(screen, patient);
  }

  private mayStore(): boolean {
    return mayStore(billInProgress()) && passesPatientCheck(!!patientOf(billInProgress().bill)?.person_id);
  }

  /** The row that had the focus is gone afterwards, so its list takes it. */
  private change(list: 'diagnosis' | 'invoiceitem', fields: BillData): void {
    billInProgress().change(fields);
    this.setViewCodes();
    focusPlace(this.opened && this.part(this.opened.el, list));
  }

  private setViewCodes(): void {
    if (!this.opened) return;
    const { el, inProgress } = this.opened;
    const { bill } = inProgress;
    const diagnoses = bill.bill_new_diagnosis;
    controller('DiagnosisList').setViewListDisabled(this.part(el, 'diagnosis'), diagnoses, false, (error, diagnosis) =>
      this.handleDoSelectDiagnosisItemUi(error, diagnosis),
    );

    const [list, items] = [controller('BillItemList'), this.part(el, 'invoiceitem')];
    const lines = linesOf(pricedLines(bill));
    list.setViewListDiabled(items, lines, diagnoses, (error, line) => this.handleDoSelectBillItemUi(error, line));
    list.setViewListDiabledTotals(items, lines);
  }

  private part(el: HTMLElement, name: string): HTMLElement {
    return find(el, `#${this.name.toLowerCase()}-${name}`);
  }
}
