import { beforeEach, describe, expect, test, vi } from 'vitest';
import { click, storeSession, texts } from '../../test/page';
import { lastRequest } from '../../test/server';
import { Controller, controller, defineControllers, draw } from '../../utils';
import type { ScreenArguments } from './App';
import { main } from './main';

const drawn = vi.fn();

/** Stand-ins for the screens that bear these names in the definition table. */
class Claims extends Controller {
  cache: { controllerArgs?: ScreenArguments } = {};

  handleSetViewQov(args: ScreenArguments & { el: HTMLElement }): void {
    this.cache.controllerArgs = args;
    drawn(this.constructor.name, args.claim);
    draw(args.el, '<p>drawn</p>');
    if (args.handOver) controller('App').init('LogOut');
  }
}

class EdiLog extends Claims {
  handleGoBack = () => drawn('own go back');
  handleSetViewEdiFilter = () => drawn('filter tab');
  handleSetViewEdiSearch = () => drawn('search tab');
}

const init = (name?: string, args?: ScreenArguments) => controller('App').init(name, args);
const title = () => texts('#controller-title, #dashboard-welcome').join();
const current = () => main.navigation.cache.currentController;

beforeEach(() => {
  defineControllers({ Claims, EdiLog });
  drawn.mockClear();
  storeSession();
});

describe('the road', () => {
  test.each([null, '{broken', '"text"', '{"session_user":{}}', '{"session_user":{"user_id":1,"user_privilege":5}}'])(
    'leads to the login when the stored session is %s',
    (stored) => {
      if (stored) sessionStorage.setItem('Session', stored);
      else sessionStorage.clear();
      const handleUpdateState = vi.fn();
      vi.stubGlobal('Android', { handleUpdateState });
      init('Claims');
      expect([texts('#login-controls'), current(), drawn.mock.calls]).toEqual([['Login'], 'Claims', []]);
      expect(handleUpdateState.mock.calls).toEqual([[false]]);
    },
  );

  test("shows a refusal in place of a guarded screen, whose own Go Back is not run on the refusal's page", () => {
    storeSession({}, ['Dashboard']);
    init('EdiLog');
    expect([title(), current()]).toEqual(['Insufficient Privileges', 'EdiLog']);
    click('Go Back');
    expect([current(), drawn.mock.calls]).toEqual(['Dashboard', []]);
  });

  test.each(['NoSuchScreen', 'NoSuchDashboard', 'Loading', 'ClaimInfo'])('leads home from %s', (name) => {
    init(name);
    expect(title()).toContain('Test Practice');
  });

  test('gives a screen its last arguments back, but not those of the user before', () => {
    init('Claims', { claim: 5 });
    init('Claims');
    main.clearCache();
    init('Claims');
    expect(drawn.mock.calls.map(([, claim]) => claim)).toEqual([5, 5, undefined]);
  });

  test('leaves the page to a screen that the requested one hands over to', () => {
    init('Claims', { handOver: true });
    expect([texts('#app-title').length, texts('#menu-qov-items .menu-item')]).toEqual([1, ['Home']]);
  });

  test('frames the top dashboard with a menu in place of its tiles only for the top permission', () => {
    init();
    expect([texts('.menu-item').length, texts('.dashboard-tile-widget').length]).toEqual([0, 6]);
    storeSession({ employer_app_permission: { app_permission_is_qov_king: true } });
    init();
    expect([texts('.menu-item').length, texts('.dashboard-tile-widget').length]).toEqual([9, 0]);
  });

  test.each([
    [['Dashboard', 'EdiLog', 'Claims', 'Claims'], 'EdiLog'],
    [['Dashboard', 'EdiLog', 'Claims', 'EdiLog'], 'Dashboard'],
    [['Claims'], 'Dashboard'],
  ])('after %j, the earlier screen that opens without arguments is %s', (names, earlier) => {
    for (const name of names) init(name);
    controller('App').initEarlierScreen();
    expect(current()).toBe(earlier);
  });
});

test.each(['TypeError: no bill\n    at draw (a.js:1)', 'draw@a.js:1'])(
  'an uncaught failure with the stack %j is reported with its message, once',
  (stack) => {
    controller('App');
    window.dispatchEvent(new ErrorEvent('error', { error: Object.assign(new TypeError('no bill'), { stack }) }));
    expect(lastRequest('Error').fields.error_error).toMatch(/\d - TypeError: no bill\n[^:]*a\.js:1\)?$/);
  },
);

describe('the menu on the road', () => {
  test("Go Back is the screen's own, else the caller's continuation, else home", () => {
    const controllerArgs = { cb: vi.fn() };
    init('EdiLog', { controllerArgs });
    click('Go Back');
    expect(drawn).toHaveBeenLastCalledWith('own go back');
    init('Claims', { controllerArgs });
    click('Go Back');
    expect(controllerArgs.cb.mock.calls).toEqual([[null, controllerArgs]]);
    init('Claims', {});
    click('Go Back');
    expect(current()).toBe('Dashboard');
  });

  test('opens the first tab, and its late description never lands on the next screen', () => {
    vi.useFakeTimers();
    init('EdiLog');
    expect([drawn.mock.lastCall, texts('#controller-description')]).toEqual([['filter tab'], ['']]);
    vi.advanceTimersByTime(100);
    expect(texts('#controller-description')).not.toEqual(['']);

    init('EdiLog');
    init('Claims');
    vi.advanceTimersByTime(100);
    expect(texts('#controller-description')).toEqual(['']);
  });

  test('switches tabs, and hides entries and tabs by their titles', () => {
    init('EdiLog');
    click('Search');
    expect(drawn).toHaveBeenLastCalledWith('search tab');
    expect(texts('.menu-qov-sub-items-selected')).toEqual(['Search']);
    expect(main.navigation.cache).toMatchObject({
      previousSubController: 'EdiFilter',
      currentSubController: 'EdiSearch',
    });
    controller('MenuQov').hideMenuItem('%stringz_app_goback%');
    controller('MenuQov').handleToggleSubMenuQov(['%stringz_edifilter_title%'], 'display-none');
    expect(texts('.menu-item')).toEqual(['Home', 'EDI Log', 'Search']);
  });
});
