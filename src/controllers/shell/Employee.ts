/*
 * An empty controller that adds nothing to what it inherits.
 */
import { Controller } from '../../utils';

export class Employee extends Controller {}
