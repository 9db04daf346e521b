/*
 * Builds the heading and the row template of a list that shows how much of the system each
 * practice uses. Both come from one column array, so a column added or moved there changes heading
 * and row together. The percent-delimited names are left in the markup to be filled per practice.
 */
import { type Column, headingRow, row } from '../core/parts';

/**
 * Turns a short name into a numeric column: 'bills' gives %tmp_practice_bandwidth_total_bills%.
 * `extra` is spread last, so it can add a class or override the defaults.
 */
const figure = (label: string, name: string, extra?: Partial<Column>): Column => ({
  label,
  value: `%tmp_practice_bandwidth_total_${name}%`,
  kind: 'number',
  ...extra,
});

const columns: Column[] = [
  {
    label: '%stringz_practice_practice%',
    value: `%tmp_practice_bandwidth_practice_name%<br>
      <small class="color-grey">%tmp_practice_bandwidth_practice_number% · ID&nbsp;%tmp_practice_bandwidth_practice_id%</small>`,
    kind: 'main',
  },
  figure('%stringz_practicebandwidth_bills%', 'bills'),
  figure('%stringz_practicebandwidth_claims%', 'claims'),
  figure('%stringz_practice_accounts%', 'accounts'),
  figure('%stringz_practice_patients%', 'patients'),
  figure('%stringz_document_documents%', 'documents'),
  figure('%stringz_app_dataget%', 'http_get'),
  figure('%stringz_app_dataset%', 'http_post'),
  figure('%stringz_app_bandwidth%', 'bandwidth', { class: 'practicebandwidthlist-total' }),
];

export const PracticeBandwidthList = {
  listHeadingsTable: headingRow(columns),
  listItemTable: row(columns, { class: 'row-striped %tmp_class%' }),
};
