import { PatientEmployer } from '../accounts/employers';
import { DependantDetails, Person } from '../accounts/person';
import { flag, id, list, nested, setsState, text, type Values, withPrefix } from '../fields';

export const MedicalSchemeAdmin = {
  medical_scheme_admin_id: id,
  medical_scheme_admin_name: text,
  medical_scheme_admin_active: flag,
};

export const MedicalSchemePlan = {
  medical_scheme_plan_admin_id: id,
  medical_scheme_plan_id: id,
  medical_scheme_plan_name: text,
  /** The number under which the plan's prices are looked up. */
  medical_scheme_plan_med_number: text,
  medical_scheme_plan_active: flag,
};

/** A membership as accounts, people, bills and papers carry it: administrator and plan by name, beside their ids. */
export const MedicalScheme = {
  medical_scheme_id: id,
  medical_scheme_account_uuid: text,
  medical_scheme_code: text,
  medical_scheme_admin_id: id,
  medical_scheme_admin: text,
  medical_scheme_plan: text,
  medical_scheme_plan_id: id,
  medical_scheme_membership_code: text,
  medical_scheme_dependent_code: text,
  medical_scheme_med_number: text,
  medical_scheme_active: flag,
};

/** A membership as the pickers make it, an account is saved with it and its own request answers it. */
export const NestedMedicalScheme = {
  ...MedicalScheme,
  medical_scheme_admin: nested(MedicalSchemeAdmin),
  medical_scheme_plan: nested(MedicalSchemePlan),
};

/** A person as the membership sees them. One whom the scheme does not cover has no dependant id and no code. */
export const MedicalSchemeDependent = {
  medical_scheme_dependent_id: id,
  medical_scheme_dependent_main: flag,
  medical_scheme_dependent_code: text,
  ...withPrefix('medical_scheme_dependent_', DependantDetails),
  medical_scheme_dependent_person_status: Person.person_status,
  medical_scheme_dependent_active: flag,
  medical_scheme_dependent_patient_employer: nested(PatientEmployer),
};

/** A row of an account's people list. Without a plan id in its membership, the person is a private patient. */
export const DependantRow = {
  ...MedicalSchemeDependent,
  medical_scheme_dependent_membership_code: text,
  medical_scheme_dependent_medical_scheme: nested(MedicalScheme),
};

/** A person with their own cover: the patient of an account, a bill or a prescription. */
export const DependantPerson = {
  ...Person,
  medical_scheme_dependent_code: text,
  medical_scheme_dependent_id: id,
  medical_scheme_dependent_main: flag,
  medical_scheme_dependent_membership_code: text,
  medical_scheme_dependent_patient_employer: nested(PatientEmployer),
};

export type FlatMembership = Values<typeof MedicalScheme>;
export type NestedMembership = Values<typeof NestedMedicalScheme>;
export type DependantRow = Values<typeof DependantRow>;
export type DependantPerson = Values<typeof DependantPerson>;

export const membership = {
  MedicalSchemeAdmin: { meta: { isList: true } as const, ...MedicalSchemeAdmin },
  MedicalSchemePlan: { meta: { key: ['medical_scheme_plan_admin_id'], isList: true } as const, ...MedicalSchemePlan },
  MedicalScheme: { meta: { key: ['medical_scheme_account_uuid'] }, ...NestedMedicalScheme },
  MedicalSchemeDependent,
  MedicalSchemeDependentList: {
    meta: { key: ['medical_scheme_dependent_list_account_uuid'] },
    medical_scheme_dependent_list_include_all: flag,
    medical_scheme_dependent_list_account_uuid: text,
    medical_scheme_dependent_list_result: list(DependantRow),
    medical_scheme_dependent_list_active_only: flag,
  },
  MedicalSchemeDependentNew: {
    medical_scheme_dependent_new_account_uuid: text,
    medical_scheme_dependent_new_medical_scheme: nested(MedicalScheme),
    medical_scheme_dependent_new_medical_scheme_dependent: list(MedicalSchemeDependent),
  },
  /** Either a removal (the id, and active false) or an update (the account and the list). */
  MedicalSchemeDependentEdit: {
    meta: setsState('MedicalSchemeDependentNew', 'FamilyCheckEdit'),
    medical_scheme_dependent_edit_id: id,
    medical_scheme_dependent_edit_main: flag,
    medical_scheme_dependent_edit_code: text,
    ...withPrefix('medical_scheme_dependent_edit_', DependantDetails),
    medical_scheme_dependent_edit_active: flag,
    medical_scheme_dependent_edit_inactive: flag,
    medical_scheme_dependent_edit_account_uuid: text,
    medical_scheme_dependent_edit_medical_scheme_dependent: list(MedicalSchemeDependent),
  },
};
