export { attention } from './attention';
export { bulk } from './bulk';
export { claims } from './claims';
export { ediLog } from './ediLog';
export { pretendedSchemes } from './pretendedSchemes';
