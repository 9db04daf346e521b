export { diagnoses } from './diagnoses';
export { procedures } from './procedures';
export { products } from './products';
