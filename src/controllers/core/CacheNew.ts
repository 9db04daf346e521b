/*
 * Takes all its behaviour from `Controller` and adds only a name.
 */
import { Controller } from '../../utils';

export class CacheNew extends Controller {}
