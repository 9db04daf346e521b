/*
 * Holds the households that the demonstration data starts from, as plain tables without logic.
 * Each account belongs to one of two practices and lists its people. Bills and appointments point
 * to a person by first name alone, with neither practice nor account, and the employer details at
 * the end are keyed in the same way. Changing a first name here therefore means changing it in
 * those places too.
 */
import { DENTAL_PRACTICE, GENERAL_PRACTICE } from './practices';

/**
 * The order of the parts matters, since all five are strings and the compiler would not notice two
 * of them swapped. Of several first names, the other data uses just the first. The id number
 * begins with the birth date as two digits each for year, month and day, so the two must be
 * changed together; 15 at its start does not tell 2015 from 1915, but the full date does.
 */
type DemoPerson = [title: string, firstNames: string, lastName: string, idNumber: string, dob: string];

export interface DemoAccount {
  practiceId: number;
  /**
   * Unique only within a practice: 000101 occurs in both, so an account is identified by practice
   * and code together. It is a string because a number would lose the leading zeros.
   */
  code: string;
  /**
   * The name of a place, spelt alike on each account that shares it. The two practices have no
   * place in common here, and some accounts give none.
   */
  location?: string;
  /**
   * Set on three accounts only. Two of these share a surname but have separate references, S-014
   * and S-015.
   */
  fileRef?: string;
  /**
   * Left out means active. No bill or appointment of the demonstration data uses the one account
   * that sets it.
   */
  inactive?: boolean;
  /** The holder first. */
  people: DemoPerson[];
}

/** No first name occurs twice: the other demonstration data names its patients by them. */
export const demoAccounts: DemoAccount[] = [
  {
    practiceId: GENERAL_PRACTICE,
    code: '000101',
    location: 'Brooklyn Rooms',
    fileRef: 'N-007',
    people: [
      ['MR', 'Themba', 'Ndlovu', '7904125137089', '1979-04-12'],
      ['MRS', 'Nokuthula Grace', 'Ndlovu', '8208300174084', '1982-08-30'],
      ['MISS', 'Ayanda', 'Ndlovu', '1502170211084', '2015-02-17'],
    ],
  },
  {
    practiceId: GENERAL_PRACTICE,
    code: '000102',
    location: 'Brooklyn Rooms',
    people: [
      ['MRS', 'Annelie', 'Kruger', '5611030248081', '1956-11-03'],
      ['MR', 'Jacobus Petrus', 'Kruger', '5306215285087', '1953-06-21'],
    ],
  },
  {
    practiceId: GENERAL_PRACTICE,
    code: '000103',
    location: 'Mamelodi Clinic',
    people: [
      ['MS', 'Lerato', 'Mabena', '9101260322083', '1991-01-26'],
      ['MR', 'Kabelo', 'Mabena', '1909095359080', '2019-09-09'],
      ['MRS', 'Dorah', 'Mabena', '6205150692084', '1962-05-15'],
    ],
  },
  {
    practiceId: GENERAL_PRACTICE,
    code: '000104',
    people: [['MR', 'Imraan', 'Essop', '8707145396083', '1987-07-14']],
  },
  {
    practiceId: GENERAL_PRACTICE,
    code: '000105',
    location: 'Brooklyn Rooms',
    people: [['MS', 'Megan Claire', "O'Connor", '9503080433083', '1995-03-08']],
  },
  {
    practiceId: GENERAL_PRACTICE,
    code: '000106',
    location: 'Mamelodi Clinic',
    people: [['MR', 'Solomon', 'Mahlaba', '6412015470082', '1964-12-01']],
  },
  {
    practiceId: GENERAL_PRACTICE,
    code: '000107',
    inactive: true,
    people: [['MR', 'Gerhard', 'Nel', '7105195507082', '1971-05-19']],
  },
  {
    practiceId: GENERAL_PRACTICE,
    code: '000108',
    location: 'Moreleta Day Hospital',
    people: [['MRS', 'Kavitha', 'Pillay', '8410230544085', '1984-10-23']],
  },
  {
    practiceId: DENTAL_PRACTICE,
    code: '000101',
    location: 'Green Point Surgery',
    people: [['MS', 'Shireen', 'Daniels', '8902110581088', '1989-02-11']],
  },
  {
    practiceId: DENTAL_PRACTICE,
    code: '000102',
    people: [['MR', 'Luca', 'Ferreira', '7609275618081', '1976-09-27']],
  },
  {
    practiceId: GENERAL_PRACTICE,
    code: '000109',
    location: 'Brooklyn Rooms',
    fileRef: 'S-014',
    people: [
      ['MR', 'Mandla', 'Sithole', '7402095137080', '1974-02-09'],
      ['MRS', 'Zodwa', 'Sithole', '7706180174083', '1977-06-18'],
      ['MR', 'Sizwe', 'Sithole', '0410055211081', '2004-10-05'],
      ['MISS', 'Nandi', 'Sithole', '1203220248081', '2012-03-22'],
    ],
  },
  {
    practiceId: GENERAL_PRACTICE,
    code: '000110',
    location: 'Brooklyn Rooms',
    fileRef: 'S-015',
    people: [
      ['MR', 'Vusi', 'Sithole', '8611305285088', '1986-11-30'],
      ['MRS', 'Palesa Joy', 'Sithole', '8805070322080', '1988-05-07'],
      ['MISS', 'Lindiwe', 'Sithole', '1708140359081', '2017-08-14'],
      ['MR', 'Bandile', 'Sithole', '2101195396084', '2021-01-19'],
    ],
  },
  {
    practiceId: GENERAL_PRACTICE,
    code: '000111',
    location: 'Brooklyn Rooms',
    people: [
      ['MS', 'Thandeka', 'Sithole', '9209030433088', '1992-09-03'],
      ['MR', 'Lwazi', 'Sithole', '1612115470081', '2016-12-11'],
      ['MISS', 'Amahle', 'Sithole', '2004260507082', '2020-04-26'],
    ],
  },
  {
    practiceId: GENERAL_PRACTICE,
    code: '000112',
    location: 'Brooklyn Rooms',
    people: [
      ['MR', 'Ephraim', 'Sithole', '5107255544080', '1951-07-25'],
      ['MRS', 'Gladys', 'Sithole', '5501160581080', '1955-01-16'],
    ],
  },
  {
    practiceId: DENTAL_PRACTICE,
    code: '000103',
    location: 'Milnerton Rooms',
    people: [
      ['MR', 'Ruan', 'Visagie', '8303295618086', '1983-03-29'],
      ['MISS', 'Mia', 'Visagie', '1407020655086', '2014-07-02'],
    ],
  },
];

/** By the person's first name. */
export const demoEmployers = {
  Solomon: {
    employer_employer_name: 'Petrus Maree',
    employer_employee_number: 'E-20417',
    employer_company_name: 'Magalies Steel Works',
    employer_company_reg_number: '1998/014522/07',
    employer_claim_number: 'IOD-771204',
    employer_claim_injury_ref: 'Left hand, press line',
  },
};
