import type { Data } from '../../models';
import type { Composite } from '../../models/accounts/account';
import type { DependantRow } from '../../models/membership/records';
import { find, lockSelect, setSelect, toggle } from '../../toolkit';
import { controller, latest, newController, utils } from '../../utils';
import { referenceOf, viewedPatient } from '../accounts/composite';
import { setViewPatientOf } from '../accounts/openAccount';
import { isScriptZero, readScriptZero } from '../codes/scriptSettings';
import type { BillInProgress } from './billInProgress';
import { isClaim, isCovered, type Patient, patientOf, payerFields, typeFor } from './payer';

/** The top of the capture screen: who the patient is and who pays, with all that follows from the two. */
export class PatientSection {
  /** The patient whom the select shows, and that option. There is none until the account's people are read. */
  private chosen?: { patient: Patient; option: string };
  /** The scheme whose script zero was last asked for. */
  private askedScheme?: string;

  /** `onRepriced` is called when the lines have changed sides, or script zero has come or gone. */
  constructor(
    private readonly el: HTMLElement,
    private readonly inProgress: BillInProgress,
    private readonly account: Composite,
    private readonly onRepriced: () => void,
  ) {}

  get hasPatient(): boolean {
    return !!this.chosen;
  }

  draw(): void {
    const patient = patientOf(this.inProgress.bill) ?? viewedPatient(this.account);
    const medicalSchemeDependentEdit = {
      medical_scheme_dependent_edit_account_uuid: referenceOf(this.account),
      medical_scheme_dependent_edit_person_id: patient?.person_id,
    };
    const el = find(this.el, '#billinfo-patientedit');
    controller('MedicalSchemeDependentEdit').handleSetViewSelect(
      { el, activeOnly: true, showLabel: true, medicalSchemeDependentEdit },
      (_, row) => this.choose(find(el, 'select'), row),
    );
  }

  /** "Please Select" returns to the last patient. */
  private choose(select: HTMLSelectElement, row?: DependantRow): void {
    if (!row) return setSelect(select, this.chosen?.option);
    const person = controller('MedicalSchemeDependent').convertMedicalDependentToPerson(row);
    const patient = { person, membership: row.medical_scheme_dependent_medical_scheme };
    this.chosen = { patient, option: select.value };
    find(this.el, '#age').textContent = String(utils.datetime.calculateAge(person.person_dob) ?? '');
    setViewPatientOf({ ...this.account, account_dependent: [person] });
    this.billTo(patient, typeFor(this.inProgress.bill, patient));
    this.setViewBillTypeSwitch(patient);
  }

  /** A private bill has no choice, unless it is a resumed draft. Without cover that choice is only shown. */
  private setViewBillTypeSwitch(patient: Patient): void {
    const { bill } = this.inProgress;
    const el = find(this.el, '#billinfo-billtype');
    const offered = isClaim(bill) || !!bill.bill_new_trigger_bill_type;
    toggle(find(this.el, '#billinfo-billtypetitle'), offered);
    if (!offered) return;
    const iod = !!patient.person.medical_scheme_dependent_patient_employer;
    newController('BillType').setViewSwitch({ el, billType: bill.bill_new_type, iod }, (_, type) =>
      this.billTo(patient, type),
    );
    lockSelect(find(el, 'select'), !isCovered(patient));
  }

  private billTo(patient: Patient, type: Data<'BillType'>): void {
    const wasClaim = isClaim(this.inProgress.bill);
    this.inProgress.change(payerFields(patient, type));
    if (isClaim(this.inProgress.bill) !== wasClaim) this.onRepriced();
    this.followScheme();
  }

  private followScheme(): void {
    const scheme = this.inProgress.bill.bill_new_medical_scheme?.medical_scheme_med_number ?? '';
    if (scheme === this.askedScheme) return;
    this.askedScheme = scheme;
    const take = latest<boolean>(this.el, (_, applies) => {
      if (!!applies === !!this.inProgress.bill.bill_new_script_zero) return;
      this.inProgress.change({ bill_new_script_zero: applies || undefined });
      this.onRepriced();
    });
    readScriptZero(scheme, (setting) => take(null, isScriptZero(setting)));
  }
}
