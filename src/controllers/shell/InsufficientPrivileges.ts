import { toggle } from '../../toolkit';
import { Controller, controller, draw } from '../../utils';
import { views } from '../../views';
import { TOP_DASHBOARD } from './navigation';

/** Shown in place of a screen that the user may not view, or as a dialog for an action. */
export class InsufficientPrivileges extends Controller {
  handleSetViewQov({ el }: { el?: HTMLElement }, cb?: () => void): void {
    const { content } = views.InsufficientPrivileges;
    if (el) draw(el, content);
    else controller('Lightbox').setViewFullscreen(content);
    // The way out lies on the top dashboard. A user who may not see that needs another.
    const lockedOut = !controller('UserPrivilege').holds(TOP_DASHBOARD, 'VIEW');
    toggle(el?.querySelector('#insufficientprivileges-logout'), lockedOut);
    cb?.();
  }
}
