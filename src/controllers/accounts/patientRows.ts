/** What both lists of search results show of a composite. */

import type { Composite } from '../../models/accounts/account';
import { locationOf, withoutLocation } from '../../models/accounts/reference';
import { listIcon, shownIf } from '../../utils';
import { main } from '../shell/main';
import { isAccountOrPatientInactive, referenceOf, viewedPatient } from './composite';
import { fullNameOf } from './people';

export type PickCallback = (error: null, account: Composite) => void;

/** The name of the account's location, if it is not the one that is chosen in the user bar. */
export function otherLocationOf(account: Composite): string | undefined {
  const id = locationOf(referenceOf(account));
  const isOther = id && main.location && id !== main.location;
  return isOther ? (account.account_location?.pos_location ?? id) : undefined;
}

export function patientRow(account: Composite, icon: string): object {
  const patient = viewedPatient(account);
  const inactive = isAccountOrPatientInactive(account);
  return {
    tmp_account_uuid: withoutLocation(referenceOf(account)),
    tmp_account_file_ref: account.account_account?.account_file_ref,
    tmp_account_dependent_full_name: fullNameOf(patient),
    tmp_person_id_number: patient?.person_id_number,
    tmp_medical_scheme: account.account_medical_scheme?.medical_scheme_admin,
    tmp_display_medical_scheme: shownIf(account.account_medical_scheme),
    tmp_display_inactive: shownIf(inactive),
    tmp_line_color: inactive ? 'color-dark-red' : '',
    tmp_svg_location: listIcon(icon),
  };
}
