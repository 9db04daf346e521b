import type { Data } from '../../models';
import { find, focusSelected } from '../../toolkit';
import { Controller, controller, draw, newController, Store, wrapped, written } from '../../utils';
import { views } from '../../views';
import { isStored } from './PatientEmployerNew';

type Entry = Data<'PatientEmployerNew'>;

/** One person's employer entries: the form beside the list. Each person gets an object of their own. */
export class PatientEmployer extends Controller {
  private cache?: { form: HTMLElement; list: HTMLElement; person?: Data<'Person'> };

  handleSetView({ el, patientEmployer }: { el: HTMLElement; patientEmployer: Data<'PatientEmployer'> }): void {
    draw(el, wrapped(views.PatientEmployer));
    const person = patientEmployer.patient_employer_person;
    this.cache = { form: find(el, '#patientemployer-new'), list: find(el, '#patientemployer-list'), person };
    this.setViewEntry();
    this.setViewList();
  }

  /** Without an entry the form is empty, for a new one. */
  private setViewEntry(entry: Entry = {}): void {
    if (!this.cache?.form.isConnected) return;
    const { form, person } = this.cache;
    const patientEmployerNew = { ...entry, patient_employer_new_person: person };
    newController('PatientEmployerNew').handleSetView({ el: form, patientEmployerNew }, (_, read, action) => {
      if (action === 'delete') {
        this.setViewSaved();
        this.setViewList();
      } else if (isStored(entry)) this.update(entry, read);
      else controller('PatientEmployerNew').setPatientEmployerNew(Store.PatientEmployerNew(read), this.whenSaved());
    });
  }

  private setViewList(): void {
    if (!this.cache?.list.isConnected) return;
    const { form, list, person } = this.cache;
    const patientEmployerList = { patient_employer_list_person_id: person?.person_id };
    controller('PatientEmployerList').handleSetView({ el: list, patientEmployerList }, (_, row) => {
      this.setViewEntry({
        patient_employer_new_employer: row.patient_employer_employer,
        patient_employer_new_employer_claim: row.patient_employer_employer_claim,
      });
      this.setViewList();
      focusSelected(find(form, 'input'));
    });
  }

  private update(stored: Entry, read: Entry): void {
    const employer = {
      ...read.patient_employer_new_employer,
      employer_id: stored.patient_employer_new_employer?.employer_id,
    };
    const claim = {
      ...read.patient_employer_new_employer_claim,
      employer_claim_id: stored.patient_employer_new_employer_claim?.employer_claim_id,
    };
    controller('PatientEmployerEdit').setPatientEmployerEdit(
      Store.PatientEmployerEdit({
        patient_employer_edit_employer: employer,
        patient_employer_edit_employer_claim: claim,
      }),
      this.whenSaved({ patient_employer_new_employer: employer, patient_employer_new_employer_claim: claim }),
    );
  }

  /** After a failure the form keeps what was typed, and the list tells what is stored. */
  private whenSaved(next?: Entry) {
    return written<object>({
      form: this.cache?.form,
      onAnswer: () => this.setViewSaved(next),
      onEnd: () => this.setViewList(),
    });
  }

  private setViewSaved(next?: Entry): void {
    controller('PopUp').handleSetViewLocal('%stringz_popup_accountupdated%');
    this.setViewEntry(next);
    focusSelected(this.cache?.form.querySelector('input'));
  }
}
