/*
 * Gives VitalInput the type 'BloodPressure', as BloodPressure gives VitalReader.
 */
import { VitalInput } from './vitalSigns';

export class BloodPressureNew extends VitalInput {
  protected readonly type = 'BloodPressure';
}
