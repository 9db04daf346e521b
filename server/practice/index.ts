export { bankDetails } from './bankDetails';
export { doctors } from './doctors';
export { locations } from './locations';
export { practices } from './practices';
export { practiceUsers } from './practiceUsers';
