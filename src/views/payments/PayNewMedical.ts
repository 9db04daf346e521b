/**
 * A slot for the medical scheme, with the administrator's slot nested inside.
 */
export const PayNewMedical = {
  contentInputPlain: '<div id="paynewmedical-medicalscheme"><div id="medicalscheme-admin"></div></div>',
};
