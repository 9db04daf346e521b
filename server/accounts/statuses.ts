/*
 * Handles three posts that switch an account or a person on or off, or mark an account as removed.
 * Each resolves the posted reference to an id first, then checks the status word, the permission
 * or the bills as the case needs, and writes last, so a refused request changes nothing. Rows are
 * only flagged and stay in their tables.
 */
import { BILLS_EXIST } from '../../src/models/accounts/account';
import { update } from '../frame/database';
import { type Context, type Feature, onPost } from '../frame/feature';
import { Refusal } from '../frame/http';
import { accountIdOf, placeOf } from './accounts';

/** Inactivating and removing. Bills refuse both, in the answer rather than by a failure. */
export const accountStatuses: Feature = {
  handlers: [
    onPost('AccountStatusNew', ['AccountStatusNew', 'DO'], (record, context) => {
      const accountId = accountIdOf(record.account_status_new_account_uuid, context);
      const isActive = isReactivation(record.account_status_new_status);
      // Bills are looked up only when inactivating, so an account that has some can still be
      // reactivated. Reactivating a person, below, asks for no administrator.
      if (isActive) demandReactivator(context);
      else if (hasBills('account_id', accountId, context)) return { account_status_new_err: BILLS_EXIST };
      update(context.db, 'accounts', accountId, { account_active: isActive });
    }),

    onPost('PersonStatusNew', 'edition', (record, context) => {
      const { person_id } = placeOf(record.person_status_new_person_id, context);
      const isActive = isReactivation(record.person_status_new_status);
      if (!isActive && hasBills('person_id', person_id, context)) return { person_status_new_err: BILLS_EXIST };
      update(context.db, 'persons', person_id, { person_active: isActive });
    }),

    onPost('AccountRemoveNew', ['AccountRemoveNew', 'DO'], (record, context) => {
      const accountId = accountIdOf(record.account_remove_new_account_uuid, context);
      if (hasBills('account_id', accountId, context)) return { account_remove_new_err: BILLS_EXIST };
      update(context.db, 'accounts', accountId, { account_removed: true });
      // Its drafts could be neither submitted nor opened any more.
      context.db.prepare('UPDATE drafts SET cache_active = 0 WHERE account_id = ?').run(accountId);
    }),
  ],
};

/**
 * A missing or misspelt word is refused with 422; otherwise it would count as an inactivation.
 */
function isReactivation(status: string | undefined): boolean {
  if (status !== 'inactive' && status !== 'reactive')
    throw new Refusal(422, 'The status must be "inactive" or "reactive".');
  return status === 'reactive';
}

function demandReactivator({ db, user }: Context): void {
  // Reads the flag afresh, so a permission that was withdrawn counts from the next request on.
  if (!db.prepare('SELECT 1 FROM users WHERE user_id = ? AND app_permission_is_qov_admin').get(user.id)) {
    throw new Refusal(403, 'Only an administrator may reactivate an account.');
  }
}

function hasBills(column: 'account_id' | 'person_id', id: number, { db }: Context): boolean {
  // Deleted bills do not count, but archived ones do. The column name is put into the SQL as text,
  // which its type limits to two words; the id is bound.
  return Boolean(db.prepare(`SELECT 1 FROM bills WHERE ${column} = ? AND bill_active`).get(id));
}
