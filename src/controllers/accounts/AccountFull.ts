import type { Callback, Id } from '../../models';
import type { Composite } from '../../models/accounts/account';
import { Controller, isSameId, Store } from '../../utils';
import { viewedPatient } from './composite';

/** Reads an account as one composite for each of its people. */
export class AccountFull extends Controller {
  /** The person's composite, else the account's first. Nothing when there is no such account. */
  fetchComposite(account_full_account_uuid: string | undefined, personId: Id | undefined, cb: Callback<Composite>) {
    this.getAccountFull(Store.AccountFull({ account_full_account_uuid }), (error, answer) => {
      const all = answer?.account_full_res?.filter(viewedPatient) ?? [];
      cb(error, all.findLast((one) => isSameId(viewedPatient(one)?.person_id, personId)) ?? all[0] ?? null);
    });
  }
}
