/*
 * Lists found accounts as a table or as shorter button rows, with a pager, using the shared
 * patient columns.
 */
import { pageButton } from '../core/List';
import { headingRow, type Row, row } from '../core/parts';
import { patientColumns } from './patientRows';

const { icon, name, idNumber, reference, filingRef, scheme } = patientColumns;
/**
 * Headings and table rows both read this array, which keeps each cell under its heading.
 */
const columns = [icon, name, idNumber, reference, filingRef, scheme];

const pick: Row = { class: '%tmp_line_color%', click: '%function%', args: ['%tmp_account_array_index%'] };

/**
 * The button row leaves out filingRef, so it doesn't line up with the headings.
 */
export const AccountList = {
  listHeadingsTable: headingRow(columns),
  listItemTable: row(columns, pick),
  listItemButton: row([icon, name, idNumber, reference, scheme], pick),
  contentControls: `
    <div class="controls pager">
      ${pageButton('AccountList', 'previous')}
      ${pageButton('AccountList', 'next')}
    </div>`,
};
