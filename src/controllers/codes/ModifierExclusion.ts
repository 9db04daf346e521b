import type { Callback, Rec } from '../../models';
import { Controller } from '../../utils';

/** The procedure codes that take no modifier, among them the modifiers themselves. */
export class ModifierExclusion extends Controller {
  getModifierExclusion(record: Rec<'ModifierExclusion'>, cb: Callback<Rec<'ModifierExclusion'>[]>): void {
    record.get(record, (error, answer) => cb(error, error ? null : [answer ?? []].flat()));
  }
}
