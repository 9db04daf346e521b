/** The entry: makes the controllers known, starts listening, and opens the first screen. */
import { controllers } from './controllers';
import { main } from './controllers/shell/main';
import { controller, defineControllers, Store, utils } from './utils';
import { listenForActions } from './utils/actions';

defineControllers(controllers);
listenForActions();
Object.assign(globalThis, { main, Store, _removeDebudUi: utils.error._removeDebudUi });
window.addEventListener('resize', () => main.windowResize(document.body));

controller('App').init();
