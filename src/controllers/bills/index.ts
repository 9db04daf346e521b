export { BillNew } from './BillNew';
