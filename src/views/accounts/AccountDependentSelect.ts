/**
 * Gives an empty host div whose id is filled in per use.
 */
export const AccountDependentSelect = {
  wrapperSelect: '<div id="%id%"></div>',
};
