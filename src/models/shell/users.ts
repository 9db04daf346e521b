/*
 * Declares the fields of a user and a privilege, and checks a password's form.
 */
import { flag, id, text } from '../fields';

export const User = {
  user_id: id,
  user_practice_number: text,
  user_password: text,
  user_timestamp: text,
  user_active: flag,
  user_admin: flag,
};

export const Privilege = {
  privilege_id: id,
  privilege_name: text,
  privilege_action: text,
  privilege_string_key: text,
  privilege_active: flag,
};

/** The one password rule of client and server. */
export function isInvalidPassword(text: string): boolean {
  // "abcde1" passes; "ABCDE1" is invalid for want of a small letter.
  return text.length < 6 || !/\d/.test(text) || !/[a-z]/.test(text);
}
