export { accountReports } from './accountReports';
export { daySummary } from './daySummary';
export { papers } from './papers';
