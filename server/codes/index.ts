export { diagnoses } from './diagnoses';
export { procedures } from './procedures';
export { products } from './products';
export { scriptSettings } from './scriptSettings';
export { tariffAdjustments } from './tariffAdjustments';
