import type { Data } from '../../models';
import type { Composite } from '../../models/accounts/account';
import { find, toggle } from '../../toolkit';
import { controller, isSameId, latest, newController, orReport, utils } from '../../utils';
import { drawPatientSelect, type Patient } from '../accounts/patientSelect';
import { readScriptZero } from '../codes/scriptSettings';
import { forAnother, givenBack, type Passed } from './billCopy';
import type { BillData, BillInProgress } from './billInProgress';
import { codesIn, type Line } from './lines';
import { isClaim, isCovered, nameOfType, patientOf, payerFields, typeFor } from './payer';

/** The top of the capture screen: who the patient is and who pays, with all that follows from the two. */
export class PatientSection {
  /** There is none until the account's people are read. */
  hasPatient = false;
  /** The bill whose type was the last to be chosen for a patient with cover. The next ones follow it. */
  private coveredBill: BillData = {};
  /** What each patient's bill had when another was chosen, who may have been a slip. */
  private readonly passed = new Map<number, Passed>();
  /** The scheme whose script zero was last asked for. */
  private askedScheme?: string;

  /** `onRepriced` is called when the lines have changed sides, or script zero has come or gone. */
  constructor(
    private readonly el: HTMLElement,
    private readonly inProgress: BillInProgress,
    private readonly account: Composite,
    private readonly onRepriced: () => void,
  ) {}

  draw(): void {
    const el = find(this.el, '#billinfo-patientedit');
    const personId = patientOf(this.inProgress.bill)?.person_id;
    drawPatientSelect({ el, account: this.account, personId, activeOnly: true }, (patient) => this.choose(patient));
  }

  private choose(patient: Patient): void {
    const { bill } = this.inProgress;
    const earlier = patientOf(bill);
    // A bill that is opened keeps its type, as long as its patient's cover allows that.
    const before = this.hasPatient ? this.coveredBill : bill;
    this.hasPatient = true;
    find(this.el, '#age').textContent = String(utils.datetime.calculateAge(patient.person.person_dob) ?? '');
    this.billTo(patient, typeFor(before, patient));
    this.setViewBillTypeSwitch(patient);
    if (!earlier || isSameId(earlier.person_id, patient.person.person_id)) return;
    const take = (fields: BillData) => {
      this.inProgress.change(fields);
      this.onRepriced();
    };
    const passed = this.passed.get(Number(patient.person.person_id));
    const back = passed ? givenBack(bill, passed) : {};
    const theirs = { ...forAnother(bill), ...back };
    const { bill_new_procedure: procedures } = theirs;
    const [dental, entry] = [controller('Dental'), controller('BillItemNew')];
    const complete = back.bill_new_procedure ?? procedures.filter((line) => !dental.needsTeeth(line));
    take({ ...theirs, bill_new_procedure: complete });
    this.passed.set(Number(earlier.person_id), { own: bill, left: this.inProgress.bill });
    controller('BillMeta').setViewTexts();
    if (back.bill_new_procedure) entry.setViewLeftOut(codesIn(complete), false);
    if (complete.length === procedures.length) return;
    // The others come back with their teeth. If the user closes the dialog, they could get none later.
    const onSave = (_: null, bill_new_procedure: Line[]) => take({ bill_new_procedure });
    dental.handleRouteBillItem(procedures, this.inProgress.bill, onSave, entry);
  }

  /** Only who has cover has a choice. */
  private setViewBillTypeSwitch(patient: Patient): void {
    toggle(find(this.el, '#billinfo-billtypetitle'), isCovered(patient));
    if (!isCovered(patient)) return;
    const el = find(this.el, '#billinfo-billtype');
    const iod = !!patient.person.medical_scheme_dependent_patient_employer;
    const billType = this.inProgress.bill.bill_new_type;
    newController('BillType').setViewSwitch({ el, billType, iod }, (_, type) => this.billTo(patient, type));
  }

  private billTo(patient: Patient, type: Data<'BillType'>): void {
    const wasClaim = isClaim(this.inProgress.bill);
    this.inProgress.change(payerFields(patient, type));
    const isChosen = nameOfType(type) !== nameOfType(typeFor(this.coveredBill, patient));
    if (isCovered(patient) && isChosen) this.coveredBill = this.inProgress.bill;
    if (isClaim(this.inProgress.bill) !== wasClaim) this.onRepriced();
    this.followScheme();
  }

  private followScheme(): void {
    const scheme = this.inProgress.bill.bill_new_medical_scheme?.medical_scheme_med_number ?? '';
    if (scheme === this.askedScheme) return;
    this.askedScheme = scheme;
    const take = (applies: boolean | null) => {
      if (!!applies === !!this.inProgress.bill.bill_new_script_zero) return;
      this.inProgress.change({ bill_new_script_zero: applies || undefined });
      this.onRepriced();
    };
    const onAnswer = orReport(take, () => take(false));
    readScriptZero(scheme, latest(this.el, onAnswer));
  }
}
