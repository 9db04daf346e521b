/** The templates that the login log and the list of edition users have in common. */
import { List } from '../core/List';
import { type Column, headingRow, row } from '../core/parts';

export const adminListScreen = (name: string) => ({
  wrapper: `
    <div id="${name}-wrapper">
      <div id="${name}-content">%${name}-content%</div>
      <div id="${name}-${name}list"></div>
    </div>`,
  content: `<div id="${name}"></div>`,
});

export const adminList = (name: string, columns: Column[]) => ({
  wrapper: `<div id="${name}-wrapper"><div id="${name}-content">%${name}-content%</div></div>`,
  content: `<div id="${name}" class="stack"></div>`,
  listFrame: List.listSearch,
  listHeadings: headingRow(columns),
  listItem: row(columns, { class: 'row-striped %tmp_class%' }),
});
