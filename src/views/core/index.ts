export { Error } from './Error';
export { List } from './List';
export { Validation } from './Validation';
