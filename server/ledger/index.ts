export { ledger } from './tables';
