export { demoBooks } from './demoBooks';
export { drafts } from './drafts';
export { storedBills } from './storedBills';
export { submission } from './submission';
export { billTemplates } from './templates';
