/*
 * Builds the bill list in its variants: the screen frame, paging controls, tables for opening or
 * selecting bills, and two reports. Columns come from billColumns and are grouped into arrays, and
 * a list's headings and rows share one array, so a change of order is made once. Placeholders
 * leave the operation, index and colour of a row open until it is filled in.
 */
import { pageButton, searchable } from '../core/List';
import { type Column, goBackButton, headingRow, reportHeadingRow, row, switchInput, totalsRow } from '../core/parts';
import { ageColumns, billColumns as column, LINES_BENEATH } from './billColumns';

const INDEX = '%tmp_bill_array_index%';
const COLOURED = 'bill-row %tmp_line_color%';

/**
 * Used for the rows that open something. The output variant of the selection table calls row
 * directly and so gets the colour but no click.
 */
const clickable = (columns: Column[]) =>
  row(columns, { class: COLOURED, tip: '%stringz_btn_moreinfo%', click: '%function%', args: [INDEX] });

const { dateOfService, submission, number, patient, scheme, total, status } = column;
/**
 * Scheme before patient: the report's total row lists its values in the same order.
 */
const liable = [column.schemeLiable, column.patientLiable];

const picked = [dateOfService, number, patient, column.diagnosis, total, ...liable, status];
const table = [dateOfService, submission, number, patient, scheme, total, ...liable, status];

const list = '<ul class="list bill-rows">%list-items%</ul>';

/**
 * The handler is a placeholder, so the list that uses the rows decides what a selection does.
 */
const rowSwitch = switchInput('bill_select', ['N', 'Y'], {
  'aria-label': '%stringz_btn_select%',
  'data-change': '%function-select%',
});
/**
 * Puts the switch in front of the ordinary table columns, so the headings need this array too or
 * they would shift by one.
 */
const switched: Column[] = [{ value: rowSwitch, kind: 'action' }, ...table];

/**
 * A copy with the void note added to the value. The original number column stays as it is for the
 * tables above, and the note shows in the two reports alone.
 */
const noted = { ...number, value: `${number.value} %tmp_bill_void_note%` };
const identity = [patient, column.account, noted, column.schemeAndPlan];
const report = [...identity, column.claimed, ...liable];
/**
 * The age columns come last, after the four identity columns, and the total row supplies its
 * values for that tail.
 */
const aged = [...identity, ...ageColumns];
const TOTAL = '%stringz_bill_total%';

/**
 * The report total passes three values because report ends in three amounts: claimed, scheme share
 * and patient share, in that order. The age total reuses the value placeholders of the age
 * columns, so it is filled under the same names as a bill's row. Adding an amount to report means
 * adding its total here as well.
 */
export const BillList = {
  contentScreen: `
    <div class="stack">
      <div class="controls">${goBackButton('BillList.handleGoBack')}</div>
      <div id="billlist-screen"></div>
    </div>`,
  wrapper: '<div id="billlist-wrapper"><div id="billlist-content" class="stack">%billlist-content%</div></div>',
  content: `
    <div id="billlist"></div>
    <p id="billlist-empty" class="empty display-none">%stringz_billlist_none%</p>
    <div id="billlist-controls"></div>`,
  contentControls: `
    <nav id="billlist-toggle" aria-label="%stringz_billlist_pages%">
      ${pageButton('BillList', 'previous')}
      <div id="billlist-toggle-page">%pages%</div>
      ${pageButton('BillList', 'next')}
    </nav>`,
  contentControlsPage:
    '<button type="button" class="button button-quiet" aria-current="%tmp_is_current%" ' +
    'data-click="BillList.handleDoPage">%tmp_number_label%</button><br class="%tmp_show_break%">',
  contentMore: '<p class="empty">%stringz_billlist_more%</p>',
  list,
  listSearch: searchable(list),

  listHeadingsButton: headingRow(picked),
  listItemButton: clickable(picked),
  listHeadingsTable: headingRow(table),
  listItemTable: clickable(table),
  listHeadingsTableSelect: headingRow(switched),
  listItemTableSelect: clickable(switched),
  listHeadingsTableSelectOutput: headingRow(table),
  listItemTableSelectOutput: row(table, { class: COLOURED }),
  listItemTableResult: clickable([number, patient, dateOfService, total]),

  listItemReportHeaddings: reportHeadingRow(report),
  listItemReport: row(report) + LINES_BENEATH,
  listItemReportTotal: totalsRow(report, TOTAL, [
    '%tmp_total_total%',
    '%tmp_total_scheme_liable%',
    '%tmp_total_patient_liable%',
  ]),
  listItemReportHeaddingsAge: headingRow(aged),
  listItemReportAge: row(aged),
  listItemReportTotalAge: totalsRow(
    aged,
    TOTAL,
    ageColumns.map(({ value }) => value),
  ),
};
