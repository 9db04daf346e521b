/*
 * Loads the accounts that were opened lately and draws them as a table to pick from. The answer's
 * rows go through `setViewList`, which callers that already have rows can use directly. A pick
 * reaches the callback with the row, the action `open` and the person's id, while a failed request
 * reaches it with the error and a null row.
 */
import type { Data, Id, Rec } from '../../models';
import { withoutLocation } from '../../models/accounts/reference';
import { Controller, draw, orReport, utils, whileLoading } from '../../utils';
import { views } from '../../views';
import { answerRow, drawTable } from '../core/choices';
import { fullNameOf } from './people';

type AccountView = NonNullable<Data<'AccountViewList'>['account_view_list_result']>[number];

type PickCallback = (error: string | null, row: AccountView | null, action?: 'open', personId?: Id) => void;

/**
 * An inactive account stays in the list but is greyed, has a notice instead of the person's name
 * and gets no click function. The name gives way only to an explicit `false`.
 */
const displayOf = (row: AccountView, index: number) => ({
  tmp_account_view_array_index: index,
  tmp_account_view_name: row.account_view_name,
  tmp_meta_timestamp: utils.datetime.setFriendly(row.meta_timestamp, true),
  tmp_account_uuid: withoutLocation(row.account_uuid),
  tmp_person_name: row.account_active === false ? '%stringz_app_inactiveaccount%' : fullNameOf(row),
  tmp_class: row.account_active ? '' : 'color-grey',
  tmp_function: row.account_active ? 'AccountViewList.handleDoSelectAccountViewList' : '',
});

/** The practice's recently opened accounts. Only an active one can be picked. */
export class AccountViewList extends Controller {
  readonly handleDoSelectAccountViewList = answerRow;

  handleSetView(
    { el, accountViewList }: { el: HTMLElement; accountViewList: Rec<'AccountViewList'> },
    cb: PickCallback,
  ): void {
    const onAnswer = (answer: Rec<'AccountViewList'> | null) =>
      this.setViewList({ el, rows: answer?.account_view_list_result ?? [] }, cb);
    const onFailure = (error: string) => cb(error, null);

    // Written into the caller's own record. A context that the caller has set is kept, even if it
    // is 0.
    accountViewList.account_view_list_current_ctx ??= 0;
    this.getAccountViewList(accountViewList, whileLoading(el, orReport(onAnswer, onFailure)));
  }

  setViewList({ el, rows }: { el: HTMLElement; rows: AccountView[] }, cb: PickCallback): void {
    const { listItemTable: item, listHeadingsTable: headings, contentEmpty } = views.AccountViewList;
    if (rows.length === 0) draw(el, contentEmpty);
    else drawTable(el, { rows, item, headings, displayOf }, (row) => cb(null, row, 'open', row.person_id));
  }
}
