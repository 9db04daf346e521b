import { flag, id, list, nested, text } from '../fields';
import { Employee } from '../shell/records';
import { Privilege, User } from '../shell/users';

export const core = {
  Error: { meta: { write: 'free' } as const, error_error: text },
  Session: {
    meta: { persist: 'local', write: 'free' } as const,
    session_id: id,
    session_user: nested({ ...User, user_privilege: list(Privilege) }),
    session_employee: nested(Employee),
    session_timestamp: text,
    session_active: flag,
  },
};
