import type { Data } from '../../models';
import type { Values } from '../../models/fields';
import type { doctorContact } from '../../models/practice/records';
import { controller } from '../../utils';

/** An attending doctor as the server lists one. Those that a table or select hands out carry the name that it shows. */
export type DoctorContact = Values<typeof doctorContact> & { tmp_practice_name?: string };

/** The form in which a chosen doctor travels between screens. */
export type Doctor = Data<'Practice'>;

/** The logged-in practice's own doctor is known by the MP number. */
export function isOwnDoctor({ practice_contact_practice_hpcsa_number: mpNumber }: DoctorContact): boolean {
  return !!mpNumber && mpNumber === controller('Session').getEmployer()?.employer_practice_hpcsa_number;
}
