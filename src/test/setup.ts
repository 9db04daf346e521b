/** Every client test starts on an empty page with the real controllers, and a server that the test answers by hand. */
import { afterAll, afterEach, beforeEach, vi } from 'vitest';
import { controllers } from '../controllers';
import { main } from '../controllers/shell/main';
import { Navigation } from '../controllers/shell/navigation';
import { defineControllers, Store } from '../utils';
import './listeners';
import { FakeRequest, requests } from './server';

defineControllers(controllers);

// Where elements share an id, jsdom's own looks at the first of them on the page alone.
for (const { prototype } of [Document, Element])
  prototype.querySelector = function (this: ParentNode, selector: string) {
    return this.querySelectorAll(selector)[0] ?? null;
  };

const { getComputedStyle } = window;
const startTimer = setTimeout;
const timers = new Set<NodeJS.Timeout>();

beforeEach(() => {
  document.body.innerHTML = `
    <div id="app"></div>
    <div id="debug" class="display-none"><div id="debug-error"></div></div>
    <div id="print" class="display-none"></div>`;
  vi.stubGlobal('XMLHttpRequest', FakeRequest);
  // Of the built client, only its style sheets are asked for in this way.
  vi.stubGlobal('fetch', async () => new Response());
  // jsdom has no pseudo-elements, and warns of that at length.
  vi.stubGlobal('getComputedStyle', (el: Element) => getComputedStyle(el));
  vi.stubGlobal(
    'ResizeObserver',
    class {
      observe() {}
      disconnect() {}
    },
  );
  // An alert that closes itself must not do so once the page is gone.
  vi.stubGlobal('setTimeout', (...args: Parameters<typeof startTimer>) => {
    const timer = startTimer(...args);
    timers.add(timer);
    return timer;
  });
  vi.stubGlobal('matchMedia', () => ({ matches: false }));
  vi.spyOn(console, 'warn').mockImplementation(() => {});
});

afterEach(() => {
  Store.killSession();
  requests.length = 0;
  main.clearCache();
  main.navigation = new Navigation();
  vi.useRealTimers();
  for (const timer of timers) clearTimeout(timer);
  timers.clear();
});

afterAll(() => {
  vi.restoreAllMocks();
  vi.unstubAllGlobals();
});
