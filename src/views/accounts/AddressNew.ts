import { inputFrame } from './contacts';

/**
 * Ties the shared add and retry frame to the AddressNew controller's handlers.
 */
export const AddressNew = inputFrame('AddressNew', '%stringz_addressnew_addaddress%');
