import { Controller } from '../../utils';

/** The procedure codes that take no modifier, among them the modifiers themselves. */
export class ModifierExclusion extends Controller {}
