import { find } from '../../toolkit';
import { Controller, controller } from '../../utils';
import { views } from '../../views';

const DIALOG_ID = 'print-blocked';

/** The dialog for a print window that the browser refused. It opens over what is there, and closes only itself. */
export class Print extends Controller {
  private print?: () => void;

  setViewBlocked(print: () => void): void {
    this.handleDoGoBackUi();
    this.print = print;
    const dialog = controller('Lightbox').setViewFullscreen(views.Print.contentBlocked, DIALOG_ID);
    find(dialog, '.button-primary').focus();
  }

  handleDoPrintUi(): void {
    const { print } = this;
    this.handleDoGoBackUi();
    print?.();
  }

  handleDoGoBackUi(): void {
    this.print = undefined;
    controller('Lightbox').removeViewFullscreen(DIALOG_ID);
  }
}
