export { bills } from './bills';
export { drafts } from './drafts';
