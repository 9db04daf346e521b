import { find, findAll, focusScreen, hide, isFocusLost, measureHeader, scrollToTop } from '../../toolkit';
import {
  bound,
  Controller,
  controller,
  draw,
  drawMore,
  dropControllers,
  escapeText,
  fill,
  findOperation,
  isControllerName,
  newController,
  utils,
  wording,
} from '../../utils';
import { views } from '../../views';
import { appDef, type Definition, definitionOf } from './app-def';
import type { MenuArguments } from './MenuQov';
import { main } from './main';
import { TOP_DASHBOARD } from './navigation';

/** What the caller of `init` hands to a screen. `App` adds `el`; the rest is the screen's own business. */
export interface ScreenArguments extends MenuArguments {
  el?: HTMLElement;
  /** Handed to the menu in place of the arguments themselves. */
  controllerArgs?: MenuArguments;
  [name: string]: unknown;
}

/** Called without arguments when the screen has drawn, or with (error, result, action word). */
type ScreenCallback = (...answer: never[]) => void;

/** What a screen may keep in order to reopen as it was. */
interface Remembering {
  cache?: { controllerArgs?: ScreenArguments; cb?: ScreenCallback };
}

declare global {
  /** The bridge of the phone app's native host. */
  var Android: { handleUpdateState(state: boolean): void } | undefined;
}

const DESCRIPTION_DELAY_MS = 100;
let pendingDescription: ReturnType<typeof setTimeout> | undefined;

function reportUncaught(event: ErrorEvent | PromiseRejectionEvent): void {
  const cause = 'reason' in event ? event.reason : (event.error ?? event.message);
  const [what, where] = [String(cause), String(cause?.stack ?? '')];
  // Only Chromium begins a stack trace with the message.
  utils.error.setViewError(where.startsWith(what) ? where : `${what}\n${where}`.trim());
}

const renderOperationOf = (name: string) =>
  findOperation(name, 'handleSetViewQov') ?? findOperation(name, 'handleSetView');

/** The screens that a menu or a tile opens by their name alone. */
function opensWithoutArguments(row: Definition): boolean {
  const menuEntry = row.controllers_nested_menu_item && row.controllers_qov && !row.controllers_sub_menu_item;
  return !!(row.controllers_main_menu || menuEntry) || [TOP_DASHBOARD, 'ClaimsTracker'].includes(row.controllers_class);
}

/** The one road by which every screen is opened, and the title block above it. */
export class App extends Controller {
  readonly el = find(document, '#app');
  readonly appDef = appDef;

  constructor() {
    super();
    window.addEventListener('error', reportUncaught);
    window.addEventListener('unhandledrejection', reportUncaught);
  }

  /** Opens the named screen, or without a name the current dashboard. It is drawn when this returns. */
  init(requested?: string | null, args?: ScreenArguments | null, cb?: ScreenCallback): void {
    const name = main.navigation.moveTo(requested);
    globalThis.Android?.handleUpdateState(false);
    controller('Session').isSessionValid((valid) => {
      if (valid) this.setViewIfGranted(name, args, cb);
      else this.handleSetView({ Controller: 'Login' });
    });
  }

  /**
   * Go Back for a screen that cannot trust `previousController`, which after a save is the screen itself or one that
   * needs arguments: opens the latest earlier screen that can open without any, else home.
   */
  initEarlierScreen(): void {
    const { navigation, currentController } = main.navigation.cache;
    const privileges = controller('UserPrivilege');
    const earlier = navigation.findLast((name) => {
      const row = definitionOf(name);
      const opens = row && opensWithoutArguments(row) && privileges.holds(name, 'VIEW');
      return opens && name !== currentController;
    });
    this.init(earlier);
  }

  /** Draws a screen without any check. Screens open each other with `init`. */
  handleSetView(screen: { Controller: string; args?: ScreenArguments | null }, cb?: ScreenCallback): void {
    if (screen.Controller === 'Login') this.setViewLogin();
    else this.setViewQovLayout(screen.Controller, screen.args, cb);
    if (isFocusLost()) focusScreen();
  }

  private setViewIfGranted(name: string, args?: ScreenArguments | null, cb?: ScreenCallback): void {
    controller('UserPrivilege').handleCheckPrivilegeAuto(name, 'VIEW', (refusal) => {
      this.handleSetView({ Controller: refusal ? 'InsufficientPrivileges' : name, args }, cb);
    });
  }

  private setViewLogin(): void {
    // The last paper names patients, and so do what the screens remember and what has failed.
    dropControllers();
    utils.error._removeDebudUi();
    document.getElementById('print')?.replaceChildren();
    this.setView(controller('LayoutFull').getViewWrapperBackground('background-image-hospital-room-orange'));
    const el = find(this.el, '#layout-full-wrapper');
    controller('Login').setViewWidget({ el }, () => this.setViewIfGranted(TOP_DASHBOARD));
  }

  private setViewQovLayout(name: string, given?: ScreenArguments | null, givenCb?: ScreenCallback): void {
    const row = definitionOf(name);
    const render = renderOperationOf(name);
    if (!row || !render || !isControllerName(name)) return this.init();

    // Before the screen draws, so that nothing it does reaches the menu or the bars of the screen before.
    for (const part of ['MenuQov', 'BottomBarQov', 'UserBarQov'] as const) newController(part);
    main.locationCb = null;
    controller('PosList').cache.cbSelectMenuHook = null;
    const el = this.setViewFrame(row);

    const kept = (controller(name) as Remembering).cache;
    const args = Object.assign(given ?? kept?.controllerArgs ?? {}, { el });
    render(args, givenCb ?? (kept?.controllerArgs && kept.cb) ?? (() => this.initUiDefaults()));
    // A screen may hand over to another at once, which has then drawn its own menu.
    if (!el.isConnected) return;

    if (name === TOP_DASHBOARD) {
      if (!controller('Session').getEmployer()?.employer_app_permission?.app_permission_is_qov_king) return;
      hide(el.querySelector('#dashboard-tiles'));
    }
    this.setViewMenuAndBars(row, args.controllerArgs ?? args);
    if (el.isConnected && !name.includes('Dashboard')) this.setViewTitle(row);
  }

  /** Replaces the whole application region with an empty layout, and answers the element to draw the screen into. */
  private setViewFrame(row: Definition): HTMLElement {
    clearTimeout(pendingDescription);
    scrollToTop();
    const layout = newController('LayoutQov');
    this.setView(row.controllers_qov ? layout.getViewWrapper() : layout.getPlainViewWrapper(row.margin_top));
    measureHeader(find(this.el, 'header'));
    draw(find(this.el, '#layout-qov-content'), fill(views.App.contentQov, { 'app-controller': '' }));
    return find(this.el, '#app-controller');
  }

  private setViewMenuAndBars(row: Definition, controllerArgs: MenuArguments): void {
    const menu = find(this.el, '#layout-qov-menu');
    const userBar = find(this.el, '#layout-qov-user');
    const bottomBar = find(this.el, '#layout-qov-bottombar');
    controller('MenuQov').handleSetView(
      { el: menu, appDef, Controller: row.controllers_class, defaultController: TOP_DASHBOARD, controllerArgs },
      controllerArgs.cb,
    );
    // The menu opens its first tab, which may hand over to another screen too.
    if (!menu.isConnected) return;
    controller('UserBarQov').handleSetView({ el: userBar });
    controller('BottomBarQov').handleSetView({ el: bottomBar, qov: row.controllers_qov });
  }

  private setViewTitle(row: Definition): void {
    const title = escapeText(utils.stringz.get(row.controllers_title));
    drawMore(find(this.el, '#menu-qov-items ul'), fill(views.LayoutQov.contentTitle, { 'controller-title': title }));
    if (row.controllers_use_des) this.setViewQovDescription(row.controllers_class);
  }

  setView(markup: string, cb?: () => void): void {
    draw(this.el, markup);
    cb?.();
  }

  initUiDefaults(): void {
    scrollToTop();
  }

  /** The description of the named row; or, given a key, its text a moment later, when the title block stands. */
  setViewQovDescription(name: string, key?: string): void {
    clearTimeout(pendingDescription);
    if (key) pendingDescription = setTimeout(() => this.setViewDescription(key), DESCRIPTION_DELAY_MS);
    else this.setViewDescription(definitionOf(name)?.controllers_description ?? '');
  }

  setViewDescription(key: string): void {
    clearTimeout(pendingDescription);
    this.el.querySelector('#controller-description')?.replaceChildren(wording(key));
  }

  /** Whose account is open, in the header until the next screen change. Without a patient the place is emptied. */
  setViewPatient(patient?: { name?: string | null; reference?: string | null } | null): void {
    const el = this.el.querySelector('#app-patient');
    const shown = { tmp_patient_name: patient?.name, tmp_account_reference: patient?.reference };
    if (el) draw(el, patient ? bound(views.LayoutQov.contentPatient, shown) : '');
  }

  /** The patient in the header, by name and account. */
  getViewPatient(): string | undefined {
    const parts = findAll(this.el, '#app-patient-name, #app-patient-reference').map((part) => part.textContent?.trim());
    return parts.filter(Boolean).join(', ') || undefined;
  }

  setViewHeading(key: string | null, text = ''): void {
    const heading = key ? wording(key) : text;
    for (const el of findAll(this.el, '#app-title h2')) el.textContent = heading;
  }

  /** Recolours the line icons of a list row or block. */
  setViewSvgMouseOverOutStrokeFromList(el: Element, colour: string): void {
    for (const shape of findAll(el, '.list-item-image:not(.display-none) svg > :not(metadata)')) {
      for (const paint of ['stroke', 'fill'] as const) {
        if (getComputedStyle(shape)[paint] !== 'none') shape.style[paint] = colour;
      }
    }
  }
}
