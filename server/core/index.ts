export { errorReports } from './errorReports';
export { keptRecords } from './keptRecords';
export { usage } from './usage';
