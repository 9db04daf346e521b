/*
 * Manages the doctors that a practice can choose from, whether attending, referring or assisting.
 * Reads and posts both start from contactsOf, which sees only the active contacts of the caller's
 * practice. A new doctor is validated by contactOf, then matched by addContact against those
 * already there, so that posting the same one again updates a contact instead of adding a row.
 * Answers mostly use the shape of a practice, which asPractice builds, with the contact's id as
 * the practice_id.
 */
import type { Data } from '../../src/models';
import { isSameName, requiredName } from '../frame/checks';
import { insert } from '../frame/database';
import { type Context, type Feature, onGet, onPost } from '../frame/feature';
import { Refusal } from '../frame/http';
import { deactivate } from '../frame/shortLists';
import { demoColleagues, practiceOf } from '../seed/doctorRegister';
import { ownPractice, practices } from './practices';

/**
 * The seed's query writes this same value as a literal, so the two must change together.
 */
const ATTENDING = 'attending';

/**
 * A row as contactsOf selects it. The practice it belongs to and the active flag are left out,
 * since the query has already filtered on both.
 */
interface Contact {
  practice_contact_id: number;
  practice_contact_type: string | null;
  practice_contact_doctor_first_name: string;
  practice_contact_doctor_last_name: string;
  practice_contact_practice_number: string;
  practice_contact_practice_hpcsa_number: string;
}

export const doctors: Feature = {
  needs: [practices],
  tables: [
    // The type is 'attending', or null for a referring or assisting doctor.
    `CREATE TABLE doctor_contacts (
      practice_contact_id INTEGER PRIMARY KEY,
      practice_id INTEGER NOT NULL REFERENCES practices,
      practice_contact_type TEXT,
      practice_contact_doctor_first_name TEXT NOT NULL,
      practice_contact_doctor_last_name TEXT NOT NULL,
      practice_contact_practice_number TEXT NOT NULL,
      practice_contact_practice_hpcsa_number TEXT NOT NULL,
      practice_contact_active INTEGER NOT NULL DEFAULT 1
    ) STRICT`,
  ],
  seed(db) {
    // Raw mode returns arrays instead of objects. Their column order must stay that of the
    // demoColleagues entries, because the loop below unpacks both by position.
    const ownDoctors = db
      .prepare<[], (typeof demoColleagues)[number]>(
        `SELECT practice_id, 'attending', practice_doctor_first_name, practice_doctor_last_name,
        practice_number, practice_hpcsa_number FROM practices ORDER BY practice_id`,
      )
      .raw()
      .all();
    // Own doctors go in first and so get the lowest ids.
    for (const [practice_id, type, firstName, lastName, number, mpNumber] of [...ownDoctors, ...demoColleagues]) {
      insert(db, 'doctor_contacts', {
        practice_id,
        practice_contact_type: type,
        practice_contact_doctor_first_name: firstName,
        practice_contact_doctor_last_name: lastName,
        practice_contact_practice_number: number,
        practice_contact_practice_hpcsa_number: mpNumber,
      });
    }
  },
  handlers: [
    onGet('PracticeContact', 'dashboard', ({ practice_contact_type: type }, context) => {
      // The two answers differ in shape: a type gives the contact records themselves, while no
      // type, or an empty one, gives every contact as a practice.
      const contacts = contactsOf(context);
      const ofType = contacts.filter((contact) => contact.practice_contact_type === type);
      return { practice_contact_result: type ? ofType : contacts.map(asPractice) };
    }),

    onPost('PracticeContact', 'dashboard', ({ practice_contact_id: id, practice_contact_active: active }, context) => {
      const contact = contactsOf(context).find(({ practice_contact_id }) => practice_contact_id === id);
      // Not left to the update, which would take "01" for the id 1 and so get past the check below.
      if (!contact) throw new Refusal(404, 'The practice has no such doctor.');
      // The number decides, not the id, so any contact that carries the practice's own number is
      // kept.
      if (contact.practice_contact_practice_number === ownPractice(context).practice_number) {
        throw new Refusal(422, "A doctor with the practice's own number cannot be removed.");
      }
      deactivate({ table: 'doctor_contacts', prefix: 'practice_contact', noun: 'doctor' }, { id, active }, context);
    }),

    onPost('PracticeContactNew', 'dashboard', (record, context) => {
      // An empty type is stored as null, the mark of a referring or assisting doctor.
      const type = record.practice_contact_new_type || null;
      if (type && type !== ATTENDING) throw new Refusal(422, 'There is no such type of contact.');
      // With neither field posted, the empty object fails the number check in contactOf and is
      // refused with 422.
      const doctor = record.practice_contact_new_practice_new ?? record.practice_contact_new_practice ?? {};
      const contact = addContact({ ...contactOf(doctor), practice_contact_type: type }, context);
      return { practice_contact_new_practice: asPractice(contact) };
    }),
  ],
};

/**
 * Because removed contacts are left out, a doctor who was removed and is added again gets a new
 * row.
 */
function contactsOf({ db, practiceId }: Context): Contact[] {
  return db
    .prepare<[number], Contact>(
      `SELECT practice_contact_id, practice_contact_type, practice_contact_doctor_first_name,
        practice_contact_doctor_last_name, practice_contact_practice_number, practice_contact_practice_hpcsa_number
      FROM doctor_contacts WHERE practice_id = ? AND practice_contact_active`,
    )
    .all(practiceId);
}

function contactOf(doctor: Data<'Practice'>) {
  const number = doctor.practice_number?.trim() ?? '';
  // Leading zeros are accepted and kept: '0012345' is stored as typed, and addContact evens out
  // the difference when it compares.
  if (!/^\d{1,7}$/.test(number)) throw new Refusal(422, 'A practice number is made of seven digits at most.');
  // Initials stand in for a missing first name; if both are missing, requiredName refuses the
  // doctor.
  const firstName = doctor.practice_doctor_first_name || doctor.practice_doctor_initials;
  return {
    practice_contact_doctor_first_name: requiredName(firstName, "The doctor's first name"),
    practice_contact_doctor_last_name: requiredName(doctor.practice_doctor_last_name, "The doctor's surname"),
    practice_contact_practice_number: number,
    practice_contact_practice_hpcsa_number: requiredName(doctor.practice_hpcsa_number, "The doctor's MP number"),
  };
}

/** A doctor who is a contact already stays one contact, and becomes attending if added as that. */
function addContact(contact: Omit<Contact, 'practice_contact_id'>, context: Context): Contact {
  const { db, practiceId } = context;
  // Both numbers have to agree. Practice numbers are compared by value, so '0012345' and '12345'
  // are both 12345 and count as one.
  const known = contactsOf(context).find(
    (other) =>
      Number(other.practice_contact_practice_number) === Number(contact.practice_contact_practice_number) &&
      isSameName(other.practice_contact_practice_hpcsa_number, contact.practice_contact_practice_hpcsa_number),
  );
  if (!known) {
    return { ...contact, practice_contact_id: insert(db, 'doctor_contacts', { practice_id: practiceId, ...contact }) };
  }
  // Only the surname is compared, so a first name in one post and initials in the next still mean
  // the same doctor. The stored names stay as they are.
  if (!isSameName(known.practice_contact_doctor_last_name, contact.practice_contact_doctor_last_name)) {
    throw new Refusal(409, `These numbers belong to ${asPractice(known).practice_name}.`);
  }
  // Coalesce keeps the stored type when the new one is null. Adding can thus make a doctor
  // attending but cannot undo it.
  db.prepare(
    'UPDATE doctor_contacts SET practice_contact_type = coalesce(?, practice_contact_type) WHERE practice_contact_id = ?',
  ).run(contact.practice_contact_type, known.practice_contact_id);
  // Read before the update, so its type may be out of date; the caller's answer is built by
  // asPractice, which doesn't use the type.
  return known;
}

/**
 * The id is set after the spread so that it overrides any that practiceOf gives. Clients post it
 * back to remove the contact.
 */
function asPractice(contact: Contact): Data<'Practice'> {
  return {
    ...practiceOf(
      contact.practice_contact_doctor_first_name,
      contact.practice_contact_doctor_last_name,
      contact.practice_contact_practice_number,
      contact.practice_contact_practice_hpcsa_number,
    ),
    practice_id: contact.practice_contact_id,
  };
}
