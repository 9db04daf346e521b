/*
 * Shows billing statistics as count tiles above a ranking table. The ranking is nested: inner
 * items fill the %list-items% place of a heading or a row.
 */
import { rankingHead, tiles } from './chartReportParts';

/**
 * For example, total('patient') gives %tmp_report_billing_statistics_total_patient%.
 */
const total = (name: string) => `%tmp_report_billing_statistics_total_${name}%`;

/**
 * The lab code, medicine and material tiles carry classes so that they can be hidden separately;
 * the other four have none. In `listItemInner` the column and the content feed both attributes and
 * text, and %tmp_report_content% occurs twice, so filling must reach both places. `listItemEmpty`
 * is the text for a place without a rank.
 */
export const ReportBillingStatistics = {
  content: `
    <div id="reportbillingstatistics-summary" class="card"></div>
    <div class="card stack">
      ${rankingHead('%stringz_reportbillingstatistics_ranking%')}
      <div id="reportbillingstatistics-statistics"></div>
    </div>`,
  summary: tiles([
    { label: '%stringz_reportbillingstatistics_patients%', value: total('patient') },
    { label: '%stringz_reportbillingstatistics_accounts%', value: total('account') },
    { label: '%stringz_report_consultations%', value: total('consultation') },
    { label: '%stringz_reportbillingstatistics_procedures%', value: total('procedure') },
    { label: '%stringz_reportbillingstatistics_labcodes%', value: total('lab_code'), class: '%tmp_show_lab_code%' },
    { label: '%stringz_reportbillingstatistics_medicines%', value: total('medicine'), class: '%tmp_show_medicine%' },
    { label: '%stringz_reportbillingstatistics_materials%', value: total('material'), class: '%tmp_show_material%' },
  ]),
  listHeadings: '<li class="row row-heading rank-row">%list-items%</li>',
  listHeadingsInner: '<span>%tmp_report_column%</span>',
  listItem: '<li class="row rank-row"><h4>%label%</h4>%list-items%</li>',
  listItemInner: `
    <div class="ranked-item" data-rank="%tmp_report_column%" title="%tmp_report_content%">
      <b>%tmp_report_label%</b> <span class="ranked-count">%tmp_report_count%</span><p>%tmp_report_content%</p>
    </div>`,
  listItemEmpty: '<p class="ranked-none">%stringz_report_noranks%</p>',
};
