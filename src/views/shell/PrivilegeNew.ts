/**
 * A shell around an empty container, privilegenew-form, for the form.
 */
export const PrivilegeNew = {
  contentInput: '<div id="privilegenew"><div id="privilegenew-form"></div></div>',
};
