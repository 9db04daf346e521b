/*
 * Holds the card around a dependent's form. The form's foot with the update button is a template
 * of its own, and `wrapper` has only a mark for controls, so the card does not depend on that
 * button.
 */
import { button, form, formFoot, message } from '../core/parts';

export const AccountDependent = {
  wrapper: `
    <section id="accountdependent" class="card stack %tmp_scheme_class%">
      <h2>%stringz_account_accountdependents%</h2>
      ${form(
        'AccountDependent.handleDoUpdateAccountDependentUi',
        `<div id="accountdependent-patientedit"></div>
        ${message('accountdependent-patienteditvalidation')}
        %accountdependent-controls%`,
      )}
    </section>`,
  contentControlsUpdate: formFoot(
    'accountdependent-validation',
    button('%stringz_accountdependent_updateaccountdependent%', { tip: '%stringz_btn_update%' }),
  ),
};
