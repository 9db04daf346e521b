import { flag, id, list, nested, setsState, text } from '../fields';
import { Employee } from '../shell/records';
import { Privilege, User } from '../shell/users';

export const core = {
  Error: { meta: { write: 'free' } as const, error_error: text },
  Session: {
    meta: { persist: 'local', write: 'unguarded' } as const,
    session_id: id,
    session_user: nested({ ...User, user_privilege: list(Privilege) }),
    session_employee: nested(Employee),
    session_timestamp: text,
    session_active: flag,
  },
  /** Stores unfinished work: a "bill", a "pay" or a "script". */
  CacheNew: {
    meta: { attemptId: 'bill_new_request_uuid' },
    cache_new_id: id,
    cache_new_type: text,
    cache_new_blob: nested({}),
    cache_new_account_uuid: text,
    cache_new_person_id: id,
    cache_new_active: flag,
    cache_new_location_id: id,
    cache_new_practice_contact_id: id,
  },
  /** Retires a draft, with `cache_edit_active` false. */
  CacheEdit: {
    meta: setsState(),
    cache_edit_id: id,
    cache_edit_uuid: text,
    cache_edit_type: text,
    cache_edit_blob: nested({}),
    cache_edit_account_id: id,
    cache_edit_active: flag,
  },
  /** Asked for by its uuid, and answered as a list of one. The blob is JSON. */
  Cache: {
    meta: { key: ['cache_uuid'], isList: true } as const,
    cache_id: id,
    cache_uuid: text,
    cache_blob: text,
    cache_timestamp: text,
    cache_active: flag,
  },
};
