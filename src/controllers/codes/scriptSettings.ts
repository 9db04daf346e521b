/** The practice's price display settings, as a bill in capture needs them. A setting that cannot be read is off. */

import { type Data, SESSION_PRACTICE } from '../../models';
import { controller, isFalse, isTrue, orReport, Store } from '../../utils';

/** The bill's medicines and materials show at zero. A server may send the flag as a text. */
export const isScriptZero = (setting?: Data<'ScriptZero'>): boolean => isFalse(setting?.script_zero_display);

export const showsSep = (setting?: Data<'ScriptSep'>): boolean => isTrue(setting?.script_sep_display);

/** Only the layout of search results hangs on it, so a failure is not reported. */
export function readScriptSep(cb: (setting?: Data<'ScriptSep'>) => void): void {
  const query = Store.PracticeScriptSep({ practice_script_sep_practice_id: SESSION_PRACTICE });
  controller('PracticeScriptSep').getPracticeScriptSep(query, (_error, answer) =>
    cb(answer?.practice_script_sep_result?.[0]),
  );
}

/** The setting of the scheme with that pricing number. Without a number it answers at once. */
export function readScriptZero(medNumber: string | undefined, cb: (setting?: Data<'ScriptZero'>) => void): void {
  if (!medNumber) return cb();
  const settingIn = (answer: Data<'PracticeScriptZero'> | null) =>
    answer?.practice_script_zero_scheme_script_zero?.findLast(
      (row) => String(row.medical_scheme_med_number) === String(medNumber),
    )?.medical_scheme_script_zero;
  controller('PracticeScriptZero').getPracticeScriptZero(
    Store.PracticeScriptZero({ practice_script_zero_scheme_med_number: medNumber }),
    orReport(
      (answer) => cb(settingIn(answer)),
      () => cb(),
    ),
  );
}
