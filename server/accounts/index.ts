export { documents } from './documents';
export { persons } from './persons';
