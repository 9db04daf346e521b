export { paymentCapture } from './capture';
export { journals } from './journals';
export { paymentLog } from './paymentLog';
