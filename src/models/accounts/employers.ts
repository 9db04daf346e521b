/*
 * Describes an employer, an injury claim and the entry that joins both to a person, then the
 * messages that list, add and change such entries. The list answers with whole entries, and a bill
 * for an injury on duty nests the same shape, so a field added to a part reaches both. The
 * requests to add and to change carry the parts side by side under their own prefixes instead.
 */
import { count, flag, id, list, nested, setsState, text } from '../fields';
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

/** The claim that an injury on duty gave rise to. */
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

/**
 * `PatientEmployerNew` and `PatientEmployerEdit` also stand as plain strings in `ACCOUNT_WRITES`,
 * so a rename here must be made there too.
 */
export const employers = {
  Employer,
  EmployerClaim,
  PatientEmployer,
  PatientEmployerList: {
    meta: { key: ['patient_employer_list_person_id'] },
    patient_employer_list_person_id: id,
    patient_employer_list_result: list(PatientEmployer),
    patient_employer_list_current_ctx: count,
  },
  PatientEmployerNew: {
    patient_employer_new_id: id,
    patient_employer_new_person: nested(Person),
    patient_employer_new_employer: nested(Employer),
    patient_employer_new_employer_claim: nested(EmployerClaim),
  },
  PatientEmployerEdit: {
    meta: setsState('PatientEmployerNew'),
    patient_employer_edit_id: id,
    /** The text "false" removes the entry. */
    patient_employer_edit_active: text,
    patient_employer_edit_employer: nested(Employer),
    patient_employer_edit_employer_claim: nested(EmployerClaim),
  },
};
