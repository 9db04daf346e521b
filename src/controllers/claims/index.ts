export { BulkResubmit } from './BulkResubmit';
export { BulkSubmit } from './BulkSubmit';
export { ClaimStatusTypeList } from './ClaimStatusTypeList';
export { EraHideNew } from './EraHideNew';
export { ResponseItemsList } from './ResponseItemsList';
