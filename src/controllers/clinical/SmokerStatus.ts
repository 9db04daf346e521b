/*
 * Sets the type of a `VitalReader` to 'SmokerStatus'; the behaviour is inherited.
 */
import { VitalReader } from './vitalSigns';

export class SmokerStatus extends VitalReader {
  protected readonly type = 'SmokerStatus';
}
