export { attention } from './attention';
export { bulk } from './bulk';
export { claims } from './claims';
export { ediLog } from './ediLog';
export { pretendedSchemes } from './pretendedSchemes';
export { responsePending } from './responsePending';
export { tracker } from './tracker';
