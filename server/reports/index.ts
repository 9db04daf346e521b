export { accountReports } from './accountReports';
export { ages } from './ages';
export { daySummary } from './daySummary';
export { month } from './month';
export { papers } from './papers';
export { actions } from './actions';
export { books } from './books';
export { userLog } from './userLog';
