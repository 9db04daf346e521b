/*
 * Supplies the seeded practices: two written out in full, which have users, and a row of smaller
 * ones derived from a compact table. Ids run on from the first kind to the second without a gap.
 * The derived ids, numbers, streets and phones come from a row's index, so they are the same at
 * each start as long as the rows keep their order.
 */
import { demoLogins } from './logins';

/** The ids of the two practices that have users. Demonstration data belongs to one of these. */
export const GENERAL_PRACTICE = 1;
/**
 * The small practices are numbered from the id after this one, so it has to remain the highest of
 * the fixed ids. A further fixed practice with id 3 would clash with the first small one.
 */
export const DENTAL_PRACTICE = 2;

/**
 * Each practice number is the login name of that practice's administrator, taken from demoLogins
 * so that the two cannot drift apart. The number also begins with the discipline code, '014' or
 * '054', so a new login name has to keep that prefix; the small practices follow the same pattern.
 */
export const demoPractices = [
  {
    practice_id: GENERAL_PRACTICE,
    practice_name: 'Jacaranda Family Practice',
    practice_number: demoLogins.admin,
    practice_hpcsa_number: 'MP0456123',
    practice_discipline_code: '014',
    practice_account_number: 'JAC001',
    practive_vat_number: '4120256789',
    practice_qtb_id: '100481',
    practice_doctor_initials: 'T',
    practice_doctor_first_name: 'Thandiwe',
    practice_doctor_last_name: 'Mokoena',
    address_line_1: '214 Jacaranda Avenue',
    address_line_2: 'Brooklyn',
    address_city: 'Pretoria',
    address_post_code: '0181',
    address_province: 'Gauteng',
    business_phone: '0125550142',
    cell_phone: '0825550142',
    email_address: 'reception@jacaranda.example',
  },
  {
    practice_id: DENTAL_PRACTICE,
    practice_name: 'Table Bay Dental Studio',
    practice_number: demoLogins.otherPractice,
    practice_hpcsa_number: 'DP0087412',
    practice_discipline_code: '054',
    practice_account_number: 'TAB001',
    practive_vat_number: '4870193345',
    practice_qtb_id: '100517',
    practice_doctor_initials: 'R',
    practice_doctor_first_name: 'Ravi',
    practice_doctor_last_name: 'Naidoo',
    address_line_1: '38 Harbour Road',
    address_line_2: 'Green Point',
    address_city: 'Cape Town',
    address_post_code: '8005',
    address_province: 'Western Cape',
    business_phone: '0215550177',
    cell_phone: '0835550177',
    email_address: 'smile@tablebaydental.example',
  },
];

/**
 * Codes are strings because leading zeros count, as in the post code '0002'. The region becomes
 * the address's province, and the dial code becomes the start of the business phone number.
 */
type Doctor = [
  firstName: string,
  lastName: string,
  discipline: string,
  city: string,
  postCode: string,
  region: string,
  dialCode: string,
];

/**
 * Append new rows at the end, for a row's index sets its id and numbers. Yusuf Patel, at index 2,
 * gets id 5, practice number 0543537 (3011 + 2 × 263) and DP0345235 (310457 + 2 × 17389). The 24
 * rows keep the practice number's counter at four digits; a row at index 27 would reach 10112 and
 * make it five. Surnames should differ too, since the e-mail address is built from the surname's
 * plain letters alone, "O'Reilly" giving "oreilly".
 */
const doctors: Doctor[] = [
  ['Sipho', 'Dlamini', '014', 'Durban', '4001', 'KwaZulu-Natal', '031'],
  ['Anneke', 'Botha', '014', 'Bloemfontein', '9301', 'Free State', '051'],
  ['Yusuf', 'Patel', '054', 'Lenasia', '1827', 'Gauteng', '011'],
  ['Nomsa', 'Khumalo', '032', 'Pietermaritzburg', '3201', 'KwaZulu-Natal', '033'],
  ['Johan', 'Pretorius', '028', 'Pretoria', '0002', 'Gauteng', '012'],
  ['Fatima', 'Adams', '014', 'Athlone', '7764', 'Western Cape', '021'],
  ['Lwazi', 'Mthembu', '072', 'Richards Bay', '3900', 'KwaZulu-Natal', '035'],
  ['Karen', "O'Reilly", '086', 'Gqeberha', '6001', 'Eastern Cape', '041'],
  ['Tshepo', 'Molefe', '014', 'Mahikeng', '2745', 'North West', '018'],
  ['Priya', 'Govender', '016', 'Umhlanga', '4319', 'KwaZulu-Natal', '031'],
  ['Hendrik', 'du Toit', '054', 'Stellenbosch', '7600', 'Western Cape', '021'],
  ['Rendani', 'Mudau', '014', 'Thohoyandou', '0950', 'Limpopo', '015'],
  ['Zanele', 'Nkosi', '014', 'Mbombela', '1200', 'Mpumalanga', '013'],
  ['David', 'Levin', '012', 'Sandton', '2196', 'Gauteng', '011'],
  ['Chantal', 'Jacobs', '070', 'Kimberley', '8301', 'Northern Cape', '053'],
  ['Lunga', 'Mbeki', '014', 'Mthatha', '5100', 'Eastern Cape', '047'],
  ['Marike', 'Venter', '072', 'Potchefstroom', '2531', 'North West', '018'],
  ['Kagiso', 'Sebola', '018', 'Polokwane', '0699', 'Limpopo', '015'],
  ['Ayesha', 'Ismail', '054', 'East London', '5201', 'Eastern Cape', '043'],
  ['Willem', 'Steyn', '014', 'Upington', '8801', 'Northern Cape', '054'],
  ['Palesa', 'Mofokeng', '014', 'Welkom', '9459', 'Free State', '057'],
  ['Grant', 'Williams', '010', 'George', '6529', 'Western Cape', '044'],
  ['Busisiwe', 'Mahlangu', '014', 'eMalahleni', '1035', 'Mpumalanga', '013'],
  ['Renée', 'le Roux', '084', 'Paarl', '7646', 'Western Cape', '021'],
];

/**
 * Used in rotation while the house number grows by 5 a row: index 0 is at 7 Church Street, and
 * index 5 returns to that street at number 32.
 */
const STREETS = ['Church Street', 'Main Road', 'Protea Avenue', 'Station Road', 'Market Street'];

/** Practices without users, for the doctor search and the screens that span the whole service. */
export const smallPractices = doctors.map(
  ([firstName, lastName, discipline, city, postCode, region, dialCode], index) => ({
    practice_id: DENTAL_PRACTICE + 1 + index,
    practice_name: `Dr ${firstName.charAt(0)} ${lastName}`,
    practice_number: `${discipline}${3011 + index * 263}`,
    practice_hpcsa_number: `${discipline === '054' ? 'DP' : 'MP'}0${310457 + index * 17389}`,
    practice_discipline_code: discipline,
    practice_doctor_initials: firstName.charAt(0),
    practice_doctor_first_name: firstName,
    practice_doctor_last_name: lastName,
    address_line_1: `${7 + index * 5} ${STREETS[index % STREETS.length]}`,
    address_city: city,
    address_post_code: postCode,
    address_province: region,
    business_phone: `${dialCode}555${1100 + index * 7}`,
    cell_phone: `072555${2100 + index * 11}`,
    email_address: `rooms@dr${lastName.toLowerCase().replace(/[^a-z]/g, '')}.example`,
  }),
);

/**
 * In the order of the table above, from 3 to 26 for its 24 rows.
 */
export const smallPracticeIds = smallPractices.map((practice) => practice.practice_id);
