/*
 * Gives VitalReader the type 'BloodGlucose'; all behaviour is inherited.
 */
import { VitalReader } from './vitalSigns';

export class BloodGlucose extends VitalReader {
  protected readonly type = 'BloodGlucose';
}
