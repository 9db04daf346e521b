import * as arrays from './Arrays';
import * as cache from './Cache';
import * as calculate from './Calculate';
import * as colors from './Colors';
import * as datetime from './Datetime';
import * as error from './Error';
import * as file from './File';
import * as obj from './Obj';
import * as print from './Print';
import * as sort from './Sort';
import { Store } from './Store';
import * as stringz from './Stringz';
import * as url from './Url';
import * as uuid from './Uuid';
import * as validation from './Validation';
import * as viewmodel from './Viewmodel';

export const utils = Object.freeze({
  store: Store,
  error,
  stringz,
  viewmodel,
  validation,
  datetime,
  calculate,
  sort,
  colors,
  print,
  file,
  arrays,
  cache,
  obj,
  url,
  uuid,
});

// What nearly every controller needs, under its short name.
export * from './answers';
export * from './Draw';
export { keepsTyped, noteOpenForms } from './forms/keptForms';
export { readDecimal } from './money/typed';
export * from './registry';
export { wording } from './Stringz';
export { bindDataToListUi, bindDataToUi, copyOf, escapeText, getDataFromUi, shownIf, stripe } from './Viewmodel';
export * from './values';
export * from './workingCopy';
export { Store };
