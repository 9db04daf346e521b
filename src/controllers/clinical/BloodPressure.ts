/*
 * Gives VitalReader the type 'BloodPressure'; all behaviour is inherited.
 */
import { VitalReader } from './vitalSigns';

export class BloodPressure extends VitalReader {
  protected readonly type = 'BloodPressure';
}
