import { flag, id, nested, text } from '../fields';
import { Person } from './person';

/** A patient's employer. */
export const Employer = {
  employer_id: id,
  employer_employer_name: text,
  employer_employee_number: text,
  employer_company_name: text,
  employer_company_reg_number: text,
  employer_active: flag,
};

export const EmployerClaim = {
  employer_claim_id: id,
  employer_claim_number: text,
  employer_claim_injury_date: text,
  employer_claim_injury_ref: text,
  employer_claim_active: flag,
};

/** What an injury on duty is claimed with. */
export const PatientEmployer = {
  patient_employer_person: nested(Person),
  patient_employer_employer: nested(Employer),
  patient_employer_employer_claim: nested(EmployerClaim),
};
