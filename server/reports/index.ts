export { accountReports } from './accountReports';
export { actions } from './actions';
export { ages } from './ages';
export { books } from './books';
export { daySummary } from './daySummary';
export { month } from './month';
export { papers } from './papers';
export { userLog } from './userLog';
