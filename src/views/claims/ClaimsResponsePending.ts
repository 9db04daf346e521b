/*
 * Holds the filters over the claims that still await a response, and the host for their list. All
 * four filters name the same handler, which therefore has to read every field anew each time. They
 * start empty, and the whole card is hidden until it is revealed.
 */
import { dateField, field, message, option, select, textField } from '../core/parts';

const FILTER = 'ClaimsResponsePending.handleDoFilterList';

/**
 * The first part is the value to be compared and stays in English; only the second is translated.
 * Changing a value's wording would break the match with the state it stands for.
 */
const states =
  option('Waiting To Send', '%stringz_app_waitingtosend%') +
  option('Awaiting Response', '%stringz_app_awaitingresponse%');

export const ClaimsResponsePending = {
  wrapper: '<div id="claimsresponsepending-wrapper" class="stack">%claimsresponsepending-content%</div>',
  content: `
    <div id="claimsresponsepending-controls" class="card stack display-none">
      <div class="fields">
        ${dateField('start_date', '%stringz_datetime_startdate%', { value: '', 'data-change': FILTER })}
        ${dateField('end_date', '%stringz_datetime_enddate%', { value: '', 'data-change': FILTER })}
        ${textField('practice_number', '%stringz_practice_practicenumber%', { value: '', 'data-input': FILTER })}
        ${field('%stringz_edifilter_state%', select('bill_state', states, { 'data-change': FILTER }))}
      </div>
      ${message('claimsresponsepending-validation')}
    </div>
    <div id="claimsresponsepending-claimsresponsependinglist"></div>`,
};
