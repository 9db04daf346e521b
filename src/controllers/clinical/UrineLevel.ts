/*
 * Sets the type of a `VitalReader` to 'UrineLevel'; the behaviour is inherited.
 */
import { VitalReader } from './vitalSigns';

export class UrineLevel extends VitalReader {
  protected readonly type = 'UrineLevel';
}
