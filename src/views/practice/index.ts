export { PracticeDetails } from './PracticeDetails';
