/** The layouts that the lists of all code families have. */
import { type Column, headingRow, iconButton, row } from '../core/parts';

interface Family {
  prefix: string;
  code: string;
  name: string;
  /** Follows the name where there is room for it. */
  detail?: string;
  /** The columns after the name. The last is the price, which the narrow list of picks shows too. */
  figures?: Column[];
}

export const price = (label: string, value: string, className?: string): Column => ({
  label,
  value,
  kind: 'number',
  class: className,
});

const icon: Column = { value: '%tmp_svg_location%', kind: 'icon' };
const description = (value: string): Column => ({ label: '%stringz_procedure_description%', value, kind: 'main' });
const index = (prefix: string) => `%tmp_${prefix}_array_index%`;

function columnsOf({ code, name, detail = '', figures = [] }: Family): Column[] {
  return [
    icon,
    { label: '%stringz_diagnosis_code%', value: code, kind: 'code' },
    description(`<span class="code-name"><span>${name}</span> ${detail}</span>`),
    ...figures,
  ];
}

export function codeRow(family: Family, className?: string): string {
  return row(columnsOf(family), { class: className, click: '%function%', args: [index(family.prefix)] });
}

export function codeLayouts(family: Family) {
  const { prefix, code, name, figures = [] } = family;
  const remove = iconButton(`%${prefix}-remove%`, '%stringz_btn_remove%', {
    click: '%function-remove%',
    args: [index(prefix), 'remove', `%${prefix}_id%`],
  });
  const pickColumns: Column[] = [
    description(`<small class="code-caption">${code}</small>${name}`),
    ...figures.slice(-1),
    { value: remove, kind: 'action' },
  ];
  const item = codeRow(family);
  return {
    listHeadingsTable: headingRow(columnsOf(family)),
    listItemTable: item,
    listHeadingsTableRemove: headingRow(pickColumns),
    listItemTableRemove: row(pickColumns, { click: '%function%', args: [index(prefix)] }),
    listItemButton: item,
    listItemTableResult: item,
  };
}
