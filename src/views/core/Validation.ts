/*
 * Provides the dialogs for a problem or a question, and the asterisks that mark required fields.
 * The dialogs share one frame and differ only in their buttons.
 */
import { button, goBackButton } from './parts';

/**
 * The ids are fixed, so only one such dialog should be on the page at a time.
 */
const dialog = (heading: string, controls: string) => `
  <div id="validation" class="notice">
    <h2>${heading}</h2>
    <p>%tmp_validation_error%</p>
    <div id="validation-controls" class="controls">${controls}</div>
  </div>`;

/**
 * The click is a placeholder, so whoever shows the dialog must supply the function to proceed
 * with.
 */
const proceed = button('%stringz_app_proceed%', { tip: '%stringz_btn_proceed%', click: '%function%' });

/**
 * `contentSureNeg` is for questions where declining needs its own action, given as function-neg;
 * the other two use the plain Go Back.
 */
export const Validation = {
  content: dialog('%stringz_validation_thereisaproblem%', goBackButton()),
  contentSure: dialog('%stringz_validation_areyousure%', proceed + goBackButton()),
  contentSureNeg: dialog('%stringz_validation_areyousure%', proceed + goBackButton('%function-neg%')),
  required: '<span class="color-dark-red astrix">*</span>',
  requiredSelect: '<span class="color-dark-red float-right astrix-select astrix">*</span>',
};
