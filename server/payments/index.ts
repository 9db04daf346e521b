export { journals } from './journals';
export { paymentLog } from './paymentLog';
