export { BillNew } from './BillNew';
export { BillTemplateEdit } from './BillTemplateEdit';
export { BillTemplateNew } from './BillTemplateNew';
export { BillTemplatePrice } from './BillTemplatePrice';
