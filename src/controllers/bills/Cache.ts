/*
 * Reads records by using the given record itself as the query.
 */
import type { Callback, Rec } from '../../models';
import { asList, Controller } from '../../utils';

export class Cache extends Controller {
  getCache(record: Rec<'Cache'>, cb: Callback<Rec<'Cache'>[]>): void {
    record.get(record, asList(cb));
  }
}
