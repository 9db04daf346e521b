export { errorReports } from './errorReports';
export { usage } from './usage';
