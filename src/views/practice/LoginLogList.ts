/*
 * The login log's table of practice, region and time, with a block of top totals above it.
 */
import { List } from '../core/List';
import { adminList } from './adminList';

/**
 * listFrame follows the spread, so it wins over a frame of the same name from adminList. It keeps
 * the common search below the totals.
 */
export const LoginLogList = {
  ...adminList('loginloglist', [
    { label: '%stringz_practice_practicenumber%', value: '%login_log_practice_number%' },
    { label: '%stringz_practice_practicename%', value: '%login_log_practice_name%', kind: 'main' },
    { label: '%stringz_practice_region%', value: '%login_log_practice_region%' },
    { label: '%stringz_loginlog_time%', value: '%tmp_login_log_timestamp%' },
  ]),
  listFrame: `
    <h2>%stringz_loginlog_toptotals%</h2>
    <div id="loginloglist-totals" class="columns"></div>
    <h2>%stringz_loginlog_logs%</h2>
    ${List.listSearch}`,
  listItemTotal: '<p class="card row-striped %tmp_class%">%tmp_number% %tmp_name% : <strong>%tmp_count%</strong></p>',
};
