import type { Callback, Rec } from '../../models';
import { Controller } from '../../utils';

/** The procedure codes that need tooth details. */
export class DentalInclusion extends Controller {
  getDentalInclusion(record: Rec<'DentalInclusion'>, cb: Callback<Rec<'DentalInclusion'>[]>): void {
    record.get(record, (error, answer) => cb(error, error ? null : [answer ?? []].flat()));
  }
}
