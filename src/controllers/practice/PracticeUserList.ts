/*
 * Fetches the practice's accounts, draws them as a table of rows that can be picked, and answers
 * with the account of each pick. A row is tied to its account by its position in the cached list.
 * The picked account is remembered between draws and found again by `user_id`, since a new answer
 * brings new objects, perhaps in another order.
 */
import type { Data, Rec } from '../../models';
import { findAll, markCurrent } from '../../toolkit';
import { Controller, escapeText, fill, orReport, whileLoading } from '../../utils';
import { views } from '../../views';
import { fullNameOf } from '../accounts/people';
import { answerRow, drawTable } from '../core/choices';

export type UserAccount = NonNullable<Data<'PracticeUser'>['practice_user_user']>;

type PickCallback = (error: null, user: UserAccount) => void;

/**
 * Only a strict `true` counts as an administrator. An empty name is still empty after escaping, so
 * `notSet` takes its place.
 */
function displayOf(user: UserAccount, position: number): object {
  const { notSet } = views.PracticeUserList;
  return {
    tmp_account_type:
      user.user_admin === true ? '%stringz_privilege_practiceadminaccount%' : '%stringz_privilege_practiceuseraccount%',
    tmp_full_name: escapeText(fullNameOf(user.user_person)) || notSet,
    tmp_user_name: user.user_practice_number,
    tmp_privilege_status: user.user_privilege?.length ? '%stringz_privilege_active%' : notSet,
    tmp_user_status: '%stringz_privilege_active%',
    tmp_practice_user_array_index: position,
  };
}

/** The table of the practice's user accounts. The account picked last stays marked when it is drawn again. */
export class PracticeUserList extends Controller {
  cache: { practiceUser: UserAccount[]; picked?: UserAccount } = { practiceUser: [] };
  readonly handleDoSelectPracticeUserList = answerRow;

  handleSetView(
    { el, practiceUserList }: { el: HTMLElement; practiceUserList: Rec<'PracticeUserList'> },
    cb: PickCallback,
  ): void {
    const onAnswer = (answer: Rec<'PracticeUserList'> | null) => {
      const practiceUserListResults = answer?.practice_user_list_result;
      // With an empty or missing list no table is drawn, and the cached rows stay as they were.
      if (practiceUserListResults?.length) this.setViewTable({ el, practiceUserListResults }, cb);
    };
    this.getPracticeUserList(practiceUserList, whileLoading(el, orReport(onAnswer)));
  }

  setViewTable(args: { el: HTMLElement; practiceUserListResults: UserAccount[] }, cb: PickCallback): void {
    const { el, practiceUserListResults: rows } = args;
    const { listItemTable, listHeadingsTable: headings } = views.PracticeUserList;
    const item = fill(listItemTable, { function: 'PracticeUserList.handleDoSelectPracticeUserList' });
    // Has to be set before `markPicked`, which looks up each row's account in it.
    this.cache.practiceUser = rows;
    drawTable(el, { rows, item, headings, displayOf }, (user) => {
      this.cache.picked = user;
      this.markPicked(el);
      cb(null, user);
    });
    // Puts the mark back after a redraw, without calling `cb` again.
    this.markPicked(el);
  }

  private markPicked(el: HTMLElement): void {
    const { practiceUser, picked } = this.cache;
    // If user 2 was picked and the list now runs 2, 1, row 0 is marked.
    if (picked) markCurrent(findAll(el, '.row[data-click]'), (_, i) => practiceUser[i]?.user_id === picked.user_id);
  }
}
