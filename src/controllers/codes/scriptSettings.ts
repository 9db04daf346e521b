/** The practice's price display settings, as a bill in capture needs them. */

import { type Callback, type Data, SESSION_PRACTICE } from '../../models';
import { controller, isFalse, isTrue, Store } from '../../utils';

export const showsSep = (setting?: Data<'ScriptSep'>): boolean => isTrue(setting?.script_sep_display);

/** Only the layout of search results hangs on it, so a failure is not reported. */
export function readScriptSep(cb: (setting?: Data<'ScriptSep'>) => void): void {
  const query = Store.PracticeScriptSep({ practice_script_sep_practice_id: SESSION_PRACTICE });
  controller('PracticeScriptSep').getPracticeScriptSep(query, (_error, answer) =>
    cb(answer?.practice_script_sep_result?.[0]),
  );
}

/**
 * Whether a bill's medicines and materials show at zero, by the scheme with that pricing number. Without a number they
 * do not.
 */
export function readScriptZero(medNumber: string | undefined, cb: Callback<boolean>): void {
  if (!medNumber) return cb(null, false);
  const query = Store.PracticeScriptZero({ practice_script_zero_scheme_med_number: medNumber });
  controller('PracticeScriptZero').getPracticeScriptZero(query, (error, answer) => {
    const scheme = answer?.practice_script_zero_scheme_script_zero?.findLast(
      (row) => String(row.medical_scheme_med_number) === String(medNumber),
    );
    // A server may send the flag as a text.
    cb(error, isFalse(scheme?.medical_scheme_script_zero?.script_zero_display));
  });
}
