/*
 * Saves a record through its own set, which gets the callback.
 */
import type { Callback, Rec } from '../../models';
import { Controller } from '../../utils';

export class CacheNew extends Controller {
  setCacheNew(record: Rec<'CacheNew'>, cb: Callback<Rec<'CacheNew'>>): void {
    record.set(record, cb);
  }
}
