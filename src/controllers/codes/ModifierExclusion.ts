import type { Callback, Rec } from '../../models';
import { asList, Controller } from '../../utils';

/** The procedure codes that take no modifier, among them the modifiers themselves. */
export class ModifierExclusion extends Controller {
  getModifierExclusion(record: Rec<'ModifierExclusion'>, cb: Callback<Rec<'ModifierExclusion'>[]>): void {
    record.get(record, asList(cb));
  }
}
