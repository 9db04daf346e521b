export { diagnoses } from './diagnoses';
export { procedures } from './procedures';
export { products } from './products';
export { scriptSettings } from './scriptSettings';
export { specialCodes } from './specialCodes';
export { tariffAdjustments } from './tariffAdjustments';
