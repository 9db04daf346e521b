/*
 * Saves a record through its own set, which gets the callback.
 */
import type { Callback, Rec } from '../../models';
import { Controller } from '../../utils';

export class CacheEdit extends Controller {
  setCacheEdit(record: Rec<'CacheEdit'>, cb: Callback<Rec<'CacheEdit'>>): void {
    record.set(record, cb);
  }
}
