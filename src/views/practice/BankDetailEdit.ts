/**
 * Nested containers for editing bank details; the innermost is the slot.
 */
export const BankDetailEdit = {
  wrapper: '<div id="bankdetailedit-wrapper"><div id="bankdetailedit-content">%bankdetailedit-content%</div></div>',
  content: '<div id="bankdetailedit"><div id="bankdetailedit-contentmanage"></div></div>',
};
