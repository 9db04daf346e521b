import { expect, test } from 'vitest';
import { host, storeSession, texts } from '../../test/page';
import { controller } from '../../utils';

test('the panel leaves empty what the practice lacks', () => {
  storeSession({ employer_practice: { practice_name: '<i>A & B</i>', practice_number: '0140001' } });
  controller('Employer').handleSetView({ el: host() });
  expect(texts('h2, dd, li')).toEqual(['<i>A & B</i>', '0140001', '', '', '', '']);
});

const header = (name: string, number: string, hpcsa: string) => ({
  employer_id: 1,
  employer_practice_name: name,
  employer_practice_number: number,
  employer_practice_hpcsa_number: hpcsa,
});

test.each([
  [{ practice_name: 'Oak Rooms', practice_number: '7', practice_hpcsa_number: 'mp7' }, header('Oak Rooms', '7', 'mp7')],
  [
    {
      practice_name: '',
      practice_contact_doctor_first_name: 'Renée',
      practice_contact_doctor_last_name: 'le Roux',
      practice_contact_practice_number: '8',
      practice_contact_practice_hpcsa_number: 'mp8',
    },
    header('DR RENÉE LE ROUX', '8', 'MP8'),
  ],
  [{ practice_contact_doctor_last_name: 'Dube' }, header('DR DUBE', '', '')],
  ['' as const, header('Own', '1', 'MP1')],
])('the header for the doctor %o', (doctor, expected) => {
  const employer = header('Own', '1', 'MP1');
  expect(controller('Employer').handleConvertContactToEmployer(doctor, employer)).toBe(employer);
  expect(employer).toEqual(expected);
});
