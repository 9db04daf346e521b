/*
 * Opens a dialog for typing in a doctor, checks the input and sends it as a new contact.
 * `handleSetView` keeps the contact type in the cache, since the form has no input for it, and the
 * save handler reads it from there. The caller's callback is handed over on opening and is
 * answered through `whenStored`, once the request has ended.
 */
import type { Callback, Data } from '../../models';
import { find } from '../../toolkit';
import { fill, getDataFromUi, Store, utils, wrapped } from '../../utils';
import { views } from '../../views';
import { AddDialog } from '../core/panes';
import type { Doctor } from './doctors';

const FIELDS = [
  'practice_doctor_first_name',
  'practice_doctor_last_name',
  'practice_number',
  'practice_hpcsa_number',
] as const;
const NUMBER = ['practice_number'] as const;
const MAX_NUMBER_LENGTH = 7;

/**
 * The number is turned into text before its length is taken, so leading zeros count when it was
 * read as text: 0012345 has seven characters and passes, 00123456 has eight and is refused.
 */
function passesChecks(form: HTMLElement, doctor: Doctor): boolean {
  const { validation } = utils;
  return validation.passesChecks(form, find(form, '#practicecontactnew-validation'), [
    validation.requiredCheck(doctor, FIELDS),
    validation.numberCheck(doctor, NUMBER),
    {
      fails: () => !validation.isValidNumber(String(doctor.practice_number)),
      fields: NUMBER,
      key: '%stringz_validation_numberrequired%',
    },
    {
      fails: () => String(doctor.practice_number).length > MAX_NUMBER_LENGTH,
      fields: NUMBER,
      key: '%stringz_validation_incorrectpracticenumber%',
    },
  ]);
}

/** The form in which a doctor is typed in and becomes a contact of the practice. */
export class PracticeContactNew extends AddDialog<Doctor> {
  cache: { type?: string } = {};

  /** `cb` gets the doctor as typed, without an id; or the failure, once it is on the error console. */
  handleSetView(
    { practiceContactNew }: { practiceContactNew?: Data<'PracticeContactNew'> },
    cb: Callback<Doctor>,
  ): void {
    this.cache.type = practiceContactNew?.practice_contact_new_type;
    // The inputs come from the form of the practice views, placed in the slot of this dialog.
    const content = fill(views.PracticeContactNew.content, { 'practicecontactnew-form': views.Practice.form });
    this.open(wrapped(views.PracticeContactNew, content), Store.Practice(), cb);
  }

  handleDoSavePracticeContactUi(form: HTMLElement): void {
    const doctor = Store.sterilize('Practice', getDataFromUi(form, Store.Practice()));
    if (!passesChecks(form, doctor)) return;
    // This copy is for the callback. The name and the initial, such as "Jo Tau" and "J", are
    // derived for display and are not part of the request, which carries `doctor`.
    const typed = {
      ...doctor,
      practice_name: `${doctor.practice_doctor_first_name} ${doctor.practice_doctor_last_name}`,
      practice_doctor_initials: doctor.practice_doctor_first_name?.charAt(0),
    };
    this.setPracticeContactNew(
      Store.PracticeContactNew({
        practice_contact_new_type: this.cache.type,
        practice_contact_new_practice_new: doctor,
      }),
      this.whenStored(() => typed, { tellFailure: true }),
    );
  }
}
