import type { Callback, Data } from '../../models';
import type { Composite } from '../../models/accounts/account';
import { Controller, Store } from '../../utils';
import { searchAnswer } from '../shell/searchAnswer';

/** The free-text search for an account, which other screens send from their generic search form. */
export class AccountSearch extends Controller {
  handleAccountSearchReq(search: Data<'AccountSearch'>, cb: Callback<Composite[]>): void {
    this.getAccountSearch(Store.AccountSearch(search), searchAnswer('account_search_results', cb));
  }
}
