export { DashboardReport } from './DashboardReport';
export { Report } from './Report';
export { ReportSearch } from './ReportSearch';
