import { contactRow } from './contacts';

/**
 * Shows an e-mail address under its description as a read-only row.
 */
export const EmailList = { listItem: contactRow('%email_description%', ['%email_address%']) };
