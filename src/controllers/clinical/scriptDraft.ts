/** The rules of a prescription's draft. Data in, data out. */

import type { Data } from '../../models';
import type { Composite } from '../../models/accounts/account';
import type { DiagnosisRow } from '../../models/codes/records';
import { isSameId, isTrue, Store, utils } from '../../utils';
import { viewedPatient } from '../accounts/composite';
import type { Patient } from '../accounts/patientSelect';
import { fullNameOf } from '../accounts/people';
import { isCovered, ownMembership } from '../bills/payer';

export type Draft = Data<'ScriptNew'>;
export type Header = Data<'ScriptMeta'>;
export type CopyAction = 'copy' | 'copy header';

export const initScriptMeta = (): Header => ({ script_meta_is_acute: true, script_meta_dos: utils.datetime.today() });

export const attendingDoctorOf = ({ practice_number = '', practice_name = '' }: Data<'Practice'> = {}): string =>
  `${practice_number} ${practice_name.split(' ').at(-1)}`;

/** Whose prescription it is, and of what kind. A header that was stored may hold its flag as a text. */
export function describeScript(patient: Data<'Person'> | undefined, header: Header | undefined) {
  const isAcute = isTrue(header?.script_meta_is_acute);
  return {
    tmp_script_dependent_full_name: fullNameOf(patient),
    tmp_script_meta_dos: utils.datetime.setFriendly(header?.script_meta_dos),
    tmp_script_meta_is_acute: isAcute ? '%stringz_script_acute%' : '%stringz_script_chronic%',
  };
}

/** Every field that depends on the patient, so that none is left of the one before. */
export function patientFields(patient: Patient): Draft {
  const covered = isCovered(patient);
  return {
    script_new_type: { script_type_id: covered ? 1 : 2, script_type_name: covered ? 'medical' : 'account' },
    script_new_account_dependent: patient.person,
    script_new_medical_dependent: covered ? patient.person : undefined,
    script_new_medical_scheme: covered ? ownMembership(patient) : undefined,
  };
}

/** For an account that a search has found. */
export function accountFields(account: Composite): Draft {
  const [patient, scheme] = [viewedPatient(account), account.account_medical_scheme];
  return {
    script_new_account: account.account_account,
    script_new_account_dependent: patient,
    script_new_medical_dependent: scheme ? patient : undefined,
    script_new_medical_scheme: scheme,
  };
}

/** Enough of the account to name it and its patient. */
export function compositeOfScript({ script_new_account, script_new_account_dependent: patient }: Draft): Composite {
  return { account_account: script_new_account, account_dependent: patient && [patient] };
}

/** A diagnosis that is gone leaves the medicines that had it. */
export function diagnosisFields({ script_new_medicine: items = [] }: Draft, diagnoses: DiagnosisRow[]): Draft {
  const stays = (id: unknown) => diagnoses.some(({ diagnosis_id }) => isSameId(diagnosis_id, id));
  return {
    script_new_diagnosis: diagnoses,
    script_new_medicine: items.map((item) =>
      stays(item.script_item_diagnosis) ? item : { ...item, script_item_diagnosis: undefined },
    ),
  };
}

/** What a stored prescription gives to the draft on the screen. Never its patient. */
export function copiedFields(stored: Draft, action: CopyAction): Draft {
  const codes = action === 'copy' ? stored : {};
  return {
    script_new_script_meta: {
      ...stored.script_new_script_meta,
      script_meta_script_uuid: undefined,
      script_meta_dos: utils.datetime.today(),
    },
    script_new_diagnosis: codes.script_new_diagnosis ?? [],
    script_new_medicine: codes.script_new_medicine ?? [],
  };
}

/** The key of the first reason why the draft cannot be published. */
export function problemWith(draft: Draft): string | undefined {
  if (!draft.script_new_account_dependent?.person_id) return '%stringz_validation_inputrequired%';
  if (!draft.script_new_diagnosis?.length) return '%stringz_validation_icd10required%';
  return draft.script_new_medicine?.length ? undefined : '%stringz_validation_scriptitemsrequired%';
}

/** The request that publishes the draft. */
export function prepared(draft: Draft): Draft {
  return {
    ...draft,
    script_new_script: { script_active: true },
    script_new_diagnosis: draft.script_new_diagnosis?.map((row) => Store.sterilize('Diagnosis', row)),
    script_new_medicine: draft.script_new_medicine?.map((item) => Store.sterilize('ScriptItem', item)),
  };
}
