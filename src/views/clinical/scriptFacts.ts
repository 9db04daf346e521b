import { facts } from '../core/parts';

/** Binds what `describeScript` gives. */
export const scriptFacts = facts([
  ['%stringz_patient_patient%', '%tmp_script_dependent_full_name%'],
  ['%stringz_bill_dos%', '%tmp_script_meta_dos%'],
  ['%stringz_script_acutechronic%', '%tmp_script_meta_is_acute%'],
]);
