import { button, facts, goBackButton } from '../core/parts';

const proceed = (operation: string) =>
  button('%stringz_app_proceed%', { tip: '%stringz_btn_proceed%', click: `FamilyCheckNew.${operation}` });

const dialog = (heading: string, content: string, controls: string) =>
  `<div class="notice"><h2>${heading}</h2>${content}<div class="controls">${controls}</div></div>`;

export const FamilyCheckNew = {
  wrapper:
    '<div id="familychecknew"><div id="familychecknew-controls" class="controls">%familychecknew-content%</div></div>',
  contentControls: button('%stringz_privilege_familycheckdo%', {
    tip: '%stringz_btn_check%',
    click: 'FamilyCheckNew.handleDoFamilyCheckNewUiConfirm',
  }),
  contentConfirm: dialog(
    '%stringz_validation_areyousure%',
    '<p>%stringz_familycheck_youwanttosubmit%</p>',
    proceed('handleDoFamilyCheckNewUi') + goBackButton(),
  ),
  contentResult: dialog(
    '%stringz_familycheck_title%',
    `${facts([
      ['%stringz_report_result%', '%tmp_claim_result% %tmp_claim_warning%'],
      ['%stringz_report_dependentsfound%', '%tmp_dependents_found%'],
    ])}`,
    proceed('handleDoProcessDependents') + goBackButton('FamilyCheckNew.handleGoBack'),
  ),
  contentResultPending: dialog(
    '%stringz_app_responsepending%',
    '<p>%tmp_notice%</p>',
    goBackButton('FamilyCheckNew.handleGoBack'),
  ),
};
