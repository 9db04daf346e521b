export * as utils from './all';

// What nearly every controller needs, under its short name.
export * from './answers';
export * from './Draw';
export { keepsTyped, noteOpenForms } from './forms/keptForms';
export { readDecimal } from './money/typed';
export * from './registry';
export { Store } from './Store';
export { wording } from './Stringz';
export { noteAct, staysAsTyped } from './userActs';
export { bound, boundRows, escapeText, getDataFromUi, shownIf, stripe } from './Viewmodel';
export * from './values';
export * from './workingCopy';
