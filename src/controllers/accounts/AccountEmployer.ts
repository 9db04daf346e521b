/*
 * Shows the employer entries of one person of an account. `handleSetView` draws the frame and a
 * select of the people, and each answer of that select fills or empties the area below it.
 */
import type { Data } from '../../models';
import { find } from '../../toolkit';
import { Controller, controller, draw, newController, Store, wrapped } from '../../utils';
import { views } from '../../views';
import { referenceOf } from './composite';
import { choosePatient } from './patientSelect';

/** The Employer tab: a select of the account's people above the chosen person's entries. */
export class AccountEmployer extends Controller {
  handleSetView(
    { el, accountEmployer }: { el: HTMLElement; accountEmployer?: Data<'AccountEmployer'> },
    cb?: () => void,
  ): void {
    draw(el, wrapped(views.AccountEmployer));
    // Called once the frame stands, before the select is asked for, so the caller cannot count on
    // any people or entries yet.
    cb?.();
    const account = accountEmployer?.account_employer_account ?? {};
    const entries = find(el, '#accountemployer-patientemployer');
    const medicalSchemeDependentEdit = {
      medical_scheme_dependent_edit_account_uuid: referenceOf(account),
      medical_scheme_dependent_edit_person_id: accountEmployer?.account_employer_person?.person_id,
    };
    controller('MedicalSchemeDependentEdit').handleSetViewSelect(
      { el: find(el, '#accountemployer-patient'), showLabel: true, medicalSchemeDependentEdit },
      (_, row) => {
        // Without a person the area is emptied, or the entries of the one chosen before would stay
        // under the select.
        if (!row?.medical_scheme_dependent_person_id) return entries.replaceChildren();
        const patient_employer_person = Store.sterilize('Person', choosePatient(account, row));
        newController('PatientEmployer').handleSetView({ el: entries, patientEmployer: { patient_employer_person } });
      },
    );
  }
}
