/*
 * Sets the type of a `VitalInput` to 'Temperature', matching its reader.
 */
import { VitalInput } from './vitalSigns';

export class TemperatureNew extends VitalInput {
  protected readonly type = 'Temperature';
}
