import type { Callback, Rec } from '../../models';
import { Controller } from '../../utils';

export class Cache extends Controller {
  getCache(record: Rec<'Cache'>, cb: Callback<Rec<'Cache'>[]>): void {
    record.get(record, (error, answer) => cb(error, answer && [answer].flat()));
  }
}
