/*
 * Supplies a pane and the clickable rows of a list of reports. A click hands the row's
 * `%tmp_suffix%` to the handler, which tells the rows apart.
 */
import { row } from '../core/parts';

export const ReportSearch = {
  wrapper: '<div id="reportsearch-wrapper">%reportsearch-content%</div>',
  content: '<div id="reportsearch" class="pane"></div>',
  listItem: row(
    [
      { value: '%controllers_title%', kind: 'main' },
      { value: '%controllers_description%', class: 'color-grey' },
    ],
    { click: 'ReportSearch.handleDoReportInitUi', args: ['%tmp_suffix%'] },
  ),
};
