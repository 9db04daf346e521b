export { Error } from './Error';
export { Print } from './Print';
