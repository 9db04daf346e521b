export { Modifier } from './Modifier';
