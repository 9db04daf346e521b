import { inputFrame } from './contacts';

/**
 * Ties the shared add and retry frame to the PhoneNew controller.
 */
export const PhoneNew = inputFrame('PhoneNew', '%stringz_phonenew_addphone%');
