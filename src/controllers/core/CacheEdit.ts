/*
 * Behaves exactly as the shared `Controller`, under its own class name.
 */
import { Controller } from '../../utils';

export class CacheEdit extends Controller {}
