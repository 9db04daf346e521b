export { BulkResubmit } from './BulkResubmit';
export { BulkSubmit } from './BulkSubmit';
export { ClaimStatusTypeList } from './ClaimStatusTypeList';
export { Claims } from './Claims';
export { ResponseItemsList } from './ResponseItemsList';
