import type { PrivilegeAction } from '../../models/shell/privileges';
import { Controller, controller } from '../../utils';

/** An action that asks first, and checks its right both before asking and before sending. */
export abstract class ConfirmedAction<Subject> extends Controller {
  protected abstract readonly right: readonly [name: string, action: PrivilegeAction];
  /** The confirmation dialog. */
  protected abstract readonly question: string;
  private subject?: Subject;

  protected abstract send(subject: Subject): void;

  /** The subject is what the user sees on the screen. Without one there is nothing to ask. */
  protected open(subject: Subject | undefined): void {
    if (!subject || !controller('UserPrivilege').allows(...this.right)) return;
    this.subject = subject;
    this.setViewDialog(this.question);
  }

  /** One confirmation sends once. */
  protected confirm(): void {
    const { subject } = this;
    this.subject = undefined;
    if (!subject || !controller('UserPrivilege').allows(...this.right)) return;
    controller('Lightbox').removeViewFullscreen();
    this.send(subject);
  }

  /** Without a cross: its buttons are the way out. */
  protected setViewDialog(markup: string): void {
    controller('Lightbox').setViewFullscreen(markup, null, true);
  }
}
