/*
 * Merges three sources into one sorted register: the seeded practices, the colleagues, and doctors
 * made by crossing the name groups. Each passes through practiceOf, which gives them one shape
 * without an id. It is all computed when the module loads, and the made-up numbers depend on a
 * doctor's position alone, so reordering a group renumbers the doctors after it.
 */
import type { Data } from '../../src/models';
import { DENTAL_PRACTICE, demoPractices, GENERAL_PRACTICE, smallPractices } from './practices';

/** The doctors with whom the two demonstration practices work: practice, contact type, names and numbers. */
export const demoColleagues = [
  [GENERAL_PRACTICE, 'attending', 'Pieter', 'van der Merwe', '0148821', 'MP0512377'],
  [GENERAL_PRACTICE, 'attending', 'Aisha', 'Moosa', '0149034', 'MP0634590'],
  [GENERAL_PRACTICE, null, 'Bongani', 'Sithole', '0420718', 'MP0398264'],
  [GENERAL_PRACTICE, null, 'Helen', 'Fourie', '0181562', 'MP0287741'],
  [DENTAL_PRACTICE, 'attending', 'Lerato', 'Maseko', '0549910', 'DP0102658'],
  [DENTAL_PRACTICE, null, 'Michael', 'Abrahams', '0620347', 'DP0069125'],
] as const;

/** Every first name of a group goes with every surname of it. */
const nameGroups = [
  ['Andile Nandi Themba Zodwa Mandla', 'Zulu, Ndlovu, Ngcobo, Dlamini, Mkhize, Cele, Xaba'],
  ['Karabo Lesedi Thabo Refilwe', 'Mokoena, Modise, Tau, Motsepe, Radebe, Malatji'],
  ['Elna Gerhard Liezl Francois Riaan', 'van Wyk, Coetzee, Nel, Joubert, de Villiers, Botha, Swanepoel'],
  ['Anil Kavitha Suresh Deshni', 'Naidoo, Pillay, Reddy, Singh, Moodley'],
  ['Imraan Nadia Zaheer Shireen', 'Khan, Davids, Hendricks, Essop, Cassim'],
  ['Claire Andrew Megan Stuart', 'Smith, Taylor, Campbell, Cohen, Harris, Ferreira'],
] as const;

/**
 * Dealt out in turn to the made-up doctors. '014' stands here three times in eleven, which makes
 * it the commonest.
 */
const DISCIPLINES = ['014', '018', '014', '042', '054', '010', '014', '016', '028', '032', '038'];

export function practiceOf(firstName: string, lastName: string, number: string, mpNumber: string): Data<'Practice'> {
  return {
    practice_name: `Dr ${firstName} ${lastName}`,
    practice_number: number,
    practice_hpcsa_number: mpNumber,
    practice_active: 'Y',
    practice_doctor_title: 'DR',
    practice_doctor_initials: firstName.charAt(0),
    practice_doctor_first_name: firstName,
    practice_doctor_last_name: lastName,
  };
}

/**
 * Surnames are split on a comma and a space because some, such as "van Wyk", hold a space
 * themselves. The first name changes fastest: Andile Zulu has index 0, Nandi Zulu 1 and Andile
 * Ndlovu 5.
 */
const otherDoctors = nameGroups
  .flatMap(([firstNames, lastNames]) =>
    lastNames.split(', ').flatMap((lastName) => firstNames.split(' ').map((firstName) => ({ firstName, lastName }))),
  )
  .map(({ firstName, lastName }, index) => {
    const discipline = DISCIPLINES[index % DISCIPLINES.length];
    // Index 4 draws '054', so its number is DP0726397 (720113 + 4 × 1571), and its practice number
    // is 0541221 (1009 + 4 × 53). The groups make 158 doctors, whose last index still keeps the
    // counters at six and four digits.
    const mpNumber = `${discipline === '054' ? 'DP' : 'MP'}0${720113 + index * 1571}`;
    return practiceOf(firstName, lastName, `${discipline}${1009 + index * 53}`, mpNumber);
  });

/** Every doctor, by surname. None has a `practice_id`, for the picker would take it for the id of a contact. */
export const doctorRegister = [
  ...[...demoPractices, ...smallPractices].map((practice) =>
    practiceOf(
      practice.practice_doctor_first_name,
      practice.practice_doctor_last_name,
      practice.practice_number,
      practice.practice_hpcsa_number,
    ),
  ),
  ...demoColleagues.map(([, , firstName, lastName, number, mpNumber]) =>
    practiceOf(firstName, lastName, number, mpNumber),
  ),
  ...otherDoctors,
].sort((a, b) => sortKey(a).localeCompare(sortKey(b), 'en'));

/**
 * The first name settles the order among doctors who share a surname. This must stay a function
 * declaration: the sort above calls it while the module loads, before a const down here would have
 * its value.
 */
function sortKey(doctor: Data<'Practice'>): string {
  return `${doctor.practice_doctor_last_name} ${doctor.practice_doctor_first_name}`;
}
