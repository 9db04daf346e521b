import type { ControllerWith } from '../../utils/registry';
import { button, field, option, select } from './parts';

const single = (size?: string) =>
  select('%select-id%', '%list-items%', {
    class: size,
    'data-change': '%select-function%',
    'aria-label': '%string_btn_select%',
  });

const severalOptions = `%list-items%${option('Undo', '%stringz_app_undo%')}`;

const withOutput = (control: string) =>
  `${field('%select-label%', control)}<div id="%select-output-id%" class="picks"></div>`;

/** A list under a box that searches its rows. What `noteMore` adds says that there may be others. */
export const searchable = (list: string) => `
  <input type="search" class="narrow list-box" autocomplete="off" data-input="Search.handleDoSearchListUi"
    placeholder="%stringz_app_filterclaims%" aria-label="%stringz_app_filterclaims%">
  ${list}
  <p class="empty no-match display-none" role="status">%stringz_claimstatustypelist_noitemsmatchselection%</p>`;

/** The frames of every list and select. */
export const List = {
  list: '<ul class="list">%list-items%</ul>',
  listSearch: searchable('<ul class="list">%list-items%</ul>'),
  /** For a menu: its items are buttons, which a list may not hold. */
  listStrip: '<ul class="list" role="none">%list-items%</ul>',
  /** Goes into a list, with later pages. */
  listPages: '<li class="list-pages"><ul class="list"></ul></li>',
  /** With the rows of one. */
  listPage: '<li class="list-page"><ul class="list">%list-items%</ul></li>',
  selectItem: '<option value="%tmp_value%" class="%tmp_class%">%tmp_label%</option>',
  selectFunct: single('select-medium'),
  selectFunctNoSize: single(),
  selectFunctSmaller: single('select-small'),
  selectFunctMulti: select('%select-id%', severalOptions, {
    'data-change': '%select-function-multi%',
    'aria-label': '%string_btn_select%',
  }),
  selectFunctInput: withOutput(select('%select-id%', '%list-items%', { 'data-change': '%select-function%' })),
  selectFunctInputMulti: withOutput(
    select('%select-id%', severalOptions, { 'data-change': '%select-function-multi%' }),
  ),
};

/** Previous or Next under a list, with the id `<name>-toggle-<way>`. It shows once there is such a page. */
export function pageButton(
  name: ControllerWith<'handleDoNext' | 'handleDoPrevious'>,
  way: 'previous' | 'next',
): string {
  const click = way === 'next' ? (`${name}.handleDoNext` as const) : (`${name}.handleDoPrevious` as const);
  const id = `${name.toLowerCase()}-toggle-${way}`;
  return button(`%stringz_search_${way}%`, { id, tip: `%stringz_btn_${way}%`, click, kind: 'secondary', hidden: true });
}
