/** The entry: makes the controllers known, starts listening, and opens the first screen. */
import { controllers } from './controllers';
import { main } from './controllers/shell/main';
import { find } from './toolkit';
import { controller, defineControllers, reportProblem, Store, utils } from './utils';
import { listenForActions } from './utils/actions';
import { endCutOffWrites } from './utils/writeGuard';

defineControllers(controllers);
listenForActions();
Object.assign(globalThis, { main, Store, _removeDebudUi: utils.error._removeDebudUi });
window.addEventListener('resize', () => main.windowResize(document.body));
// Only once the first screen stands with its own pictures: on a slow line the icons would hold it up.
const fetchIcons = () => document.body.append(find<HTMLTemplateElement>(document, '#pictures').content);
window.addEventListener('load', () => requestAnimationFrame(() => setTimeout(fetchIcons)));

/** All that the tab's storage holds, but for the keys of requests: every page adds to those as it loads. */
function keptByTab(): string {
  const { Ajax: _keys, ...kept } = sessionStorage;
  return JSON.stringify(Object.entries(kept).sort());
}

// The browser keeps a left page alive, and Back shows it as it was: the last patient's, even after a log-out. If the
// tab's storage has changed since, it begins anew.
let keptOnLeaving = '';
window.addEventListener('pagehide', () => {
  keptOnLeaving = keptByTab();
});
window.addEventListener('pageshow', ({ persisted }) => {
  if (!persisted || keptByTab() === keptOnLeaving) return;
  document.body.hidden = true;
  location.reload();
});

// In a task of its own: a stack trace that is taken while this script still runs makes the browser parse it all again.
document.addEventListener('DOMContentLoaded', () => {
  if (endCutOffWrites()) reportProblem('%stringz_write_cutoff%');
  controller('App').init();
});
