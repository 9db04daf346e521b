export { schemeDependants } from './dependants';
export { memberships } from './memberships';
export { schemes } from './schemes';
