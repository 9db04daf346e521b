import type { Callback } from '../../models';
import { isGranted, type PrivilegeAction } from '../../models/shell/privileges';
import { Controller, controller } from '../../utils';

/** The client's privilege check. The rule itself is `isGranted`, which the local server applies too. */
export class UserPrivilege extends Controller {
  holds(name: string, action: PrivilegeAction): boolean {
    return isGranted(controller('Session').getUser()?.user_privilege, name, action);
  }

  /** The guard of an action: `holds`, and the privilege dialog if not. */
  allows(name: string, action: PrivilegeAction): boolean {
    const granted = this.holds(name, action);
    if (!granted) this.handleShowPrivilegeError();
    return granted;
  }

  /** Answers at once: an error text is a refusal. */
  handleCheckPrivilegeAuto(name: string, action: PrivilegeAction, cb: Callback<never>): void {
    cb(this.holds(name, action) ? null : 'QOV PRIVILEGE ERROR', null);
  }

  /** What a guarded action shows when it is refused, in place of its own dialogs. */
  handleShowPrivilegeError(): void {
    controller('Lightbox').removeViewFullscreen();
    controller('InsufficientPrivileges').handleSetViewQov({});
  }
}
