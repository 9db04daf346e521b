import { inputFrame } from './contacts';

/**
 * Ties the shared add and retry frame to the EmailNew controller.
 */
export const EmailNew = inputFrame('EmailNew', '%stringz_emailnew_addemail%');
