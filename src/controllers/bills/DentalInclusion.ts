import type { Callback, Rec } from '../../models';
import { asList, Controller } from '../../utils';

/** The procedure codes that need tooth details. */
export class DentalInclusion extends Controller {
  getDentalInclusion(record: Rec<'DentalInclusion'>, cb: Callback<Rec<'DentalInclusion'>[]>): void {
    record.get(record, asList(cb));
  }
}
