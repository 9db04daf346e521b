/**
 * Two empty slots, one for an account and one for a patient.
 */
export const PayNewAccount = {
  contentInputPlain: '<div id="paynewaccount-edinew"></div><div id="paynewaccount-patientnew"></div>',
};
