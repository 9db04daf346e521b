import type { Data, Id } from '../../models';
import type { Values } from '../../models/fields';
import type { doctorContact } from '../../models/practice/records';
import { controller, isSameId } from '../../utils';
import type { SessionEmployer } from '../shell/Session';

/**
 * An attending doctor as the server lists one. Those that a table or select hands out carry the name that it shows, and
 * one who is no longer listed may carry the doctor that he was.
 */
export type DoctorContact = Values<typeof doctorContact> & { tmp_practice_name?: string; tmp_doctor?: Doctor };

/** The form in which a chosen doctor travels between screens. */
export type Doctor = Data<'Practice'>;

/** The logged-in practice's own doctor is known by the MP number. */
export function isOwnDoctor({ practice_contact_practice_hpcsa_number: mpNumber }: DoctorContact): boolean {
  return !!mpNumber && mpNumber === controller('Session').getEmployer()?.employer_practice_hpcsa_number;
}

/** The server may list its doctors in any order. Where none is wanted, the first is taken: the practice's own. */
export const ownFirst = (contacts: DoctorContact[]): DoctorContact[] =>
  contacts.toSorted((a, b) => Number(isOwnDoctor(b)) - Number(isOwnDoctor(a)));

/** The first of the wanted ones whom the practice still has; else its own, which is listed first. */
export function doctorAmong(listed: readonly Doctor[], ...wanted: (Id | undefined)[]): Doctor | undefined {
  const found = wanted.map((id) => listed.find(({ practice_id }) => isSameId(practice_id, id)));
  return found.find(Boolean) ?? listed[0];
}

export const upper = (text?: string) => (text ?? '').toUpperCase();

export function named(contact: DoctorContact): DoctorContact {
  const { practice_contact_doctor_first_name: firstName, practice_contact_doctor_last_name: lastName } = contact;
  return { ...contact, tmp_practice_name: `DR ${firstName ?? ''} ${lastName ?? ''}` };
}

/** For a select to show whom a bill or a report names. He converts back into what he was. */
export function contactOf(doctor: Doctor): DoctorContact {
  const { practice_name, practice_doctor_initials, practice_doctor_last_name } = doctor;
  return {
    practice_contact_id: doctor.practice_id,
    tmp_practice_name: practice_name || `DR ${practice_doctor_initials ?? ''} ${practice_doctor_last_name ?? ''}`,
    tmp_doctor: doctor,
  };
}

export function convertPracticeContactToPractice(contact: DoctorContact): Doctor {
  if (contact.tmp_doctor) return contact.tmp_doctor;
  const initial = upper(contact.practice_contact_doctor_first_name?.charAt(0));
  const lastName = upper(contact.practice_contact_doctor_last_name);
  return {
    practice_id: contact.practice_contact_id,
    practice_name: upper(contact.tmp_practice_name) || `DR ${initial} ${lastName}`,
    practice_number: contact.practice_contact_practice_number,
    practice_hpcsa_number: contact.practice_contact_practice_hpcsa_number,
    practice_active: 'Y',
    practice_doctor_title: 'DR',
    practice_doctor_initials: initial,
    practice_doctor_last_name: lastName,
  };
}

/** The doctor under the names with which printed reports head their pages. */
export function convertPracticeToEmployerPractice(doctor: Doctor): SessionEmployer {
  const initials = upper(doctor.practice_doctor_initials);
  const lastName = upper(doctor.practice_doctor_last_name);
  return {
    employer_practice_id: doctor.practice_id,
    employer_practice_name: upper(doctor.practice_name) || `DR ${initials} ${lastName}`,
    employer_practice_number: doctor.practice_number,
    employer_practice_hpcsa_number: doctor.practice_hpcsa_number,
    employer_practice_active: 'Y',
    employer_practice_doctor_title: 'DR',
    employer_practice_doctor_initials: initials,
    employer_practice_doctor_last_name: lastName,
  };
}
