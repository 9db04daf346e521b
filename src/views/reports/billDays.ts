/** What the pages of the transactions and of the audit trail share. */

export const DAY =
  '<section class="report-section"><h3>%tmp_ctx_date%</h3><div id="report-%tmp_ctx_id%" class="report-list"></div></section>';

export const NO_DAYS = '<p class="empty %tmp_show_none%">%stringz_validation_nodatafoundfordaterange%</p>';
