/*
 * Adds no behaviour of its own to the base Controller.
 */
import { Controller } from '../../utils';

export class Liable extends Controller {}
