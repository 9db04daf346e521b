export { journals } from './journals';
export { paymentLog } from './paymentLog';
export { paymentCapture } from './capture';
