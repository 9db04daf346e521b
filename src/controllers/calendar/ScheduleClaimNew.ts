import type { Callback, Rec } from '../../models';
import { Controller } from '../../utils';

export class ScheduleClaimNew extends Controller {
  setScheduleClaimNew(record: Rec<'ScheduleClaimNew'>, cb: Callback<Rec<'ScheduleClaimNew'>>): void {
    record.set(record, cb);
  }
}
