/** The people of an account, as unit tests need them. */

import type { Composite } from '../models/accounts/account';
import type { DependantRow } from '../models/membership/records';
import { controller } from '../utils';
import { answer } from './server';

/** An adult whom no scheme covers. Given a code, a scheme dependant with the id 100 above the person's; "00" is main. */
export function personRow(id: number, firstName: string, code?: string): DependantRow {
  return {
    medical_scheme_dependent_person_id: id,
    medical_scheme_dependent_person_title: 'MS',
    medical_scheme_dependent_person_first_name: firstName,
    medical_scheme_dependent_person_last_name: 'Dube',
    medical_scheme_dependent_person_id_number: `800101000${id}080`,
    medical_scheme_dependent_person_dob: '1980-01-01T00:00:00.000Z',
    medical_scheme_dependent_main: code === '00',
    ...(code && { medical_scheme_dependent_id: id + 100, medical_scheme_dependent_code: code }),
  };
}

/** Opens the account's screen on its details, and answers their read: by default, with the account as it is given. */
export function openAccount(account: Composite, stored = account): void {
  controller('App').init('Account', { account });
  answer('AccountFull', { account_full_res: [stored] });
}
