/*
 * Draws logins page by page, and with each page a short ranking of the practices by their number
 * of logins. handleSetView gives load the request and the way to its rows; setViewList draws the
 * page it is given and feeds count. The totals run on from page to page in the totals map and the
 * top list, which a page that is not appended empties first.
 */
import type { Callback, Data, Rec } from '../../models';
import { find } from '../../toolkit';
import { boundRows, draw, Store, stripe, utils, wrapped } from '../../utils';
import { views } from '../../views';
import { AdminList } from './adminList';

type Login = NonNullable<Data<'LoginLogList'>['login_log_list_results']>[number];

interface Total {
  tmp_number: string;
  tmp_name?: string;
  tmp_count: number;
}

const UNCOUNTED_PRACTICES = ['1234567', '7654321'];
const TOTALS_SHOWN = 6;

/**
 * Equal counts go by the higher practice number: with 3 logins each, 20 stands before 10. A
 * missing number is kept as an empty text, which counts as 0 here.
 */
const byRank = (a: Total, b: Total) => b.tmp_count - a.tmp_count || Number(b.tmp_number) - Number(a.tmp_number);

/** The logins, under the practices that have the most of them. */
export class LoginLogList extends AdminList<Login> {
  protected readonly view = views.LoginLogList;
  protected readonly sortKey = 'login_log_timestamp';

  private readonly totals = new Map<string, Total>();
  private top: Total[] = [];

  handleSetView(
    { el, loginLogList }: { el: HTMLElement; loginLogList: Rec<'LoginLogList'> },
    cb?: Callback<never>,
  ): void {
    draw(el, wrapped(this.view));
    const request = (offset: number, answered: Callback<Rec<'LoginLogList'>>) =>
      this.getLoginLogList(Store.LoginLogList({ ...loginLogList, login_log_list_current_ctx: offset }), answered);
    this.load(find(el, '#loginloglist'), { request, rowsOf: (answer) => answer.login_log_list_results }, cb);
  }

  override setViewList(el: HTMLElement, logins: Login[], append: boolean): void {
    // Where the friendly form comes out empty, the timestamp is shown as it was received.
    const rows = logins.map((login) => ({
      ...login,
      tmp_login_log_timestamp: utils.datetime.setFriendly(login.login_log_timestamp, true) || login.login_log_timestamp,
    }));
    super.setViewList(el, rows, append);

    if (!append) {
      this.totals.clear();
      this.top = [];
    }
    this.count(rows);
    const lines = this.top.map((total, position) => ({ ...total, tmp_class: stripe(position) }));
    draw(find(el, '#loginloglist-totals'), boundRows(lines, this.view.listItemTotal));
  }

  /** Counts only grow, so the new top is among the old one and the practices of this page. */
  private count(page: Login[]): void {
    // The set holds the same objects as the totals map, so a practice already in the top is not
    // added twice and its raised count shows in both.
    const contenders = new Set(this.top);
    for (const { login_log_practice_number: tmp_number = '', login_log_practice_name: tmp_name } of page) {
      if (UNCOUNTED_PRACTICES.includes(tmp_number)) continue;
      const total = this.totals.get(tmp_number) ?? { tmp_number, tmp_name, tmp_count: 0 };
      total.tmp_count++;
      this.totals.set(tmp_number, total);
      contenders.add(total);
    }
    this.top = [...contenders].sort(byRank).slice(0, TOTALS_SHOWN);
  }
}
