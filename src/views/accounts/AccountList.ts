import { button, headingRow, row } from '../core/parts';
import { patientColumns } from './patientRows';

const { icon, name, idNumber, reference, filingRef, scheme } = patientColumns;
const columns = [icon, name, idNumber, reference, filingRef, scheme];

const pick = { class: '%tmp_line_color%', click: '%function%', args: ['%tmp_account_array_index%'] };

const pageButton = (id: string, label: string, tip: string, click: string) =>
  button(label, { id, tip, click, kind: 'secondary', hidden: true });

export const AccountList = {
  listHeadingsTable: headingRow(columns),
  listItemTable: row(columns, pick),
  listItemButton: row([icon, name, idNumber, reference, scheme], pick),
  contentControls: `
    <div class="controls">
      ${pageButton('accountlist-toggle-previous', '%stringz_search_previous%', '%stringz_btn_previous%', 'AccountList.handleDoPrevious')}
      ${pageButton('accountlist-toggle-next', '%stringz_search_next%', '%stringz_btn_next%', 'AccountList.handleDoNext')}
    </div>`,
};
