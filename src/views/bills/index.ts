export { BillItem } from './BillItem';
export { BillItemList } from './BillItemList';
export { BillItemNew } from './BillItemNew';
export { DentalChart } from './DentalChart';
export { DentalMetaNew } from './DentalMetaNew';
