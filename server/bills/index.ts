export { bills } from './bills';
export { drafts } from './drafts';
export { billTemplates } from './templates';
