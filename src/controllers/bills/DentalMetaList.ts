/*
 * Offers toothText under a controller's method name, without changing it.
 */
import { Controller } from '../../utils';
import { toothText } from './teeth';

export class DentalMetaList extends Controller {
  readonly handleSetViewAppliedList = toothText;
}
