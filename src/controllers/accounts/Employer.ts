import type { Data } from '../../models';
import { find } from '../../toolkit';
import { Controller, controller, draw, getDataFromUi, Store, utils, wrapped } from '../../utils';
import { views } from '../../views';
import type { SessionEmployer } from '../shell/Session';

/** A bill's attending doctor: a practice, or one of this practice's doctor contacts. */
type Doctor = NonNullable<Data<'PracticeContact'>['practice_contact_result']>[number];

export const EMPLOYER_INPUTS = [
  'employer_employer_name',
  'employer_employee_number',
  'employer_company_name',
  'employer_company_reg_number',
] as const;

/** A patient's employer, and the logged-in practice, which the session describes as the user's. */
export class Employer extends Controller {
  getDataFromUi(container: Element, message: Element | null): Data<'Employer'> | undefined {
    const { passesChecks, requiredCheck } = utils.validation;
    const employer = getDataFromUi(container, Store.Employer());
    return passesChecks(container, message, [requiredCheck(employer, EMPLOYER_INPUTS)])
      ? Store.sterilize('Employer', employer)
      : undefined;
  }

  handleSetView({ el }: { el: HTMLElement }): void {
    const employer = controller('Session').getEmployer();
    if (!employer) return;
    const template = wrapped(views.Employer);
    draw(el, template, Store.Practice(employer.employer_practice));
    controller('PhoneList').setViewList(find(el, '#employer-phonelist'), employer.employer_phone);
    controller('AddressList').setViewList(find(el, '#employer-addresslist'), employer.employer_address);
    controller('EmailList').setViewList(find(el, '#employer-emaillist'), employer.employer_email);
  }

  /** Puts the doctor into the employer's header fields. What the doctor lacks is blank, never the practice's own. */
  handleConvertContactToEmployer(contact: Doctor | '' | null | undefined, employer: SessionEmployer): SessionEmployer {
    if (!contact) return employer;
    const names = [contact.practice_contact_doctor_first_name, contact.practice_contact_doctor_last_name];
    const name = names.filter(Boolean).join(' ').toUpperCase();
    employer.employer_practice_name = contact.practice_name || (name && `DR ${name}`);
    employer.employer_practice_number = contact.practice_number || contact.practice_contact_practice_number || '';
    employer.employer_practice_hpcsa_number =
      contact.practice_hpcsa_number || contact.practice_contact_practice_hpcsa_number?.toUpperCase() || '';
    return employer;
  }
}
