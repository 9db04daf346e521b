import { Controller, utils } from '../../utils';

// biome-ignore lint/suspicious/noShadowRestrictedNames: controllers are found by their class's name
export class Error extends Controller {
  /** The error console's remove button. */
  _removeDebudUi(): void {
    utils.error._removeDebudUi();
  }
}
