export { sickNote as ReportBillSickNote } from './billPapers';
