export { schemeDependants } from './dependants';
export { familyChecks } from './familyChecks';
export { memberships } from './memberships';
export { schemes } from './schemes';
