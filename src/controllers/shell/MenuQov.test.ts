import { expect, test, vi } from 'vitest';
import { click, host } from '../../test/page';
import { find } from '../../toolkit';
import { controller, findOperation, utils } from '../../utils';
import { appDef, type Definition } from './app-def';

function menuOf(screen: string) {
  const menu = controller('MenuQov');
  menu.handleSetView({ el: host(), appDef, Controller: screen, defaultController: 'Dashboard', controllerArgs: {} });
  const { menuItems, subMenuItems: tabs } = menu.cache;
  return {
    entries: menuItems.map((item) => item.controllers_class ?? utils.stringz.get(item.controllers_title)),
    tabs,
  };
}

test.each([
  [
    'Dashboard',
    'DashboardZephraOnline, PracticePerformance, Settings, LoginLog, PracticeBandwidth, UserQov, ClaimsResponsePending, Bureau, LogOut',
    0,
  ],
  ['DashboardZephraOnline', 'Home, Patient, EdiLog, Payment, Report, PracticeCalendar, Template', 0],
  ['ClaimsTracker', 'Home, ClaimsList', 0],
  ['Account', 'Home, Go Back, Account', 13],
  ['Payment', 'Home, Go Back, Payment', 4],
  ['Settings', 'Home', 10],
  ['BillNewMedical', 'Home', 0],
])('the menu of %s', (screen, entries, tabs) => {
  const menu = menuOf(screen);
  expect([menu.entries.join(', '), menu.tabs.length]).toEqual([entries, tabs]);
});

test.each([
  ['DashboardZephraOnline', 'icon-home-png-over.png'],
  ['FamilyCheck', 'icon-dep-accept-png-over.png'],
])('%s marks the entry with %s', (screen, picture) => {
  menuOf(screen);
  expect(find(document, '.menu-qov-items-selected img').getAttribute('src')).toBe(`./bin/images/${picture}`);
});

test("no tab's title contains that of another tab of its screen, since tabs are hidden by their text", () => {
  const tabs = appDef.filter((row) => row.controllers_sub_menu_item);
  const titleOf = (tab: (typeof tabs)[number]) => utils.stringz.get(tab.controllers_title) ?? '';
  for (const tab of tabs) {
    const siblings = tabs.filter((other) => other.controllers_nested_menu_item === tab.controllers_nested_menu_item);
    expect(siblings.filter((other) => titleOf(other).includes(titleOf(tab)))).toEqual([tab]);
    expect(utils.stringz.bindStringsToUi(tab.controllers_title)).toBe(titleOf(tab));
  }
});

test('a tab strip chooses its first tab at once, and then what is clicked', () => {
  const cb = vi.fn();
  const items = ['Procedure', 'Medicine'].map((type) => ({ menu_tab_type: type, menu_tab_item: type }));
  controller('MenuTab').setView({ el: host(), items }, cb);
  click('Medicine');
  expect(cb.mock.calls).toEqual([['Procedure'], ['Medicine']]);
  expect([...document.querySelectorAll('.border-bottom-orange')].map((tab) => tab.textContent)).toEqual(['Medicine']);
});

test('every tab, menu entry and report of the definition table can be drawn', () => {
  const isOffered = (row: Definition) =>
    row.controllers_main_menu ||
    (row.controllers_nested_menu_item && row.controllers_qov) ||
    row.controllers_nested_menu_item === 'DashboardReport';
  const operationOf = ({ controllers_class: name, ...row }: Definition) =>
    row.controllers_sub_menu_item
      ? findOperation(row.controllers_nested_menu_item, `handleSetView${name}`)
      : (findOperation(name, 'handleSetViewQov') ?? findOperation(name, 'handleSetView'));
  expect(appDef.filter((row) => isOffered(row) && !operationOf(row))).toEqual([]);
});
