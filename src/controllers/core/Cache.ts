/*
 * Adds nothing to the shared `Controller` but its own class name.
 */
import { Controller } from '../../utils';

export class Cache extends Controller {}
