/*
 * Sets the type of a `VitalInput` to 'SmokerStatus', matching its reader.
 */
import { VitalInput } from './vitalSigns';

export class SmokerStatusNew extends VitalInput {
  protected readonly type = 'SmokerStatus';
}
