/*
 * Runs the menu against the real definition table and checks which entries and tabs each screen
 * gets, which entry is marked, and how tabs are hidden and chosen. The last test guards the table
 * itself: a row that the menu offers needs a method that draws it.
 */
import { expect, test, vi } from 'vitest';
import { click, host, texts } from '../../test/page';
import { find } from '../../toolkit';
import { controller, findOperation, utils } from '../../utils';
import { appDef, type Definition } from './app-def';

/**
 * Draws the menu for a screen and reads the result from the controller's cache. An entry without a
 * class, such as Go Back, is named by its translated title.
 */
function menuOf(screen: string, rows: readonly Definition[] = appDef) {
  const menu = controller('MenuQov');
  menu.handleSetView({
    el: host(),
    appDef: rows,
    Controller: screen,
    defaultController: 'Dashboard',
    controllerArgs: {},
  });
  const { menuItems, subMenuItems: tabs } = menu.cache;
  return {
    entries: menuItems.map((item) => item.controllers_class ?? utils.stringz.get(item.controllers_title)),
    tabs,
  };
}

// Entries are compared in order, as one string. An undefined first tab means that the screen has
// no tabs.
test.each([
  [
    'Dashboard',
    'DashboardZephraOnline, PracticePerformance, Settings, LoginLog, PracticeBandwidth, UserQov, ClaimsResponsePending, Bureau, LogOut',
    undefined,
  ],
  ['DashboardZephraOnline', 'Home, Patient, EdiLog, Payment, Report, PracticeCalendar, Template', undefined],
  ['ClaimsTracker', 'Home, ClaimsList', undefined],
  ['Account', 'Home, Go Back, Account', 'AccountInfo'],
  ['Payment', 'Home, Go Back, Payment', 'PaymentAdd'],
  ['Settings', 'Home', 'PracticeDetails'],
  ['BillNewMedical', 'Home', undefined],
])('the menu of %s, and its first tab', (screen, entries, firstTab) => {
  const menu = menuOf(screen);
  expect([menu.entries.join(', '), menu.tabs[0]?.controllers_class]).toEqual([entries, firstTab]);
});

test.each([
  ['DashboardZephraOnline', 'icon-home-png-over.png'],
  ['FamilyCheck', 'icon-dep-accept-png-over.png'],
])('%s marks the entry with %s', (screen, picture) => {
  menuOf(screen);
  expect(find(document, '.menu-qov-items-selected img').getAttribute('src')).toBe(`./bin/images/${picture}`);
});

test('a tab is hidden by its own title, and not with one whose title is inside its own', () => {
  // The nesting under `Account` matters, because the test opens that screen to see these tabs.
  const tab = (name: string, controllers_title: string): Definition => ({
    controllers_class: name,
    controllers_title,
    controllers_description: '',
    controllers_nested_menu_item: 'Account',
    controllers_sub_menu_item: true,
    controllers_qov: true,
  });
  const rows = [tab('AccountSms', '%stringz_account_title%'), tab('AccountNote', '%stringz_account_accountref%')];
  menuOf('Account', rows);
  // Matching on a part of the title would hide both tabs and leave the list empty.
  controller('MenuQov').handleToggleSubMenuQov(['%stringz_account_title%'], 'display-none');
  expect(texts('#menu-qov-sub-items .menu-item')).toEqual(['Account Ref']);
});

test('a tab strip chooses its first tab at once, and then what is clicked', () => {
  const cb = vi.fn();
  const items = ['Procedure', 'Medicine'].map((type) => ({ menu_tab_type: type, menu_tab_item: type }));
  controller('MenuTab').setView({ el: host(), items }, cb);
  click('Medicine');
  // The first call comes from drawing alone, without a click.
  expect(cb.mock.calls).toEqual([['Procedure'], ['Medicine']]);
  // The mark has to move: a single tab bears it after the click.
  expect([...document.querySelectorAll('.border-bottom-orange')].map((tab) => tab.textContent)).toEqual(['Medicine']);
});

test('every tab, menu entry and report of the definition table can be drawn', () => {
  // Rows that fit none of these three cases are left out of the check.
  const isOffered = (row: Definition) =>
    row.controllers_main_menu ||
    (row.controllers_nested_menu_item && row.controllers_qov) ||
    row.controllers_nested_menu_item === 'DashboardReport';
  // A tab is drawn by its parent, so `AccountSms` under `Account` needs `handleSetViewAccountSms`
  // there. Other rows are drawn by their own class, where `handleSetViewQov` goes before
  // `handleSetView`.
  const operationOf = ({ controllers_class: name, ...row }: Definition) =>
    row.controllers_sub_menu_item
      ? findOperation(row.controllers_nested_menu_item, `handleSetView${name}`)
      : (findOperation(name, 'handleSetViewQov') ?? findOperation(name, 'handleSetView'));
  // Comparing the rows rather than their number makes a failure print the definitions that lack a
  // method.
  expect(appDef.filter((row) => isOffered(row) && !operationOf(row))).toEqual([]);
});
