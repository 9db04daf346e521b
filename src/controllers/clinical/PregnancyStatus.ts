/*
 * A `VitalReader` for the type 'PregnancyStatus', with everything else inherited.
 */
import { VitalReader } from './vitalSigns';

export class PregnancyStatus extends VitalReader {
  protected readonly type = 'PregnancyStatus';
}
