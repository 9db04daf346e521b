/*
 * A `VitalInput` for the type 'PregnancyStatus', with everything else inherited.
 */
import { VitalInput } from './vitalSigns';

export class PregnancyStatusNew extends VitalInput {
  protected readonly type = 'PregnancyStatus';
}
