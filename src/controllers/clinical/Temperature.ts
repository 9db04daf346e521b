/*
 * Sets the type of a `VitalReader` to 'Temperature'; the behaviour is inherited.
 */
import { VitalReader } from './vitalSigns';

export class Temperature extends VitalReader {
  protected readonly type = 'Temperature';
}
