export { bankDetails } from './bankDetails';
export { doctorSearch } from './doctorSearch';
export { doctors } from './doctors';
export { locations } from './locations';
export { practices } from './practices';
export { practiceUsers } from './practiceUsers';
export { serviceLists } from './serviceLists';
export { usageReport } from './usageReport';
