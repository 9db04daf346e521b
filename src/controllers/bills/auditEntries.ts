/** The money booked against a line, as the grey rows beneath it. */

import type { AuditEntry } from '../../models/bills/lines';
import type { Values } from '../../models/fields';
import { boundRows, fill } from '../../utils';
import { datePartOf } from '../../utils/Datetime';
import { money } from '../../utils/money';

type Entry = Values<typeof AuditEntry>;

/** The row index that names no line. */
const ENTRY_INDEX = 999;

const FIELD = /(?<=%)(?!string)\w+(?=%)/g;

function wordingOf(entry: Entry, isResponse: boolean): [label: string, description: string] {
  const { bill_item_code: kind, bill_item_name: name = '' } = entry;
  const scheme = entry.bill_item_medical_scheme_admin_name?.trim() ?? '';
  if (kind === 'payment' && scheme) return ['%stringz_app_medicalschemeremittance%', `: ${scheme}`];
  if (kind === 'payment') return ['%stringz_app_privatepatientpayment%', `: ${name}`];
  if (kind === 'journal') return ['%stringz_creditjournal_creditjournal% :', name];
  if (kind === 'financial_movement') return ['%stringz_financialmovement_financialmovement% :', name];
  return kind === 'era' && isResponse ? ['%stringz_era_era% :', scheme] : ['', ''];
}

function describeEntry(entry: Entry, isResponse: boolean): object {
  const date = datePartOf(entry.bill_item_bill_dos || entry.bill_item_bill_timestamp);
  const [label, description] = wordingOf(entry, isResponse);
  const amount = money(entry.bill_item_total);
  const own = isResponse
    ? {
        tmp_response_items_dos: date,
        tmp_response_items_nappi_code: label,
        tmp_item_description: description,
        tmp_response_items_gross_amount: amount,
      }
    : {
        tmp_bill_item_dos: date,
        tmp_bill_item_name_dos: label,
        tmp_bill_item_description: description,
      };
  // The last two are for a layout that serves the lines of bills and claims alike.
  return { ...own, tmp_bill_item_name: `${date} ${label} ${description}`, tmp_bill_item_total: amount };
}

/** The entries in the row layout of a bill's lines, or of a claim's. What only a line has stays empty or hidden. */
export function auditRows(entries: readonly Entry[] | undefined, listItem: string, isResponse = false): string {
  if (!entries?.length) return '';
  const template = fill(listItem, { function: '' });
  const unfilled = (template.match(FIELD) ?? []).map((name) => [name, name.includes('show_') ? 'display-none' : '']);
  const common = {
    ...Object.fromEntries(unfilled),
    tmp_bill_item_audit_array_index: ENTRY_INDEX,
    tmp_txt_bold: 'color-grey audit-entry',
  };
  const rows = entries.map((entry) => ({ ...common, ...describeEntry(entry, isResponse) }));
  return boundRows(rows, template);
}
