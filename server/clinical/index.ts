export { healthRecords } from './healthRecords';
export { scripts } from './scripts';
