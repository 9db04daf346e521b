export { employee } from './employee';
export { login } from './login';
export { privileges } from './privileges';
export { sessions } from './sessions';
export { users } from './users';
