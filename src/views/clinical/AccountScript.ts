/**
 * Provides a wrapper and one form step for a script's details.
 */
export const AccountScript = {
  wrapper: '<div id="accountscript-wrapper">%accountscript-content%</div>',
  content: '<div id="accountscript"><div id="accountscript-info" class="accountscript-form-step"></div></div>',
};
