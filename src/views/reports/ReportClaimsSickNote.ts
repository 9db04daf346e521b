export { sickNote as ReportClaimsSickNote } from './billPapers';
