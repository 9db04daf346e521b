export { Person } from './Person';
export { PersonNew } from './PersonNew';
