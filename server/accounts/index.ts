export { accounts } from './accounts';
export { accountViews } from './accountViews';
export { contacts } from './contacts';
export { documents } from './documents';
export { employers } from './employers';
export { persons } from './persons';
