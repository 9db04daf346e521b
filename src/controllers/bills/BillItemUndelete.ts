/*
 * Declares a controller with nothing beyond what it inherits from Controller.
 */
import { Controller } from '../../utils';

export class BillItemUndelete extends Controller {}
