import { centreInRow, find, findAll, hide, markCurrent, parse, scrollToTop } from '../../toolkit';
import { Controller, controller, draw, drawList, fill, findOperation, shownIf } from '../../utils';
import { views } from '../../views';
import type { ImageName } from '../../views/shell/Image';
import type { Definition } from './app-def';
import { main } from './main';
import { EDITION_DASHBOARD } from './navigation';

export interface MenuArguments {
  /** Where Go Back leads when the screen has no `handleGoBack`. */
  cb?: (error: null, args: MenuArguments) => void;
}

type MenuItem = Pick<Definition, 'controllers_title'> & Partial<Definition>;

interface MenuQuery {
  appDef: readonly Definition[];
  controller: string;
  defaultController: string;
}

const GO_BACK: MenuItem = { controllers_title: '%stringz_app_goback%', controllers_image: 'iconBackPng' };
const HOME: MenuItem = { controllers_title: '%stringz_app_home%', controllers_image: 'iconHomePng' };

const SELECTED_ENTRY = 'menu-qov-items-selected';
const SELECTED_TAB = 'menu-qov-sub-items-selected';

function deriveMenu({ appDef, controller: screen, defaultController }: MenuQuery): [MenuItem[], Definition[]] {
  const family = appDef.findLast((row) => row.controllers_class === screen)?.inherit_controllers_class;
  const isChild = (row: Definition) => row.controllers_nested_menu_item === screen;
  const inFamily = (row: Definition) => row.controllers_inherit_nested_menu_item === family;
  const isTab = (row: Definition) => isChild(row) && row.controllers_sub_menu_item && inFamily(row);
  const isOwnEntry = (row: Definition) => row.controllers_class === screen && screen !== EDITION_DASHBOARD;

  const edition = appDef.filter((row) => row.controllers_qov);
  const tabs = edition.filter(isTab);
  if (screen === defaultController) return [appDef.filter((row) => row.controllers_main_menu), tabs];

  const entries = edition.filter(
    (row) => !isTab(row) && (isChild(row) || (family && inFamily(row)) || isOwnEntry(row)),
  );
  const offersGoBack = entries.length === 1 && screen !== 'ClaimsTracker';
  return [[...entries, ...(offersGoBack ? [GO_BACK] : []), HOME], tabs];
}

/** The menu above every screen: a row of entries, and the screen's tabs. `App` makes a new one for each screen. */
export class MenuQov extends Controller {
  cache: {
    /** The screen on show, which after a refusal or a login is not the one that was last asked for. */
    screen?: string;
    el?: HTMLElement;
    cb?: MenuArguments['cb'];
    controllerArgs: MenuArguments;
    menuItems: MenuItem[];
    subMenuItems: Definition[];
  } = { controllerArgs: {}, menuItems: [], subMenuItems: [] };

  handleSetView(
    args: Omit<MenuQuery, 'controller'> & { el: HTMLElement; Controller: string; controllerArgs: MenuArguments },
    cb?: MenuArguments['cb'],
  ): void {
    const { el, Controller: screen, controllerArgs } = args;
    const [entries, subMenuItems] = deriveMenu({ ...args, controller: screen });
    const menuItems = screen === args.defaultController ? entries : entries.toReversed();
    this.cache = { screen, el, cb, controllerArgs, menuItems, subMenuItems };

    draw(el, fill(views.MenuQov.wrapper, { 'menu-items': '' }));
    this.setViewList(find(el, '#menu-qov-items'), menuItems, 'MenuQov.handleDoSelectMenuQov');
    const current = menuItems.findIndex((item) =>
      screen === EDITION_DASHBOARD ? item === HOME : item.controllers_class === screen,
    );
    const currentEntry = this.entries()[current];
    if (currentEntry) this.handleIconMouseOver(currentEntry, 'Over');

    const [firstTab] = subMenuItems;
    if (!firstTab) return;
    this.setViewList(find(el, '#menu-qov-sub-items'), subMenuItems, 'MenuQov.handleDoSelectSubMenuQov');
    this.handleInitFirstSubMenuQov();
    if (el.isConnected) {
      controller('App').setViewQovDescription(firstTab.controllers_class, firstTab.controllers_description);
    }
  }

  getActiveMenuQovItems(query: MenuQuery, cb: (error: null, entries: MenuItem[], tabs: Definition[]) => void): void {
    cb(null, ...deriveMenu(query));
  }

  /** A strip of icon entries, each calling the operation with its position. Screens draw their own strips with it. */
  setViewList(el: HTMLElement, items: readonly MenuItem[], operation: string): void {
    const rows = items.map((item, position) => ({
      controllers_title: item.controllers_title,
      menu_tmp_array_index: position,
      tmp_show_menu_item: shownIf(!item.controllers_display_none),
      tmp_menu_item_icon: item.controllers_image ? fill(views.Image[item.controllers_image], { class: '' }) : '',
    }));
    drawList(el, { rows, frame: views.List.listStrip, item: fill(views.MenuQov.listItem, { function: operation }) });
  }

  handleDoSelectMenuQov(position: string | number): void {
    const { screen, menuItems, cb, controllerArgs } = this.cache;
    const entry = menuItems[Number(position)];
    if (!entry || entry.controllers_class === screen) return;

    const ownGoBack = entry === GO_BACK && findOperation(screen, 'handleGoBack');
    const ownGoHome = entry === HOME && findOperation(screen, 'handleGoHome');
    if (ownGoBack) ownGoBack();
    else if (ownGoHome) ownGoHome();
    else if (cb && entry === GO_BACK) cb(null, controllerArgs);
    else controller('App').init(entry.controllers_class);
  }

  handleDoSelectSubMenuQov(position: string | number): void {
    const tab = this.cache.subMenuItems[Number(position)];
    if (!tab) return;
    main.navigation.moveToTab(tab.controllers_class);
    // Marked first, so that a tab which falls back to another leaves that one marked.
    this.markSubMenuQov(tab.controllers_class);
    findOperation(tab.controllers_nested_menu_item, `handleSetView${tab.controllers_class}`)?.();
    // One that has left another marked, as one that only prints, has changed nothing on the page.
    if (main.navigation.cache.currentSubController !== tab.controllers_class) return;
    scrollToTop();
    // In a low window, the box in which the user starts can be further down.
    document.activeElement?.scrollIntoView?.({ block: 'nearest' });
  }

  /** Makes the named tab the current one without drawing it, for a screen that shows another than the one chosen. */
  markSubMenuQov(name: string | undefined): void {
    main.navigation.cache.currentSubController = name ?? null;
    markCurrent(this.tabs(), (_, i) => this.cache.subMenuItems[i]?.controllers_class === name, SELECTED_TAB);
    centreInRow(this.tabs().find((el) => el.classList.contains(SELECTED_TAB)));
  }

  handleInitFirstSubMenuQov(): void {
    this.handleDoSelectSubMenuQov(0);
  }

  hideMenuItem(key: string): void {
    hide(...this.entries().filter((_, i) => this.cache.menuItems[i]?.controllers_title === key));
  }

  /** The keys are those of the tabs' titles. */
  handleToggleSubMenuQov(keys: readonly string[], classToAdd?: string | null, classToRemove?: string | null): void {
    const { subMenuItems } = this.cache;
    for (const tab of this.tabs().filter((_, i) => keys.includes(subMenuItems[i]?.controllers_title ?? ''))) {
      if (classToAdd) tab.classList.add(classToAdd);
      if (classToRemove) tab.classList.remove(classToRemove);
    }
  }

  /** Marks an entry and swaps its icon: "icon-dep-accept-png" with the suffix "Over" gives `iconDepAcceptPngOver`. */
  handleIconMouseOver(entry: HTMLElement, suffix = ''): void {
    const image = entry.querySelector('img[id]');
    if (!image) return;
    const member = image.id.replace(/-(.)/g, (_dash, letter: string) => letter.toUpperCase()) + suffix;
    if (member in views.Image) image.replaceWith(parse(views.Image[member as ImageName]));
    entry.classList.add(SELECTED_ENTRY);
    entry.setAttribute('aria-current', 'page');
  }

  private entries(): HTMLElement[] {
    return this.cache.el ? findAll(this.cache.el, '#menu-qov-items .menu-item') : [];
  }

  private tabs(): HTMLElement[] {
    return this.cache.el ? findAll(this.cache.el, '#menu-qov-sub-items .menu-item') : [];
  }
}
