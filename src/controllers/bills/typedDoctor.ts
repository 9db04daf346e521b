import { getDataFromUi, utils } from '../../utils';

/** Reads a doctor who was typed in by hand into the record. Nothing when a check fails. */
export function readTypedDoctor<R extends object>(
  form: Element,
  message: Element | null,
  record: R,
  [practiceNumber, surname]: [keyof R & string, keyof R & string],
): R | undefined {
  const { validation } = utils;
  const doctor = getDataFromUi(form, record);
  const passes = validation.passesChecks(form, message, [
    validation.requiredCheck(doctor, [practiceNumber, surname]),
    {
      fails: () => validation.isAnythingNotPracticeNumber(doctor, [practiceNumber]),
      fields: [practiceNumber],
      key: '%stringz_validation_invalidpracticenumber%',
    },
  ]);
  return passes ? doctor : undefined;
}
