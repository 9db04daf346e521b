/*
 * Passes seven practice columns to the shared admin list, which adds the search frame, the
 * headings and the striped rows. The placeholders mix capitals and lower case, as in %Bus_Number%
 * and %Cell_phone%, so keep their spelling in step with the data.
 */
import { adminList } from './adminList';

export const UserQovList = adminList('userqovlist', [
  { label: '%stringz_practice_practicenumber%', value: '%Practice_number%' },
  { label: '%stringz_practice_practicename%', value: '%Practice_name%', kind: 'main' },
  { label: '%stringz_employer_practicediscipline%', value: '%Discipline%' },
  { label: '%stringz_contact_work%', value: '%Bus_Number%' },
  { label: '%stringz_contact_cell%', value: '%Cell_phone%' },
  { label: '%stringz_email_address%', value: '%Email%' },
  { label: '%stringz_practice_region%', value: '%Region%' },
]);
