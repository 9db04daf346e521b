import { isInvalidPassword } from '../../src/models/shell/users';
import { update } from '../frame/database';
import { type Feature, onPost } from '../frame/feature';
import { Refusal } from '../frame/http';
import { hashPassword } from './passwords';
import { endOtherSessions } from './sessions';

export const passwordChange: Feature = {
  handlers: [
    onPost('PasswordEdit', 'dashboard', ({ password_edit_password = '' }, { db, user }) => {
      // The login form trims what is typed, so blanks around a password could never be entered again.
      const password = password_edit_password.trim();
      if (isInvalidPassword(password)) {
        throw new Refusal(400, 'A password needs at least 6 characters, with a digit and a small letter among them.');
      }
      update(db, 'users', user.id, { password_hash: hashPassword(password) });
      endOtherSessions(db, user);
    }),
  ],
};
