/**
 * The menu's frame and one item of it. Handler and array index are tokens, so the same item markup
 * serves different menus.
 */
export const MenuQov = {
  wrapper: `
    <div id="menu-qov-wrapper">
      <div id="menu-qov-items">%menu-items%</div>
      <div id="menu-qov-sub-items"></div>
    </div>`,
  listItem: `
    <li class="menu-item %tmp_show_menu_item%" role="button" title="%stringz_btn_moreinfo%"
      data-click="%function%" data-arg="%menu_tmp_array_index%">%tmp_menu_item_icon%<span>%controllers_title%</span></li>`,
};
