/*
 * The bandwidth report: a date range form, a loading area, a heading with logo and date span, and
 * the slot for the list.
 */
import { button, form, message } from '../core/parts';

/**
 * The print button is created hidden, and the loading area and report heading carry display-none,
 * so the first view shows just the form. The query button submits through
 * handleDoPracticeBandwidthUi, while printing has its own click and leaves the form unsubmitted.
 */
export const PracticeBandwidth = {
  wrapper: `
    <div id="practicebandwidth-wrapper" class="stack">
      <div id="practicebandwidth-content" class="card">%practicebandwidth-content%</div>
      <div id="practicebandwidth-practicebandwidthloading" class="display-none">%practicebandwidth-practicebandwidthloading%</div>
      <div id="practicebandwidth-report-heading" class="toolbar display-none">
        <div id="print-logo">%app-logo%</div>
        <div><h2>%stringz_practicebandwidth_description%</h2><span class="datespan"></span></div>
      </div>
      <div id="practicebandwidth-practicebandwidthlist" class="fitted-table"></div>
    </div>`,
  content: form(
    'PracticeBandwidth.handleDoPracticeBandwidthUi',
    `<div class="filters">
      <div id="practicebandwidth-form" class="date-range">%practicebandwidth-form%</div>
      <div class="controls">
        ${button('%stringz_practicebandwidth_querydaterange%', { tip: '%stringz_btn_query%' })}
        ${button('%stringz_app_printreport%', {
          id: 'practicebandwidth-print',
          kind: 'secondary',
          tip: '%stringz_btn_print%',
          click: 'PracticeBandwidth.handleDoPrintPracticeBandwidthUi',
          hidden: true,
        })}
      </div>
    </div>
    ${message('practicebandwidth-validation')}`,
    'practicebandwidth',
  ),
};
