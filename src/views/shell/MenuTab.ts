/**
 * One tab, whose %menu_tab_type% goes with the click to MenuTab.handleDoSelectMenuItem.
 */
export const MenuTab = {
  listItem: `
    <li class="menu-tab-item" role="button" title="%stringz_btn_moreinfo%"
      data-click="MenuTab.handleDoSelectMenuItem" data-arg="%menu_tab_type%">%menu_tab_item%</li>`,
};
