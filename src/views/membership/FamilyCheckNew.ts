/*
 * Holds the steps of a new family check. The first button leads to a confirmation, whose own
 * button calls `handleDoFamilyCheckNewUi`; after that there is one template for a result and one
 * for a response that is still pending. From the result the user goes on to the dependants or
 * back, from the pending notice only back, and both ways back use `handleGoBack`.
 */
import { confirmation, outcome, result } from '../core/dialogs';
import { button, facts, goBackButton } from '../core/parts';

export const FamilyCheckNew = {
  wrapper:
    '<div id="familychecknew"><div id="familychecknew-controls" class="controls">%familychecknew-content%</div></div>',
  contentControls: button('%stringz_privilege_familycheckdo%', {
    tip: '%stringz_btn_check%',
    click: 'FamilyCheckNew.handleDoFamilyCheckNewUiConfirm',
  }),
  contentConfirm: confirmation({
    message: '%stringz_familycheck_youwanttosubmit%',
    caption: '%stringz_app_proceed%',
    tip: '%stringz_btn_proceed%',
    click: 'FamilyCheckNew.handleDoFamilyCheckNewUi',
  }),
  contentResult: result(
    '%stringz_familycheck_title%',
    facts([
      ['%stringz_report_result%', '%tmp_claim_result% %tmp_claim_warning%'],
      ['%stringz_report_dependentsfound%', '%tmp_dependents_found%'],
    ]),
    [
      button('%stringz_app_proceed%', {
        tip: '%stringz_btn_proceed%',
        click: 'FamilyCheckNew.handleDoProcessDependents',
      }),
      goBackButton('FamilyCheckNew.handleGoBack'),
    ],
  ),
  contentResultPending: outcome('%stringz_app_responsepending%', '%tmp_notice%', 'FamilyCheckNew.handleGoBack'),
};
