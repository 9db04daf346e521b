/*
 * The tab that finds payments by date range, narrows the result and submits selected ones in bulk.
 * The search card stands on top, the filter and bulk action share a row beneath it, and the result
 * table or the nothing-found line comes last. contentClaimsSubmitted closes a bulk run and leads
 * back.
 */
import { bulkClosing } from '../claims/bulkRun';
import { button, captionedSwitch, dateField, field, form, message, option, select } from '../core/parts';

/**
 * The tab and the blocks for filter, select-all, action and nothing found start with display-none,
 * so each has to be revealed in its turn. The filter offers Incomplete beside the prompt for all.
 * The selected count goes into paymentfilter-select-total, inside a status role so that screen
 * readers announce changes.
 */
export const PaymentFilter = {
  wrapper: '<div id="paymentfilter-wrapper">%paymentfilter-content%</div>',
  content: `
    <div id="paymentfilter" class="stack display-none">
      <div class="card">%paymentfilter-search%</div>
      <div class="filters">%paymentfilter-filter%%paymentfilter-action%</div>
      <div id="paymentfilter-result"></div>
      <p id="paymentfilter-none" class="empty display-none">%stringz_validation_nodatafoundforsearchcriteria%</p>
    </div>`,
  contentSearch: form(
    'PaymentFilter.handleDoPaymentSearchUi',
    `<div class="filters">
      <div class="fields date-range">
        ${dateField('payment_filter_start_date', '%stringz_datetime_startdate%')}
        ${dateField('payment_filter_end_date', '%stringz_datetime_enddate%')}
      </div>
      <div class="controls">${button('%stringz_search_search%', { tip: '%stringz_btn_search%' })}</div>
    </div>
    ${message('paymentfilter-validation')}`,
    'paymentfilter-search',
  ),
  contentFilter: `
    <div id="paymentfilter-filter" class="display-none">
      ${field(
        '%stringz_search_filteritems%',
        select(
          'paymentfilter_filter_state',
          option('Incomplete', '%stringz_pay_unfinishedpays%'),
          { 'data-change': 'PaymentFilter.handleDoPaymentFilterUi' },
          '%stringz_app_all%',
        ),
      )}
    </div>
    <div id="paymentfilter-selectall" class="display-none">
      ${captionedSwitch('paymentfilter_select_all', '%stringz_modifier_selectall%', 'PaymentFilter.handleDoUpdateSelectAllUi')}
    </div>`,
  contentAction: `
    <div id="paymentfilter-action" class="controls display-none">
      <span role="status">%stringz_edifilter_totalselected%: <b id="paymentfilter-select-total"></b></span>
      ${button('%stringz_bulksubmit_bulksubmit%', {
        id: 'bulk-submit',
        tip: '%stringz_btn_submit%',
        click: 'PaymentFilter.handleDoBulkSubmit',
      })}
    </div>`,
  contentClaimsSubmitted: bulkClosing('%stringz_pay_payssenttoserver%', 'PaymentFilter.handleGoBack'),
};
