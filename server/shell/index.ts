export { employee } from './employee';
export { login } from './login';
export { outbox } from './outbox';
export { passwordChange } from './passwordChange';
export { privileges } from './privileges';
export { sessions } from './sessions';
export { users } from './users';
