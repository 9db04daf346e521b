import { isInvalidPassword } from '../../src/models/shell/users';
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
      db.prepare('UPDATE users SET password_hash = ? WHERE user_id = ?').run(hashPassword(password), user.id);
      endOtherSessions(db, user);
      return {};
    }),
  ],
};
