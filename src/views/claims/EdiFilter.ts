/*
 * Holds the markup of the claims search: a search form, a filter on the results, bulk actions and
 * the result area. The pieces fit together by named slots: `wrapper` takes the content, and
 * `content` has slots for the search, the filter and the actions. Sections that need results or a
 * selection start with the class `display-none`, so code elsewhere has to reveal them. Texts stay
 * as placeholders, which must survive unchanged until they are filled in.
 */
import { badge, button, captionedSwitch, dateField, form, message, option, select } from '../core/parts';
import { bulkClosing } from './bulkRun';

/**
 * Both buttons run the same handler, so it must tell them apart by something other than its name,
 * such as the id: `active` gives `edifilter-active`. The explicit `type="button"` matters because
 * they sit inside the search form, where a plain button would submit it.
 */
const standing = (id: string, label: string, isPressed: boolean) => `
  <button type="button" id="edifilter-${id}" class="button button-secondary" aria-pressed="${isPressed}"
    data-click="EdiFilter.handleDoEdiDeleteUi">${label}</button>`;

/**
 * The order here is the order of the options in the select.
 */
const STATES = ['%stringz_incomplete_sendlater%', '%stringz_incomplete_incomplete%', '%stringz_app_responsepending%'];

/**
 * The same text goes in as `aria-label` and as the last argument, so keep the two alike when
 * changing either.
 */
const stateSelect = select(
  'edifilter_filter_state',
  STATES.map((state) => option(state)).join(''),
  { 'data-change': 'EdiFilter.handleDoEdiFilterUiState', 'aria-label': '%stringz_edifilter_state%' },
  '%stringz_edifilter_state%',
);

/**
 * Explains the colours of the results. Pending and send-later share their texts with `STATES`, so
 * a changed key has to be changed in both lists.
 */
const LEGENDS = [
  badge('%stringz_edifilter_settled%', 'color-green'),
  badge('%stringz_app_responsepending%', 'color-blue'),
  badge('%stringz_incomplete_sendlater%', 'color-orange'),
  badge('%stringz_claims_rejected%', 'color-yellow'),
  badge('%stringz_edifilter_incompleteordeleted%', 'color-dark-red'),
];

/**
 * The ids are the contract with the handlers: renaming one here breaks whatever looks it up. In
 * `contentSelected`, drafts are counted beside bulk submit and pending claims beside bulk
 * resubmit, and each count has its own class slot, so one can be hidden while the other shows.
 */
export const EdiFilter = {
  wrapper: '<div id="edifilter-wrapper">%edifilter-content%</div>',
  content: `
    <div id="edifilter" class="stack">
      %edifilter-search%
      <div class="toolbar">
        <div id="edifilter-total" role="status"></div>
        %edifilter-filter%
      </div>
      <div id="edifilter-selectall" class="toolbar display-none">
        ${captionedSwitch('edifilter_select_all', '%stringz_modifier_selectall%', 'EdiFilter.handleDoUpdateSelectAllUi')}
        %edifilter-action%
      </div>
      <p id="edifilter-onlypage" class="note display-none" role="status">%stringz_search_onlythispage%</p>
      <div id="edifilter-result"></div>
      <p id="edifilter-nomatch" class="empty display-none">%stringz_claimstatustypelist_noitemsmatchselection%</p>
      <div id="edifilter-legends" class="controls display-none">${LEGENDS.join('')}</div>
    </div>`,
  contentSearch: `<div class="card">${form(
    'EdiFilter.handleDoEdiSearchUi',
    `<div id="edifilter-searchmeta" class="filters">
      ${dateField('edi_filter_start_date', '%stringz_datetime_startdate%')}
      ${dateField('edi_filter_end_date', '%stringz_datetime_enddate%')}
      <fieldset id="billmeta-doctor" class="field-place"></fieldset>
      <div>
        ${captionedSwitch('edi_filter_dos', '%stringz_edifilter_bydateofservice%')}
        ${captionedSwitch('edi_filter_all', '%stringz_edifilter_allatonce%')}
      </div>
      <div class="controls">${button('%stringz_search_search%', { tip: '%stringz_btn_search%' })}</div>
      <div id="edifilter-standing" class="controls">
        ${standing('active', '%stringz_edifilter_active%', true)}
        ${standing('delete', '%stringz_edifilter_withdeleted%', false)}
      </div>
    </div>
    ${message('edifilter-validation')}`,
    'edifilter-search',
  )}</div>`,
  contentFilter: `
    <fieldset id="edifilter-filter" class="filters display-none">
      <div id="edi-filter-scheme"></div>
      <div>${stateSelect}</div>
      <div id="edi-filter-status"></div>
    </fieldset>`,
  contentAction: `
    <div id="edifilter-action" class="controls display-none">
      <p id="edifilter-select-total" role="status"></p>
      ${button('%stringz_bulksubmit_bulksubmit%', { id: 'bulk-submit', tip: '%stringz_btn_submit%', click: 'EdiFilter.handleDoBulkSubmit' })}
      ${button('%stringz_bulkresubmit_bulkresubmit%', { id: 'bulk-resubmit', kind: 'secondary', tip: '%stringz_btn_resubmit%', click: 'EdiFilter.handleDoBulkResubmit' })}
      ${button('%stringz_app_printreport%', { id: 'edifilter-report', kind: 'secondary', tip: '%stringz_btn_print%', click: 'EdiFilter.handleDoEdiReport' })}
    </div>`,
  contentTotal: '<h2>%stringz_edifilter_totalclaims% : %tmp_count%</h2>',
  contentSelected: `
    <strong>%stringz_edifilter_totalselected% : %tmp_selected%</strong>
    <span class="%tmp_show_drafts%">%tmp_drafts% %stringz_bulksubmit_bulksubmit%</span>
    <span class="%tmp_show_pending%">%tmp_pending% %stringz_bulkresubmit_bulkresubmit%</span>`,
  contentClaimsSubmitted: bulkClosing('%stringz_edilog_title%', 'EdiFilter.handleGoBack'),
};
