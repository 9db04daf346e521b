export { Error } from './Error';
export { List } from './List';
export { Print } from './Print';
export { Validation } from './Validation';
