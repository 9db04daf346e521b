export { memberships } from './memberships';
export { schemes } from './schemes';
