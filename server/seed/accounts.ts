import { DENTAL_PRACTICE, GENERAL_PRACTICE } from './practices';

export type DemoPerson = [title: string, firstNames: string, lastName: string, idNumber: string, dob: string];

export interface DemoAccount {
  practiceId: number;
  code: string;
  location?: string;
  inactive?: boolean;
  /** The holder first. */
  people: DemoPerson[];
}

export const demoAccounts: DemoAccount[] = [
  {
    practiceId: GENERAL_PRACTICE,
    code: '000101',
    location: 'Brooklyn Rooms',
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
];
