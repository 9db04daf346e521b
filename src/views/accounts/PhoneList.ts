import { contactRow } from './contacts';

/**
 * Shows a phone number under its description as a read-only row.
 */
export const PhoneList = { listItem: contactRow('%phone_description%', ['%phone_number%']) };
