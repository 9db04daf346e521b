export { accounts } from './accounts';
export { accountViews } from './accountViews';
export { documents } from './documents';
export { persons } from './persons';
