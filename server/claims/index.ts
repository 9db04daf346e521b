export { attention } from './attention';
export { claims } from './claims';
export { ediLog } from './ediLog';
export { pretendedSchemes } from './pretendedSchemes';
